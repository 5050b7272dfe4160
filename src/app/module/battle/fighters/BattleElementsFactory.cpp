/*
 * Turns a unit's row into the view that stands for it on the battlefield: the row's `AI_Type`
 * picks the class, the row moves into the new view, and a unit with a guid is then enlisted with
 * the field.
 */
#include "app/module/battle/fighters/BattleElementsFactory.h"

#include "app/module/battle/fighters/BattleHero.h"
#include "app/module/battle/fighters/BattleMonster.h"

namespace game::battle {

namespace {

RolePtr viewOf(Battlefield& field, UnitRow data) {
    switch (int(data.AI_Type)) {
        case HERO_TYPE:
            return engine::make<BattleHero>(field, std::move(data));
        case MON_TYPE:
        case ACTOR_TYPE:
        case CAT_TYPE:
            return engine::make<BattleMonster>(field, std::move(data));
        default:
            return engine::make<BattleBaseRole>(field, std::move(data));
    }
}

}  // namespace

RolePtr BattleElementsFactory::createElement(Battlefield& field, UnitRow data) {
    const RolePtr role = viewOf(field, std::move(data));
    // Asks the view and not `data`, which has been moved from by now.
    if (role->data().guid) field.enlist(role);
    return role;
}

}  // namespace game::battle
