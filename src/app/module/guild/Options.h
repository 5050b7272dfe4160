#pragma once

#include <cstdint>

#include "app/extension/mvc/Screen.h"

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

}  // namespace game::guild
