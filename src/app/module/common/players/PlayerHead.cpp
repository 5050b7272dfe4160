/*
 * Builds a player's head icon with a VIP plate on it; the snapshot and brief overloads merely pick
 * out head and level for the third, which does the work.
 */
#include "app/module/common/players/PlayerHead.h"

#include "app/extension/Ex.h"
#include "app/model/RoleSnapshot.h"
#include "app/module/common/icons/Numbers.h"

namespace game::common {

CharIcon& playerHeadIn(engine::Node& holder, const RoleSnapshot& player) {
    return playerHeadIn(holder, iconOf(player), player.vip_level);
}

CharIcon& playerHeadIn(engine::Node& holder, const PlayerBrief& player) {
    return playerHeadIn(holder, iconOf(player), player.vip);
}

CharIcon& playerHeadIn(engine::Node& holder, IconData head, std::optional<int> vipLevel) {
    CharIcon& icon = charIconIn(holder, {.data = std::move(head)});
    // Looked up by name, so that a reused icon doesn't get a second plate.
    if (!icon.Node::find("vip")) {
        const auto plate = ex::sprite(op().name("vip")
                                          .img("View/Common/kit/vip.png")
                                          .pos(ICON_SIZE - 17, ICON_SIZE - 8)
                                          .to(icon));
        ex::set(*engine::make<VipIcon>(VipOptions{.scale = 0.52}),
                op().pos(plate->width() / 2, plate->height() / 2).to(plate));
    }
    // Level 0 still shows the plate; it takes a missing level to hide it, and the hidden icon is
    // then set to 0.
    icon.Node::get("vip").setVisible(vipLevel.has_value());
    childOf<VipIcon>(icon.Node::get("vip"))->setLevel(vipLevel.value_or(0));
    return icon;
}

}  // namespace game::common
