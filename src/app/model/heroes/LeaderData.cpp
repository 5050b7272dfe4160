/*
 * Keeps the player's own leader up to date and tells the rest of the client by events. Changes are
 * written before the event is posted, so listeners find the new state.
 */
#include "app/model/heroes/LeaderData.h"

#include "app/Registry.h"
#include "app/events/EventManager.h"
#include "app/events/GoodsEvents.h"
#include "app/events/PlayerEvents.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/PetListData.h"

namespace game {

void LeaderData::up(int64_t newExp) {
    exp = newExp;
    ixo.evt->post(UPDATE_EXP);
}

void LeaderData::sync(HeroRecord hero) {
    // Replaces only the HeroRecord part; a level-up still waiting to be shown survives.
    static_cast<HeroRecord&>(*this) = std::move(hero);
    syncDestiny();
    ixo.evt->post(UPDATE_LEADER);
    ixo.evt->post(UNLOCKS_STALE);
}

void LeaderData::levelUp(int newLevel, int64_t newExp, std::optional<LevelUp> shown) {
    // Without a new one, an earlier level-up stays until clearLevelUpData takes it.
    if (shown) levelUpData_ = shown;
    level = newLevel;
    exp = newExp;
    ixo.evt->post(UPDATE_LEADER);
}

std::optional<LeaderData::LevelUp> LeaderData::clearLevelUpData() {
    // Hands it out once: a second call gets none.
    return std::exchange(levelUpData_, {});
}

bool LeaderData::syncEquipOn(const EquipRecord& equip) {
    const std::optional<EquipRecord> old = equip_list.sync(equip);
    // With no earlier piece there is nothing to compare, so no event is posted.
    if (old) ixo.evt->post(GROW_LEADER_EQUIP_SYNCED, {*old, equip});
    return old.has_value();
}

void LeaderData::syncFate(int64_t character, FateList fates) {
    // Bonds of anyone but the leader go to the pets.
    if (character == id)
        fate_list = std::move(fates);
    else
        ixo.user->pets.syncFate(character, std::move(fates));
}

OpenPlaces LeaderData::getActiveCount() const { return openPlaces(*ixo.data, level); }

}  // namespace game
