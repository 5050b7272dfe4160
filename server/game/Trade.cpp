#include "server/game/Trade.h"

#include <algorithm>

#include "app/config/ItemIds.h"
#include "app/config/ItemRules.h"
#include "proto/role.pb.h"
#include "proto/sync.pb.h"
#include "server/game/Answers.h"
#include "server/game/World.h"

namespace server {

namespace {

/// Currencies and counters, which have places of their own in a role.
struct Counter {
    int64_t id;
    int64_t (*change)(pb::RoleData& role, int64_t more);
};
#define COUNTER(id, part, field)                         \
    {                                                    \
        id, [](pb::RoleData& role, int64_t more) {       \
            auto& counted = *role.mutable_##part();      \
            counted.set_##field(counted.field() + more); \
            return int64_t(counted.field());             \
        }                                                \
    }
constexpr Counter COUNTERS[] = {
    COUNTER(game::ITEM_COIN_ID, wealth, z),
    COUNTER(game::ITEM_DIAMOND_ID, wealth, diamond),
    COUNTER(game::ITEM_PHYPOWER_ID, php, val),
    COUNTER(game::ITEM_TALENT_ID, other_data, talent_val),
    COUNTER(game::PET_EXP_ID, other_data, pet_exp_pool),
    COUNTER(game::ITEM_VIP_SCORE_ID, vip_info, vip_score),
    COUNTER(game::ITEM_PVPSCORE_ID, pvp, score),
    COUNTER(game::ITEM_PVPBADGE_ID, pvp, badge),
    COUNTER(game::ITEM_CONTRIBUTION_ID, group_data, contribution),
    COUNTER(game::ROLE_EXP_ID, leader, exp),
};
#undef COUNTER

int64_t nextGuid() {
    static int64_t last = 1'000'000;
    return ++last;
}

void note(pb::ResourceSync::Entry& entry, int64_t id, int64_t count, int64_t now) {
    entry.mutable_item()->mutable_item()->set_id(id);
    entry.mutable_item()->mutable_item()->set_num(count);
    entry.mutable_item()->set_cur_value(now);
}

}  // namespace

int64_t Trade::change(int64_t id, int64_t more) const {
    for (const Counter& counter : COUNTERS)
        if (counter.id == id) return counter.change(role_, more);
    auto& items = *role_.mutable_item_list();
    auto item = std::find_if(items.begin(), items.end(),
                             [id](const pb::Item& held) { return held.id() == id; });
    if (item == items.end()) {
        if (more == 0) return 0;
        items.Add()->set_id(id);
        item = items.end() - 1;
    }
    item->set_num(item->num() + more);
    const int64_t left = item->num();
    if (left == 0) items.erase(item);
    return left;
}

int64_t Trade::has(int64_t id) const { return change(id, 0); }

void Trade::take(int64_t id, int64_t count) {
    if (count < 0 || has(id) < count) throw Refused{"You don't have enough for this."};
    if (count > 0) note(*sync_.add_cost_list(), id, count, change(id, -count));
}

void Trade::take(const std::vector<game::ItemCount>& price) {
    for (const game::ItemCount& part : price)
        if (has(part.id) < part.count) throw Refused{"You don't have enough for this."};
    for (const game::ItemCount& part : price) take(part.id, part.count);
}

void Trade::give(int64_t id, int64_t count) {
    const game::ItemConfig config = game::getItemConfig(tables_, id);
    const auto* character = tables_.find<game::CharacterRow>(id);
    if (!config.equip && !config.card && !character)
        return note(*sync_.add_get_list(), id, count, change(id, count));
    for (; count > 0; --count) {
        if (character) {
            givePet(*character);
        } else if (config.equip) {
            pb::Equip& equip = *sync_.add_get_list()->mutable_equip();
            equip.set_guid(nextGuid());
            equip.set_id(id);
            *role_.add_equip_list() = equip;
        } else {
            pb::Card& card = *sync_.add_get_list()->mutable_card();
            card.set_guid(nextGuid());
            card.set_id(id);
            *role_.add_card_list() = card;
        }
    }
}

void Trade::givePet(const game::CharacterRow& character) {
    for (const pb::Pet& pet : role_.pet_list())
        if (pet.id() == character.ID)
            return give(game::petFragment(character.ID), character.REWARD_PIECE);
    *sync_.add_get_list()->mutable_pet() = *role_.add_pet_list() = newPet(character);
}

void Trade::give(const std::vector<game::ItemCount>& reward) {
    for (const game::ItemCount& part : reward) give(part.id, part.count);
}

}  // namespace server
