#pragma once

#include "server/game/Role.h"

/// A role's way through the campaign.
namespace server {

inline constexpr int ALL_STARS = 5;

/// Null for a stage that the role hasn't reached.
pb::Stage* findStage(Role& role, int64_t stage);
/// Adds a campaign stage to the role's map, with its area and chapter, unless it is there.
pb::Stage& openStage(Role& role, int64_t stage);
void openFirstStage(Role& role);
/// As if all stages before this one had been won with all stars; it opens.
void skipToStage(Role& role, int64_t stage);

}  // namespace server
