/*
 * Shows a guild's badge picture, and hides the node for a number outside 1 to GUILD_BADGES.
 */
#include "app/module/common/players/GuildBadge.h"

#include "app/config/guild/GuildProfileRules.h"
#include "app/extension/Op.h"

namespace game::common {

void showBadge(engine::Node& picture, int icon, bool big) {
    picture.setVisible(icon >= 1 && icon <= GUILD_BADGES);
    ex::set(picture, op().img(guildBadge(icon, big)));
}

}  // namespace game::common
