#pragma once

#include <vector>

#include "app/config/Stage.h"
#include "app/config/Tables.h"

/// The parts of the table Stage: each mode makes its own.
namespace game {

/// In the order of play, each stage before its first-time variant.
std::vector<StageRow> campaignStages(const Tables& tables);
std::vector<StageRow> edenStages(const Tables& tables);
std::vector<StageRow> bossStages(const Tables& tables);
/// On each floor waits somebody from the campaign.
std::vector<StageRow> towerStages(const Tables& tables, const std::vector<StageRow>& campaign);

/// The usual stages of the finished table, in the order of play: other places borrow their
/// monsters.
std::vector<const StageRow*> theRoad(const Tables& tables);

/// Where the modes fight: in one place, without a road.
constexpr int ARENA_MAP = 51, WILDS_MAP = 52, HALL_MAP = 53;

}  // namespace game
