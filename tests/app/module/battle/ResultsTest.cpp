/*
 * Plays the result screens of battles and checks what they pay, what they show and when they hand
 * control back. Outcomes come from the helpers of Results, go into open() as options, and time is
 * then moved on with wait() or cut short by taps. Where a test counts completions, the screen's
 * callback raises a shared counter. The checks before and after a wait enclose the moment at which
 * a screen may end, so changing an animation's length can break them.
 */
#include <gmock/gmock.h>

#include "app/config/activity/ActivityOffers.h"
#include "app/config/arena/Sprobot.h"
#include "app/config/campaign/CampaignRules.h"
#include "app/config/guild/GuildWarRules.h"
#include "app/model/activity/ActivityListData.h"
#include "app/module/arena/pvp/Options.h"
#include "app/module/battle/results/ExpBar.h"
#include "app/module/common/goods/RewardGrid.h"
#include "app/module/story/Options.h"
#include "engine/debug/Fingers.h"
#include "engine/draw/Progress.h"
#include "engine/scene/Director.h"
#include "engine/text/Label.h"
#include "proto/activity.pb.h"
#include "tests/app/module/battle/Results.h"

namespace game::battle {
namespace {

using combat::Winner;
using testing::Contains;
using testing::ElementsAre;
using testing::Not;

// Adds a completion counter and a reader of reward strips to the shared outcomes. The counter
// isn't reset when a test opens a second screen, so later expectations include the earlier
// completions.
class BattleResults : public Results<Play> {
protected:
    int completed = 0;
    // Holds the fixture's this, so it must not be called after the test's fixture is gone.
    const std::function<void()> count = [this] { ++completed; };

