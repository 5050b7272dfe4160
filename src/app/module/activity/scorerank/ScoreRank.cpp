/*
 * Turns the record and configuration of the summon for a score into what its screens show.
 * scoreTiers joins the configured rewards with the player's own record by position, and
 * rewardWaits tells whether one can be collected. scoreRankingIn prepares a list with
 * fillRankCell, and its caller supplies the rows.
 */
#include "app/module/activity/scorerank/ScoreRank.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/model/UserInfoCache.h"
#include "app/model/activity/ActivityParsing.h"
#include "app/module/activity/ActivityTab.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/icons/Numbers.h"
#include "app/module/common/players/Rank.h"
#include "engine/text/Label.h"

namespace game::activity {

using namespace engine;

namespace {

// The rank is the position in the list plus one, so rows must come in the order of their rank.
void fillRankCell(View& cell, const pb::QiangJiFenRank::Cell& row, int index) {
    const pb::Snapshot& player = row.role().snap();
    common::rankIn(cell.get("rank"), index + 1, {.medal = "View/PvpUI/pvp_rank1_rank{1}.png"});
    common::charIconIn(cell.get("icon"),
                       {.data = {.id = player.image(), .star = int(player.star()), .qua = 0}});
    common::vipIconIn(cell.get("vip"), int(player.vip_level()));
    Label& name = cell.get<Label>("name");
    name.setText(player.nickname());
    common::shrinkTo(name, name.parent()->width());
    cell.get<Label>("score").setText(ixo.text("activity.points_are") + std::to_string(row.point()));
}

}  // namespace

// The reference points into the shared state, which a reply can overwrite, so read it again after
// one.
const pb::ActivityState::ScoreRank::Score& scoreData() {
    return ixo.user->activity.state().qiang_jifen().qjifen();
}

// With needed points of 100, 200 and 300, a score of 250 and the first one collected, the tiers
// are TAKEN, WAITS and UNREACHED.
std::vector<ScoreTier> scoreTiers(const pb::ActivityConf::ScoreRank& conf, int64_t score) {
    constexpr int TAKEN = 1;
    std::vector<ScoreTier> tiers;
    for (int i = 0; i < conf.reward_list_size(); ++i) {
        ScoreTier tier{conf.reward_list(i).limit(), parseRewards(conf.reward_list(i))};
        if (i < scoreData().reward_list_size()) {
            const auto& own = scoreData().reward_list(i);
            // The record's threshold replaces the configured one.
            tier.point = own.needpoint();
            if (score >= tier.point) tier.state = Claim::WAITS;
            // Tested last, since a collected tier is normally reached as well and would otherwise
            // stay at WAITS.
            if (own.state() == TAKEN) tier.state = Claim::TAKEN;
        }
        tiers.push_back(std::move(tier));
    }
    return tiers;
}

bool rewardWaits(const std::vector<ScoreTier>& tiers) {
    return std::ranges::count(tiers, Claim::WAITS, &ScoreTier::state) > 0;
}

ScoreRanking& scoreRankingIn(Node& holder, int rows, TextName empty) {
    common::ListLook look = sidewaysToEnd("View/ActivityUI/scorerank/RankCell.csb", rows);
    look.empty = ixo.text(empty);
    auto& ranking = common::listIn<pb::QiangJiFenRank::Cell>(holder, look);
    ranking.fill = fillRankCell;
    return ranking;
}

}  // namespace game::activity
