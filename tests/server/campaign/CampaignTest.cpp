/*
 * Checks the campaign's chests, ruins, sweeps and task drops by the requests that a client sends.
 * The helpers return the result text of their request, so a test compares it with OK and then
 * looks at Ann's data or at what was pushed to her. The tests first bring Ann to a stage or level,
 * because what she may do hangs on her progress. Fights aren't played out: the report names the
 * winner.
 */
#include "app/config/battle/BattleType.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/town/Task_Drop.h"
#include "proto/fights.pb.h"
#include "server/Served.h"
#include "server/game/Trade.h"
#include "server/game/campaign/Stages.h"
#include "server/game/heroes/Heroes.h"
#include "server/game/roles/RaisedRoles.h"
#include "server/game/town/Tasks.h"

namespace server {
namespace {

// RUIN_STAGE is the first stage of RUIN; the next one has the following id.
constexpr int64_t FERRY_ROAD = 80020001, RUIN = 600020001, RUIN_STAGE = 610201001;

class Campaign : public Served {
protected:
    std::string sweep(int64_t stage, int runs) {
        pb::PVEClearReq req;
        req.set_stage_id(stage);
        req.set_num(runs);
        return ask<pb::PVEClearResp>(session, "pve.battle.clear", req).result();
    }
    std::string openChest(int64_t id, int star) {
        pb::PVERewardReq req;
        req.set_id(id);
        req.set_star(star);
        return ask<pb::PVERewardResp>(session, "pve.reward", req).result();
    }
    std::string reset(int64_t stage) {
        pb::PVERelicResetReq req;
        req.set_stage_id(stage);
        return ask<pb::PVERelicResetResp>(session, "pve.ruins.reset", req).result();
    }
    /// Gives the result of whichever request ends it.
    std::string win(int64_t stage) {
        // A fight takes two requests, and the report is only sent if the preparation was accepted.
        // A refusal at either step reaches the caller as the returned text.
        pb::FightReadyReq ready;
        ready.set_stage_id(stage);
        ready.set_zhenxing_id(int(game::BattleType::PVE));
        ready.add_zhenxing_roleid(LEADER);
        const auto prepared = ask<pb::FightReadyResp>(session, "pve.prepare", ready);
        if (prepared.result() != "OK") return prepared.result();
        pb::PVEReq req;
        req.set_stage_id(stage);
        // Winner 1 is the player's side.
        req.mutable_rcd()->mutable_result()->set_winner(1);
        return ask<pb::PVEResp>(session, "pve.battle", req).result();
    }
};

TEST_F(Campaign, AChestOpensOnceAndOnlyForItsStars) {
    skipToStage(ann, 50020005);
    // At this point just the chest for 20 stars opens. Other star counts are refused, and so is a
    // ruin's id in place of a chapter's.
    EXPECT_NE(openChest(FERRY_ROAD, 30), "OK");
    EXPECT_NE(openChest(FERRY_ROAD, 6), "OK");
    EXPECT_NE(openChest(RUIN, 0), "OK");
    EXPECT_EQ(openChest(FERRY_ROAD, 20), "OK");
    EXPECT_NE(openChest(FERRY_ROAD, 20), "OK");
}

TEST_F(Campaign, AVictoryFindsARuinWhoseFightsAreCountedByTheDay) {
    setLevel(ann, 8);
    skipToStage(ann, 50030004);
    Trade(ann).give(game::ITEM_PHYPOWER_ID, 500);
    // The stage stays closed until the victory at 50030004 finds the ruin. That victory is
    // asserted, since the rest of the test needs it.
    EXPECT_NE(win(RUIN_STAGE), "OK");
    ASSERT_EQ(win(50030004), "OK");
    EXPECT_EQ(push<pb::PVERelicOpenNotify>("pve.ruins.notify").relic().id(), RUIN);

    // Nothing has been won in the ruin yet, so its second stage can't be entered and its first
    // can't be swept.
    EXPECT_NE(win(RUIN_STAGE + 1), "OK");
    EXPECT_NE(sweep(RUIN_STAGE, 1), "OK");
    EXPECT_EQ(win(RUIN_STAGE), "OK");
    EXPECT_NE(sweep(RUIN_STAGE, 3), "OK");  // not at this level
    ann.data().mutable_pve()->mutable_relic_list()->set_reset_limit(1);
    EXPECT_NE(reset(RUIN_STAGE), "OK");  // there is nothing to buy yet
    // The victory and these four sweeps make five fights for the day. The sixth is refused both as
    // a sweep and as a fight.
    for (int left = 4; left > 0; --left) EXPECT_EQ(sweep(RUIN_STAGE, 1), "OK");
    EXPECT_NE(sweep(RUIN_STAGE, 1), "OK");
    EXPECT_NE(win(RUIN_STAGE), "OK");

    pass(DAY);
    EXPECT_EQ(win(RUIN_STAGE), "OK");
}

TEST_F(Campaign, VictoriesAndSweepsDropWhatATaskLooksForUntilItHasEnough) {
    // Stage, item and task all come from the table's first row, so the test doesn't depend on
    // particular ids.
    const game::Task_DropRow& drop = world.tables.all<game::Task_DropRow>()[0];
    const int64_t stage = drop.Stage.at(0).at(0), item = drop.Item_ID.at(0);
    raise(ann, 90);
    Trade(ann).give(game::ITEM_PHYPOWER_ID, 2000);
    // The raise may have brought the task already, and then it is not given again.
    if (!findTask(ann, drop.Task_ID)) giveTask(ann, world.tables.get<game::TaskRow>(drop.Task_ID));
    // A drop is a matter of luck, hence up to 40 fights, ending with the first find. Exactly one
    // item afterwards shows that a victory doesn't drop several.
    for (int fights = 0; fights < 40 && !Trade(ann).has(item); ++fights) win(stage);
    EXPECT_EQ(Trade(ann).has(item), 1);

    // Eight times ten sweeps go on well past the need. The count must still stop at the number
    // that the task asks for.
    for (int sweeps = 0; sweeps < 8; ++sweeps) ASSERT_EQ(sweep(stage, 10), "OK");
    const pb::TaskTarget& target = findTask(ann, drop.Task_ID)->targeting(0);
    EXPECT_TRUE(target.is_fit());
    EXPECT_EQ(Trade(ann).has(item), target.tnum());
}

TEST_F(Campaign, NobodyAsksForHelpBeforeTheTaskListOpens) {
    // Refreshes the task list before counting, so each call sees what Ann's present level and
    // stage allow.
    const auto errands = [this] {
        openTasks(ann);
        return std::ranges::count(ann.data().task_list().acceptable(), int(game::TaskType::BRANCH),
                                  &pb::Task::type);
    };
    skipToStage(ann, 50020005);
    EXPECT_EQ(errands(), 0);
    raise(ann, 30);
    EXPECT_GT(errands(), 0);
}

}  // namespace
}  // namespace server
