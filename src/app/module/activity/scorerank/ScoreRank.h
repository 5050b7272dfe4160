#pragma once

#include <vector>

#include "app/config/table/Values.h"
#include "app/module/common/controls/Claim.h"
#include "app/module/common/lists/CellList.h"
#include "proto/activity_offers.pb.h"

/// What the screens of the summon for a score share.
namespace game::activity {

using common::Claim;

/// The player's own score and tiers; empty while the server has told of none.
const pb::ActivityState::ScoreRank::Score& scoreData();

struct ScoreTier {
    int64_t point = 0;
    std::vector<ItemCount> reward;
    Claim state = Claim::UNREACHED;
};
/// The tiers of an activity as they stand at a score; one that the record lacks is unreached.
std::vector<ScoreTier> scoreTiers(const pb::ActivityConf::ScoreRank& conf, int64_t score);
bool rewardWaits(const std::vector<ScoreTier>& tiers);

/// A strip of the ranked players that fills a holder.
using ScoreRanking = common::CellList<pb::QiangJiFenRank::Cell>;
ScoreRanking& scoreRankingIn(engine::Node& holder, int rows = 1,
                             TextName empty = "offers.nobody_ranked");

}  // namespace game::activity
