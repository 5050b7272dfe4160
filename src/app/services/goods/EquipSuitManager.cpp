/*
 * Compares a character's active suits with those last remembered and shows a banner for each that
 * has risen. The call before a change of equipment lays down what the call with `show` after it is
 * compared to.
 */
#include "app/services/goods/EquipSuitManager.h"

#include <utility>

#include "app/Service.h"
#include "app/config/goods/equip/EquipSets.h"
#include "app/config/goods/equip/Equip_Master.h"
#include "app/config/heroes/Character.h"
#include "app/extension/mvc/View.h"
#include "app/manager/LayerManager.h"
#include "app/model/PlayerRules.h"
#include "app/services/goods/SuitBanner.h"

namespace game {

std::optional<EquipSuitManager::Suits> EquipSuitManager::checkCharacterSuit(int64_t character,
                                                                            bool show, bool force) {
    const int64_t key = isLeader(character) ? LEADER : character;
    const CharacterRecord* record = getBaseData(key);
    const auto known = data_.find(key);
    // Without `show` or `force` the remembered suits are returned unread, even if the equipment
    // has changed since. They also answer for a character who no longer has a record.
    if (known != data_.end() && (!record || (!show && !force))) return known->second;
    if (!record) return {};

    const Suits now = activeSuits(*ixo.data, wornEquips(record->equip_list));
    // A character seen for the first time starts from zeros, so all his active suits count as
    // risen. From {3, 0, 5} to {4, 0, 5} only 4 is risen; a suit that falls gets no banner.
    const Suits before = std::exchange(data_[key], now);
    std::vector<int64_t> risen;
    for (size_t kind = 0; kind < now.size(); ++kind)
        if (now[kind] > before[kind]) risen.push_back(now[kind]);
    if (show) showActiveQueue(risen, *record);
    return now;
}

void EquipSuitManager::showActiveQueue(const std::vector<int64_t>& suits,
                                       const CharacterRecord& character) const {
    // Each banner waits for those before it: three suits start after 0, 1 and 2 times
    // SUIT_BANNER_SECONDS.
    double delay = 0;
    for (const int64_t suit : suits) {
        engine::Node* layer = &ixo.layers->msgLayer->view();
        const auto* row = &ixo.data->get<Equip_MasterRow>(suit);
        const AttackKind kind = ixo.data->get<CharacterRow>(character.id).Att_Type;
        layer->after(delay, [=] { showSuitBanner(*layer, *row, kind); });
        delay += SUIT_BANNER_SECONDS;
    }
}

const Service equipSuitManager{&Registry::suit};

}  // namespace game
