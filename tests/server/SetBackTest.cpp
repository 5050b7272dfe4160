/*
 * Puts the server's clock back in the middle of play and checks that waits don't grow and that a
 * day isn't counted twice. setBack() ticks before it selects the role again, so that the world has
 * met the earlier time when the player's data is sent.
 */
#include "Served.h"
#include "proto/fights.pb.h"
#include "proto/ladder.pb.h"
#include "proto/summon.pb.h"
#include "server/game/roles/RaisedRoles.h"

namespace server {
namespace {

class SetBack : public Served {
protected:
    SetBack() { raise(ann, 60); }
    /// With what the player is sent when she comes back.
    void setBack(int64_t seconds) {
        world.clock.skip(-seconds);
        world.tick();
        session.leave();
        select(session);
    }
    std::string fightOnTheLadder() {
        const auto list = ask<pb::PvpGetTargetResp>(session, "pvp.getList", pb::PvpGetTargetReq());
        EXPECT_LE(list.last_stamp(), world.now()) << "the client would take it for now";
        const auto target = std::ranges::find(list.tag_list(), 1, &pb::LadderTarget::attack);
        pb::PvpFightReq req;
        req.set_rank_idx(target->rank_idx());
        req.set_user_name(target->data().username());
        req.add_zhenxing_roleid(LEADER);
        return ask<pb::PvpFightResp>(session, "pvp.battle", req).result();
    }
    std::string drawForFree() {
        pb::SummonReq req;
        req.set_type(1);
        req.set_is_free(1);
        return ask<pb::SummonResp>(session, "summon.chou", req).result();
    }
};

TEST_F(SetBack, NobodyWaitsLongerThanUsual) {
    for (const int64_t by : {HOUR, 365 * DAY}) {
        EXPECT_EQ(fightOnTheLadder(), "OK");
        EXPECT_EQ(drawForFree(), "OK");
        EXPECT_NE(drawForFree(), "OK");
        // The wait for a free draw must neither vanish nor grow by the hour or the year: it is
        // still refused now and allowed ten minutes later.
        setBack(by);
        EXPECT_EQ(fightOnTheLadder(), "OK");
        EXPECT_NE(drawForFree(), "OK");
        pass(10 * MINUTE);
        EXPECT_EQ(drawForFree(), "OK");
        // The round ended by using the free draw, so the next one needs it to be due again.
        pass(10 * MINUTE);
    }
}

TEST_F(SetBack, ADayOfPlayIsCountedOnce) {
    // Goes to 01:00 on Tuesday, back to 23:00 on Monday and on to 01:00 again. Midnight passes
    // twice, but only two days were played.
    pass(13 * HOUR);
    setBack(2 * HOUR);
    pass(2 * HOUR);
    session.leave();
    const pb::ExtInfo info = select(session).role_data().ext_info();
    EXPECT_EQ(info.login_days(), 2);
    EXPECT_EQ(info.cont_login_days(), 2);
}

}  // namespace
}  // namespace server
