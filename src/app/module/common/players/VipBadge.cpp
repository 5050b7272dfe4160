#include "app/module/common/players/VipBadge.h"

#include "app/module/common/icons/Icons.h"

namespace game::common {

VipIcon& vipIn(engine::Node& holder, int level) {
    if (!childOf<VipIcon>(holder)) holder.add(engine::make<VipIcon>(VipOptions()));
    VipIcon& badge = *childOf<VipIcon>(holder);
    badge.setLevel(level);
    return badge;
}

}  // namespace game::common
