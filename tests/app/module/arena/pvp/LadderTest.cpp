/*
 * Plays the ladder from the list of opponents through formation, replay and result, and checks the
 * screens against what the server holds. Tests prepare the role with arrive() and write straight
 * into climber(), the server's state, before openLadder() so that the screen starts from it.
 * Refused, delayed and lost replies, a cut line and midnight are brought about in the middle of
 * these paths. The last test leaves the screens aside and puts its requests to the server itself.
 */
#include "InArena.h"
#include "app/Letters.h"
#include "app/config/arena/LadderRules.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/model/goods/ItemListData.h"
#include "app/module/battle/Options.h"
#include "app/module/heroes/character/Options.h"
#include "app/module/heroes/pet/Options.h"
#include "app/module/heroes/team/Options.h"
#include "app/services/PointUtils.h"
#include "engine/base/Calendar.h"
#include "proto/fights.pb.h"
#include "server/game/arena/Robots.h"

namespace game::pvp {

class Ladder : public InArena<Play> {
protected:
    /// From the formation screen to the result.
    void fight() {
        tap("btn_start_battle");
        // Some fights ask for a confirmation first. Left unanswered, it would keep the replay from
        // starting and skipReplay() from finding its button.
        if (shows("btn_confirm")) tap("btn_confirm");
        skipReplay();
    }
    // Two taps in quick succession count as one, so the pause makes each call a tap of its own.
    void tapAction() {
        wait(1s);
        tap("btn_action");
    }
};

TEST_F(Ladder, APlayerClimbsWatchesTheReplayAndTakesHisRewards) {
    // Five hours behind UTC, so the countdown and the age checked below must come out right in
    // another zone too.
    engine::setUtcOffset(-5 * 3600);
    arrive();
    goToTown();
    openLadder();
    EXPECT_EQ(text("lab_rank"), "Unranked");
    Controller::GuideButton last = node<Controller>("PvpLadder").getGuideButton("ladder_fight_btn");
    tap(*last.button);
    fight();
    // The player had no rank before, so the rank he asked to fight for is the one he must hold
    // after winning.
    const int rank = int(lastAsked<pb::PvpFightReq>("pvp.battle").rank_idx());
    EXPECT_EQ(text("cur_rank"), std::to_string(rank));
    leaveResult(PVP_LADDER);
    EXPECT_EQ(text("lab_rank"), std::to_string(rank));
    EXPECT_EQ(text("lab_fights"), "4/5");
    EXPECT_THAT(text("lab_rest"), testing::StartsWith("Next fight in 04:"));
    // A fight starts a rest of five minutes, and a tap during it only brings a notice, though four
    // fights are left.
    tap(easiest().get("btn_fight"));
    EXPECT_TRUE(tells("arena.still_resting"));

    tap("btn_records");
    EXPECT_EQ(text("lab_age"), "1 min ago");
    // A player without a rank counts as standing on the last one, so his climb is measured from
    // there.
    EXPECT_EQ(text("lab_change"), std::to_string(LAST_LADDER_RANK - rank));
    tap("btn_replay");
    skipReplay();
    leaveResult(PVP_LADDER);

    ASSERT_TRUE(hasDot("btn_score") && hasDot("btn_rank"));
    const int64_t coins = player().zcoin;
    tap("btn_score");
    tap("cell_1.btn_claim");
    back();
    back();
    EXPECT_EQ(player().zcoin, coins + 5000);
    EXPECT_FALSE(hasDot("btn_score"));
    tap("btn_rank");
    // Each claim must take one reward off the list, since the loop ends only when none is left.
    // The back() closes what the claim has shown.
    while (ixo.user->pvp.checkRankReward()) {
        tap("btn_claim");
        back();
    }
    back();
    EXPECT_FALSE(hasDot("btn_rank"));
    back();
    EXPECT_FALSE(hasDot("ladder.sign"));
    EXPECT_FALSE(ixo.point->getValue(Dot::Pvp));
    // The client keeps its own count of diamonds, which must still agree with the server's after
    // all these rewards.
    EXPECT_EQ(player().diamond, role().data().wealth().diamond());
}

TEST_F(Ladder, ALostLineDuringTheReplayPaysTheFightOnce) {
    arrive();
    goToTown();
    openLadder();
    tap(easiest().get("btn_fight"));
    tap("btn_start_battle");
    // The line is to break while the replay runs, so the loading screen has to be gone first.
    ASSERT_TRUE(until([] { return shows("Battle") && !shows("Loading"); }));
    ixo.center->checkAutoConnect = true;
    cutLine();
    tap("ConnectAlert.btn_confirm");
    ASSERT_TRUE(until([] { return shows("cur_rank"); }, 6000));
    // The points of a single victory: reconnecting neither loses the fight nor counts it again.
    EXPECT_EQ(ladder().score, WIN_SCORE);
}

TEST_F(Ladder, TheActionButtonBuysResetsAndRefreshes) {
    arrive(60, 300);
    // Five fights a day and two bought ones make seven, all used, so 0/5 remain. Although a rest
    // has just begun, the rest label is empty, which is why the joined text below ends with the
    // button's.
    climber().set_fights(7);
    climber().set_bought(2);
    climber().set_refreshes(3);
    climber().set_resting_since(server.now());
    openLadder();
    EXPECT_EQ(text("lab_fights") + text("btn_action") + text("lab_rest"), "0/5Buy fight");
    tap(easiest().get("btn_fight"));
    EXPECT_TRUE(tells("common.no_fights_left"));
    tapAction();
    // The third fight bought in a day costs 20 diamonds: 1000 - 20 = 980.
    EXPECT_EQ(player().diamond, 980);
    EXPECT_EQ(text("lab_fights") + text("btn_action"), "1/5Refresh");
    EXPECT_FALSE(shows("cost"));

    // This refresh is still free. From then on the cost shows, and the next one takes a diamond:
    // 980 - 1 = 979.
    tapAction();
    EXPECT_EQ(player().diamond, 980);
    EXPECT_TRUE(shows("cost"));
    tapAction();
    EXPECT_EQ(player().diamond, 979);

    back();
    // Of the 300 seconds of rest 125 have passed, which leaves 175, or 02:55. The check leaves out
    // the last digit because the clock runs on.
    climber().set_resting_since(server.now() - 125);
    openLadder();
    EXPECT_THAT(text("lab_rest"), testing::HasSubstr("02:5"));
    // 979 - 970 leaves 9 diamonds, too few to skip the wait, which costs 10. With the 11 given
    // below there are 20.
    give(ITEM_DIAMOND_ID, -970);
    tapAction();
    EXPECT_TRUE(tells("common.lacks_diamonds_arena_heroes"));
    give(ITEM_DIAMOND_ID, 11);
    refuse("pvp.resetFight");
    tapAction();
    tap("btn_confirm");
    EXPECT_EQ(text("btn_action"), "Skip the wait");
    mend();
    tapAction();
    // Follows at once, without the pause of tapAction(). The skip has brought 20 diamonds down to
    // 10, and the button now offers a refresh, which would have left 9.
    tapAt(node("btn_action").screenRect().centre());
    EXPECT_EQ(text("btn_action"), "Refresh");
    EXPECT_EQ(player().diamond, 10) << "the second tap of two buys nothing";
}

TEST_F(Ladder, AFightThatWasBoughtOverALostLineIsThereAfterwards) {
    arrive(60, 300);
    climber().set_fights(5);
    openLadder();
    // The server carries out the purchase but its reply never arrives, so the client learns of the
    // fight only after reconnecting. The first fight bought costs 10 diamonds: 1000 - 10 = 990.
    neverAnswer("pvp.buyFight");
    tapAt(node("btn_action").screenRect().centre());
    mend();
    cutLine();
    tap("ConnectAlert.btn_confirm");
    wait(1s);
    EXPECT_EQ(text("lab_fights"), "1/5");
    EXPECT_EQ(player().diamond, 990);
}

TEST_F(Ladder, ADetailLeadsToHeroesAndToAFightThatEndsAtTheHub) {
    arrive(60, 9000);
    goToTown();
    openLadder();
    // The last card in sight is the player's own, so the opponent is taken from the one before it.
    tap(cards().back()->get("lab_name"));
    EXPECT_FALSE(shows("PvpDetail.btn_fight")) << "nobody fights himself";
    back();

    tap(cards().at(cards().size() - 2)->get("lab_name"));
    const auto asked = lastAsked<pb::PvpGetTargetDetailReq>("pvp.getDetail");
    EXPECT_EQ(text("PvpDetail.lab_rank"), "Rank " + std::to_string(asked.rank_idx()));
    tap("btn_leader");
    EXPECT_TRUE(shows(character::CHARACTER));
    back();
    tap("pet_1");
    EXPECT_TRUE(shows(pet::PET_PRO));
    back();

    tap("PvpDetail.btn_fight");
    fight();
    EXPECT_FALSE(shows("cur_rank"));
    leaveResult(PVP);
    EXPECT_FALSE(shows(PVP_LADDER));
    // Winner and loser have changed places: he holds the rank he asked for, and the opponent has
    // his 9000.
    EXPECT_EQ(server::rankOf(server, role().username()), asked.rank_idx());
    EXPECT_EQ(server::rankOf(server, asked.user_name()), 9000);
}

TEST_F(Ladder, AnOpponentWhoHasMovedBringsANewList) {
    arrive(60, 300);
    openLadder();
    // The detail is opened only for its request, which tells the rank of this opponent.
    tap(easiest().get("lab_name"));
    back();
    const int taken = int(lastAsked<pb::PvpGetTargetDetailReq>("pvp.getDetail").rank_idx());
    // Another robot takes that rank, so the list on the screen is out of date. The first tap on a
    // fight brings a notice and a new list, and only the second leads to the formation.
    server::climbTo(server, server::plainRobotName(7777), taken);
    tap(easiest().get("btn_fight"));
    EXPECT_TRUE(tells("arena.ladder_moved"));
    EXPECT_FALSE(shows(team::TEAM));
    tap(easiest().get("btn_fight"));
    EXPECT_TRUE(shows(team::TEAM));
}

TEST_F(Ladder, ASpecialRobotGivesLootButNoRank) {
    arrive(60, 300);
    goToTown();
    // With two refreshes behind him, the player finds a special robot in sight after the next one.
    climber().set_refreshes(2);
    openLadder();
    tapAction();
    const auto inSight = cards();
    const auto robot =
        std::ranges::find_if(inSight, [](View* card) { return card->get("robot").visible(); });
    ASSERT_NE(robot, inSight.end());
    tap((*robot)->get("btn_fight"));
    fight();
    EXPECT_EQ(ladder().score, WIN_SCORE);
    tap("btn_claim");
    EXPECT_TRUE(shows("ShowReward"));
    back();
    leaveResult(PVP_LADDER);
    EXPECT_EQ(text("lab_rank"), "300");
}

TEST_F(Ladder, ALostDefenceCanBeAvengedOnceAndForFree) {
    arrive(60, 300);
    goToTown();
    // The attacker comes from 400 and wins, so the player falls from 300 to 400, the change of 100
    // in his record. The enemy now holds 300.
    server::climbTo(server, server::holderOf(server, 1), 400);
    ASSERT_TRUE(sufferAttack(400).won);
    skip(2h);
    // At 200 the player stands above his enemy on 300. Revenge has no rank to offer, and a notice
    // says so, but the fight may go on.
    server::climbTo(server, role().username(), 200);
    openLadder();
    tap("btn_records");
    EXPECT_EQ(text("lab_change") + " " + text("lab_age"), "100 2 h ago");
    tap("btn_revenge");
    EXPECT_TRUE(tells("arena.no_rank_to_gain"));
    tap("btn_confirm");
    fight();
    leaveResult(PVP);
    EXPECT_EQ(timesAsked("pvp.revenge"), 1);

    tap("ladder.btn");
    // All five fights are left and the rest label adds nothing, so revenge has used up no fight
    // and started no rest.
    EXPECT_EQ(text("lab_fights") + text("lab_rest"), "5/5");
    tap("btn_records");
    EXPECT_TRUE(shows("PvpRecord.cell_2"));
    EXPECT_FALSE(shows("btn_revenge"));
}

TEST_F(Ladder, AnEnemyWhoHasLeftTheLadderHasNoRankToTake) {
    arrive(60, 300);
    goToTown();
    server::climbTo(server, server::holderOf(server, 1), 400);
    ASSERT_TRUE(sufferAttack(400).won);
    openLadder();
    pb::PvpFightRecordListResp records;
    *records.add_list() = role().state<saved::LadderFights>().fights(0).record();
    // Starts from the server's real record and changes only the present ranks: the attacker on the
    // left gets 0, which stands for no rank, and the player on the right keeps his own.
    records.mutable_list(0)->set_cur_rank_lp(0);
    records.mutable_list(0)->set_cur_rank_rp(ladder().rank_idx);
    server.answerWith(
        {{"pvp.getRankRecord",
          [=](const server::Role&, const pb::PvpFightRecordListReq&) { return records; }}});
    tap("btn_records");
    tap("btn_revenge");
    EXPECT_FALSE(tells("arena.no_rank_to_gain"));
    tap("btn_confirm");
    tap("btn_start_battle");
    ASSERT_TRUE(until([] { return shows("Button_skip"); }));
    // The enemy's 0 must not be passed on to the player as his new rank.
    EXPECT_NE(ladder().rank_idx, 0);
}

TEST_F(Ladder, ANeighbourAttacksAfterAVictoryAndMidnightPaysAndStartsAfresh) {
    // Four points with only the reward for two taken, and no fights left, so that the new day has
    // something to reset.
    arrive(60, 300, [](server::Role& role) {
        role.data().mutable_pvp()->set_score(4);
        role.data().mutable_pvp()->add_score_reward(2);
    });
    climber().set_fights(5);
    // The attack falls due in a minute. Skipping 24 hours passes both that moment and midnight, so
    // one fight is recorded and one letter pays for the rank.
    climber().set_attacked_at(server.now() + 60);
    skip(24h);
    EXPECT_EQ(role().state<saved::LadderFights>().fights_size(), 1);
    constexpr int64_t FOR_THE_RANK = 2;
    EXPECT_EQ(lettersOf(role(), FOR_THE_RANK), 1);
    openLadder();
    EXPECT_EQ(text("lab_fights"), "5/5");
    EXPECT_EQ(ladder().score, 0);
    EXPECT_TRUE(ladder().score_reward.empty());
}

TEST_F(Ladder, MidnightBringsNewFightsAndTakesThePointsOfThoseWhoStay) {
    arrive(60, 300, [](server::Role& role) { role.data().mutable_pvp()->set_score(2); });
    climber().set_fights(5);
    openLadder();
    EXPECT_EQ(text("lab_fights"), "0/5");
    ixo.center->inGame = true;
    tap("btn_score");
    EXPECT_TRUE(node("cell_1.btn_claim").enabled());
    // Two seconds before midnight, so the wait carries the open score screen into the new day. The
    // reward that two points had earned can no longer be claimed there.
    skipTo("23:59:58");
    wait(10s);
    EXPECT_EQ(text("lab_points"), "0");
    EXPECT_FALSE(node("cell_1.btn_claim").enabled());
    back();
    EXPECT_EQ(text("lab_fights"), "5/5");
}

TEST_F(Ladder, PointsAreClaimedAllAtOnceAlsoWhenTheScreenHasClosed) {
    arrive(60, 0, [](server::Role& role) {
        // Nine points reach the steps 2, 4, 6 and 8. The first two are already taken, so a claim
        // for all pays the other two, 15000 and 20000 coins.
        role.data().mutable_pvp()->set_score(9);
        for (const int taken : {2, 4}) role.data().mutable_pvp()->add_score_reward(taken);
    });
    openLadder();
    tap("btn_score");
    refuse("pvp.getScoreReward");
    tap("btn_all");
    tap("btn_confirm");
    mend();

    const int64_t coins = player().zcoin;
    delay("pvp.getScoreReward", 2s);
    tapAt(node("btn_all").screenRect().centre());
    // The screen closes while the reply is still on its way, yet the coins and the list of taken
    // rewards must be brought up to date.
    ixo.game->closeUI(PVP_INTEGRAL);
    wait(3s);
    back();
    EXPECT_EQ(player().zcoin, coins + 15000 + 20000);
    EXPECT_THAT(ladder().score_reward, testing::ElementsAre(2, 4, 6, 8));
    EXPECT_FALSE(hasDot("btn_score"));

    tap("btn_score");
    tap("btn_all");
    EXPECT_TRUE(tells("arena.nothing_to_claim"));
    // One request was refused and one answered. The last tap has nothing to claim and sends none.
    EXPECT_EQ(timesAsked("pvp.getScoreReward"), 2);
}

TEST_F(Ladder, TheBestAreListedWithThePlayerMarked) {
    arrive(60, 2);
    openLadder();
    tap("btn_charts");
    // Items count from 0, so the player on rank 2 is item 1.
    EXPECT_TRUE(item("list", 1).get("own").visible() && !item("list", 0).get("own").visible());
    EXPECT_EQ(item("list", 1).get("lab_guild").describe(), "No guild");
    tap("PvpCharts.cell_3");
    // Opened from the charts, the detail is asked for with this flag and shows neither a rank nor
    // a way to fight.
    EXPECT_EQ(lastAsked<pb::PvpGetTargetDetailReq>("pvp.getDetail").pvp_rank_flag(), 1);
    EXPECT_EQ(text("PvpDetail.lab_name"), server.role(server::holderOf(server, 3)).nickname());
    EXPECT_FALSE(shows("PvpDetail.lab_rank") || shows("PvpDetail.btn_fight"));
}

TEST_F(Ladder, BareRepliesLeaveUsableScreens) {
    using server::Role;
    // Messages with nearly all fields unset, which read as zero or empty. The screens must cope
    // with targets without ranks, an empty detail, a record without names and a replay without a
    // fight.
    pb::PvpGetTargetResp list;
    list.add_tag_list()->mutable_data()->set_username("robot.sp");
    list.add_tag_list()->mutable_data()->mutable_snap()->set_image(42);
    pb::PvpFightRecordListResp records;
    records.add_list();
    server.answerWith({
        {"pvp.getList", [=](const Role&, const pb::PvpGetTargetReq&) { return list; }},
        {"pvp.getDetail",
         [](const Role&, const pb::PvpGetTargetDetailReq&) {
             return pb::PvpGetTargetDetailResp();
         }},
        {"pvp.getRankRecord",
         [=](const Role&, const pb::PvpFightRecordListReq&) { return records; }},
        {"pvp.getRcd",
         [](const Role&, const pb::PvpFightRecordReq&) { return pb::PvpFightRecordResp(); }},
    });
    arrive();
    openLadder();
    tap("cell_2");
    back();
    tap("btn_records");
    // Announced before the tap, because that tap is what writes the message to the log.
    expectLogged("[battle]");
    tap("btn_replay");
    EXPECT_TRUE(tells("battle.cannot_show"));
    back();
    push("pvp.rankNotify", pb::PvpRankChangeNotify());
    EXPECT_EQ(text("lab_rank"), "Unranked");
}

TEST_F(Ladder, TheServerOffersFightsAtEveryRankAndRefusesOthers) {
    arrive();
    // Both ends of the ladder and ranks between them, where there are few places above or below to
    // choose opponents from.
    for (const int rank : {LAST_LADDER_RANK, 5000, 11, 3, 1}) {
        server::climbTo(server, role().username(), rank);
        openLadder();
        const auto open = std::ranges::count(ladder().tag_list, true, &PvpData::Target::attack);
        EXPECT_GE(open, 4) << rank;
        back();
    }
    server::Session bob(server);
    bob.play(server.addPlayer("Bob", 90));
    server::ask<pb::PvpGetTargetResp>(bob, "pvp.getList", pb::PvpGetTargetReq());
    pb::PvpFightReq req;
    req.add_zhenxing_roleid(LEADER);
    req.set_user_name(role().username());
    // The loop above left the player on rank 1. The first request therefore names the true holder
    // and the second a wrong one, and Bob must be refused both.
    for (const int rank : {1, 5000}) {
        req.set_rank_idx(rank);
        EXPECT_NE(server::ask<pb::PvpFightResp>(bob, "pvp.battle", req).result(), "OK");
    }
}

}  // namespace game::pvp
