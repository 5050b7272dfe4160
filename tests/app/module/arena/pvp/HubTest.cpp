/*
 * Drives the hub screen of the arena and checks where each entry leads, when it is locked and when
 * it carries a dot. A test first calls arrive() to log a role in, then opens PVP and taps. What
 * the entries do depends on the role's level, on the server's clock and on the server's replies,
 * so the tests change these between taps and tap the same entry again.
 */
#include "InArena.h"
#include "app/events/ArenaEvents.h"
#include "app/events/EventManager.h"
#include "app/model/GameSettings.h"
#include "app/module/arena/rank/Options.h"
#include "app/module/common/Options.h"
#include "app/module/influence/Options.h"
#include "app/services/arena/CompetitionManager.h"
#include "proto/competition.pb.h"
#include "proto/influence.pb.h"
#include "server/game/influence/InfluenceWar.h"
#include "tests/app/StandIn.h"

namespace game::pvp {

class Hub : public InArena<Play> {
protected:
    static bool dotted(const std::string& entry) { return hasDot(entry + ".sign"); }

    // Puts a fixed reply in place of the server's own for the war's state. The end time is worked
    // out here, once, so it stays put while the clock moves on.
    void warStands(int status, int signup, int64_t left = 0) {
        pb::IFGetResp war;
        war.set_status(status);
        war.set_signup(signup);
        war.set_end_time(server.now() + left);
        server.answerWith(
            {{"influence.get", [war](const server::Role&, const pb::IFGetReq&) { return war; }}});
    }
};

TEST_F(Hub, LockedEntriesSayWhenTheyOpen) {
    arrive(15);
    Controller& hub = open(PVP);
    tap(*hub.getGuideButton("cup_btn").button);
    EXPECT_TRUE(says("level 25 and above"));
    tap("influence.btn");
    EXPECT_EQ(timesAsked("influence.get"), 0);
    EXPECT_FALSE(shows(PVP_CUP));
    EXPECT_TRUE(shows("competition.lock"));
    EXPECT_FALSE(shows("ladder.lock"));

    tap("shop.btn");
    EXPECT_TRUE(shows(common::SHOP));
    back();
    tap("boards.btn");
    EXPECT_TRUE(shows(rank::RANK));
    back();

    // Without its list the ladder stays shut. The message has to be confirmed and the server
    // mended before the next tap can open it.
    refuse("pvp.getList");
    tap(*hub.getGuideButton("ladder_btn").button);
    tap("btn_confirm");
    EXPECT_FALSE(shows(PVP_LADDER));
    mend();
    tap("ladder.sign");
    EXPECT_TRUE(shows(PVP_LADDER));
}

TEST_F(Hub, ClosedBeforeTheListComesItOpensNothing) {
    arrive();
    // The reply takes one second and the wait lasts two, so the list arrives after the hub has
    // gone. It is still stored.
    delay("pvp.getList", 1s);
    open(PVP, {LADDER});
    ixo.game->closeUI(PVP, false);
    wait(2s);
    EXPECT_FALSE(shows(PVP_LADDER));
    EXPECT_FALSE(ladder().tag_list.empty());
}

TEST_F(Hub, EachEntryHasItsOwnDot) {
    arrive(60, 0, [](server::Role& role) { role.data().mutable_pvp()->set_score(2); });
    open(PVP);
    EXPECT_TRUE(dotted("ladder"));
    EXPECT_FALSE(dotted("cup") || dotted("competition") || dotted("influence"));

    ixo.competition->redpoint.is_apply = true;
    ixo.evt->post(COMPETITION_POINT_MAIN_MSG);
    EXPECT_TRUE(dotted("competition"));
    pb::TeamFightGetResp closed;
    closed.set_is_close(1);
    server.answerWith({{"competition.get.info", [closed](const server::Role&) { return closed; }}});
    tap("competition.btn");
    EXPECT_TRUE(tells("competition.is_closed")) << "it is closed";
    // This is a Monday, and 09:00 lies within the sign-up hours of 05:00 to 23:00.
    skipTo("2026-05-11 09:00");
    ixo.evt->post(COMPETITION_POINT_MAIN_MSG);
    EXPECT_FALSE(dotted("competition"));
    EXPECT_TRUE(dotted("influence")) << "on Monday one signs up";
}

TEST_F(Hub, TheWarsPhaseChoosesItsScreen) {
    arrive(60, 0, server::enlist);
    open(PVP);
    const auto leadsTo = [](Screen<> screen) {
        tap("influence.btn");
        const bool opened = shows(screen);
        if (opened) back();
        return opened;
    };
    EXPECT_TRUE(leadsTo(influence::INF_SIGN_UP)) << "the war's beginning is yet to be seen";
    // The same tap at the same phase now leads to the map, because the visit above has already
    // shown the beginning.
    EXPECT_TRUE(leadsTo(influence::INF_MAP));
    skipTo("2026-05-10 19:30");
    EXPECT_TRUE(leadsTo(influence::INF_RANK));
    skipTo("2026-05-11 06:00");
    EXPECT_TRUE(leadsTo(influence::INF_SIGN_UP));
    skipTo("23:10");
    EXPECT_FALSE(leadsTo(influence::INF_SIGN_UP));
    EXPECT_TRUE(tells("influence.sign_up_closed"));
    warStands(2, 1, 600);
    EXPECT_TRUE(leadsTo(influence::INF_SIGN_UP));

    warStands(3, 2);
    tap("influence.btn");
    EXPECT_TRUE(tells("influence.shut_out"));
    // That is 90090 seconds: one day, one hour, one minute and 30 seconds. The label drops the
    // seconds, and they leave room for the time the tap takes.
    warStands(0, 0, 25 * 3600 + 90);
    tap("influence.btn");
    EXPECT_TRUE(says("01d 01h 01m"));
}

}  // namespace game::pvp
