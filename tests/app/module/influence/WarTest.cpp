/*
 * Plays a faction war through its screens, with a test server answering the client. A test edits
 * the server's records through me(), rival(), the mines and clearStages(), calls refresh() so that
 * the client fetches them, then taps and compares texts, client data and server records. WarRoad
 * goes through one whole war, so its steps rely on the screen and the clock that the step before
 * left behind. The War tests take single rules: what a refusal, a lost line or midnight does to
 * open screens, who may attack, and what things cost.
 */
#include <gmock/gmock.h>

#include "InInfluenceWar.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/heroes/growth/ExpRules.h"
#include "app/config/text/FormatText.h"
#include "app/manager/ModuleUtils.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/battle/Options.h"
#include "app/module/heroes/team/Options.h"
#include "engine/ui/PageView.h"
#include "proto/fights.pb.h"
#include "tests/app/Play.h"

namespace game::influence {

using testing::EndsWith;
using testing::StartsWith;

class War : public InInfluenceWar<Play> {
protected:
    void agree() { tap("btn_confirm"); }
    // Attacks are counted as used, so bought ones go into both fields: with 4 bought, the player
    // has used the free allowance plus 4 and nothing is left.
    void useUpFreeAttacks(int bought = 0) {
        me().set_attacks(war().getMaxOccupyTimes() + bought);
        me().set_attacks_bought(bought);
        refresh();
    }
    // The handler keeps its own copy of the news and ignores the request, so a test that edits its
    // message afterwards has to call this again.
    void scriptHeartbeat(const pb::IFSimpleInfoResp& news) {
        server.answerWith(
            {{"influence.heartBeat",
              [news](const server::Role&, const pb::IFSimpleInfoReq&) { return news; }}});
        war().updateMineData(InfluenceData::MINES);
        settle();
    }
    // The place is counted on the page now shown, not over all stages: with five to a page, place
    // 2 of the second page is stage 7.
    static const engine::Node& stage(int place) {
        const auto& pages = node<engine::PageView>("pages");
        return pages.inner()
            .children()
            .at(size_t(pages.page()))
            ->get("Node_" + std::to_string(place));
    }
};

/// The parameter is the device's distance from UTC in hours; the server's is 8.
class WarRoad : public War, public testing::WithParamInterface<int> {
protected:
    // From 22:58:30 to midnight it is 1:01:30, which the countdown cuts to 01h 01m.
    void signUp() {
        skipTo("2026-05-11 22:58:30");
        open(pvp::PVP);
        EXPECT_TRUE(hasDot("influence.sign"));
        tap("influence.btn");
        EXPECT_THAT(text("lab_countdown"), StartsWith("00d 01h 01m"));
        tap("btn_sign_up");
        EXPECT_TRUE(tells("influence.welcome_to_war"));
        EXPECT_FALSE(node("btn_sign_up").enabled());
    }
    /// She waits through the end of the sign-up for the war's first second.
    void awaitTheWar() {
        skipTo("23:30");
        wait(2s);
        EXPECT_THAT(text("lab_countdown"), StartsWith("00d 00h 29m"));
        skipTo("2026-05-12 00:00:02");
        // A failed ASSERT leaves just this helper, not the test that called it, so the later steps
        // would still run.
        ASSERT_TRUE(until([] { return shows("own"); }));
        // The first tap comes too early and must not open the map. Once lab_onward shows, the same
        // tap leads there.
        tap("own");
        EXPECT_FALSE(shows(INF_MAP)) << "the animation still plays";
        ASSERT_TRUE(until([] { return shows("lab_onward"); }));
        tap("own");
        // Five days and 19 hours from this midnight end at 19:00 on the 17th, the moment
        // seeTheRanks() skips to.
        EXPECT_THAT(text("InfMap.lab_countdown"), StartsWith("05d 18h 59m"));
        EXPECT_EQ(ixo.influence->getInfluenceID(), server::influenceRoomOf(role()));
        tap("field_3");
        EXPECT_TRUE(tells("influence.opens_at_faction_level", 5));
    }
    void winAStageOfHerMine() {
        // Output and coins are noted before the fight, because the checks below are on what it
        // adds.
        const int output = war().getTotalProduction();
        const int64_t coins = player().zcoin;
        tap("btn_my_mine");
        tap(stage(1).get("btn_stage"));
        winFight();
        EXPECT_EQ(text("lab_output"), ixo.text("influence.output_is") + " +6/h");
        EXPECT_EQ(text("lab_coin"), std::to_string(player().zcoin - coins));
        comeBackTo(INF_MY_MINE);
        EXPECT_EQ(war().getTotalProduction(), output + 6);
        back();
    }
    void winAFieldMine() {
        // At 17:00 seven hours are left until midnight; after the second's wait the label starts
        // with 06:59.
        skipTo("2026-05-13 17:00");
        freeAllMines();
        hand(fieldMine(2), &rival());
        weaken(rival());
        refresh();
        tap("field_2");
        wait(1s);
        EXPECT_THAT(text("InfFieldMine.lab_left"), StartsWith("06:59"));
        tap("btn_attack");
        winFight();
        ASSERT_GT(war().getMyMineProduction(), 0);
        EXPECT_THAT(text("lab_output"),
                    EndsWith(" +" + std::to_string(war().getMyMineProduction()) + "/h"));
        comeBackTo(INF_FIELD_MINE);
        EXPECT_EQ(text("lab_keeper"), player().nickname);
        EXPECT_FALSE(node("btn_attack").enabled());
        back();
    }
    /// Gives the ore.
    int64_t plunderABase() {
        // A protected base can't be attacked, as the end of this method shows, so the protection
        // has to go first.
        rival().clear_protected_until();
        rival().set_ore(3000);
        me().set_ore(2500);
        refresh();
        visit(rival());
        // The client works out its promise from the same 3000 ore the server holds. The visit
        // shows the plain ore, the result adds the extra, and the player's 2500 must grow by that
        // sum.
        const Plunder promised =
            war().plunderPercent({.username = rival().username(),
                                  .total_mine = 3000,
                                  .world_level = served().factionOf(rival()).level()});
        EXPECT_THAT(text("lab_plunder"), StartsWith(std::to_string(promised.ore)));
        tap("btn_attack");
        winFight();
        EXPECT_EQ(text("lab_plunder"), "+" + std::to_string(promised.ore + promised.extra));
        comeBackTo(INF_ROLE_DETAIL);
        EXPECT_EQ(war().role_data.total_mine_num, 2500 + promised.ore + promised.extra);
        EXPECT_THAT(text("lab_protection"), StartsWith("00:59"));
        tap("btn_attack");
        EXPECT_TRUE(tells("influence.base_is_protected"));
        back();
        return promised.ore + promised.extra;
    }
    /// It leads back to the map.
    void watchTheReplay(int64_t plunder) {
        // The plunder was the last fight, and the newest one stands in the first row.
        tap("btn_fights");
        EXPECT_EQ(text("cell_1.lab_gain"),
                  ixo.text("influence.log_attack_ore") + std::to_string(plunder));
        tap("cell_1.btn_replay");
        skipReplay();
        leaveResult(INF_MAP);
    }
    void donate() {
        // The gift is read before it is given. INF_MY_MINE is left open at the end, because
        // seeTheRanks() expects to find it beneath the ranks.
        const int gift = war().donationOre(1);
        tap("btn_my_mine");
        tap("tab_2");
        tap("btn_donate");
        tap("kind_1");
        wait(1s);
        EXPECT_EQ(text("lab_given"), std::to_string(gift));
    }
    /// They open once, though two screens see the end, and above them.
    void seeTheRanks() {
        skipTo("2026-05-17 19:00:01");
        wait(2s);
        EXPECT_TRUE(shows(INF_RANK));
        EXPECT_EQ(timesAsked("influence.rank"), 1);
        // The ten hours run until 05:00 on the 18th, after which the sign-up is gone.
        EXPECT_THAT(text("InfRank.lab_countdown"), StartsWith("00d 09h 59m"));
        EXPECT_EQ(std::ranges::count(role().data().mail_list().mail(), 19, &pb::Mail::tempid), 1);
        tap("Alert.btn_cancel");  // the evening's call to the walls
        back();
        // Gives the screen beneath time to open the ranks again, which it must not do.
        wait(2s);
        EXPECT_TRUE(shows(INF_MY_MINE) && !ixo.game->checkUIExist(INF_RANK));
        back();
        EXPECT_TRUE(shows(INF_MAP));
        skipTo("2026-05-18 05:00:01");
        refresh();
        EXPECT_FALSE(war().isSignUp());
        EXPECT_EQ(ixo.influence->getInfluenceID(), "");
    }
};
// With 8 the device agrees with the server. With -5 it is 13 hours behind: the server's midnight
// is 11:00 of the day before, and a countdown taken from the device's calendar would be wrong.
INSTANTIATE_TEST_SUITE_P(Zones, WarRoad, testing::Values(8, -5));

// The steps follow the calendar and can't be swapped. plunderABase() runs first, as the argument,
// and the replay's row is checked against the sum it returns.
TEST_P(WarRoad, FromTheSignUpToThePrize) {
    engine::setUtcOffset(GetParam() * 3600);
    arrive(90);
    goToTown();
    signUp();
    awaitTheWar();
    winAStageOfHerMine();
    winAFieldMine();
    watchTheReplay(plunderABase());
    donate();
    seeTheRanks();
}

// ---- The state

TEST_F(War, WhoHasNotSignedUpHasNoRecordsAndNoMap) {
    arrive();
    refresh();
    EXPECT_EQ(war().signup, WarSignUp::SHUT_OUT);
    // The opening time is known even to outsiders, while the records stay null, no heartbeat is
    // sent and the map refuses to open.
    EXPECT_TRUE(war().openTime && !war().if_data);
    EXPECT_EQ(timesAsked("influence.heartBeat"), 0);
    ixo.game->openUI(INF_MAP);
    wait(1s);
    EXPECT_FALSE(shows(INF_MAP));
    open(INF_SIGN_UP);
    tap("btn_sign_up");
    EXPECT_TRUE(tells("influence.sign_up_closed"));
    EXPECT_FALSE(InfluenceData::getAnimFLag());
}

TEST_F(War, ForItsBeginningTheServerIsAskedOnceAtEachOpening) {
    arrive();
    skipTo("2026-05-11 23:30");
    server::enlist(role());
    refresh();
    open(INF_SIGN_UP);
    // Two seconds before midnight, so the wait of five crosses the start of the war with the
    // screen open.
    skipTo("23:59:58");
    refuse("influence.get");
    wait(5s);
    EXPECT_TRUE(says("Not now."));
    tap(saying("All right"));
    // Forty quiet seconds show that the screen doesn't keep asking after a refusal; opening it
    // again does ask.
    wait(40s);
    EXPECT_FALSE(says("Not now."));
    mend();
    back();
    open(INF_SIGN_UP);
    EXPECT_TRUE(until([] { return shows("own"); }, 2400));
}

TEST_F(War, IsForgottenAtALogoutAndFetchedAnewAfterALostLine) {
    join();
    open(INF_MAP);
    // Enough for the gift and 777 over, so the ore shown after the reconnection tells that the
    // gift was taken once.
    me().set_ore(777 + war().donationOre(1));
    open(INF_DONATE);
    // The server books the gift but the client gets no answer, so it must learn the outcome over
    // the new connection.
    neverAnswer("influence.donate");
    tapAt(node("kind_1").screenRect().centre());
    mend();
    // No refresh() follows: the client has to find out about the two stages when the line is back,
    // which makes the third one next.
    clearStages(2);
    cutLine();
    tap("ConnectAlert.btn_confirm");
    wait(2s);
    EXPECT_EQ(war().getStageID().next, 870'010'003);
    EXPECT_THAT(text("ore.lab_ore"), StartsWith("777/"));
    EXPECT_GT(war().role_data.total_contribute, 0);
    EXPECT_TRUE(war().checkOpenUI());
    enterAgain();
    EXPECT_TRUE(!war().inCompetition() && war().snaps_n.empty());
    EXPECT_EQ(ixo.influence->getInfluenceID(), server::influenceRoomOf(role()));
}

TEST_F(War, TheLogGoesByTheDevicesDaysAndByItsContents) {
    // At 14:00 on the server it is 01:00 here, so a line two hours older belongs to the day
    // before, though the server has both on one day.
    engine::setUtcOffset(-5 * 3600);
    join();
    open(INF_WORLD_LOG);
    pb::IFSimpleInfoResp news;
    const auto add = [&](int id, int64_t ago, std::vector<int64_t> values) {
        pb::IFLogLine& line = *news.add_log();
        line.set_id(id);
        line.set_time(server.clock.today(14 * 3600) - ago);
        line.mutable_value()->Add(values.begin(), values.end());
    };
    add(1, 2 * 3600, {10});  // 23:00 the day before, on the device
    add(99, 60, {});
    add(9, 0, {2, 7});
    scriptHeartbeat(news);
    ASSERT_EQ(war().logData.size(), 4u);
    for (const char* words :
         {"2026-05-06", "2026-05-05", "The Gale has reached level 7!", "23:00:00"})
        EXPECT_TRUE(says(words)) << words;
    // Id, time and number of lines stay the same and just the level goes from 7 to 8, so a log
    // compared by length or id would keep the old row.
    news.mutable_log(2)->set_value(1, 8);
    scriptHeartbeat(news);
    EXPECT_TRUE(says("level 8!"));
}

TEST_F(War, UnknownIdsAndMissingFieldsLeaveTheScreensUsable) {
    join();
    open(INF_MAP);
    // Each entry is broken in its own way: a keeper without a snapshot, a level far too high, a
    // box with a number but no id. Field mine 5 is the only one named, so field 1 is hidden and
    // mine 2 doesn't open.
    pb::IFSimpleInfoResp news;
    news.add_field_mine()->set_id(5);
    news.add_world_mine()->set_id(860010001);
    news.mutable_world_mine(0)->set_username("nobody");
    news.mutable_data()->set_level(999);
    news.mutable_data()->set_index(9);
    news.add_item_list()->set_num(130);
    scriptHeartbeat(news);
    wait(1s);
    EXPECT_FALSE(shows("field_1"));
    tap("btn_my_mine");
    tap("tab_2");
    EXPECT_EQ(text("txt_name_0"), "MAX LEVEL");
    tap("tab_3");
    tap("cell_1.btn_box");
    EXPECT_TRUE(tells("influence.box_is_stuck"));
    EXPECT_EQ(war().role_data.box_cnt, 0);
    ixo.game->openUI(INF_FIELD_MINE, {2});
    wait(1s);
    EXPECT_FALSE(shows(INF_FIELD_MINE));
}

// ---- Mines and attacks

TEST_F(War, WorldMinesYieldByWhoHoldsThem) {
    join();
    served().kept.set_rule_of_the_day(1);
    struct Case {
        std::array<int, 3> holders;  ///< how far from the player's faction; -1 for the guard
        const char *output, *up, *down;
    };
    // The full yield is 450. One faction on all three mines gets 120%, so 540; two factions lose
    // 25%, so 337.5; three lose 50%, so 225. A guard doesn't count as a faction, as the first case
    // shows.
    for (const Case& each :
         {Case{{1, -1, -1}, "450/h", "", ""}, Case{{1, 1, 1}, "540/h", "120%", ""},
          Case{{1, 2, -1}, "337.5/h", "", "25%"}, Case{{0, 1, 2}, "225/h", "", "50%"}}) {
        for (int slot = 1; slot <= 3; ++slot) {
            const int holder = each.holders[size_t(slot - 1)];
            hand(worldMine(slot), holder < 0 ? nullptr : &rival(holder));
        }
        refresh();
        open(INF_WORLD_MINE);
        EXPECT_EQ(text("mine_1.lab_output"), each.output);
        EXPECT_EQ(text("mine_1.lab_up"), each.up);
        EXPECT_EQ(text("mine_1.lab_down"), each.down);
        EXPECT_EQ(node("mine_1.btn_attack").enabled(), each.holders[0] != 0);
    }
    // The last case still stands, so another faction holds mine 2; even so, a visit from this
    // screen offers no attack.
    tap("mine_2.btn_keeper");
    EXPECT_TRUE(shows(INF_ROLE_DETAIL));
    EXPECT_FALSE(shows("InfRoleDetail.btn_attack"));
}

TEST_F(War, AWorldMineIsWonFromItsGuardInPlaceOfTheMineHeld) {
    join(150);
    goToTown();
    freeAllMines();
    hand(fieldMine(1), &me());
    refresh();
    // The new mine replaces the old one, so the result shows the difference between the two yields
    // and not the new yield itself.
    const int64_t before = war().getMyMineProduction();
    open(INF_WORLD_MINE);
    tap("mine_1.btn_attack");
    EXPECT_TRUE(tells("influence.ask_leave_mine"));
    agree();
    winFight();
    EXPECT_THAT(text("lab_output"),
                EndsWith(std::to_string(war().getMyMineProduction() - before) + "/h"));
    comeBackTo(INF_WORLD_MINE);
    EXPECT_EQ(worldMine(1).username(), role().username());
    EXPECT_FALSE(fieldMine(1).has_username());
}

TEST_F(War, AMineThatHasChangedHandsCostsNoAttack) {
    join();
    freeAllMines();
    refresh();
    open(INF_FIELD_MINE, {1});
    tap("btn_attack");
    // The mine changes hands after the client has opened the team, and without a refresh(), so the
    // refusal comes at the start of the battle. No attack may be counted for it.
    hand(fieldMine(1), &rival());
    tap("btn_start_battle");
    EXPECT_TRUE(tells("influence.mine_lost_to_other"));
    EXPECT_EQ(me().attacks(), 0);
}

TEST_F(War, OpenScreensFollowMidnightAndANightsSleep) {
    join();
    ixo.center->inGame = ixo.center->checkAutoConnect = true;
    // One round sleeps through midnight with the line cut, the other sees it pass with the screens
    // open. Both begin by using up attacks and points, or the refilled counts would prove nothing.
    for (const bool asleep : {true, false}) {
        me().set_points_used(war().maxDonateTimes());
        useUpFreeAttacks();
        open(INF_FIELD_MINE, {1});
        open(INF_WORLD_MINE);
        open(INF_DONATE);
        EXPECT_EQ(text("mine_1.btn_attack"), ixo.text("influence.buy_button"));
        const std::string yesterdaysRule = text("InfWorldMine.lab_today");
        if (asleep) {
            cutLine();
            skipTo("08:00");
            tap("ConnectAlert.btn_confirm");
        } else {
            skipTo("23:59:58");
        }
        wait(10s);
        // The limits are read after midnight, so the labels are compared with the new day's
        // numbers.
        const int attacks = war().getMaxOccupyTimes(), points = war().maxDonateTimes();
        EXPECT_EQ(text("InfWorldMine.lab_attacks"),
                  ixo.text("common.left_today_of", attacks, attacks));
        EXPECT_EQ(text("mine_1.btn_attack"), ixo.text("common.fight_button"));
        EXPECT_THAT(text("lab_points"), EndsWith(formatText(" {1}/{1}", points)));
        EXPECT_NE(text("InfWorldMine.lab_today"), yesterdaysRule);
        EXPECT_EQ(text("InfFieldMine.lab_today"), text("InfWorldMine.lab_today"));
    }
}

TEST_F(War, AttacksAreSoldOneAtATimeAndTenAtMost) {
    join();
    rival().set_protected_until(server.now() + 600);
    useUpFreeAttacks();
    open(INF_MAP);
    visit(rival());
    EXPECT_EQ(text("btn_attack"), ixo.text("influence.buy_button"));
    refuse("influence.buy.times");
    tap("btn_attack");
    // The first agree() confirms the purchase, the second closes the message about the refusal.
    agree();
    agree();
    mend();
    tap("btn_attack");
    agree();
    EXPECT_EQ(player().diamond, 950);
    EXPECT_THAT(text("lab_attacks"), StartsWith("(1/"));
    back();

    hand(fieldMine(1), nullptr);
    useUpFreeAttacks(4);
    // Leaves 950 - 851 = 99 diamonds, one short of the 100 that the fifth attack costs.
    give(ITEM_DIAMOND_ID, -851);
    open(INF_FIELD_MINE, {1});
    tap("btn_attack");
    EXPECT_TRUE(tells("influence.ask_buy_attack", 100));
    agree();
    EXPECT_TRUE(tells("common.lacks_diamonds_arena_heroes"));
    // With all ten bought there is nothing more to sell, so the button goes back to its fight
    // label, but tapping it opens no team.
    useUpFreeAttacks(10);
    open(INF_FIELD_MINE, {1});
    EXPECT_EQ(text("lab_attacks"), ixo.text("influence.no_attacks_left"));
    EXPECT_EQ(text("btn_attack"), ixo.text("common.fight_button"));
    tap("btn_attack");
    EXPECT_FALSE(shows(team::TEAM));
}

TEST_F(War, AFightsRowIsToldFromThePlayersSide) {
    join();
    auto& fights = role().state<saved::InfluenceFights>();
    fights.Clear();
    // The attacker is on the left, so the player's name goes into lp when she attacked and into rp
    // when she was attacked.
    const auto add = [&](bool attacked, bool leftWon, std::optional<int> type) {
        pb::IFFightRecord& record = *fights.add_fights()->mutable_record();
        (attacked ? record.mutable_lp() : record.mutable_rp())
            ->mutable_snap()
            ->set_nickname(player().nickname);
        record.set_win(leftWon);
        record.set_l_num(11);
        record.set_r_num(22);
        if (type) record.set_type(*type);
    };
    add(true, true, 1);
    add(false, true, {});
    add(false, false, 3);
    add(true, false, 2);
    open(INF_BATTLE_LOG);
    // The newest row comes first, so cell_1 is the last record added. In the two defence rows the
    // number is the loser's: 11 from the left when the defence held, 22 from the right when it
    // fell.
    EXPECT_EQ(text("cell_1.lab_gain"), ixo.text("influence.log_attack_lost"));
    EXPECT_EQ(text("cell_2.lab_gain"), ixo.text("influence.log_defence_ore") + "11");
    EXPECT_THAT(text("cell_2.outcome"), EndsWith("win.png"));
    EXPECT_EQ(text("cell_3.lab_gain"), ixo.text("influence.log_defence_ore") + "22");
    EXPECT_EQ(text("cell_4.lab_gain"), ixo.text("influence.log_attack_won"));
}

TEST_F(War, AResultWithTheLeaderShowsHisNewLevelAndThenGoesOn) {
    join();
    const auto sync = std::make_shared<pb::ResourceSync>();
    const int64_t exp = getPlayerUpExp(*ixo.data, 70).NEXT_LEVEL;
    pb::Item& gain = *sync->add_get_list()->mutable_item()->mutable_item();
    gain.set_id(ROLE_EXP_ID);
    gain.set_num(exp);
    server::setLevel(role(), 71);
    ixo.user->leader.levelUp(71, 0, LeaderData::LevelUp{70, 71});
    int left = 0;
    open(INF_RESULT, {.rsync = sync,
                      .leader = std::make_shared<pb::Leader>(role().data().leader()),
                      .reward_type = PRODUCTION,
                      .reward_num = -12,
                      .onComplete = [&] { ++left; }});
    ASSERT_TRUE(until([] { return shows(battle::BATTLE_LEVEL_UP); }));
    // The result screen leaves by itself within six seconds, but its time must not run while the
    // level-up lies over it. After that is closed, onComplete is called exactly once.
    wait(6s);
    EXPECT_EQ(left, 0);
    tap("BattleLevelUp.btn_close");
    EXPECT_EQ(text("lab_output"), ixo.text("influence.output_is") + "-12/h");
    wait(6s);
    EXPECT_EQ(left, 1);
}

// ---- The player's own side

TEST_F(War, TheStagesPagesEndWithTheNextOne) {
    join();
    // The page with the next stage is the last: 4 cleared make stage 5 next, still on page 1,
    // while 5 cleared open page 2. After 30 there is no next stage, so no seventh page. The pair
    // {5, 2} comes last because the taps below rely on it.
    for (const auto& [cleared, pages] : {std::pair{0, 1}, {4, 1}, {30, 6}, {5, 2}}) {
        clearStages(cleared);
        refresh();
        open(INF_MY_MINE);
        EXPECT_EQ(node<engine::PageView>("pages").pageCount(), pages) << cleared;
        EXPECT_EQ(shows("btn_previous"), pages > 1);
        EXPECT_FALSE(shows("btn_next"));
    }
    // Stage 7, while 6 is still to be won.
    tap(stage(2).get("btn_stage"));
    EXPECT_TRUE(tells("influence.mine_stage_before_first"));
    // Takes away all her stamina, so that stage 6, which is otherwise open to her, asks her to buy
    // some.
    give(ITEM_PHYPOWER_ID, -player().phypower.val);
    tap(stage(1).get("btn_stage"));
    EXPECT_TRUE(tells("common.ask_buy_stamina"));
    tap("btn_cancel");
    tap("btn_previous");
    tap(stage(5).get("btn_stage"));
    EXPECT_TRUE(tells("influence.stage_is_yours"));
}

TEST_F(War, ALostStageCostsNothingAndLeadsBack) {
    enterAt(50, server::enlist);
    goToTown();
    clearStages(29);
    refresh();
    const int64_t stamina = player().phypower.val;
    open(INF_MY_MINE);
    tap(stage(5).get("btn_stage"));
    tap("btn_start_battle");
    ASSERT_TRUE(until([] { return shows(battle::BATTLE_LOSE); }));
    tap("BattleLose.btn_close");
    ASSERT_TRUE(until([] { return shows(INF_MY_MINE); }));
    // Stage 30 is still next after the defeat, and the stamina is what it was before the fight.
    EXPECT_EQ(war().getStageID().next, 870'010'030);
    EXPECT_EQ(player().phypower.val, stamina);
}

TEST_F(War, ADonationNeedsOreAndPointsAndCountsOnceThoughThePopUpHasClosed) {
    join();
    // The ore covers the second kind with 5 over, and four points are left. That is too few points
    // for the first kind and too little ore for the third.
    me().set_ore(war().donationOre(2) + 5);
    me().set_points_used(war().maxDonateTimes() - 4);
    refresh();
    open(INF_DONATE);
    tap("kind_1");
    EXPECT_TRUE(tells("influence.too_few_donation_points"));
    tap("kind_3");
    EXPECT_TRUE(tells("influence.too_little_ore"));
    // The pop-up is closed before the answer arrives, yet the client must book the gift: 5 ore and
    // 1 point remain.
    delay("influence.donate", 0.9s);
    tap("kind_2");
    back();
    wait(3s);
    EXPECT_EQ(timesAsked("influence.donate"), 1);
    EXPECT_EQ(war().role_data.total_mine_num, 5);
    EXPECT_EQ(war().leftDonateTimes(), 1);
    EXPECT_EQ(lastAsked<pb::IFSimpleInfoReq>("influence.heartBeat").type(), 4);
    open(INF_DONATE);
    EXPECT_THAT(text("kind_2"), testing::HasSubstr("163010026-copy"));
}

TEST_F(War, TwoBoxesAreFreeAndTheNextCostDiamonds) {
    join();
    served().factionOf(me()).clear_boxes();
    (*served().factionOf(me()).mutable_boxes())[166010406] = 4;
    refresh();
    EXPECT_TRUE(war().checkHasRedPoint());
    open(INF_MAP);
    EXPECT_TRUE(hasDot("btn_my_mine"));
    tap("btn_my_mine");
    tap("tab_3");
    for (const char* left : {"2/2", "1/2"}) {
        EXPECT_THAT(text("lab_openings"), EndsWith(left));
        tap("cell_1.btn_box");
        ASSERT_TRUE(shows("ShowReward"));
        wait(1s);
        back();
    }
    // The dot stands for free openings: it goes out after the second, although two of the four
    // boxes are left.
    EXPECT_FALSE(war().checkHasRedPoint());
    tap("cell_1.btn_box");
    agree();
    EXPECT_EQ(player().diamond, 990);
    EXPECT_EQ(war().if_data->item_list, (std::vector<ItemCount>{{166010406, 1}}));
    wait(1s);
    back();
    // Puts the count of openings past the day's limit; the box that is left can't be bought open
    // either.
    me().set_boxes_opened(32);
    refresh();
    tap("cell_1.btn_box");
    EXPECT_TRUE(tells("influence.no_openings_left"));
    back();
    EXPECT_FALSE(hasDot("btn_my_mine"));
}

}  // namespace game::influence
