// When the influence war puts a red dot on the menu's arena button.
#include "app/Registry.h"
#include "app/config/FunctionIds.h"
#include "app/manager/ModuleUtils.h"
#include "app/services/PointUtils.h"
#include "app/services/influence/InfluenceData.h"

namespace game {

namespace {

bool warCalls() {
    return ixo.module->enableOpenModule(MODULE_ID::role_inf) && ixo.influence->checkHasRedPoint();
}
const DotRule warDot{Dot::Pvp, warCalls};

}  // namespace

}  // namespace game
