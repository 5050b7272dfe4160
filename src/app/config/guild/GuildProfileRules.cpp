/*
 * Builds the picture path of a guild's badge; icons outside 1 to 10 take the nearest, so 0 shows
 * badge 1.
 */
#include "app/config/guild/GuildProfileRules.h"

#include <algorithm>

#include "app/config/Folders.h"
#include "app/config/text/FormatText.h"

namespace game {

std::string guildBadge(int icon, bool big) {
    return formatText("{1}Guild/badges/{2}{3}.png", UI_PATH, big ? "big_" : "",
                      std::clamp(icon, 1, GUILD_BADGES));
}

}  // namespace game
