#pragma once

#include "server/game/Role.h"

namespace game {
struct StageRow;
}

/// A role's way through the campaign.
namespace server {

inline constexpr int ALL_STARS = 5;

/// Null for a stage that isn't on the role's map; one that it hasn't reached has no `isopen`.
pb::Stage* findStage(Role& role, int64_t stage);
/// The last chapter in which a stage is open.
int chapterReached(const Role& role);
/// Adds a campaign stage to the role's map, with its area and chapter, unless it is there.
pb::Stage& openStage(Role& role, int64_t stage);
void openFirstStage(Role& role);
void openStageAfter(Role& role, int64_t stage);
/// Puts all stages on the map, since the client learns of no new ones after its login.
void layOutCampaign(Role& role);
/// As if all stages before this one had been won with all stars; it opens.
void skipToStage(Role& role, int64_t stage);

/// What one victory brings: experience, coins, what the stage's lotteries yield, and what tasks
/// look for.
pb::Drops rollDrops(const Role& role, const game::StageRow& stage);

}  // namespace server
