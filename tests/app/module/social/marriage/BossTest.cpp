/*
 * Plays fights against the boss of a wedding, from blows that others merely report up to a whole
 * marriage with a real battle at its end. Most tests start with attend(), which makes Ann a guest,
 * and visitBoss(), which opens the boss screen. strikes() then lets another session report damage
 * to the server, and the news has to travel on to Ann's client before her screen is checked.
 * life() reads the server's own count, not the client's. Both helpers find the boss through the
 * room in Ann's record, so she must have one first.
 */
#include "app/Letters.h"
#include "app/module/common/goods/Price.h"
#include "app/module/social/marriage/Couples.h"
#include "app/services/social/MarriageDamageManager.h"
#include "engine/ui/Bar.h"
#include "proto/fights.pb.h"

namespace game::marriage {
namespace {

constexpr int64_t FOR_HIS_RANK = 23;

class WeddingBoss : public Couples<Play> {
protected:
    void visitBoss() {
        tap("btn_boss");
        settle();
    }
    int64_t life() { return church().boss().boss_attr().boss_curhp(); }
    /// Reports a fight without fighting it.
    std::string strikes(Session& who, int64_t damage) {
        // The fight is prepared before its result is reported. A test can also do this step alone,
        // to have somebody still fighting when the boss falls.
        server.attempt([&] { server::prepareFight(who.role(), BOSS_STAGE, {}); });
        pb::WeddingBossFightReq req;
        req.set_roomid(record().getCurrRoomId());
        req.mutable_rcd()->mutable_result()->add_hit(double(damage));
        const auto resp = server::ask<pb::WeddingBossFightResp>(who, "marriage.boss.fight", req);
        // Gives Ann's client time to hear of the blow, so that callers can check her screen at
        // once.
        wait(0.5s);
        return resp.result();
    }
};

// A quarter of the life is gone after Bob's blow, so the bar stands at 75; the tolerance covers
// the integer division. Bob's second report is refused. Ann's team screen is already open when
// Dorian strikes for twice what is left, and the tracker still ends at 0, not below.
TEST_F(WeddingBoss, BlowsOfOthersMoveTheBarAndEachFightsOnce) {
    attend();
    visitBoss();
    EXPECT_EQ(text("lab_rank"), "-");
    EXPECT_EQ(text("lab_name") + text("lab_title"), "The Uninvited Guest");
    strikes(*bob, life() / 4);
    EXPECT_NEAR(node<engine::Bar>("hp").percent(), 75, 0.1);
    EXPECT_TRUE(says("Bob deals"));
    EXPECT_NE(strikes(*bob, 1), "OK");

    tap("btn_battle");
    strikes(addGuest("Dorian"), 2 * life());
    EXPECT_TRUE(tells("marriage.boss_is_down"));
    tap("btn_start_battle");
    EXPECT_TRUE(tells("marriage.boss_gone"));
    EXPECT_FALSE(shows("Team") || shows("Battle"));
    EXPECT_EQ(ixo.mddmg->curhp, 0);
}

TEST_F(WeddingBoss, TheTrackerForgetsTheBossOfAnotherWedding) {
    attend();
    ixo.mddmg->enabled = true;
    // Figures left over from another boss. Opening the screen must replace them, so the tracker
    // reads 100 percent again.
    ixo.mddmg->sync({0, 1000});
    visitBoss();
    EXPECT_EQ(timesAsked("marriage.boss.attri"), 0);
    EXPECT_EQ(ixo.mddmg->getPercent(), 100);
    leaveScreen("MarriageBoss");
    EXPECT_FALSE(ixo.mddmg->enabled);
}

TEST_F(WeddingBoss, NobodyFightsABossThatIsNotFetchedOrHasGoneHome) {
    attend();
    // The screen opens without a boss here, so neither the chest nor the battle may open from it.
    refuse("marriage.boss.fetch");
    visitBoss();
    agree();
    tap("btn_chest");
    tap("btn_battle");
    EXPECT_TRUE(tells("worldboss.not_at_home") && !shows(MARRIAGE_BOSS_CHEST));
    back();

    mend();
    strikes(*bob, 1000);
    // More than a day later the boss is gone and Bob has his letter, though it was never beaten.
    // The chest can still be looked at.
    skip(25h);
    wait(3s);
    visitBoss();
    tap("btn_battle");
    EXPECT_TRUE(tells("worldboss.not_at_home"));
    EXPECT_EQ(lettersOf(bob->role(), FOR_HIS_RANK), 1);
    tap("btn_chest");
    EXPECT_TRUE(says("to 5000000 damage"));
}

TEST_F(WeddingBoss, WhoStillFightsWhenItFallsIsPaidForTheRankThatHeIsShown) {
    attend();
    Session& dorian = addGuest("Dorian");
    // Dorian's fight begins while the boss is alive, so his report counts even after Bob has
    // felled it, but just once.
    server.attempt([&] { server::prepareFight(dorian.role(), BOSS_STAGE, {}); });
    strikes(addGuest("Edda"), life() / 4);
    strikes(*bob, 2 * life());
    EXPECT_EQ(lettersOf(dorian.role(), FOR_HIS_RANK), 0);
    EXPECT_EQ(strikes(dorian, 1000), "OK");
    EXPECT_NE(strikes(dorian, 1000), "OK");

    pb::WeddingBossGetReq req;
    req.set_roomid(record().getCurrRoomId());
    EXPECT_EQ(
        server::askAs<pb::WeddingBossGetResp>(dorian, "marriage.boss.fetch", req).wbrank().rank(),
        3);
    // Dorian is paid when the church closes, not at the fall. One letter each also shows that
    // nobody is paid twice, and its first parameter is the rank 3 that he was shown.
    server::closeChurch(server, record().getCurrRoomId());
    for (const Session* fighter : {bob, &dorian})
        EXPECT_EQ(lettersOf(fighter->role(), FOR_HIS_RANK), 1);
    EXPECT_EQ(dorian.role().data().mail_list().mail().rbegin()->content_params(0).intvalue1(), 3);
}

TEST_F(WeddingBoss, TwoPlayersMarryAndBeatIt) {
    meet(90);
    give(RIBBON);
    open(MARRIAGE_MAIN);
    tap("btn_main");
    tap("ring_1.btn_ring");
    agree();
    back();
    tap("ring_1.btn_ring");
    tap("cell_1.btn_ask");
    answers(*bob, role(), true);
    EXPECT_EQ(common::held(DAISY), 0);
    back();
    tap("btn_main");
    agree();
    agreesToStart(*bob);
    agree();
    server::askAs<pb::WeddingVowsResp>(*bob, "marriage.declaration");
    ASSERT_TRUE(until([] { return tells("marriage.ceremony_say_i_do"); }, 3000));
    agree();
    ASSERT_TRUE(until([] { return tells("marriage.ceremony_married"); }, 3000));
    EXPECT_EQ(record().room->status, 3);

    visitBoss();
    // Leaves 5000 for Ann, whose real battle then deals the last blow.
    strikes(*bob, life() - 5000);
    tap("btn_battle");
    tap("btn_start_battle");
    ASSERT_TRUE(until([] { return shows("BattleWorldBossResult"); }, 6000));
    EXPECT_EQ(life(), 0);
    EXPECT_EQ(role().data().mail_list().mail_size(), 2) << "the last blow and the rank";
}

TEST_F(WeddingBoss, MadeUpPlayersMarryComeAndFight) {
    enterWithTeam(50);
    befriendMadeUp(6);
    give(DAISY);
    open(MARRIAGE_FRIEND_LIST, {.ringid = DAISY});
    tap("cell_1.btn_ask");
    // No session answers for the made-up partner; the server does it, so the test has to wait.
    ASSERT_TRUE(until([] { return record().isMarriaged(); }));
    open(MARRIAGE_MAIN);
    tap("btn_main");
    agree();
    ASSERT_TRUE(until([] { return tells("marriage.ask_go_to_church"); }));
    agree();
    // Passes the ceremony, whose last words come well within 70 seconds.
    skip(70s);
    open(MARRIAGE_CHURCH);
    tap("btn_invite");
    tap("btn_all");
    back();
    wait(20s);
    EXPECT_EQ(record().room->friends.size(), 8u);
    EXPECT_EQ(record().room->guest_diamond_list.size(), 8u);
    EXPECT_EQ(life(), 1) << "the last blow is left to her";
}

}  // namespace
}  // namespace game::marriage
