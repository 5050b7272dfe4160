#pragma once

#include <string>

#include "app/model/goods/IconData.h"
#include "app/model/guild/GuildData.h"
#include "engine/text/Label.h"

namespace game::guild {

/// How an artifact looks, and what it is called, at one level.
struct ArtifactLook {
    std::string name = "?";  ///< "Lantern Wings+12"
    int64_t avatar = 0;
    int quality = 0;
    int level = 0;

    IconData icon() const { return {.id = avatar, .level = level, .quality = quality}; }
    /// What gives the words behind it the colour of its quality, in an `ex::text`.
    std::string colorMark() const;
    void showName(engine::Label& label) const;
};

/// Without an avatar for an unknown id.
ArtifactLook lookOfArtifact(int64_t id, int level);

/// It is with a member now.
bool isAllotted(const GuildArtifacts::Cell& artifact);

}  // namespace game::guild
