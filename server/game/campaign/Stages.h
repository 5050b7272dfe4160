#pragma once

#include <optional>

#include "app/config/battle/FightStars.h"
#include "server/game/Role.h"

namespace game {
struct FortressRow;
struct StageRow;
}  // namespace game

/// A role's way through the campaign.
namespace server {

using game::ALL_STARS;

/// Null for a stage that isn't on the role's map; one that it hasn't reached has no `isopen`. The
/// variant for the first time counts for the stage itself.
pb::Stage* findStage(Role& role, int64_t id);
/// The last chapter in which a stage is open.
int chapterReached(const Role& role);
/// Adds a campaign stage to the role's map, with its area and chapter, unless it is there.
pb::Stage& openStage(Role& role, int64_t stage);
void openFirstStage(Role& role);
void openStageAfter(Role& role, int64_t stage);
/// Puts all stages on the map, since the client learns of no new ones after its login.
void layOutCampaign(Role& role);
/// As if all stages before this one had been won with all stars; it opens.
void skipToStage(Role& role, int64_t wanted);

/// Where the victories on a stage of the campaign or of a ruin, or on its variant for the first
/// time, are counted. Refuses when the role hasn't come that far.
pb::Stage& progressOf(Role& role, int64_t stage);
/// Adds the area to the role's map, with its chapter, unless it is there.
pb::Fortress& openArea(Role& role, const game::FortressRow& area);
/// Refuses when the role hasn't found it.
pb::Relic& ruinOf(Role& role, int64_t ruin);
/// Today, on the stage of a ruin; other stages have no limit.
std::optional<int> passesLeft(const Role& role, const pb::Stage& stage);
/// Counts and reports them, and opens the next stage; gives the stage as it is now.
pb::Stage countVictories(Role& role, pb::Stage& stage, int times, int stars);

/// What one victory brings: experience, coins, what the stage's lotteries yield, and what tasks
/// look for. An activity may double coins and lotteries.
pb::Drops rollDrops(const Role& role, const game::StageRow& stage);

}  // namespace server
