/*
 * Plays real fights through the battle scene and checks what the player sees, what the server is
 * asked and where the scene leads afterwards. A test logs in with or without a team, starts a
 * fight or a replay, then steers it by taps, by pushed server messages or by reaching into the
 * combat core. Results are read from labels and buttons, from the last requests, and from the
 * recorded openings of the screens that follow a battle. Time runs in frames, so waits and limits
 * decide what has happened by the moment of a check.
 */
#include <gmock/gmock.h>

#include "app/combat/StoryHooks.h"
#include "app/config/battle/Skill.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/text/TextNames.h"
#include "app/events/EventManager.h"
#include "app/events/GuildEvents.h"
#include "app/manager/GameManager.h"
#include "app/manager/LayerManager.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/model/RoleData.h"
#include "app/module/battle/field/BattleMapEffects.h"
#include "app/module/challenge/groupbattle/Options.h"
#include "engine/base/Random.h"
#include "engine/draw/Pictures.h"
#include "engine/draw/Progress.h"
#include "engine/scene/Director.h"
#include "proto/fights.pb.h"
#include "tests/app/module/battle/Fights.h"

namespace game::battle {
namespace {

using combat::Winner;
using engine::director;
using testing::ElementsAre;

constexpr int LONG = 6000;  ///< frames
constexpr int64_t STUN = 31100006;

class BattleScene : public Fights<Play> {
protected:
    /// Against a cat that lasts and doesn't strike back.
    void spar() {
        // Level 40 lies above the 25 that double speed asks for and gives a team strong enough for
        // the long waits of these tests.
        enterWithTeam(40);
        fightCats(BattleType::CAT_COIN, CatType::COIN);
    }
    static bool fillCombo() {
        // The core gets its SP first and then hands it to the controls; the wait ends when the
        // first combo button lights up. It returns false if that doesn't happen within the limit,
        // so callers assert it.
        scene().core_fight().set_sp();
        scene().core_fight().init_sp_to_ctrl();
        return until([] { return shows("lightImg_1"); });
    }
    // A combo is recognised by the pause it puts on the battle, so this answers rightly just as
    // long as nothing else has paused it.
    static bool inCombo() { return scene().battle_paused(); }
};

TEST_F(BattleScene, TheDemoFightLeadsThroughItsRoundsAndBackToTown) {
    enter();
    setRole("auto", "true");
    setRole("speed", "2.4");
    engine::seedRandom(1);  // the demo's heroes win every other time
    fight(BattleType::SIMULATOR, {.stage = EASY_STAGE});

    std::vector<std::string> rounds;
    std::vector<double> screens;
    ASSERT_TRUE(until(
        [&] {
            // Frames without fighting, or with a label already noted, merely ask whether the town
            // has opened. A new label is noted once: "1;3" is skipped on later frames until "2;3"
            // replaces it.
            if (!isFighting() || (!rounds.empty() && rounds.back() == text("roundLabel")))
                return !inTown.openings.empty();
            rounds.push_back(text("roundLabel"));
            // The layer slides to the left as the team advances, so its origin has a negative
            // screen position; the minus sign turns that into the distance covered.
            screens.push_back(-scene().field().layerManager.layer(2)->toScreen({}).x);
            return false;
        },
        LONG));
    const double size = BattleRounds::roundSize();
    EXPECT_THAT(rounds, ElementsAre("1;3", "2;3", "3;3"));
    // The fight of round n is expected n round sizes along, give or take 10, so the first one
    // already lies a full size from the start.
    EXPECT_THAT(screens, testing::Pointwise(testing::DoubleNear(10), {size, 2 * size, 3 * size}));
    EXPECT_EQ(director().timeScale(), 1);
}

TEST_F(BattleScene, AStageWonOnAutomaticPaysAndLeadsOnToTheNext) {
    enterWithTeam();
    const int64_t stage = ixo.user->pve.getCurrentProcess().stage;
    // Read from the server's own role before the fight, so that the later comparison shows a
    // payment and not just a changed label.
    const int64_t coins = server::Trade(role()).has(ITEM_COIN_ID);
    fight(BattleType::PVE, {.stage = stage});
    tap("Button_auto");
    tap("Button_speed2");
    EXPECT_DOUBLE_EQ(director().timeScale(), 2.4);
    ASSERT_TRUE(until([&] { return timesAsked("pve.battle") > 0; }, LONG));
    settle();

    const pb::BattleRecord rcd = lastAsked<pb::PVEReq>("pve.battle").rcd();
    EXPECT_TRUE(rcd.rcd().empty());
    ASSERT_EQ(victory.openings.size(), 1u);
    EXPECT_GT(server::Trade(role()).has(ITEM_COIN_ID), coins);
    EXPECT_EQ(ixo.user->pve.passedTimes(stage), 1);
    EXPECT_GT(ixo.user->pve.getCurrentProcess().stage, stage);
    EXPECT_EQ(ixo.sets->getRole("auto"), "true");
    EXPECT_EQ(ixo.sets->getRole("speed"), "2.4");
    // The chosen speed stays in the settings at 2.4, but the director's scale is shared with all
    // that follows and must be back at 1.
    EXPECT_EQ(director().timeScale(), 1);
}

TEST_F(BattleScene, DropsFlyIntoTheCounters) {
    enterWithTeam(60);
    fight(BattleType::PVE, {.stage = EASY_STAGE});
    EXPECT_TRUE(
        until([] { return text("coinLabel") == "100" || text("chestLabel") == "1"; }, LONG));
}

TEST_F(BattleScene, ATeamThatFallsLosesAtOnce) {
    enterWithTeam();
    fight(BattleType::PVE, {.stage = EASY_STAGE});
    // Slots up to POSITION_NUM hold the player's own team and higher ones the foes, so this loop
    // fells the whole team and leaves the enemies standing.
    for (const auto& [slot, unit] : scene().roleList().list())
        if (slot <= POSITION_NUM) combat::StoryHooks(*scene().core_fight().simulation()).dead(slot);
    wait(1s);
    ASSERT_EQ(defeat.openings.size(), 1u);
    defeat.openings[0].onComplete(LoseChoice::CLOSE);
    EXPECT_EQ(onMap.openings.at(0).chapter, 2);
}

TEST_F(BattleScene, WhoIsStunnedAsARoundIsWonStillRunsOnToTheNext) {
    enterWithTeam();
    fight(BattleType::PVE, {.stage = EASY_STAGE});
    combat::StoryHooks story(*scene().core_fight().simulation());
    // The actor is copied before the round is won, so its view and its stance can still be read
    // while the next round is being set up.
    const Actor leader = *scene().battle_pos(0);
    scene().roleList().getTargetByID(0)->addBuff(STUN, true);
    for (const auto& [slot, unit] : scene().roleList().list())
        if (slot > POSITION_NUM) story.dead(slot);
    // A few frames let the scene notice that the last foe has gone; the next check makes sure that
    // the wait below starts between two rounds.
    frames(3);
    ASSERT_FALSE(isFighting());
    double beforeTheRound = 0;
    ASSERT_TRUE(until([&] {
        // Overwritten on each frame without fighting, so what remains is the place where the
        // leader stood just before the next round began. A leader whom the stun had left behind
        // would be far from the stance.
        if (!isFighting()) beforeTheRound = leader.view->toScreen({}).x;
        return isFighting();
    }));
    EXPECT_NEAR(beforeTheRound, positionX(leader.stance), 20);
}

TEST_F(BattleScene, WhoIsStunnedAtTheEndCelebratesWithTheOthers) {
    spar();
    BattleBaseRole& leader = *scene().roleList().getTargetByID(0);
    leader.addBuff(STUN, true);
    // The first slot beyond the own team is the cat's, so this one death ends the fight while the
    // leader's stun is still fresh.
    combat::StoryHooks(*scene().core_fight().simulation()).dead(POSITION_NUM + 1);
    wait(1s);
    EXPECT_EQ(leader.action(), "win");
}

TEST_F(BattleScene, ThoseWhoStrikeOneFoeDoNotHideEachOther) {
    spar();
    wait(6s);
    // Comparing the slots takes each pair once and no unit with itself. The list holds both sides,
    // so the distance from the foe is checked too.
    for (const auto& [slot, unit] : scene().roleList().list())
        for (const auto& [otherSlot, other] : scene().roleList().list())
            if (slot < otherSlot) {
                EXPECT_GT((unit->position() - other->position()).length(), 35) << slot;
            }
}

TEST_F(BattleScene, NoComboNeedsItsTargetsNearby) {
    // A round's bonus fills the SP, and automatic combos then come before anybody has moved.
    for (const SkillRow& skill : ixo.data->all<SkillRow>()) {
        const int range = skill.Skill_Range.kind;
        if (skill.Skill_Type != SkillType::COMBO) continue;
        EXPECT_TRUE(range != SkillRange::AHEAD && range != SkillRange::BOTH_SIDES)
            << skill.Skill_ID;
    }
}

TEST_F(BattleScene, ASkillIsCastByHandAndThenCoolsDown) {
    spar();
    ASSERT_TRUE(until([] { return shows("img_skill_active_3"); }, LONG));
    tap("btn_skill_3");
    EXPECT_TRUE(until([] { return shows("skill_line_3"); }));
    // The button is usable again before the skill is. A tap during the cooldown must therefore be
    // answered with a message instead of being swallowed.
    ASSERT_TRUE(until([] { return node("btn_skill_3").enabled(); }));
    tap("btn_skill_3");
    EXPECT_TRUE(tells("battle.skill_not_ready"));
}

TEST_F(BattleScene, AComboNeedsFullSpHoldsTheFightAndStartsAChain) {
    spar();
    tap("btn_combo_1");
    EXPECT_TRUE(tells("battle.too_little_sp"));

    ASSERT_TRUE(fillCombo());
    tap("btn_combo_1");
    ASSERT_TRUE(inCombo());
    // The core's clock has to stand still while the combo plays. The 0.05 allowed later covers the
    // steps taken around its end.
    const double clock = scene().core_fight().cur_time();
    EXPECT_FALSE(node("btn_combo_2").enabled());
    EXPECT_TRUE(shows("Button_auto"));
    EXPECT_FALSE(node("Button_auto").enabled());
    ASSERT_TRUE(until([] { return !inCombo(); }));
    EXPECT_NEAR(scene().core_fight().cur_time(), clock, 0.05);
    EXPECT_TRUE(scene().guide().getGuideStatus(GuideStatus::COMBO_FREE));
    // With the SP used up by nothing but one combo, the second button coming back on is what lets
    // the player carry on the chain while the countdown runs.
    EXPECT_TRUE(node("btn_combo_2").enabled());
    EXPECT_THAT(text("comboCoolTime"), testing::MatchesRegex("[12]:[0-9][0-9]"));
    wait(2.2s);
    EXPECT_FALSE(shows("comboCoolTime"));
}

TEST_F(BattleScene, OfCombosThatComeTogetherOnlyTheFirstHasACutScene) {
    spar();
    int shown = 0;
    // Counts the combos whose end the scene reports. Two are started at the same moment below, yet
    // one report is expected.
    ixo.evt->regist(&scene(), BATTLE_END_COMBO_EVENT, [&] { ++shown; });
    combat::Fight& core = scene().core_fight();
    core.set_sp();
    for (const RolePtr& unit :
         {scene().roleList().getComboList().at(0), scene().roleList().getComboList().at(1)})
        ASSERT_TRUE(core.do_combo(*unit->logic(), false));
    ASSERT_TRUE(until([] { return !inCombo(); }));
    EXPECT_EQ(shown, 1);
    // The second combo has no scene of its own, so the shown life must be brought level with the
    // core's by other means; a lost blow would show here as a difference.
    for (const auto& [slot, unit] : scene().roleList().list())
        EXPECT_EQ(unit->hp(), unit->logic()->HP()) << "the second one's damage shows as well";
}

TEST_F(BattleScene, TheButtonsOfAFallenLeaderStayOff) {
    spar();
    const int stance = scene().battle_pos(0)->stance;
    combat::StoryHooks(*scene().core_fight().simulation()).dead(stance);
    ASSERT_TRUE(until([] { return shows("heanIcon1.dead"); }));
    // Resuming switches the controls on again, which is the moment when a dead leader's buttons
    // could wrongly come back. The second hero's button proves that resuming did work for the
    // living.
    scene().pauseBattle(false);
    scene().resumeBattle();
    EXPECT_FALSE(node("btn_combo_1").enabled());
    EXPECT_FALSE(node("btn_skill_3").enabled());
    EXPECT_TRUE(node("btn_combo_2").enabled());
}

TEST_F(BattleScene, DoubleSpeedWaitsForLevel25) {
    // One level below the opening: the tap is answered with a message and the scale stays at 1.2,
    // the single speed, of which 2.4 is the double.
    enterWithTeam(24);
    fight(BattleType::PVE, {.stage = EASY_STAGE});
    tap("Button_speed2");
    EXPECT_TRUE(tells("battle.double_speed_opens"));
    EXPECT_DOUBLE_EQ(director().timeScale(), 1.2);
}

TEST_F(BattleScene, AGuideHoldsTheBattleUntilItsButtonIsTapped) {
    spar();
    // A name without a number and a number out of range both give no button, and neither may pause
    // the battle, or it would wait for a tap that can't come.
    EXPECT_FALSE(scene().getGuideButton("combo_x").button);
    EXPECT_FALSE(scene().getGuideButton("combo_12345").button);
    EXPECT_FALSE(scene().battle_paused());

    ASSERT_TRUE(fillCombo());
    // Asking for the button is itself what holds the fight. Guide names count from 0 and nodes
    // from 1, so "combo_0" is btn_combo_1.
    const engine::Node* button = scene().getGuideButton("combo_0").button;
    ASSERT_EQ(button, &node("btn_combo_1"));
    const double clock = scene().core_fight().cur_time();
    wait(1s);
    EXPECT_EQ(scene().core_fight().cur_time(), clock);
    tap(*button);
    EXPECT_TRUE(until(isFighting));
}

TEST_F(BattleScene, ACoinGateCountsDamageAndItsWorth) {
    spar();
    wait(10s);
    ixo.evt->post(BATTLE_RESULT_EVENT);
    // The battle is held before reading, so the damage can't grow between the label's last update
    // and the sum worked out here. The two frames give the label time to catch up.
    scene().pauseBattle(true);
    frames(2);
    // The total is cut to a whole number before it is turned into coins, and the label has to come
    // to exactly the same amount.
    const int64_t worth = catReward(*ixo.data, scene().battle().args->of<GateArgs>().id,
                                    int64_t(scene().core_fight().get_total_hit(1)));
    EXPECT_GT(worth, 0);
    EXPECT_EQ(text("coinLabel"), std::to_string(worth));
    EXPECT_TRUE(shows("dmgTitle"));
}

TEST_F(BattleScene, InACatRunTheFieldDriftsAndFriendsJumpIn) {
    enterWithTeam(40);
    fightCats(BattleType::CAT_RUN, CatType::RUN);
    const double start = scene().field().layerManager.topLayerOffset;
    const int units = scene().unitCount();
    wait(2s);
    // A drift of 70 in two seconds is 35 a second; the tolerance of 2 leaves room for a frame or
    // so at either end.
    EXPECT_NEAR(scene().field().layerManager.topLayerOffset - start, 70, 2);
    EXPECT_GT(node<engine::Progress>("catNode.bar").percent(), 0);

    combat::Unit& cat = *scene().core_fight().simulation()->group(2).front();
    // Falling to 80 percent of its life is enough for the cat to bring a friend onto the field,
    // which shows as a higher count of units.
    cat.setHP(cat.HP() * 0.8);
    frames(2);
    EXPECT_GT(scene().unitCount(), units);
}

TEST_F(BattleScene, AReplayIsWatchedToItsEndOrSkipped) {
    enterWithTeam();
    const combat::BattleRecord record = duel();
    replay(BattleType::REPLAY, record);
    for (const char* control : {"skills", "combo", "Button_auto", "Button_speed2", "nod_coin"})
        EXPECT_FALSE(shows(control)) << control;
    ASSERT_TRUE(until([&] { return !duelResult.openings.empty(); }, LONG));

    // The same record is played again and skipped this time. Both ways must open the result once
    // and name the winner that the record holds, whatever had been shown by then.
    replay(BattleType::REPLAY, record);
    tap("Button_skip");
    wait(5s);
    ASSERT_EQ(duelResult.openings.size(), 2u);
    for (const PvpWinOptions& shown : duelResult.openings) EXPECT_EQ(shown.result, record.result);
}

TEST_F(BattleScene, AGroupBattleIsStreamed) {
    // Has to exist before the battle ends, because it catches the openings of the result screen
    // that are counted at the end.
    const StandIn result(groupbattle::GROUP_BATTLE_RESULT);
    enterWithTeam(60);
    const combat::BattleRecord record = joinGroup();
    ASSERT_TRUE(until(isFighting));
    settle();
    EXPECT_EQ(timesAsked("groupbattle.loaded"), 1);
    EXPECT_FALSE(shows("Button_auto"));

    pb::P2pBattleUpdateNotify update;
    // Two companions are ready and the third, with status 0, is not, so the notice appears.
    // Setting the entry at index 2 to 1 completes the list and takes it away.
    for (const int status : {1, 1, 0}) update.add_loading_list()->set_status(status);
    push("groupbattle.p2pupdate", update);
    EXPECT_TRUE(says("Waiting for your companions"));
    update.mutable_loading_list(2)->set_status(1);
    push("groupbattle.p2pupdate", update);
    EXPECT_FALSE(says("Waiting for your companions"));

    tap("line_2");
    EXPECT_EQ(lastAsked<pb::P2pChatReq>("groupbattle.chat").msg(),
              textId(*ixo.data, "groupbattle.calling_1_says_2"));
    // In a streamed battle a combo is a request to the server, which gets the hero's index counted
    // from 0.
    scene().startCombo(scene().battle_pos(0)->stance, {});
    settle();
    EXPECT_EQ(lastAsked<pb::P2pTouchReq>("groupbattle.skill").index(), 0);

    // The foes have the higher slots, so the last entry of the list is on their side.
    const BattleBaseRole& boss = *scene().roleList().list().rbegin()->second;
    const auto& frames = record.rcd.at(0).frame_list;
    for (size_t frame = 0; frame < frames.size() && boss.hpPercent() == 100; ++frame) {
        // The message is used over and over; without clearing it, an old loading list or frame
        // would travel along with the next push.
        update.Clear();
        *update.mutable_frame() = combat::toMessage(frames[frame]);
        push("groupbattle.p2pupdate", update);
    }
    EXPECT_LT(boss.hpPercent(), 100);

    update.Clear();
    // Side 2 has won, which is a defeat for the player. The result is held back at first: nothing
    // has opened after 2 seconds, and one screen has by 6.
    update.mutable_result()->set_winner(2);
    push("groupbattle.p2pupdate", update);
    wait(2s);
    EXPECT_TRUE(result.openings.empty());
    wait(4s);
    ASSERT_EQ(result.openings.size(), 1u);
    EXPECT_FALSE(result.openings[0].win);
    EXPECT_FALSE(shows("Alert") || shows("Message"));
}

TEST_F(BattleScene, AGroupsResultThatComesWhileLoadingIsKept) {
    enterWithTeam(60);
    joinGroup();
    pb::P2pBattleUpdateNotify update;
    update.mutable_result()->set_winner(2);
    // Pushed without waiting for the fight to begin, so the result arrives while the scene is
    // still loading and has to be remembered until it can be shown.
    push("groupbattle.p2pupdate", update);
    EXPECT_TRUE(until([] { return shows(groupbattle::GROUP_BATTLE_RESULT); }));
}

TEST_F(BattleScene, NoticesFollowEachOther) {
    enterWithTeam();
    replay(BattleType::REPLAY, duel());
    ixo.evt->post(GUILD_FIGHT_NOTIFY, {"First", "Second"});
    // The first notice is still there after 4 seconds and the second has taken over by 5, so they
    // queue up and don't replace each other at once.
    wait(4s);
    EXPECT_EQ(text("notice"), "First");
    wait(1s);
    EXPECT_EQ(text("notice"), "Second");
}

TEST_F(BattleScene, AFightThatCannotBeSetUpLeadsBack) {
    enter();
    expectLogged("no stage 7");
    ixo.battle->enter({}, BattleType::DREAM, {.stage = 7});
    wait(0.5s);
    ASSERT_TRUE(tells("battle.broken_off"));
    tap("btn_confirm");
    EXPECT_EQ(inTown.openings.size(), 1u);
}

TEST_F(BattleScene, AFightIsSettledWhenTheLostLineIsBack) {
    enterWithTeam();
    fight(BattleType::PVE, {.stage = EASY_STAGE});
    // The line goes before the battle ends, so the outcome can't be reported yet. Confirming the
    // alert brings the connection back, and the defeat screen shows that the report was then made
    // up for.
    cutLine();
    scene().onEnd(false);
    ASSERT_TRUE(until([] { return shows("ConnectAlert"); }));
    tap("btn_confirm");
    EXPECT_TRUE(until([&] { return !defeat.openings.empty(); }));
}

TEST_F(BattleScene, WhenEvenTheWayBackIsRefusedTheTownIsLeft) {
    enterWithTeam();
    fight(BattleType::DEVIL_TRIALS, {.stage = EASY_STAGE, .mode = DevilArgs{.dmg = 1}});
    const combat::Preview& monster = scene().core_fight().preview().back();
    // The trial begins with the damage done earlier: with a dmg of 1 the monster comes in one
    // point below its maximum.
    EXPECT_EQ(monster.comming_hp, monster.max_hp - 1);
    refuse("devil.battle");
    refuse("devil.fetch");
    scene().onEnd(false);
    // Both the report and the fetch that should lead back are refused, and each refusal may put up
    // messages. Five taps are there to clear them, after which the town must have opened exactly
    // once.
    for (int message = 0; message < 5; ++message) tap("btn_confirm");
    EXPECT_EQ(inTown.openings.size(), 1u);
}

TEST_F(BattleScene, ALogoutAtAnyMomentLeavesTheClockAndTheLocksAlone) {
    enterWithTeam();
    // Frames after the start, chosen far apart so that the logout falls into different phases of
    // the battle.
    for (const int moment : {3, 60, 400}) {
        setRole("auto", "true");
        setRole("speed", "2.4");
        ixo.battle->enter(lineUp(), BattleType::PVE, {.stage = EASY_STAGE});
        settle();
        frames(moment);
        ixo.center->logout(true, false);
        wait(1s);
        EXPECT_EQ(director().timeScale(), 1) << moment;
        // A lock left behind would keep the next login from taking any tap, so both kinds are
        // added up and must come to 0.
        EXPECT_EQ(ixo.layers->uiLocks() + ixo.layers->screenLocks(), 0) << moment;
        enterAgain();
    }
}

TEST_F(BattleScene, EveryMapHasAllItsPictures) {
    std::set<int> maps;
    for (const StageRow& stage : ixo.data->all<StageRow>())
        maps.insert(isFarMap(stage.Map) ? 106 : stage.Map);  // one stands for those cut alike
    for (const int map : maps) {
        const std::vector<std::string> sheets = BattleMapEffects::sheetsOf(map);
        for (const std::string& sheet : sheets) engine::pictures::addSheet(sheet + ".plist");
        for (int layer = 1; layer <= PARALLAX_NUM; ++layer)
            BattleMapEffects::fillLayer(*engine::make<engine::Node>(), map, layer);
        // Dropped before the next map, so that a picture which that map lacks can't be found in
        // the sheets of this one.
        for (const std::string& sheet : sheets) engine::pictures::dropSheet(sheet + ".plist");
    }
}

}  // namespace
}  // namespace game::battle
