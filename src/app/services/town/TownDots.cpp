// When tasks and achievements put a red dot on the menu.
#include "app/Registry.h"
#include "app/model/UserInfoCache.h"
#include "app/model/town/TaskListData.h"
#include "app/services/PointUtils.h"

namespace game {

namespace {

const DotRule taskDot{Dot::Task, [] { return ixo.user->tasks.checkRedPoint(); }};
const DotRule achievementDot{MenuDot::MenuHall, [] { return ixo.point->getAchiAllFlag(); }};

}  // namespace

}  // namespace game
