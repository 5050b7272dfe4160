#pragma once

#include <cstdint>
#include <functional>
#include <memory>

#include "app/extension/mvc/Screen.h"

namespace game {
struct GuildTerritory;
}

/// The guild's screens.
namespace game::guild {

inline constexpr Screen<> GUILD{"Guild"};

struct GuildListOptions {
    int64_t guid = 0;  ///< a guild to look up at once
};
inline constexpr Screen<GuildListOptions> GUILD_LIST{"GuildList"};

struct ArtifactReceiveOptions {
    int64_t artifact = 0;  ///< guid of one that the guild has lent to the player
};
inline constexpr Screen<ArtifactReceiveOptions> GUILD_ARTIFACT_RECEIVE{"GuildArtifactReceive"};
/// The artifacts that are lent to the player, and who wears them.
inline constexpr Screen<> GUILD_ARTIFACT_LIST{"GuildArtifactList"};

inline constexpr Screen<> GUILD_PVE{"GuildPve"};
struct PveMapOptions {
    int64_t fortress = 0;
    std::function<void(int64_t fortress)> onSelect = {};  ///< the player has paged to another
};
inline constexpr Screen<PveMapOptions> GUILD_PVE_MAP{"GuildPveMap"};
struct PveLevelOptions {
    int64_t level = 0;  ///< a row of Stage_gh
    int64_t fortress = 0;
};
inline constexpr Screen<PveLevelOptions> GUILD_PVE_LEVEL{"GuildPveLevel"};

struct PvpOptions {
    int64_t enter = 0;  ///< goes on at once into the territory of this guild
};
inline constexpr Screen<PvpOptions> GUILD_PVP{"GuildPvp"};
struct TerritoryOptions {
    std::shared_ptr<GuildTerritory> data = {};  ///< from `war::enter`
};
inline constexpr Screen<TerritoryOptions> GUILD_PVP_TERRITORY{"GuildPvpTerritory"};

}  // namespace game::guild
