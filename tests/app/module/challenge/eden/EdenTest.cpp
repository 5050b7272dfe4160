/*
 * Plays the Eden gates, the lab and the result screen through the player's taps, and checks what
 * the server counts and pays. A typical case enters at some level, marks difficulties as beaten,
 * opens a gate, taps a card and compares a currency before and after. Client state (ixo.user,
 * player()) and server state (role(), server::Trade) are separate copies, so changes on the server
 * are made before the gate opens and fetches them. A refused request stays refused until mend.
 */
#include "app/StandIn.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/text/FormatText.h"
#include "app/model/RoleData.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/challenge/eden/Cats.h"
#include "app/module/challenge/eden/EdenService.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/heroes/team/Options.h"

namespace game::eden {
namespace {

using common::held;

constexpr int64_t CRATE = 163010063;

class Eden : public AmongCats<Play> {
protected:
    // Full scale marks the card in front. The comparison is exact, so it is false while a card is
    // still turning, and a test that has just tapped or dragged waits for it with until.
    static bool inFront(int card) { return node("card_" + std::to_string(card)).scaleX() == 1; }
    static std::string timesOn(const std::string& holder) {
        return node(holder).get<engine::Label>("timesText").text();
    }
    void returnToGate() {
        tap("hitButton");
        // The cards can exist while the loading screen still lies over them, so both conditions
        // are needed before the next tap.
        ASSERT_TRUE(until([] { return shows("card_1") && !shows("Loading"); }));
    }
    void answerInfo(const pb::EdenGetResp& info) {
        // The handler keeps its own copy of info. Changing the message afterwards has no effect on
        // the answers until this is called again.
        server.answerWith({{"get.eden.info", [info](const server::Role&) { return info; }}});
    }
};

TEST_F(Eden, LeadsFromTheDialThroughAFightToItsCoinsAndBack) {
    enterWithTeam(50);
    openHub();
    visit(4, "EdenGate");
    tapCard(1);
    // Sweeping needs a beaten difficulty, and this player has none yet, so the fight is the only
    // way in.
    EXPECT_FALSE(shows("wipeButton"));
    const int64_t coins = player().zcoin;
    tap("fightButton");
    EXPECT_TRUE(says("loses a purse"));
    fightUntil("hitButton");
    EXPECT_EQ(lastAsked<pb::EdenCatFightReq>("cat.coin.fight").type(), 1);
    EXPECT_EQ(player().zcoin, coins + 200'000);
    returnToGate();
    EXPECT_TRUE(inFront(1));
    EXPECT_EQ(timesOn("card_1"), "Left today: 1/2");
    tapCard(1);
    EXPECT_EQ(text("selectText"), text("cell_2.titleText")) << "the next one is open";
}

TEST_F(Eden, TheCatRunPaysItsParcelsAndLeadsBackToItsCard) {
    enterWithTeam(40);
    openGate(7);
    tapCard(7);
    const int64_t diamonds = player().diamond;
    tap("fightButton");
    fightUntil("hitButton");
    // The expected diamonds are worked out from the damage that the client itself reported, so the
    // test holds however hard the team hits. The check for a gain of more than zero keeps it from
    // passing on a fight that paid nothing.
    const double damage = lastAsked<pb::EdenRunCatFightReq>("cat.run.fight").rcd().result().hit(0);
    EXPECT_GT(player().diamond, diamonds);
    EXPECT_EQ(player().diamond, diamonds + catReward(*ixo.data, 640030001, int64_t(damage)));
    returnToGate();
    EXPECT_TRUE(inFront(7));
}

TEST_F(Eden, CardsTurnToTheFrontBeforeTheyOpenAndFollowTheWeek) {
    enterAt(29);
    openGate();
    EXPECT_TRUE(says("Open every day"));
    // The tap lands on the card but beside its start button: it may only turn the card to the
    // front, not open its difficulties.
    tapAt(node("card_2").toScreen({200, 190}));
    ASSERT_TRUE(until([] { return inFront(2); }));
    EXPECT_FALSE(shows(EDEN_DIFFICULTY));
    drag("card_2.startButton", {-560, 0});
    ASSERT_TRUE(until([] { return inFront(3); })) << "it doesn't rest on an empty card";
    tapCard(3);
    EXPECT_TRUE(says("The Cat Lab opens at level 30."));
    back();

    openGate(7);
    EXPECT_FALSE(shows("deactiveNode"));
    // The game starts on a Wednesday, as the sweep test below reaches Friday after 48 hours.
    // Midnight therefore brings a Thursday, a day missing from this card's list, and the open gate
    // has to notice without being opened again.
    passMidnight();
    EXPECT_TRUE(inFront(7));
    EXPECT_TRUE(shows("deactiveNode"));
    EXPECT_TRUE(says("Open on Mon, Wed, Fri, Sun"));
    tapCard(7);
    EXPECT_FALSE(shows(EDEN_DIFFICULTY));
}

TEST_F(Eden, TheFirstOpenCardComesToTheFrontOnceTheServerAnswers) {
    enterAt(40);
    refuse("get.eden.info");
    Controller& gate = open(EDEN_GATE);
    settle();
    // Without the server's answer the gate must not offer the guide a button, or the guide would
    // point at cards that aren't settled yet.
    EXPECT_FALSE(gate.guideReady());
    EXPECT_FALSE(gate.getGuideButton("fight_btn").button);
    tap("Message.btn_confirm");
    back();
    mend();

    pb::EdenGetResp info;
    for (const int front : {3, 2}) {
        // The first pass leaves the experience cat closed, so card 3 comes to the front; the
        // second opens it, and card 2 does. The guide is given the button of card 1 in both.
        info.mutable_edf()->set_expcat(front == 2);
        answerInfo(info);
        openGate();
        EXPECT_TRUE(inFront(front));
        EXPECT_EQ(node<Controller>("EdenGate").getGuideButton("fight_btn").button,
                  &node("card_1.startButton"));
        back();
    }
}

// Three difficulties are beaten, so only the level holds the fourth back: at 35 the third is
// chosen, at 36 the fourth. The sweep button follows the chosen cell, so it goes away with the
// unbeaten fourth and returns with the second.
TEST_F(Eden, TheHardestDifficultyThatTheLevelAllowsIsChosen) {
    enterAt(35);
    beat(3);
    openGate();
    tapCard(1);
    EXPECT_EQ(text("selectText"), text("cell_3.titleText"));
    EXPECT_TRUE(shows("wipeButton"));
    tap("cell_4");
    EXPECT_TRUE(says("Opens at leader level 36, after the difficulty before it."));
    back();

    ixo.user->leader.level = 36;
    tapCard(1);
    EXPECT_EQ(text("selectText"), text("cell_4.titleText"));
    EXPECT_FALSE(shows("wipeButton"));
    tap("cell_2");
    EXPECT_TRUE(shows("wipeButton"));
    tap("help");
    EXPECT_TRUE(shows("EdenCoinRuler"));
}

TEST_F(Eden, SweepsPayAFullCounterUntilTheDaysChallengesAreUsed) {
    enterAt(19);
    beat(1);
    openGate(1);
    tapCard(1);
    const int64_t coins = player().zcoin, crates = held(CRATE);
    refuse("cat.coin.sweep");
    tap("wipeButton");
    tap("Message.btn_confirm");
    mend();
    // The refused sweep has used up nothing: both challenges are still there.
    EXPECT_EQ(timesOn("EdenDifficulty"), "Left today: 2/2");

    for (int sweep = 1; sweep <= 2; ++sweep) {
        tap("wipeButton");
        // The result can't be left until its button shows, so this step back must not close it.
        // The two rounds then leave by different ways, once by the button and once by going back.
        back();  // too early
        awaitResult();
        EXPECT_TRUE(says("680000"));
        sweep == 1 ? tap("hitButton") : back();
        EXPECT_FALSE(shows(EDEN_RESULT));
    }
    EXPECT_EQ(player().zcoin, coins + 2 * 200'000);
    EXPECT_EQ(held(CRATE), crates + 2);
    tap("fightButton");
    EXPECT_TRUE(tells("common.no_fights_left"));
    tap("wipeButton");
    // One refused and two paid sweeps make three requests. The last tap comes when no challenges
    // are left and is turned away before the server is asked.
    EXPECT_EQ(timesAsked("cat.coin.sweep"), 3);

    passMidnight();
    EXPECT_EQ(timesOn("EdenDifficulty"), "Left today: 2/2");
}

TEST_F(Eden, EachCatIsSweptByItsOwnKeywordAlsoWhenTheScreenClosesFirst) {
    const struct {
        DifficultyOptions kind;
        const char* keyword;
        int64_t currency, gain;
    } cats[] = {
        {{CatType::EXP, BattleType::CAT_EXP}, "cat.exp.sweep", PET_EXP_ID, 35'000},
        {{CatType::RUN, BattleType::CAT_RUN}, "cat.run.sweep", ITEM_DIAMOND_ID, 19},
        {{CatType::DIAMOND, BattleType::CAT_DIAMOND}, "cat.diamond.sweep", ITEM_DIAMOND_ID, 20}};
    enterAt(19);
    beat(1);
    skip(48h);  // on Friday all are at home
    openGate();
    for (const auto& cat : cats) {
        const int64_t before = held(cat.currency);
        Controller& screen = open(EDEN_DIFFICULTY, cat.kind);
        // The reply takes three seconds, so the screen is gone before it arrives. The result must
        // open and pay all the same, which means it can't depend on the screen that asked.
        delay(cat.keyword, 3s);
        tap("wipeButton");
        screen.popSelf();
        awaitResult();
        tap("hitButton");
        EXPECT_EQ(held(cat.currency), before + cat.gain) << cat.keyword;
    }
    EXPECT_EQ(timesOn("card_2"), "Left today: 1/2");
}

TEST_F(Eden, ADoubleRewardIsShownAndPaid) {
    enterOnDoubleDay();
    beat(1);
    openGate();
    EXPECT_TRUE(shows("card_1.doubleIcon"));
    tapCard(1);
    const int64_t coins = player().zcoin;
    tap("wipeButton");
    // Twice the 200,000 coins that the first difficulty pays on an ordinary day.
    EXPECT_EQ(player().zcoin, coins + 400'000);
}

TEST_F(Eden, ASweepOnTrialOrWithoutGainsIsNotCounted) {
    enterAt(19);
    beat(1);
    openGate();
    tapCard(1);
    // The two halves test different reasons for not counting. With the flag set, a result appears
    // and has to be left; the flag is then cleared, so that in the second half the empty reply
    // alone keeps the result away and the counter at 0.
    ixo.user->eden.cat_coin.debug_flag = true;
    tap("wipeButton");
    tap("hitButton");
    ixo.user->eden.cat_coin.debug_flag = false;
    server.answerWith({{"cat.coin.sweep", [](const server::Role&, const pb::EdenCatSweepReq&) {
                            return pb::EdenCatSweepResp();
                        }}});
    tap("wipeButton");
    EXPECT_FALSE(shows(EDEN_RESULT));
    EXPECT_EQ(ixo.user->eden.cat_coin.challenge_times, 0);
}

TEST_F(Eden, ACatThatLeavesAtMidnightTakesItsFightsAlong) {
    enterWithTeam(40);
    beat(1);
    openGate();
    open(EDEN_DIFFICULTY, {CatType::RUN, BattleType::CAT_RUN});
    passMidnight();
    tap("cell_1");
    tap("wipeButton");
    EXPECT_TRUE(says("This gate is closed today."));
    tap("Message.btn_confirm");
    // The sweep is refused at once, but the way to the fight still leads through the team screen;
    // its refusal comes only at the start button there.
    tap("fightButton");
    tap("btn_start_battle");
    EXPECT_TRUE(says("This gate is closed today."));
    tap("Message.btn_confirm");
    EXPECT_EQ(ixo.user->eden.cat_run.challenge_times, 0);
}

TEST_F(Eden, TheServerPaysOnlyForOpenGatesAndClearsOnlyAFullCounter) {
    enterAt(40);
    // Reports go straight to the server here, without a screen that could hold back a locked
    // difficulty. That is also why the coins are read from the server's side rather than from the
    // player's copy.
    const auto fight = [this](int difficulty, double damage) {
        pb::EdenCatFightReq req;
        req.set_type(difficulty);
        *req.mutable_rcd() = challenge::reportOf(damage);
        return report<pb::EdenCatFightResp>("cat.coin.fight", 50950000 + difficulty, req).result();
    };
    const int64_t coins = server::Trade(role()).has(ITEM_COIN_ID);
    // A damage of 101,999 pays 20,000 coins but does not clear the first difficulty, so the second
    // is still refused. Refusals use up no challenge: the fight with 680,000 is the second of the
    // day and clears the first. The next attempt fails for lack of fights, no longer because of a
    // lock, and succeeds a day later.
    EXPECT_EQ(fight(1, 101'999), "OK");
    EXPECT_EQ(server::Trade(role()).has(ITEM_COIN_ID), coins + 20'000);
    EXPECT_NE(fight(2, 1), "OK");
    EXPECT_NE(fight(11, 1), "OK");
    EXPECT_EQ(fight(1, 680'000), "OK");
    EXPECT_EQ(fight(2, 1), "No fights are left today.");
    skip(24h);
    EXPECT_EQ(fight(2, 1), "OK");
}

// ---- The lab

TEST_F(Eden, TheLabPaysFragmentsOfAPetThatThePlayerOwns) {
    enterWithTeam(40);
    openGate(3);
    const Stage_CatlabRow& stage = ixo.data->all<Stage_CatlabRow>()[0];
    const Stage_CatlabRow& stranger = ixo.data->all<Stage_CatlabRow>()[30];
    pb::CatLabs& dealt = *role().data().mutable_cat_labs();
    // Single entries are overwritten, so the server must already have dealt its stages. The gate
    // is then left and opened again to bring the changed list to the client.
    dealt.mutable_stage_list(0)->set_stage_id(stage.Stage_ID);
    dealt.mutable_stage_list(1)->set_stage_id(stranger.Stage_ID);
    dealt.mutable_stage_list(2)->set_stage_id(7);
    back();
    openGate(3);
    tapCard(3);
    tap("cell_3");
    tap("b_fight");
    EXPECT_TRUE(shows("t_des")) << "an unknown stage can't be chosen";
    tap("cell_2");
    EXPECT_EQ(text("t_reward"), common::itemName(stranger.Show_Drop[0].id));
    tap("b_fight");
    EXPECT_TRUE(tells("eden.experiment_needs_companion"));

    const ItemCount reward = stage.Show_Drop[0];
    const int64_t before = held(reward.id);
    tap("cell_1");
    tap("b_fight");
    fightUntil("hitButton");
    EXPECT_FALSE(shows("dmgNode"));
    EXPECT_EQ(held(reward.id), before + reward.count);
    returnToGate();
    EXPECT_TRUE(inFront(3));
    EXPECT_EQ(timesOn("card_3"), "Left today: 1/2");
}

TEST_F(Eden, DealingAnewCostsMoreEachTimeAndKeepsTheSelection) {
    enterAt(40);
    // Sets the purse to exactly 100 diamonds, whatever the player began with. The three deals then
    // cost 20, 40 and 40, which leaves 80, 40 and 0, and the fourth can't be paid.
    give(ITEM_DIAMOND_ID, 100 - player().diamond);
    openGate(3);
    tapCard(3);
    tap("cell_5");
    for (const int left : {80, 40, 0}) {
        tap("b_refresh");
        EXPECT_EQ(player().diamond, left);
        // The stage behind cell 5 is looked up anew after each deal, so this fails if the
        // selection jumps to another cell or the reward shown is still the old one.
        EXPECT_EQ(text("t_reward"), common::itemName(labStage(5).Show_Drop[0].id));
    }
    tap("b_refresh");
    EXPECT_TRUE(shows("DiamondAffirm"));
    back();
    back();

    // So many deals leave no further one to buy: the price disappears and the button is disabled,
    // whatever the player owns.
    ixo.user->eden.cat_fragment.refresh_times = 100;
    tapCard(3);
    EXPECT_FALSE(shows("t_cost"));
    EXPECT_FALSE(node("b_refresh").enabled());
}

// ---- The result

TEST_F(Eden, TheResultShowsCoinsBeforeExperienceAndClosesTheGapWithoutEither) {
    enter();
    int continued = 0;
    ResultOptions result{.onComplete = [&] { ++continued; }};
    result.data.lists = {{.id = CRATE, .num = 1}};
    open(EDEN_RESULT, result);
    awaitResult();
    EXPECT_TRUE(shows("dmgNode"));
    // With neither coins nor experience the items move up into the empty place. The second result
    // must show its coins at this same height, and leave out the experience although it has some.
    const double alone = node("itemNode").position().y;
    tap("hitButton");

    result.data.gets.zcoin = 111;
    result.data.gets.petexp = 222;
    open(EDEN_RESULT, result);
    awaitResult();
    EXPECT_TRUE(says("+111"));
    EXPECT_FALSE(says("+222"));
    EXPECT_NEAR(node("coinNode").position().y, alone, 0.01);
    tap("hitButton");
    EXPECT_EQ(continued, 2);

    open(EDEN_RESULT, {.damage = 30'998});
    awaitResult();
    EXPECT_TRUE(shows("dmgNode") && shows("lab_nothing")) << "too little for the first reward";
}

TEST_F(Eden, GatesOpenOneAfterTheOther) {
    enter();
    UserInfoCache& user = *ixo.user;
    constexpr int64_t SECOND = 640040002;
    const EdenData gate = getEdenData(SECOND);
    EXPECT_EQ(gate.diff, 2);
    EXPECT_NE(gate.stagename, "");
    // The level is met exactly, so the lock seen next can only come from the gate before this one.
    user.leader.level = gate.level.value();
    EXPECT_EQ(getEdenOpen(SECOND), GateState::LOCKED);
    user.eden.cat_diamond.difficultyinfos = {{1, 2}, {2, 1}};
    EXPECT_EQ(getEdenOpen(SECOND - 1), GateState::CLEARED);
    EXPECT_EQ(getEdenOpen(SECOND), GateState::OPEN);
    EXPECT_EQ(getEdenOpen(640049999), GateState::NEVER);
    EXPECT_FALSE(getEdenData(640049999).level);

    // Has to exist before setEdenTeam, because it catches the opening of the team screen and keeps
    // the arguments for the check.
    const StandIn formation(team::TEAM);
    setEdenTeam(BattleType::CAT_DIAMOND, gate.stage, {.id = SECOND}, gate.tips);
    EXPECT_EQ(formation.openings.at(0).args.stage, gate.stage);
}

}  // namespace
}  // namespace game::eden
