/*
 * Plays the tower as a player would and checks the labels, the purse and the number of requests
 * sent. A test enters, places the climb with standBefore or standAtAltar, goes up and taps its way
 * on; state set through kept() comes before the screen that should show it. Requests can be
 * refused, delayed or left unanswered until mend() restores them. Several tests move the clock or
 * cut the line, because a climb belongs to one day and has to end with it, whatever screen is
 * open.
 */
#include "app/config/goods/ItemIds.h"
#include "app/model/RoleData.h"
#include "app/model/heroes/PetListData.h"
#include "app/module/challenge/tower/DialBoard.h"
#include "app/module/challenge/tower/InTower.h"
#include "app/module/common/goods/Price.h"
#include "app/module/heroes/team/Options.h"
#include "app/module/store/vip/Options.h"
#include "engine/ui/Bar.h"
#include "proto/tower.pb.h"

namespace game::tower {
namespace {

using enum TowerRewardType;

class Tower : public InTower<Play> {
protected:
    static int64_t stones() { return common::held(ITEM_STARSTONE_ID); }
    static bool isGrey(int level) {
        return node("level_" + std::to_string(level) + ".btn").effect() == engine::Effect::Grey;
    }
    // The assertion leaves only this helper when no gains appear; the calling test goes on and
    // fails at its own checks.
    static void seeGains() {
        ASSERT_TRUE(until([] { return shows("ShowReward"); }));
        wait(3s);
        back();
    }
    // Reports a fight straight to the server, with no screen involved, so a test can run through
    // all ten floors quickly. The request's level field carries the floor, while the stage is
    // always taken from level 1.
    pb::ClimbTowerFightResp fightFloor(int floor, const pb::BattleRecord& rcd) {
        pb::ClimbTowerFightReq req;
        req.set_type(1);
        req.set_level(floor);
        *req.mutable_rcd() = rcd;
        return report<pb::ClimbTowerFightResp>("tower.fight", towerStage(*ixo.data, 1, floor), req);
    }
};

TEST_F(Tower, LeadsFromTheDialThroughTwoFloorsToTheAltar) {
    enterWithTeam();
    openHub();
    visit(1, "TowerEntry");
    tap("btn_fight");
    for (int floor = 1; floor <= 2; ++floor) {
        ASSERT_TRUE(until([] { return shows("Team"); })) << "by itself, after the climb";
        fightUntil("TowerFightResult");
        // The three labels are joined without a gap: 2, 5 and a total of 10. Two such floors make
        // the 20 stones expected at the altar.
        EXPECT_EQ(text("lab_base") + text("lab_star") + text("lab_total"), "2510");
        tap("TowerFightResult.content");
    }
    ASSERT_TRUE(until([] { return shows("tray.reward") && shows("controls"); }));
    // Being shown is not enough, as the tray still moves; a tap makes sense only once it rests at
    // x 660.
    ASSERT_TRUE(until([] { return shows("controls") && node("tray").position().x == 660; }));
    EXPECT_EQ(text("Tower.lab_floor"), "2F");
    EXPECT_EQ(stones(), 20);
    EXPECT_FALSE(record().data.selfCharsExt.empty());
    // Looking at the altar and leaving without a purchase gives the reward up, which sends one
    // request and lets the climb go on to floor 3.
    tap("tray.reward");
    back();
    EXPECT_EQ(timesAsked("tower.giveup"), 1);
    ASSERT_TRUE(until([] { return shows("Team"); }));
    back();
    EXPECT_EQ(text("Tower.lab_floor"), "3F");
    tap("Tower.btn_close");
    EXPECT_EQ(text("lab_progress"), "Floor 3/10");
}

TEST_F(Tower, TheDialSelectsAndEachRefusalHasItsWords) {
    // Level 30 is chosen to lie below the 35 that the dial's third level asks for, so that refusal
    // can be seen too.
    enterAt(30);
    openEntry();
    EXPECT_EQ(text("lab_times"), ixo.text("tower.climbs_left") + "1/1");
    EXPECT_TRUE(!isGrey(1) && isGrey(2));
    tap("btn_sweep");
    EXPECT_TRUE(tells("tower.pass_level_yourself"));
    tap("level_2.btn");
    tap("btn_fight");
    EXPECT_TRUE(tells("tower.pass_level_before"));
    // A drag of 95 turns the dial on by one, from level 2 to level 3. The joined text reads Lv3
    // and 20F.
    drag("level_2.btn", {0, 95});
    EXPECT_EQ(text("lab_name") + text("lab_floor"), "Lv320F");
    EXPECT_EQ(text("lab_open"), "35" + ixo.text("tower.leader_level_ending"));
    tap("btn_fight");
    EXPECT_TRUE(tells("common.level_too_low"));
    // This drag is about three times as long as the one that turned a single level, but only two
    // levels lie below the third, so the dial has to stop at 1.
    drag("level_3.btn", {0, -300});
    EXPECT_EQ(node<DialBoard>("dial").selected(), 1);

    kept().set_passed(1);
    openEntry();
    EXPECT_EQ(text("lab_name"), "Lv2") << "the highest that is open";
    standBefore(4);
    openEntry();
    EXPECT_EQ(text("lab_progress"), "Floor 4/10");
    // The climb under way belongs to another level. Level 2 therefore shows neither progress nor
    // climbs left, and a fight there is refused.
    tap("level_2.btn");
    EXPECT_FALSE(shows("lab_progress") || shows("lab_times"));
    tap("btn_fight");
    EXPECT_TRUE(tells("tower.chose_other_level"));
}

TEST_F(Tower, ASweepTakesTheDaysClimb) {
    enterAt(20);
    kept().set_passed(1);
    openEntry();
    // The refused sweep must not use up the day's climb: after mend() the same button still works
    // and brings the 150 stones.
    refuse("tower.fight.sweep");
    tap("btn_sweep");
    tap("btn_confirm");
    mend();
    tap("btn_sweep");
    EXPECT_TRUE(shows(TOWER_SWEEP_RESULT));
    EXPECT_EQ(stones(), 150);
    tap("TowerSweepResult.btn_close");
    EXPECT_EQ(text("extText"), "150");
    EXPECT_EQ(text("lab_times"), ixo.text("tower.climbs_left") + "0/1");
    tap("btn_fight");
    EXPECT_TRUE(tells("tower.no_climbs_left"));

    passMidnight();
    EXPECT_EQ(text("lab_times"), ixo.text("tower.climbs_left") + "1/1");
    // A sweep is also possible in the middle of a climb and takes it from floor 4 to the end.
    standBefore(4);
    openEntry();
    tap("btn_sweep");
    tap("TowerSweepResult.btn_close");
    EXPECT_EQ(text("lab_progress"), "Floor 10/10");
}

TEST_F(Tower, MidnightClosesAClimbThatItHasEnded) {
    const StandIn formation(team::TEAM);
    enterAt(20);
    standBefore(4);
    // A last step dated a day ahead still counts as recent when midnight passes, so the climb is
    // spared. The 0 set further down lies long ago and lets the next midnight close it.
    kept().set_last_step(role().now() + DAY);
    goUp();
    passMidnight();
    EXPECT_EQ(text("Tower.lab_floor"), "4F") << "the player has just fought";

    kept().set_last_step(0);
    passMidnight();
    EXPECT_FALSE(shows(TOWER));
    EXPECT_TRUE(says(ixo.text("tower.climb_ended"))) << "however late he comes back";
    EXPECT_EQ(text("lab_times"), ixo.text("tower.climbs_left") + "1/1");
}

TEST_F(Tower, AClimbOutlivesALostLineButNotANightsSleep) {
    const StandIn formation(team::TEAM);
    enterAt(20);
    ixo.center->checkAutoConnect = true;
    const auto signInAgain = [] {
        tap("ConnectAlert.btn_confirm");
        wait(1s);
    };
    // Each case leaves the climb at another point: before a fight, on the first floor, at the
    // altar and at the chest. The node in opens is tapped, and screen must still be there after a
    // short loss of the line, but not on the next morning.
    const struct {
        int floor;
        TowerRewardType waiting;
        const char *opens, *screen;
    } cases[] = {{4, TOWER_REWARD_NULL, "monster.hit", "Team"},
                 {1, TOWER_REWARD_NULL, "monster.hit", "Team"},
                 {5, TOWER_REWARD_BUFF, "tray.reward", "TowerBuyBuff"},
                 {6, TOWER_REWARD_BOX, "tray.reward", "TowerBuyReward"}};
    for (const auto& each : cases) {
        standBefore(each.floor, each.waiting);
        goUp();
        tap(each.opens);
        if (each.waiting == TOWER_REWARD_BOX) seeGains();
        cutLine();
        signInAgain();
        if (each.waiting == TOWER_REWARD_BUFF) {
            // Taking every diamond away makes the refresh ask for more, which puts one more box
            // over the altar. It has to vanish with the climb as well.
            give(ITEM_DIAMOND_ID, -player().diamond);
            tap("btn_refresh");
            EXPECT_TRUE(shows("DiamondAffirm"));
        }
        EXPECT_TRUE(shows(each.screen) && shows(TOWER)) << each.screen;
        EXPECT_EQ(kept().today().reward().type(), int(each.waiting));
        // On floor 1 the question belongs to nobody and must outlive the climb; on floor 4 it
        // belongs to the screen and must go with it. The altar and the chest raise no question, so
        // none is expected there.
        const Asker asker = each.floor == 1 ? Asker::NOBODY : Asker::SCREEN;
        const auto agreed = [] {};
        if (each.waiting == TOWER_REWARD_NULL) ixo.game->confirm("Now?", agreed, asker);

        cutLine();
        // The clock moves while the line is down, so the client learns only at the new sign-in
        // that the day has changed.
        skipTo("08:00");
        signInAgain();
        EXPECT_TRUE(tells("tower.climb_ended"));
        EXPECT_FALSE(shows(each.screen) || shows(TOWER) || shows("DiamondAffirm")) << each.screen;
        EXPECT_EQ(text("lab_times"), ixo.text("tower.climbs_left") + "1/1");
        tap("Message.btn_confirm");
        EXPECT_EQ(says("Now?"), asker == Asker::NOBODY) << "only the climb's questions go along";
        // The question left over from floor 1 would otherwise still be open in the next case.
        ixo.game->hideQes();
    }
    // A climb closed by the new day is not one given up, not even with an altar or a chest
    // waiting.
    EXPECT_EQ(timesAsked("tower.giveup"), 0);
}

TEST_F(Tower, TheWayBackFromAFightLeadsToNoClimbOfYesterday) {
    enterAt(20);
    ixo.center->checkAutoConnect = true;
    standBefore(4);
    goUp();
    // Leaves the fight's result as the one screen open, so the way back to the tower starts from
    // there.
    ixo.game->closeAll();
    ixo.game->loadUI(TOWER_FIGHT_RESULT);
    cutLine();
    skipTo("08:00");
    tap("ConnectAlert.btn_confirm");
    // Holding the answer back lets the tap come before the new day's state has arrived.
    delay("tower.get", 1s);
    tap("TowerFightResult.content");
    EXPECT_TRUE(until([] { return tells("tower.climb_ended"); }));
    // The team screen opens by itself some time after the tower does, so its absence means
    // something only after a wait.
    wait(3s);
    EXPECT_FALSE(shows(TOWER) || shows(team::TEAM));
    EXPECT_EQ(text("lab_times"), ixo.text("tower.climbs_left") + "1/1");
}

TEST_F(Tower, OnlyTheFirstVisitWalksUpToTheFirstFloor) {
    const StandIn formation(team::TEAM);
    enterAt(20);
    goUp();
    EXPECT_FALSE(shows("controls"));
    wait(3s);
    // formation keeps the arguments of every opening, which shows the stage and the lowest level
    // asked for. The count must still be 1 after the second visit, where the controls are there at
    // once and nobody walks up.
    ASSERT_EQ(formation.openings.size(), 1u);
    EXPECT_EQ(formation.openings[0].args.stage, 50980001);
    EXPECT_EQ(formation.openings[0].minLv, 1);
    back();
    tap("Tower.btn_close");
    tap("btn_fight");
    EXPECT_TRUE(shows("controls"));
    wait(3s);
    EXPECT_EQ(formation.openings.size(), 1u);
}

TEST_F(Tower, ADefeatLeavesBothSidesTheirWounds) {
    enterWithTeam(14);
    standBefore(10);
    // A loss of 1e9 for every hero in the formation makes the defeat certain, yet they may still
    // be sent to fight, unlike those marked with -1 below.
    for (const int64_t hero : ixo.user->formation.pve.role_list)
        if (hero) wound(*kept().mutable_today(), hero, 1e9);
    goUp();
    tap("monster.hit");
    fightUntil("BattleLose");
    tap("BattleLose.btn_close");
    ASSERT_TRUE(until([] { return shows("controls") && !shows("Loading"); }));
    wait(3s);
    EXPECT_FALSE(shows("Team"));
    EXPECT_EQ(text("Tower.lab_floor"), "10F");

    const pb::BattleRecord rcd = lastAsked<pb::ClimbTowerFightReq>("tower.fight").rcd();
    std::vector<double> fought, shown;
    // Picks the enemy's units out of the last report. What they had left must be what the floor
    // now shows for its monsters, to within one point.
    for (const auto& unit : rcd.preview())
        if (unit.guid() >= 200) fought.push_back(unit.left_hp());
    for (const TowerFighter& monster : record().getStageInfo().monsters)
        shown.push_back(monster.left_hp);
    // Stops here if the sizes differ, since the loop uses one index for both lists.
    ASSERT_EQ(shown.size(), fought.size());
    for (size_t i = 0; i < shown.size(); ++i) EXPECT_NEAR(shown[i], fought[i], 1);

    // With -1 noted for every pet, nobody can be sent and the tap brings only a notice.
    for (const CharacterRecord& pet : ixo.user->pets.list)
        record().data.selfCharsExt.push_back({.char_id = pet.id, .cost_hp = -1});
    tap("monster.hit");
    EXPECT_TRUE(tells("tower.nobody_can_stand"));
}

TEST_F(Tower, TheAltarSellsItsThreeBuffsAndThenTheClimbGoesOn) {
    enterWithTeam();
    // The first buff takes 5 of the 19 stones. The 14 left are too few for the third; 11 more make
    // 25, which the second and third use up exactly.
    give(ITEM_STARSTONE_ID, 19);
    wound(standAtAltar({ATTACK_5, ATTACK_10, LIFE_35}), LEADER, 1e5);
    goUp();
    tap("tray.reward");
    tap("seat_1.btn");
    EXPECT_FALSE(lastAsked<pb::ClimbTowerGetBuffReq>("tower.buff.choose").has_char_id());
    EXPECT_EQ(text("TowerBuyBuff.lab_stones"), "14");
    EXPECT_EQ(stones(), 14);
    tap("seat_3.btn");
    EXPECT_TRUE(tells("tower.too_few_starstones"));

    give(ITEM_STARSTONE_ID, 11);
    tap("seat_2.btn");
    tap("seat_3.btn");
    EXPECT_FALSE(shows("cell_2")) << "only the leader is hurt";
    // Leaving the choice of a hero buys nothing: the two requests so far are those of the two
    // attack buffs.
    back();
    EXPECT_EQ(timesAsked("tower.buff.choose"), 2);
    tap("seat_3.btn");
    tap("cell_1");
    EXPECT_LT(record().data.selfCharsExt.at(0).cost_hp, 1e5);
    EXPECT_EQ(stones(), 0);
    // Once the third buff is sold the altar closes by itself and sends the same request as leaving
    // it would, so the climb can go on.
    wait(0.5s);
    EXPECT_FALSE(shows(TOWER_BUY_BUFF));
    EXPECT_EQ(timesAsked("tower.giveup"), 1);
    ASSERT_TRUE(until([] { return shows("Team"); }));
    back();
    node("controls").get("buffs").setVisible(true);
    // The two attack buffs add up: 5 and 10 make 15.
    EXPECT_TRUE(says("Attack up by 15%"));
}

TEST_F(Tower, ABuffWhoseReplyIsLostIsPaidOnce) {
    enterAt(20);
    give(ITEM_STARSTONE_ID, 50);
    standAtAltar({ATTACK_5, 4711});
    goUp();
    tap("tray.reward");
    EXPECT_FALSE(shows("seat_2")) << "no table knows it";
    // The purchase gets no answer, so after the new connection it is sent again. Two requests are
    // counted, but the price of 5 is taken once: 50 becomes 45, and the seat is marked as sold.
    neverAnswer("tower.buff.choose");
    ixo.center->checkAutoConnect = true;
    tap("seat_1.btn");
    mend();
    cutLine();
    tap("ConnectAlert.btn_confirm");
    settle();
    EXPECT_EQ(timesAsked("tower.buff.choose"), 2);
    EXPECT_EQ(stones(), 45);
    EXPECT_TRUE(shows("seat_1.got"));
}

TEST_F(Tower, NothingIsGivenUpUnderABox) {
    enterAt(20);
    give(ITEM_STARSTONE_ID, 50);
    standAtAltar({ATTACK_5});
    goUp();
    tap("tray.reward");
    refuse("tower.buff.choose");
    tap("seat_1.btn");
    // The first back closes only the box that tells of the refusal. The second one leaves the
    // altar, and only that gives the reward up.
    back();
    EXPECT_FALSE(says("Not now."));
    EXPECT_TRUE(shows(TOWER_BUY_BUFF));
    EXPECT_EQ(timesAsked("tower.giveup"), 0);
    back();
    EXPECT_FALSE(shows(TOWER_BUY_BUFF));
    EXPECT_EQ(timesAsked("tower.giveup"), 1);
}

TEST_F(Tower, OtherBuffsCostDiamonds) {
    enterAt(20);
    // Brings the purse to exactly 39. One refresh costs 20 and leaves 19, too little for another,
    // so the second tap asks about diamonds and sends no request.
    give(ITEM_DIAMOND_ID, 39 - player().diamond);
    standAtAltar({ATTACK_5});
    goUp();
    tap("tray.reward");
    tap("btn_refresh");
    EXPECT_EQ(player().diamond, 19);
    EXPECT_TRUE(shows("seat_3"));
    tap("btn_refresh");
    EXPECT_TRUE(shows("DiamondAffirm"));
    EXPECT_EQ(timesAsked("tower.buff.refresh"), 1);
}

TEST_F(Tower, AChestOpensForFreeThoughItStuckAndThenForDiamonds) {
    enterAt(20);
    // Starts from exactly 220 diamonds. The refused opening and the free one leave 220, the next
    // costs 20, and the one after openings is set to 16 costs 200. With nothing left the last tap
    // sends no request, so four are counted, the refused one among them.
    give(ITEM_DIAMOND_ID, 220 - player().diamond);
    standBefore(6, TOWER_REWARD_BOX);
    goUp();
    refuse("tower.reward.open");
    tap("tray.reward");
    tap("btn_confirm");
    mend();
    tap("btn_buy");
    seeGains();
    EXPECT_EQ(player().diamond, 220);
    EXPECT_TRUE(says("Openings left: 16"));
    tap("btn_buy");
    seeGains();
    EXPECT_EQ(player().diamond, 200);
    kept().set_openings(16);
    tap("btn_buy");
    seeGains();
    EXPECT_EQ(player().diamond, 0);
    tap("btn_buy");
    EXPECT_EQ(timesAsked("tower.reward.open"), 4);

    enterAgain();
    openEntry();
    EXPECT_TRUE(record().isStageFloor()) << "or it would open unasked, for diamonds";
}

TEST_F(Tower, TheFloorsBringAltarsAChestAndAPrizeThatWaits) {
    enterAt(20);
    // A floor can't be skipped: the second is refused while the first is still to be won.
    EXPECT_NE(fightFloor(2, challenge::reportOf(0, true)).result(), "OK");
    std::vector<int64_t> rewards;
    for (int floor = 1; floor <= 10; ++floor)
        rewards.push_back(fightFloor(floor, challenge::reportOf(0, true)).reward().type());
    // Floors 2, 4, 6 and 8 lead to an altar (1), floor 5 to a chest (2) and floor 10 to the final
    // prize (3); after the others nothing waits.
    EXPECT_EQ(rewards, (std::vector<int64_t>{0, 1, 0, 1, 2, 1, 0, 1, 0, 3}));
    enterAgain();

    // The prize is asked for on arrival. When that is refused it isn't lost, as the next visit
    // asks again.
    refuse("tower.reward.open");
    goUp();
    tap("btn_confirm");
    tap("Tower.btn_close");
    mend();
    tap("btn_fight");
    EXPECT_EQ(stones(), 150);
    EXPECT_FALSE(shows("controls"));
    tap("pass");
    EXPECT_FALSE(shows(TOWER));
    EXPECT_FALSE(node("btn_fight").bright());
}

TEST_F(Tower, TheBackKeyLeavesOnTheWayUpAndAtTheTop) {
    const StandIn formation(team::TEAM);
    enterAt(20);
    goUp();
    // The close button is hidden on the way up, but the back key must work all the same.
    EXPECT_FALSE(shows("Tower.btn_close"));
    back();
    EXPECT_FALSE(shows(TOWER));

    standBefore(10, TOWER_REWARD_PASS);
    goUp();
    ASSERT_TRUE(until([] { return shows("pass"); }));
    back();
    EXPECT_FALSE(shows(TOWER));
}

TEST_F(Tower, AClimbWithoutALevelClosesAndTheNoticeLeadsToTheStore) {
    enterAt(20);
    // Without options the screen has no level to show and must close itself.
    ixo.game->loadUI(TOWER);
    wait(1s);
    EXPECT_FALSE(shows(TOWER));
    open(TOWER_RECHARGE);
    tap("btn_recharge");
    EXPECT_TRUE(shows(vip::VIP_PAY));
}

}  // namespace
}  // namespace game::tower
