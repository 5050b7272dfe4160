// When the pets' garden puts a red dot on the menu.
#include "app/Registry.h"
#include "app/module/town/hall/garden/GardenManager.h"
#include "app/services/PointUtils.h"

namespace game {

namespace {

const DotRule gardenDot{MenuDot::MenuHall, [] { return ixo.garden->hasPoint(); }};

}  // namespace

}  // namespace game
