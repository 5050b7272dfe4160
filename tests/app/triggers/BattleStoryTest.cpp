/*
 * Calls the battle story's hooks by hand, in the order of a battle, and checks what the story asks
 * of the scene in return. The scene is a fake around a real simulated fight, so scripts bound to a
 * round and a time see the fight's own frames pass. Talks stand between the hooks and the scene's
 * entrance, start and end, while scripts run beside them and lock the screen.
 */
#include "Told.h"
#include "app/combat/Setups.h"
#include "app/config/battle/FirstFights.h"
#include "app/model/GameSettings.h"
#include "server/game/heroes/Formations.h"

namespace game::triggers {
namespace {

using testing::ElementsAre;

/// A real fight without a picture, which notes what the story asks of it.
class FakeBattle : public engine::Node, public battle::Scene {
public:
    Node& node() override { return *this; }
    const StageRow* stage() const override { return &row; }
    combat::Fight& core_fight() override { return *fight; }
    void entrance() override { calls.push_back("entrance"); }
    void startBattle() override { calls.push_back("start"); }
    void onEnd(bool won) override { calls.push_back(won ? "won" : "lost"); }

    // From here on the calls do nothing and leave no note, so calls holds only entrances, starts
    // and endings.
    bool battle_paused() const override { return false; }
    void pauseBattle(bool) override {}
    void resumeBattle() override {}
    void critShake(ShakeOptions, bool) override {}
    std::optional<battle::Actor> battle_pos(int64_t) override { return {}; }
    int unitCount() const override { return 0; }
    void showEventUnit(int) override {}
    void strong(int, double, double, std::function<void()>) override {}
    void startCombo(int, std::function<void()>) override {}
    void pauseCombo() override {}
    void resumeCombo() override {}

    StageRow row;
    std::unique_ptr<combat::Simulation> fight;
    std::vector<std::string> calls;
};

class BattleStory : public Told {
protected:
    static constexpr int64_t SCRIPT = 689990001, TALK = 90640001;

    BattleStory() {
        enter();
        // Two steps in a chain: the first waits for time 1 of round 1 and then holds for 1 second.
        // It is meant for both stages, its follower for 50020001 only, so on 50020002 the chain
        // can't go beyond its first step.
        story().configure.addCustomEvent(rowsOf(R"([
            {"ID": 689990001, "Type": "battle", "Target": [50020001, 50020002], "Follow": 689990002,
             "C_Trigger": {"round": 1, "time": 1}, "CONTENT": {"wait": 1}},
            {"ID": 689990002, "Type": "battle", "Target": 50020001, "Init": {"b_uitouch": false}}])"));
    }
    FakeBattle& fight(int64_t stage, const std::function<void(StageRow&)>& change = {}) {
        const auto scene = std::make_shared<FakeBattle>();
        scene->row = ixo.data->get<StageRow>(stage);
        // The shipped scripts and talks are removed, so that a test meets only those which its
        // change puts in.
        scene->row.Z_Event.clear();
        scene->row.Opening_Talk = scene->row.Ending_Talk = {};
        scene->row.Win_Talk = scene->row.Lost_Talk = 0;
        if (change) change(scene->row);
        // Built after the change, so that the fight is made from the altered row.
        scene->fight = combat::create_role_list_pve({*ixo.data, combat::Dice(1)},
                                                    server::teamOf(role()), scene->row);
        engine::director().replaceScene(scene);
        frames();
        hooks.enterBattle(*scene);
        hooks.onBattleBegining();
        return *scene;
    }
    // Steps the fight itself, which the director's frames don't do here; the two frames at the end
    // let the story notice how far it has come.
    static void run(FakeBattle& battle, int steps) {
        battle.fight->next_round();
        battle.fight->run();
        while (steps--) battle.fight->do_frame();
        frames(2);
    }
    static void readTalk() {
        ASSERT_TRUE(shows("ScreenDialog"));
        while (shows("ScreenDialog")) tap("ScreenDialog.hit");
    }

