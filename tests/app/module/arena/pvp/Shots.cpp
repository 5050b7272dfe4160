/*
 * Brings the arena's screens into chosen states, one for each shot, from newcomers and empty lists
 * to full records and the stages of the cup. The fixture's helpers prepare a role on the server,
 * and each shot then opens its screen and stops there. State has to be set before the screen
 * opens, since that is when it is read.
 */
#include "InArena.h"
#include "app/config/arena/Sprobot.h"
#include "server/game/arena/Robots.h"
#include "server/game/guild/Guilds.h"
#include "tests/shots/Shot.h"

namespace game::pvp {

class ArenaShot : public InArena<Shot> {
protected:
    // Nine points and one reward of each kind taken, so that claimed rewards appear beside those
    // still waiting. The guilds are made first, for the whole world of the server.
    void withPoints(int rank) {
        arrive(60, rank, [](server::Role& role) {
            server::allGuilds(role.world);
            role.data().mutable_pvp()->set_score(9);
            role.data().mutable_pvp()->add_score_reward(2);
            role.data().mutable_pvp()->add_top_rank_reward(1);
        });
    }
    void meetRobot() {
        arrive(60, 300);
        climber().set_refreshes(2);
        openLadder();
        tap("btn_action");
    }
    // The sign-up counts for the day after arrival, so it must come before the clock is moved on
    // to the stage wanted.
    void playCup(const char* until, int level = 100) {
        arrive(level);
        signUpOnServer();
        skipTo(until);
    }
};

SHOT_F(ArenaShot, Pvp, open) {
    withPoints(300);
    open(PVP);
    wait(2s);
}

SHOT_F(ArenaShot, Pvp, newcomer) {
    arrive(15);
    open(PVP);
}

SHOT_F(ArenaShot, PvpLadder, unranked) {
    arrive(20);
    openLadder();
}

SHOT_F(ArenaShot, PvpLadder, resting) {
    withPoints(5);
    climber().set_fights(2);
    // A hundred seconds into the rest of 300, so the countdown stands near 03:20.
    climber().set_resting_since(server.now() - 100);
    openLadder();
}

SHOT_F(ArenaShot, PvpLadder, usedUp) {
    arrive(60, 300);
    climber().set_fights(5);
    openLadder();
}

SHOT_F(ArenaShot, PvpLadder, robot) { meetRobot(); }

SHOT_F(ArenaShot, PvpLadder, empty) {
    // Opened directly and not by way of the hub, which is what asks for the list, so there are no
    // opponents to show.
    arrive();
    open(PVP_LADDER);
}

SHOT_F(ArenaShot, PvpDetail, opponent) {
    arrive(60, 300);
    openLadder();
    tap(cards().at(1)->get("lab_name"));
}

SHOT_F(ArenaShot, PvpDetail, robot) {
    meetRobot();
    // Finds the robot by the name that the first row of its table gives it.
    tap(saying(ixo.string(ixo.data->all<SprobotRow>()[0].STRING)));
}

SHOT_F(ArenaShot, PvpDetail, alone) {
    arrive();
    open(PVP_DETAIL, {.nickname = "Bartholomew Longname", .leader = {{.id = 1}}, .simple = true});
}

SHOT_F(ArenaShot, PvpOnline, beaten) {
    arrive();
    open(PVP_ONLINE, {2});
}

SHOT_F(ArenaShot, PvpRecord, full) {
    arrive(60, 12000);
    // Two attacks by the player and two against him, with pauses between, give records of
    // different ages: 29 hours, 3 hours and two just made.
    server::duel(server, role().username(), server::holderOf(server, 4000));
    skip(26h);
    server::duel(server, role().username(), server::specialRobotName(3));
    skip(3h);
    sufferAttack(1);
    sufferAttack(9000);
    openLadder();
    tap("btn_records");
    wait(1s);
}

SHOT_F(ArenaShot, PvpRecord, empty) {
    arrive();
    open(PVP_RECORD);
}

SHOT_F(ArenaShot, PvpIntegaral, some) {
    withPoints(300);
    open(PVP_INTEGRAL);
    wait(1s);
}

SHOT_F(ArenaShot, PvpRank, some) {
    withPoints(9000);
    open(PVP_RANK);
}

SHOT_F(ArenaShot, PvpCharts, full) {
    withPoints(4);
    openLadder();
    tap("btn_charts");
}

SHOT_F(ArenaShot, PvpCharts, empty) {
    arrive();
    open(PVP_CHARTS);
}

SHOT_F(ArenaShot, PvpCup, empty) {
    arrive();
    openCup();
}

SHOT_F(ArenaShot, PvpCup, signedUp) {
    arrive();
    signUpOnServer();
    openCup();
}

SHOT_F(ArenaShot, PvpCup, fights) {
    playCup("2026-05-07 14:30");
    openCup();
}

SHOT_F(ArenaShot, PvpCup, night) {
    playCup("2026-05-07 07:30");
    openCup();
}

SHOT_F(ArenaShot, PvpCup, eight) {
    playCup("2026-05-07 15:00", 130);
    openCup(0);
}

SHOT_F(ArenaShot, PvpCup, four) {
    playCup("2026-05-06 17:00");
    openCup(0);
}

SHOT_F(ArenaShot, PvpCup, final) {
    playCup("2026-05-06 20:00");
    openCup(0);
}

}  // namespace game::pvp
