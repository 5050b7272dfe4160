/*
 * Checks that fight reports with impossible numbers, or for the wrong mode, are refused and leave
 * nothing behind. A tower fight is prepared properly first, so that the report itself is the
 * reason for the refusal. The same request is then changed one number at a time, and at the end
 * the correct report must still be accepted.
 */
#include <limits>

#include "app/config/battle/BattleType.h"
#include "app/config/challenge/BossRules.h"
#include "app/config/challenge/TowerRules.h"
#include "proto/fights.pb.h"
#include "proto/tower.pb.h"
#include "server/Served.h"
#include "server/game/roles/RaisedRoles.h"

namespace server {
namespace {

/// Reports with numbers that no client sends.
class OddFights : public Served {
protected:
    OddFights() { raise(ann, 60); }

    // A failed ASSERT leaves this helper but not the test that called it.
    void prepare(int64_t stage) {
        pb::FightReadyReq req;
        req.set_zhenxing_id(int(game::BattleType::PVE));
        req.set_stage_id(stage);
        req.add_zhenxing_roleid(LEADER);
        ASSERT_EQ(ask<pb::FightReadyResp>(session, "pve.prepare", req).result(), "OK");
    }
};

TEST_F(OddFights, ATowerThatIsNoneIsRefusedAtOnceAndNeverKept) {
    prepare(game::towerStage(world.tables, 1, 1));
    pb::ClimbTowerFightReq req;
    req.set_level(1);
    req.mutable_rcd()->mutable_result()->set_winner(1);
    // One more than this, 4294967297, has the same lower 32 bits as 1. Cut down to 32 bits it
    // would pass for a real tower or floor.
    constexpr int64_t ALIAS = int64_t(1) << 32;
    for (const int64_t type :
         {int64_t(std::numeric_limits<int32_t>::max()), ALIAS + 1, int64_t(-1)}) {
        req.set_type(type);
        EXPECT_NE(ask<pb::ClimbTowerFightResp>(session, "tower.fight", req).result(), "OK");
    }
    req.set_type(1);
    req.set_level(ALIAS + 1);
    EXPECT_NE(ask<pb::ClimbTowerFightResp>(session, "tower.fight", req).result(), "OK");
    // Still 0: none of the refused types was stored as the day's tower.
    EXPECT_EQ(ask<pb::ClimbTowerGetResp>(session, "tower.get").climb_tower().today_type(), 0);
    // The prepared fight has outlived all the refusals.
    req.set_level(1);
    EXPECT_EQ(ask<pb::ClimbTowerFightResp>(session, "tower.fight", req).result(), "OK");
}

TEST_F(OddFights, AFightOfAnotherModeIsNoTrialAndNoHunt) {
    prepare(game::towerStage(world.tables, 1, 1));
    pb::DevilTrialFightReq trial;
    // The very stage that was prepared, so the refusals can't come from a mismatch of stages but
    // only from the mode.
    trial.set_stage_id(game::towerStage(world.tables, 1, 1));
    EXPECT_NE(ask<pb::DevilTrialFightResp>(session, "devil.battle", trial).result(), "OK");
    pb::EdenHuntFightReq hunt;
    hunt.set_stage_id(trial.stage_id());
    EXPECT_NE(ask<pb::EdenHuntFightResp>(session, "hunting.fight", hunt).result(), "OK");
}

}  // namespace
}  // namespace server
