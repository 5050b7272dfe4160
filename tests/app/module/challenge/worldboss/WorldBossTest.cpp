/*
 * Follows the world boss through its day, from noon to one o'clock, on one client while other
 * players strike. Times are set with skipTo, and the waits after it give the screen time to notice
 * the change by itself. Blows come from a played fight, from a second session on the same server
 * or as bare notices. The tests then compare the screen with the server's own state and count
 * requests, since staying entered, leaving and retrying must not ask too often.
 */
#include "app/model/RoleData.h"
#include "app/module/challenge/Challenges.h"
#include "app/services/challenge/WBDamageManager.h"
#include "engine/ui/Bar.h"
#include "proto/challenge.pb.h"
#include "proto/server_challenge.pb.h"
#include "server/game/Session.h"

namespace game::challenge {
namespace {

class WorldBossFight : public InHub<Play> {
protected:
    // The wait puts the clock about six seconds past the given time, which is why the countdown
    // for 11:00 reads 00:59:5x.
    void showAt(const std::string& time) {
        skipTo(time);
        wait(6s);
        open(PVE_WORLD_BOSS);
        settle();
    }
    const pb::WorldBoss& boss() { return server.state<saved::WorldBoss>().boss(); }
    /// Another real player fights.
    void strikeAs(const std::string& name, double damage) {
        // A second session joins the same server with a new role. It prepares the fight and then
        // reports it with the present boss's guid, so the server treats the blow like any other.
        server::Session other(server);
        other.play(server.addRole(name + "_0001", name, 10'000'000));
        server::prepareFight(other.role(), boss().boss_stage_id(), {});
        pb::WorldBossFightReq req;
        req.set_boss_guid(boss().boss_guid());
        *req.mutable_rcd() = reportOf(damage);
        ASSERT_EQ(server::ask<pb::WorldBossFightResp>(other, "worldboss.fight", req).result(),
                  "OK");
        // Gives the first player's client some frames to take in the news of the blow.
        frames(10);
    }
    static int lettersOf(const server::Role& who, int64_t tempid) {
        return int(std::ranges::count(who.data().mail_list().mail(), tempid, &pb::Mail::tempid));
    }
};

TEST_F(WorldBossFight, LeadsFromTheDialThroughAFightToItsChestAndBack) {
    enterWithTeam(19);
    skipTo("12:10");
    openHub();
    visit(6, "PveWorldBoss");
    EXPECT_EQ(text("lab_rank"), "-");
    EXPECT_TRUE(shows("cell_4")) << "made-up players have struck";
    const int64_t coins = player().zcoin;
    tap("btn_battle");
    fightUntil("btn_complete");
    EXPECT_GE(player().zcoin, coins + 20'000);
    // Coming back from the fight must not enter the boss again: the count taken here has to stay
    // the same, and only back sends the one request to leave.
    const int entries = timesAsked("worldboss.enter");
    tap("btn_complete");
    ASSERT_TRUE(until([] { return text("lab_times").ends_with("2/3") && !shows("Loading"); }));
    EXPECT_EQ(timesAsked("worldboss.enter"), entries);
    EXPECT_EQ(text("lab_info"), ixo.text("worldboss.leaves_in"));
    EXPECT_EQ(text("lab_rank"), "1");
    back();
    EXPECT_EQ(timesAsked("worldboss.leave"), 1);

    skipTo("13:01");
    EXPECT_EQ(lettersOf(role(), 5), 1);
}

TEST_F(WorldBossFight, FollowsTheHoursOfTheDay) {
    enterAt(30);
    showAt("11:00");
    EXPECT_EQ(text("lab_info"), ixo.text("worldboss.wakes_in"));
    EXPECT_TRUE(text("countdown").starts_with("00:59:5"));
    tap("btn_battle");
    EXPECT_TRUE(tells("worldboss.not_at_home"));

    // The screen stays open across noon and has to switch over without being opened again.
    skipTo("12:00");
    wait(3s);
    EXPECT_EQ(text("lab_info"), ixo.text("worldboss.leaves_in"));
    EXPECT_TRUE(ixo.wbdmg->enabled);

    skipTo("13:00");
    // Some 13 seconds past one o'clock, with 23 hours to the next noon, the countdown reads
    // 22:59:4x.
    wait(13s);
    EXPECT_EQ(text("lab_info"), ixo.text("worldboss.wakes_in"));
    EXPECT_TRUE(text("countdown").starts_with("22:59:4"));
    EXPECT_EQ(timesAsked("worldboss.active"), 1);
    EXPECT_GT(boss().boss_attr().boss_curhp(), 0);
}

TEST_F(WorldBossFight, TheLastBlowEndsItAndTheNextDayBringsAStrongerOne) {
    enterWithTeam();
    showAt("12:00");
    tap("btn_battle");
    // The name looks like text markup and must appear letter for letter in the notice. The damage
    // of 1e12 is meant to be more than the boss has left.
    strikeAs("[ii=1]Bob", 1e12);
    EXPECT_TRUE(says("[ii=1]Bob deals"));
    EXPECT_TRUE(tells("worldboss.just_fell"));
    EXPECT_EQ(lettersOf(server.role("[ii=1]Bob_0001"), 50940001), 1);
    // The team screen was open when the boss fell, and it must not stay open or start a fight.
    tap("btn_start_battle");
    EXPECT_FALSE(shows("Team"));
    EXPECT_EQ(node<engine::Bar>("hp").percent(), 0);
    tap("btn_battle");
    EXPECT_TRUE(tells("worldboss.already_down"));
    wait(10s);
    EXPECT_EQ(timesAsked("worldboss.active"), 1);

    // Noon has already passed, so this leads to noon of the next day.
    skipTo("12:00");
    wait(13s);
    EXPECT_EQ(text("lab_title"), "Level 2");
    EXPECT_EQ(text("lab_info"), ixo.text("worldboss.leaves_in")) << "though she has stayed entered";
}

TEST_F(WorldBossFight, EachBlowIsToldEvenInAHail) {
    enterAt(30);
    showAt("12:00");
    const int64_t life = ixo.wbdmg->curhp;
    pb::WBFightNotify blow;
    blow.mutable_role_damage()->set_username("zoe");
    blow.mutable_role_damage()->set_damage(10);
    // 200 blows of 10 arrive at once and one more a little later, 2010 in all. None may be
    // dropped: the life must fall by the full sum and 201 toasts must be there.
    for (int i = 0; i < 200; ++i) server.tellAll("worldboss.notify", blow);
    wait(0.2s);
    server.tellAll("worldboss.notify", blow);
    wait(1s);
    EXPECT_TRUE(text("lab_hp").starts_with(std::to_string(life - 2010) + "/"));
    EXPECT_EQ(std::ranges::count(node("toast").parent()->children(), "toast", &engine::Node::name),
              201);
}

TEST_F(WorldBossFight, RecoversFromRefusalsAndANewLogin) {
    enterAt(30);
    refuse("worldboss.fetch");
    showAt("12:00");
    tap("btn_confirm");
    tap("btn_chest");
    EXPECT_FALSE(shows(PVE_WORLD_BOSS_CHEST));
    // Long enough for the screen to try again by itself. That try is refused too, but without a
    // box.
    wait(12s);
    EXPECT_FALSE(shows("btn_confirm")) << "a retry doesn't nag";
    mend();
    wait(12s);
    tap("btn_chest");
    EXPECT_TRUE(says("From 100001 to 150000 damage"));
    back();

    refuse("worldboss.leave");
    tap("PveWorldBoss.btn_close");
    tap("btn_confirm");
    open(PVE_WORLD_BOSS);
    settle();
    // Although leaving was refused, opening the screen again must enter again, which makes two.
    EXPECT_EQ(timesAsked("worldboss.enter"), 2);
    enterAgain();
    EXPECT_FALSE(ixo.wbdmg->enabled);
}

TEST_F(WorldBossFight, ABossThatNoTableKnowsIsShownWithoutAFace) {
    enterAt(30);
    server.answerWith({{"worldboss.fetch", [](const server::Role&) {
                            pb::WorldBossGetResp resp;
                            // Only the id is set, and no table has it. The life reads 0/0, and
                            // within five seconds the state is asked for just once.
                            resp.mutable_world_boss()->set_boss_id(7);
                            return resp;
                        }}});
    open(PVE_WORLD_BOSS);
    wait(5s);
    EXPECT_EQ(text("lab_hp"), "0/0");
    EXPECT_EQ(timesAsked("worldboss.fetch"), 1);
    tap("btn_chest");
    EXPECT_TRUE(shows(PVE_WORLD_BOSS_CHEST));
}

}  // namespace
}  // namespace game::challenge
