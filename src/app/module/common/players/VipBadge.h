#pragma once

#include "app/module/common/lap/Numbers.h"

namespace game::common {

/// "V3" around a holder's origin, made at the first call.
VipIcon& vipIn(engine::Node& holder, int level);

}  // namespace game::common
