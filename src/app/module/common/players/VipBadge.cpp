/*
 * Shows a VIP level in a holder, and hides the holder at 0 or below.
 */
#include "app/module/common/players/VipBadge.h"

#include "app/module/common/icons/Icons.h"
#include "app/module/common/lap/Numbers.h"

namespace game::common {

void vipIn(engine::Node& holder, int level) {
    holder.setVisible(level > 0);
    vipIconIn(holder, level);
}

}  // namespace game::common
