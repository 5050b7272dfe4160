// When the menu's arena button has a red dot. InfluenceDots.cpp has one more reason.
#include "app/Registry.h"
#include "app/model/UserInfoCache.h"
#include "app/model/arena/PvpData.h"
#include "app/services/PointUtils.h"
#include "app/services/arena/CompetitionManager.h"

namespace game {

namespace {

bool ladderRewardWaits() {
    return ixo.user->pvp.checkScoreReward() || ixo.user->pvp.checkRankReward();
}

bool cupRewardWaits() { return ixo.user->pvp.checkCupRewards(); }

const DotRule ladderDot{Dot::Pvp, ladderRewardWaits};
const DotRule cupDot{Dot::Pvp, cupRewardWaits};
const DotRule competitionDot{Dot::Pvp, [] { return ixo.competition->checkHasRedPoint(); }};

}  // namespace

}  // namespace game
