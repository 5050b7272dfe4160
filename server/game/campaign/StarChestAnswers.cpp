// The chests for the stars of an area or a ruin.
#include <algorithm>

#include "app/config/campaign/Fortress.h"
#include "app/config/campaign/Fortress_Yiji.h"
#include "proto/pve.pb.h"
#include "server/game/Answers.h"
#include "server/game/Trade.h"
#include "server/game/campaign/Stages.h"
#include "server/game/heroes/Heroes.h"

namespace server {

namespace {

template <class Stages>
int starsOn(const Stages& stages) {
    int stars = 0;
    for (const pb::Stage& stage : stages) stars += int(stage.star());
    return stars;
}

// A chest is known by the number of stars it takes, and that number goes into the area's
// `phase_reward` once it is opened, so it can't be opened twice. Stars are summed over the whole
// area: stages with 3, 2 and 3 stars open a chest for 8.
const game::StarChest& openAreaChest(Role& role, const game::FortressRow& row, int64_t star) {
    const auto chest = std::ranges::find(row.PHASE_REWARD, star, &game::StarChest::star);
    require(chest != row.PHASE_REWARD.end(), "There is no such chest.");
    pb::Fortress& area = openArea(role, row);
    require(!std::ranges::count(area.phase_reward(), star), "This chest is empty.");
    require(starsOn(area.stage_list()) >= star, "It takes more stars to open this.");
    area.add_phase_reward(star);
    return *chest;
}

// A ruin has a single chest, so one flag is enough and the star number in the request plays no
// part in choosing it.
const game::StarChest& openRuinChest(Role& role, int64_t id) {
    pb::Relic& ruin = ruinOf(role, id);
    const game::StarChest& chest = rowOf<game::Fortress_YijiRow>(role.tables(), id).PHASE_REWARD;
    require(!ruin.reward_flag(), "This chest is empty.");
    require(starsOn(ruin.stage_list()) >= chest.star, "It takes more stars to open this.");
    ruin.set_reward_flag(1);
    return chest;
}

pb::PVERewardResp openChest(Role& role, const pb::PVERewardReq& req) {
    // The id is tried as an area first, so a number found in the area table is never taken for a
    // ruin.
    const auto* area = role.tables().find<game::FortressRow>(req.id());
    const game::StarChest& chest =
        area ? openAreaChest(role, *area, req.star()) : openRuinChest(role, req.id());
    pb::PVERewardResp resp;
    resp.set_id(req.id());
    resp.set_star(req.star());
    // The chest is already marked as opened here; both helpers make their checks before they set
    // the mark.
    Trade(role, resp).give(chest.reward);
    return resp;
}

const Answers starChestAnswers{{"pve.reward", openChest}};

}  // namespace

}  // namespace server
