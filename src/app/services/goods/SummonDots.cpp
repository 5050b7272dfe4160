// When a free draw puts a red dot on the menu.
#include "app/Registry.h"
#include "app/model/UserInfoCache.h"
#include "app/model/goods/SummonData.h"
#include "app/services/PointUtils.h"

namespace game {

namespace {

const DotRule freeEggDot{Dot::Summon, [] { return ixo.user->summon.checkEggRedPoint(); }};
const DotRule freeBoxDot{Dot::SummonEx, [] { return ixo.user->summon.checkBoxRedPoint(); }};

}  // namespace

}  // namespace game
