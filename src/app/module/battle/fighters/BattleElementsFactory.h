#pragma once

#include "app/module/battle/Battlefield.h"
#include "app/module/battle/fighters/UnitRow.h"

namespace game::battle::BattleElementsFactory {

/// The view of a unit, of the kind that its `AI_Type` names. With a guid it is enlisted.
///
///     const RolePtr view = createElement(field, unitRowOf(unit));
///     view->setLayer(field.layerManager.roleLayer(POS_LAYER(view->data().stance)));
///     fight.binding(unit.guid, *view);
RolePtr createElement(Battlefield& field, UnitRow data);

}  // namespace game::battle::BattleElementsFactory