    battle::Story& hooks = ixo.trigger->battleStory();
};

TEST_F(BattleStory, TalksComeBetweenTheRounds) {
    FakeBattle& battle = fight(50020001, [](StageRow& stage) {
        // Entries go by round, starting at 1: the 0 means no talk before round 1, and TALK comes
        // before round 2. Ending_Talk has one entry, so only round 1 is followed by a talk.
        stage.Opening_Talk = {0, TALK};
        stage.Ending_Talk = {TALK};
        stage.Lost_Talk = TALK;
    });
    hooks.onBattleRoundReady(1);
    hooks.onBattleRoundOver(1);
    EXPECT_THAT(battle.calls, ElementsAre("entrance", "start"));
    readTalk();
    hooks.onBattleRoundReady(2);
    readTalk();
    hooks.onBattleRoundOver(2);
    hooks.onBattleRoundReady(3);
    hooks.onBattleRoundOver(3, false);
    // The round was already reported as lost, so this second report is ignored: the calls end with
    // a single "lost".
    hooks.onBattleRoundOver(3, true);
    readTalk();
    wait(0.2s);
    // Once the battle has ended the hook has no scene to work on, and this late call adds nothing.
    hooks.onBattleBegining();
    EXPECT_THAT(battle.calls,
                ElementsAre("entrance", "start", "entrance", "start", "entrance", "start", "lost"));
    EXPECT_FALSE(story().battle.scene());
}

TEST_F(BattleStory, AScriptWaitsForItsMomentAndFreesThePlayerAtItsEnd) {
    FakeBattle& battle = fight(50020001, [](StageRow& stage) {
        // Only the first id opens an event. SCRIPT + 1 is the follower, which comes through its
        // chain, and the last two belong to no script here.
        stage.Z_Event = {SCRIPT, SCRIPT + 1, 0, 5};
    });
    EXPECT_EQ(story().getEvents(EventType::BATTLE).size(), 1u);
    wait(2s);
    // Two seconds on screen don't start the script, as its trigger goes by the fight's time and
    // the fight has not moved.
    EXPECT_EQ(locks(), 0);
    // 70 frames take the fight past time 1 of its first round.
    run(battle, 70);
    EXPECT_EQ(locks(), 1);
    wait(1.5s);
    EXPECT_FALSE(story().getEvent(SCRIPT));
    EXPECT_EQ(locks(), 0);
    // A battle script ends on the client alone; the server is not told.
    EXPECT_EQ(timesAsked("finish.event"), 0);
}

TEST_F(BattleStory, LeavingInTheMiddleTakesTalkAndLocksAlong) {
    FakeBattle& battle = fight(50020002, [](StageRow& stage) {
        stage.Z_Event = {SCRIPT};
        stage.Ending_Talk = {TALK};
    });
    hooks.onBattleRoundReady(1);
    run(battle, 70);
    wait(2s);
    // The event is still there, but its second step may not start on this stage.
    EXPECT_FALSE(story().getEvent(SCRIPT)->isstarted()) << "its second step is for another stage";
    hooks.onBattleRoundOver(1);
    // The talk is open at this moment. fight() keeps no pointer to the old scene, so battle must
    // not be used after this line.
    engine::director().replaceScene(std::make_shared<engine::Node>());
    wait(0.3s);
    EXPECT_FALSE(story().battle.scene() || story().getEvent(SCRIPT) || shows("ScreenDialog"));
    EXPECT_EQ(locks(), 0);
}

TEST_F(BattleStory, TheFirstFightsAreFoughtByHandAndNeverStayLocked) {
    ixo.sets->addToRole("auto", "true");
    fight(50020001);
    EXPECT_FALSE(hooks.isMirrorStage());
    EXPECT_EQ(ixo.sets->getRole("auto"), "true");
    fight(SECOND_FIGHT_STAGE);
    EXPECT_TRUE(hooks.isMirrorStage());
    // The setting is overwritten although the player had it on; the ordinary stage above left it
    // alone.
    EXPECT_EQ(ixo.sets->getRole("auto"), "false");
    EXPECT_EQ(ixo.sets->getRole("speed"), "1.2");
    // The lock is held from the beginning of the battle until the first round is ready.
    EXPECT_EQ(locks(), 1);
    hooks.onBattleRoundReady(1);
    wait(0.2s);
    EXPECT_EQ(locks(), 0);
}

}  // namespace
}  // namespace game::triggers
