/*
 * Keeps a unit's visible buffs and the tint that results from them. Changes to the list or its
 * visibility end in checkColor, except add, since a buff asks for the tint itself once it shows
 * one.
 */
#include "app/module/battle/skills/BattleBuffList.h"

#include "app/Registry.h"
#include "app/components/figures/CharacterSkeleton.h"
#include "app/config/table/Tables.h"
#include "app/module/battle/fighters/BattleBaseRole.h"
#include "app/module/battle/skills/BattleBuff.h"
#include "engine/base/Log.h"

namespace game::battle {

void BattleBuffList::add(int64_t buff_id, bool visible) {
    const auto* row = ixo.data->find<BuffRow>(buff_id);
    if (!row) return engine::logError("battle", "no buffCfg" + std::to_string(buff_id));
    list_.push_back(engine::make<BattleBuff>(*row, owner_, visible));
}

void BattleBuffList::removeByTarget(int64_t buff_id) {
    const auto found =
        std::ranges::find(list_, buff_id, [](const auto& buff) { return buff->data().Buff_ID; });
    if (found == list_.end()) return;
    (*found)->dispose();
    list_.erase(found);
    checkColor();
}

// The list is emptied first, so the buffs' delayed checks don't find each other and the tint
// returns to the default.
void BattleBuffList::removeAll() {
    for (const auto& buff : std::exchange(list_, {})) buff->dispose();
    checkColor();
}

void BattleBuffList::switchVisible(bool visible) {
    for (const auto& buff : list_) buff->switchVisible(visible);
    checkColor();
}

void BattleBuffList::checkColor() const {
    // Later colours overwrite earlier ones, and hidden buffs have none. With red, none and blue
    // the body is blue; without the blue one it turns red again.
    engine::Color color;
    for (const auto& buff : list_) color = buff->checkBuffColor().value_or(color);
    owner_.skeleton().setColor(color);
}

bool BattleBuffList::has(BuffType type) const {
    return std::ranges::any_of(list_,
                               [type](const auto& buff) { return buff->data().Buff_Type == type; });
}

}  // namespace game::battle