    /// The ids in a strip of rewards.
    static std::vector<int64_t> strip(const std::string& holder) {
        // A node without a grid gives an empty list, the same as a grid without rewards.
        std::vector<int64_t> ids;
        if (const auto* grid = common::childOf<common::RewardGrid>(node(holder)))
            for (const IconData& icon : grid->rewards()) ids.push_back(icon.id);
        return ids;
    }
    static void remove(ScreenName screen) { ixo.game->closeUI(screen); }
};

// ---- Victory

TEST_F(BattleResults, AVictoryIsPaidAtOnceAndEndsByItself) {
    enterWithTeam();
    // Read before the screen opens, since opening it is what adds the 500 coins.
    const int64_t coins = player().zcoin;
    open(BATTLE_EXP_RESULT, {.data = victory(5), .onComplete = count});
    EXPECT_EQ(player().zcoin, coins + 500);
    EXPECT_FALSE(shows("step_2"));
    wait(3s);
    EXPECT_EQ(text("lab_coin"), "500");
    // The response also holds coins and the leader's experience, but these stay out of the strip.
    // Coins have their own label.
    EXPECT_THAT(strip("gains.items"),
                testing::UnorderedElementsAre(ITEM_STRENGTHEN_ID, ITEM_CHIP_ALL));
    // Three seconds in, the screen still stands; by six it must have ended with no tap at all.
    EXPECT_EQ(completed, 0);
    wait(3s);
    EXPECT_EQ(completed, 1);
}

TEST_F(BattleResults, PetsGrowFirstAndWaitForThePlayer) {
    enterWithTeam();
    // The formation lists the leader among the pets, so the first id above LEADER is taken. The
    // result is dereferenced unchecked, so the team needs at least one pet.
    const int64_t pet = *std::ranges::find_if(ixo.user->formation.pve.role_list,
                                              [](int64_t id) { return id > LEADER; });
    // The pet starts from nothing before victory() trains the party, so that the 900 experience
    // carries it over at least one level.
    server::petOf(role(), pet).set_level(1);
    server::petOf(role(), pet).set_exp(0);
    open(BATTLE_EXP_RESULT, {.data = victory(5, 0, true), .onComplete = count});
    const auto& level = node("mon_1").get<engine::Label>("lv");
    // By now the server's pet has already grown. The label still has the old level because the
    // screen plays the growth from there.
    EXPECT_EQ(level.text(), "1");
    wait(1.05s);
    EXPECT_TRUE(says("+" + std::to_string(getStageExp(*ixo.data, EASY_STAGE).pet) + " EXP"));
    picture("growing");
    wait(10s);
    EXPECT_GT(server::petOf(role(), pet).level(), 1);
    EXPECT_EQ(level.text(), std::to_string(server::petOf(role(), pet).level()));
    EXPECT_EQ(completed, 0);
    // Ends the pets' step. The back key right after it must not finish the screen as well.
    tap("btn_complete");
    back();
    EXPECT_EQ(completed, 0) << "the stars still fly in";
    // Skips the rest of the animation, after which the screen completes within five seconds
    // without another tap.
    tap("btn_to_step_2");
    wait(5s);
    EXPECT_EQ(completed, 1);
}

TEST_F(BattleResults, TheNewLevelComesBeforeTheFirstRewardAndBothHoldTheScreen) {
    enterWithTeam();
    // Three levels up from 30, hence the 33 expected below. The first reward is added by hand, as
    // victory() doesn't give one.
    const auto resp = victory(5, 3);
    *resp->mutable_first_5star_rd() = *gains({{ITEM_DIAMOND_ID, 20}});
    open(BATTLE_EXP_RESULT, {.data = resp, .onComplete = count});
    wait(12s);
    EXPECT_EQ(text("lab_lv_left") + ">" + text("lab_lv_right"), "30>33");
    // Closes the level-up. Until that happens the first reward doesn't come, and until the reward
    // is closed too the result screen doesn't complete.
    back();
    wait(6s);
    EXPECT_THAT(strip("BattleFirstReward.items"), ElementsAre(ITEM_DIAMOND_ID));
    tap("BattleFirstReward.btn_close");
    wait(2s);
    EXPECT_EQ(completed, 0);
    // Together with the two seconds before, this puts the completion between 2 and 3.5 seconds
    // after the reward was closed.
    wait(1.5s);
    EXPECT_EQ(completed, 1);
}

TEST_F(BattleResults, AtTheLastLevelNoRewardIsHidden) {
    enterWithTeam(100);
    // Far more experience than is needed, to show that the role stays at 100. The response is then
    // put together by hand because victory() would set the leader's experience to 6.
    server::Trade(role()).give(ROLE_EXP_ID, 1'000'000);
    const auto resp = std::make_shared<pb::PVEResp>();
    *resp->mutable_rsync() = *gains({{ROLE_EXP_ID, 12}});
    *resp->mutable_leader() = role().data().leader();
    *resp->mutable_first_5star_rd() = *gains({{ITEM_DIAMOND_ID, 20}});
    resp->set_star(5);
    resp->mutable_stage()->set_id(EASY_STAGE);
    open(BATTLE_EXP_RESULT, {.data = resp, .onComplete = count});
    EXPECT_EQ(text("nod_lv"), "100");
    EXPECT_TRUE(until([] { return shows("BattleFirstReward"); }));
    // The 12 experience of the response moves neither the level nor the number beside it.
    EXPECT_EQ(text("nod_lv") + " " + text("lab_exp"), "100 0");
}

TEST_F(BattleResults, FinishingEarlyDropsTheLevelUp) {
    enterWithTeam();
    open(BATTLE_EXP_RESULT, {.data = victory(5, 3), .onComplete = count});
    tap("btn_to_step_2");
    wait(5s);
    EXPECT_EQ(completed, 1);
    EXPECT_FALSE(shows(BATTLE_LEVEL_UP));
    // The pending level-up must be used up as well, otherwise it would still be waiting for
    // whoever asks next.
    EXPECT_FALSE(ixo.user->leader.clearLevelUpData());
}

TEST_F(BattleResults, BeforeAStoryTheScreenEndsEvenWithoutItsLevelUp) {
    enterWithTeam();
    // The first pass has no level-up. The second has one in the response, but its pending data is
    // cleared before the screen opens, so there is nothing to show and the screen must not wait
    // for it.
    for (const int levels : {0, 1}) {
        const auto resp = victory(3, levels);
        ixo.user->leader.clearLevelUpData();
        open(BATTLE_EXP_RESULT, {.data = resp, .aniComplete = count});
        wait(12s);
        // The number of levels equals the number of earlier passes: 0 + 1 after the first, 1 + 1
        // after the second.
        EXPECT_EQ(completed, levels + 1);
        remove(BATTLE_EXP_RESULT);
    }
}

TEST_F(BattleResults, OnlyWhatTheActivityListsIsMarkedAsDoubled) {
    enterWithTeam();
    const auto ruins = std::make_shared<pb::Activity>();
    ruins->mutable_reward_config()->mutable_double_reward_conf()->add_double_types(
        Activity_DoubleRow::RUINS);
    ixo.user->activity.current = {{.id = 222001, .message = ruins}};
    // The activity is listed in both passes. Just the flag for the ruins changes, so the listing
    // alone must not bring up the mark.
    for (const bool isRuin : {false, true}) {
        open(BATTLE_EXP_RESULT, {victory(5), isRuin});
        EXPECT_EQ(shows("img_double"), isRuin);
        remove(BATTLE_EXP_RESULT);
    }
}

TEST_F(BattleResults, ABarRunsThroughEveryLevel) {
    enter();
    const auto bar = engine::make<engine::Progress>();
    const auto label = engine::make<engine::Label>();
    engine::director().scene()->add(bar);
    bar->add(label);
    std::vector<int> passed;
    const ExpBar exp{*bar, *label};
    // From level 7 at 40 percent to level 10 at 25 percent, the bar has to fill three times, and
    // each filling reports the level reached: 8, 9, 10.
    exp.show({7, 40});
    exp.playGetExpEffect(
        {{7, 40}, {10, 25}}, [&](int level) { passed.push_back(level); }, count);
    wait(0.5s);
    EXPECT_THAT(passed, ElementsAre(8));
    wait(1.5s);
    EXPECT_THAT(passed, ElementsAre(8, 9, 10));
    EXPECT_EQ(bar->percent(), 25);
    EXPECT_EQ(completed, 0);
}

TEST_F(BattleResults, ALevelOutsideABattleTellsWhatHasGrownAndOpened) {
    enterAt(15);
    // Exactly what level 15 still needs. The level-up screen opens by itself here, without a call
    // to open().
    give(ROLE_EXP_ID, getPlayerUpExp(*ixo.data, 15).NEXT_LEVEL);
    wait(1s);
    // The stamina gained is taken from the row of the level that was left, 15, and not from that
    // of the new one.
    EXPECT_EQ(std::stoi(text("lab_tp_right")) - std::stoi(text("lab_tp_left")),
              getTpData(*ixo.data, 15).Re_Stamina);
    EXPECT_EQ(text("lab_lv_max_right"), "16");
    EXPECT_EQ(text("nod_newfunc.picture"), "Icon/Func/580000017.png");
    tap("btn_close");
    EXPECT_FALSE(shows(BATTLE_LEVEL_UP));
}

TEST_F(BattleResults, ALevelWithoutANewFunctionShowsItsNewSkill) {
    enterAt(12);
    // The row must change before the screen opens. The step from 12 to 13 then serves as the
    // counterexample, with neither a skill nor a function.
    openSkillAt(12);
    open(BATTLE_LEVEL_UP, {11, 12});
    EXPECT_TRUE(shows("nod_gaf"));
    open(BATTLE_LEVEL_UP, {12, 13});
    EXPECT_FALSE(shows("nod_gaf") || shows("nod_newfunc"));
}

// ---- Defeat and damage

TEST_F(BattleResults, EachAdviceAfterADefeatHasItsCode) {
    using enum LoseChoice;
    enter();
    std::vector<LoseChoice> chosen;
    const int64_t coins = player().zcoin;
    open(BATTLE_LOSE, {.rsync = gains({{ITEM_COIN_ID, 7}}),
                       .onComplete = [&](LoseChoice choice) { chosen.push_back(choice); }});
    EXPECT_EQ(player().zcoin, coins + 7);
    // All four buttons are tapped on one open screen, since a choice only calls back and leaves
    // the closing to the caller. The back key counts as CLOSE, which is why that code comes twice.
    for (const char* button :
         {"btn_get_new_pet", "btn_improve_pet", "btn_improve_equip", "btn_close"})
        tap(button);
    back();
    EXPECT_THAT(chosen, ElementsAre(NEW_PET, IMPROVE_PET, IMPROVE_EQUIPMENT, CLOSE, CLOSE));
}

TEST_F(BattleResults, DamageScreensDifferInWhatTheyList) {
    enter();
    const std::vector<ItemCount> won{{ITEM_COIN_ID, 500}, {ITEM_DIAMOND_ID, 5}, {PET_EXP_ID, 80}};
    open(BATTLE_DMG_RESULT, {gains(won), 987.6, count});
    // The button isn't shown yet after a second, but the tap on it already completes the screen.
    wait(1s);
    EXPECT_FALSE(shows("btn_complete"));
    tap("btn_complete");
    EXPECT_EQ(completed, 1);
    // The damage loses its fraction instead of being rounded: 987.6 is shown as 987.
    EXPECT_EQ(text("damage") + " " + text("lab_coin") + " " + text("lab_diamond"), "987 500 5");
    // Diamonds appear both in their label and in the strip, coins in their label alone. The
    // guild's screen below also leaves the pets' experience out of its strip.
    EXPECT_THAT(strip("step.items"), testing::UnorderedElementsAre(ITEM_DIAMOND_ID, PET_EXP_ID));
    EXPECT_FALSE(shows("lab_dkp"));
    remove(BATTLE_DMG_RESULT);

    open(BATTLE_GUILD_PVE_RESULT, {gains(won)});
    wait(2s);
    EXPECT_THAT(strip("step.items"), ElementsAre(ITEM_DIAMOND_ID));
    EXPECT_TRUE(shows("lab_dkp"));
    remove(BATTLE_GUILD_PVE_RESULT);

    // Without any gains the screen must still open, just without the line of coins.
    open(BATTLE_WORLD_BOSS_RESULT, {nullptr, 5});
    wait(2s);
    EXPECT_FALSE(shows("lab_coin"));
}

// ---- Against players

TEST_F(BattleResults, TheLadderTellsRankGainAndScore) {
    enterWithTeam();
    // Rank 0 means unranked. A win takes the opponent's rank if it is better: 300 beating 100
    // shows 100 and a rise of 200, while 100 beating 300 keeps 100 and rises by 0. An unranked
    // winner counts from 20000, so 20000 - 350 = 19650. A loss changes no rank. The score is 2 for
    // a win and 1 for a loss.
    const struct {
        bool won;
        int myRank, rank;
        const char* shown;
    } cases[] = {{true, 0, 350, "350 19650 2"},
                 {true, 100, 300, "100 0 2"},
                 {true, 300, 100, "100 200 2"},
                 {false, 300, 100, "300 0 1"},
                 {false, 0, 100, "Unranked 0 1"}};
    PvpWinOptions fought = ladderFight(true, 0, 0);
    for (const auto& each : cases) {
        fought.result.winner = each.won ? Winner::SIDE_1 : Winner::SIDE_2;
        fought.data->mode =
            DuelArgs{.pvpType = pvp::LADDER, .rank = each.rank, .myRank = each.myRank};
        open(BATTLE_PVP_WIN, fought);
        EXPECT_EQ(text("cur_rank") + " " + text("up_rank") + " " + text("get_score"), each.shown);
    }
}

TEST_F(BattleResults, ABeatenRobotHandsTheRewardOverItself) {
    enterWithTeam();
    const SprobotRow& row = ixo.data->all<SprobotRow>()[0];
    PvpWinOptions fought = ladderFight(true, 50, 40);
    // The second guid is the opponent's. The number between the prefix and the last underscore
    // picks the robot's row, whose name the screen then shows.
    fought.result.guid[1] = "robot.sp_" + std::to_string(row.ID) + "_";
    fought.data->of<DuelArgs>().gains =
        std::make_shared<ResourceSummary>(syncGeneral(*gains({{ITEM_DIAMOND_ID, 9}})));
    open(BATTLE_PVP_WIN, fought);
    wait(1s);
    EXPECT_EQ(text("lName"), ixo.string(row.STRING));
    EXPECT_FALSE(shows("cur_rank"));
    EXPECT_EQ(text("lab_met"), "You have met " + ixo.string(row.STRING));
    back();
    // The back key doesn't bring the reward; after a win it waits for the claim button.
    EXPECT_FALSE(shows(story::SHOW_REWARD));
    tap("btn_claim");
    wait(1s);
    EXPECT_TRUE(shows(story::SHOW_REWARD));
    back();
    EXPECT_FALSE(shows(pvp::PVP_ONLINE));

    fought.result.winner = Winner::SIDE_2;
    // Both screens are given the same data object, so the lost fight gets a summary of its own.
    fought.data->of<DuelArgs>().gains =
        std::make_shared<ResourceSummary>(syncGeneral(*gains({{ITEM_DIAMOND_ID, 9}})));
    open(BATTLE_PVP_WIN, fought);
    wait(1s);
    // After a defeat the reward comes by itself, with no button to claim it.
    EXPECT_TRUE(shows(story::SHOW_REWARD));
}

TEST_F(BattleResults, AReplayShowsTheDefenderOnHisOwnSideAndPaysNothing) {
    enterWithTeam();
    PvpWinOptions replayed = ladderFight(true, 5, 4);
    replayed.type = BattleType::REPLAY;
    replayed.data->of<DuelArgs>().gains =
        std::make_shared<ResourceSummary>(syncGeneral(*gains({{ITEM_DIAMOND_ID, 9}})));
    replayed.onComplete = count;
    // Makes the player the defender. The first side still wins, so the winner is now Bob and the
    // text must speak of a loss.
    std::swap(replayed.result.guid[0], replayed.result.guid[1]);
    // With no damage at all the hardest hit is 0 as well. The bar must then stand at 0 instead of
    // showing the result of a division by zero.
    for (combat::Preview& unit : replayed.roleList) unit.hit_value = 0;
    open(BATTLE_PVP_WIN, replayed);
    tap("btn_close");
    EXPECT_EQ(completed, 1);
    EXPECT_EQ(text("wName"), "Bob");
    EXPECT_THAT(text("outcome"), testing::HasSubstr("lose"));
    EXPECT_EQ(node("winNode").get<engine::Progress>("bar").percent(), 0);
    EXPECT_FALSE(shows("pvpNode"));
    // Gives a reward the time to appear, so that its absence means something.
    wait(1s);
    EXPECT_FALSE(shows(story::SHOW_REWARD));
}

TEST_F(BattleResults, ACompetitionTeamHasOneTopRowAndBarsByTheHardestHitter) {
    enterWithTeam();
    PvpWinOptions fought = ladderFight(true, 0, 0);
    fought.type = BattleType::COMPETITION;
    fought.roleList.clear();
    // Three units on the own side with 100 damage each, and one opponent with 400. The bars are
    // measured against the hardest hitter of both sides, so 100 / 400 gives 25 percent.
    for (const int guid : {101, 102, 103, 201})
        fought.roleList.push_back({.guid = guid,
                                   .id = ixo.user->leader.id,
                                   .type = combat::UnitType::LEADER,
                                   .hit_value = guid == 201 ? 400. : 100.});
    open(BATTLE_PVP_WIN, fought);
    wait(1s);
    EXPECT_EQ(node("winNode.unit_101").position().y, 0);
    EXPECT_EQ(node("winNode.unit_103").position().y, -168);
    EXPECT_DOUBLE_EQ(node("winNode.unit_102").get<engine::Progress>("bar").percent(), 25);
}

TEST_F(BattleResults, AGuildFightSeenFromTheOtherSideIsLostAndCountsDown) {
    enter();
    // The first side won, but the fight is reverted, so the player sees a defeat and the end of
    // his streak of four.
    open(BATTLE_GUILD_PVP_RESULT,
         {.data = warFight(Winner::SIDE_1, true), .onComplete = [&](Controller&) { ++completed; }});
    EXPECT_EQ(text("lose.combo"), "Bob ended your streak.");
    // The countdown shows its last second here and must have run out by 7.5 seconds.
    wait(4.5s);
    EXPECT_EQ(text("txt"), "Back in 1 s");
    EXPECT_EQ(completed, 0);
    wait(3s);
    EXPECT_EQ(completed, 1);
}

TEST_F(BattleResults, AWarsSummaryListsTheRewardOfRankAndLevel) {
    enter();
    // The callback closes the screen itself. The reward is looked up with the level first and the
    // rank second, the other way round than in these options.
    open(BATTLE_GUILD_PVP_RESULT, {.result = true,
                                   .info = {{.rank = 2, .level = 5}},
                                   .onComplete = [](Controller& screen) { screen.close(); }});
    tap("btn_complete");  // the banner still plays
    wait(6s);
    EXPECT_EQ(strip("info.items").at(0),
              territoryReward(*ixo.data, 5, 2)->reward_list_win.at(0).id);
    tap("btn_complete");
    EXPECT_FALSE(shows(BATTLE_GUILD_PVP_RESULT));
}

// ---- Talk

TEST_F(BattleResults, ATalkIsTypedOutCompletedByATapAndClosedOnce) {
    enter();
    open(BATTLE_TALK, {.conversations = {{TalkOptions::LEFT, "Héllo there, how are you today?"},
                                         {TalkOptions::LEFT, ""},
                                         {TalkOptions::RIGHT, "No."}},
                       .talkUIDidClose = count});
    // Two letters but three bytes in UTF-8: the text must grow by whole characters, never by half
    // of the é.
    ASSERT_TRUE(until([] { return text("lab_conversation") == "Hé"; }));
    // A tap during the typing completes the line instead of going on to the next. The two taps
    // after it lead past the empty line to the answer on the right.
    tap("btn_next");
    EXPECT_EQ(text("lab_conversation"), "Héllo there, how are you today?");
    EXPECT_TRUE(shows("nod_left_name_pannel"));
    tap("btn_next");
    tap("btn_next");
    wait(1s);
    EXPECT_EQ(text("lab_conversation"), "No.");
    EXPECT_FALSE(shows("nod_left_name_pannel"));
    // Two taps in a row at the end must still report the close once.
    engine::fingers::tap("btn_next");
    engine::fingers::tap("btn_next");
    wait(1s);
    EXPECT_EQ(completed, 1);

    // A talk without any lines must end by itself, or whoever waits for its callback would hang.
    open(BATTLE_TALK, {.talkUIDidClose = count});
    wait(1s);
    EXPECT_EQ(completed, 2);
}

}  // namespace
}  // namespace game::battle
