/*
 * Checks fights and climbs that begin on Monday and end on Tuesday. The fixture sets the clock to
 * ten minutes before midnight; each test prepares a fight, lets minutes pass and then reports it.
 * A report must be paid by the terms of the day it was prepared on and must not use up an attempt
 * of the new day. A new preparation, however, follows the new day's rules.
 */
#include "app/config/battle/BattleType.h"
#include "app/config/challenge/BossRules.h"
#include "app/config/challenge/EdenRules.h"
#include "app/config/challenge/TowerRules.h"
#include "proto/cats.pb.h"
#include "proto/challenge.pb.h"
#include "proto/fights.pb.h"
#include "proto/tower.pb.h"
#include "server/Served.h"
#include "server/game/roles/RaisedRoles.h"

namespace server {
namespace {

using game::BattleType;

// Weekday numbers as trialStage and the Day lists of the gates use them.
constexpr int MONDAY = 1, TUESDAY = 2;

/// Ann fights on a Monday evening.
class Midnight : public Served {
protected:
    Midnight() {
        raise(ann, 60);
        // From noon to 23:50. Fifteen more minutes lead to 00:05 on Tuesday.
        pass(11 * HOUR + 50 * MINUTE);
    }
    std::string prepare(BattleType type, int64_t stage) {
        pb::FightReadyReq req;
        req.set_zhenxing_id(int(type));
        req.set_stage_id(stage);
        req.add_zhenxing_roleid(LEADER);
        return ask<pb::FightReadyResp>(session, "pve.prepare", req).result();
    }
    // Adds the outcome to a copy of the request, so the caller's own stays as it was. Winner 1
    // means Ann and 2 the other side. The hit of a million is there in both cases, so a lost fight
    // also has damage to report.
    template <class Response, class Request>
    Response settle(const char* keyword, Request req, bool won = true) {
        req.mutable_rcd()->mutable_result()->set_winner(won ? 1 : 2);
        req.mutable_rcd()->mutable_result()->add_hit(1e6);
        return ask<Response>(session, keyword, req);
    }
    pb::ClimbTower climb() {
        return ask<pb::ClimbTowerGetResp>(session, "tower.get").climb_tower();
    }
    // The seconds pass between preparation and report, so a floor can begin before midnight and
    // end after it. If the preparation is refused, the clock stands still.
    std::string fightFloor(int floor, int64_t seconds = 0) {
        const std::string prepared =
            prepare(BattleType::CLIMB_TOWER, game::towerStage(world.tables, 1, floor));
        if (prepared != "OK") return prepared;
        pass(seconds);
        pb::ClimbTowerFightReq req;
        req.set_type(1);
        req.set_level(floor);
        return settle<pb::ClimbTowerFightResp>("tower.fight", req).result();
    }
};

TEST_F(Midnight, AFightThatOutlastsItEndsOnItsOwnDaysTerms) {
    const int64_t devil = game::trialStage(1, MONDAY);
    ASSERT_EQ(prepare(BattleType::DEVIL_TRIALS, devil), "OK");
    pass(15 * MINUTE);
    pb::DevilTrialFightReq trial;
    trial.set_stage_id(devil);
    // Reported as lost, and still paid for.
    const auto paid = settle<pb::DevilTrialFightResp>("devil.battle", trial, false);
    EXPECT_EQ(paid.result(), "OK");
    EXPECT_GT(paid.rsync().get_list_size(), 0) << "its rewards can't be claimed any more";
    const pb::DevilTrial trials = ask<pb::DevilTrialGetResp>(session, "devil.fetch").dtinfo();
    // Both numbers are Tuesday's. They are equal because the fight was Monday's.
    EXPECT_EQ(trials.challenge_times(), trials.max_challenge_times());

    EXPECT_NE(prepare(BattleType::DEVIL_TRIALS, devil), "OK") << "before it, not after";
    EXPECT_EQ(prepare(BattleType::DEVIL_TRIALS, game::trialStage(1, TUESDAY)), "OK");
}

TEST_F(Midnight, ACatThatGoesHomeMeanwhileStillPays) {
    const game::EdenRow& gate = *game::gatesOf(world.tables, game::CatType::RUN).front();
    // A condition on the table rather than on the server: with a gate that is open on both days
    // the test would prove nothing.
    ASSERT_TRUE(std::ranges::count(gate.Day, MONDAY) && !std::ranges::count(gate.Day, TUESDAY));
    ASSERT_EQ(prepare(BattleType::CAT_RUN, gate.Stage_ID), "OK");
    pass(15 * MINUTE);
    pb::EdenRunCatFightReq req;
    req.set_type(1);
    const auto paid = settle<pb::EdenRunCatFightResp>("cat.run.fight", req);
    EXPECT_EQ(paid.result(), "OK");
    EXPECT_GT(paid.rsync().get_list_size(), 0);
    const pb::EdenCat cat = ask<pb::EdenGetResp>(session, "get.eden.info").eden().eden_run_cat();
    EXPECT_EQ(cat.challenge_times(), cat.max_challenge_times());
    EXPECT_NE(prepare(BattleType::CAT_RUN, gate.Stage_ID), "OK");
}

TEST_F(Midnight, AClimbGoesOnUntilThePlayerRests) {
    ASSERT_EQ(fightFloor(1), "OK");
    // Begins at 23:50 and ends at 00:02. The climb then stands at floor 3 and not at a new
    // beginning.
    ASSERT_EQ(fightFloor(2, 12 * MINUTE), "OK");
    EXPECT_EQ(climb().cur_level(), 3);
    ASSERT_EQ(fightFloor(3, 5 * MINUTE), "OK");
    // The third floor ended at 00:07, so it is now 00:38 after half an hour without a fight. Only
    // now does Monday's climb give way to a new one, which has its attempt and starts at floor 1
    // again.
    pass(31 * MINUTE);
    EXPECT_EQ(climb().cur_level(), 0) << "the new day's climb";
    EXPECT_EQ(climb().challenge_times(), 1);
    EXPECT_NE(fightFloor(4), "OK");
    EXPECT_EQ(fightFloor(1), "OK");
    pass(DAY);
    EXPECT_EQ(climb().cur_level(), 0);
}

}  // namespace
}  // namespace server
