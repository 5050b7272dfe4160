/*
 * Runs the battle verbs of stories in a real fight and checks their effect on units, view, pause
 * and rounds. `Verbs` puts verbs on a host object of its own and drives it by hand, so one verb
 * can be watched without a chain around it. `ScriptedBattle` ties a whole chain to a stage and
 * lets the fight start it. In both, a verb must say when it is completed, because otherwise the
 * step that holds it would never end.
 */
#include "../module/common/ChangeRow.h"
#include "Told.h"
#include "app/Guided.h"
#include "app/combat/simulation/Simulation.h"
#include "app/manager/triggers/core/BehaviorFactory.h"
#include "app/module/battle/Fights.h"

namespace game::triggers {
namespace {

class InBattle : public Guided<battle::Fights<Told>> {
protected:
    InBattle() {
        enterWithTeam();
        // Stored before a fight starts, so that the battle isn't played automatically.
        setRole("auto", "false");
    }
    // These helpers follow pointers without a check and so work only while a battle is open.
    static battle::Scene& stage() { return *story().battle.scene(); }
    static combat::Simulation& core() { return *stage().core_fight().simulation(); }
    static combat::Unit& hero() { return *core().unit(core().master()->g_guid()); }
};

/// Verbs in a real battle, hosted as an event would host them.
class Verbs : public InBattle {
protected:
    Verbs() { fight(BattleType::PVE, {.stage = battle::EASY_STAGE}); }
    // The JSON is parsed into behaviours, each with its options, and they are put on `host`. Some
    // act at once, so a test can check their effect right after this call.
    void say(const std::string& step) {
        for (const auto& made : BehaviorFactory::parse(TriggerEngine::running(), EventStep(step)))
            host.addBehavior(made.behavior, made.options);
    }
    // No scene updates `host`, so it is updated here on each turn. The step of 0 adds no time;
    // time passes through the frames that `until` runs.
    bool done() {
        return until([&] {
            host.updateBehaviors(0);
            return host.isAllCompleted();
        });
    }

    GameObject host;
};

TEST_F(Verbs, ChangeAUnitAndPassOverOneThatIsMissing) {
    // The huge `hp` is capped at the unit's maximum. An attack of 500 with a percentage of 50
    // comes out as 250.
    say(R"({"b_pause": true, "b_setsp": {"pos": 0, "sp": "77"}, "b_shake": true,
            "b_attrib": {"pos": 0, "attrib": {"hp": 1e12, "phyatt": 500, "phyattper": 50}}})");
    EXPECT_EQ(hero().HP(), hero().maxHP());
    EXPECT_EQ(hero().get_attrib(Attrib::PHYATT, true), 250);
    EXPECT_EQ(hero().SP().cur, 77);
    EXPECT_TRUE(stage().battle_paused());
    // These places are empty or the data is missing, and still everything must be completed at
    // once, without a single update of the host.
    say(R"({"b_resume": true, "b_strong": {"pos": 40}, "b_combo": {"pos": 40},
            "b_add_unit": {"pos": 20}, "b_skill": {"pos": 7777, "skill_id": 1},
            "b_attrib": {"pos": 40, "attrib": {"hp": 1}}, "b_dead_unit": {"pos": 1},
            "b_move_unit": true, "b_escape_unit": true, "b_remove_unit": true})");
    EXPECT_TRUE(host.isAllCompleted());
    EXPECT_FALSE(stage().battle_paused());
}

TEST_F(Verbs, BubblesAndFacesRunOutInAPausedBattle) {
    say(R"({"b_pause": true, "b_bubble": {"pos": 0, "msg": 1, "clear": 0},
            "b_smile": {"pos": 0, "smile": 4, "loop": 2}})");
    EXPECT_FALSE(host.isAllCompleted());
    wait(0.5s);
    picture("battle.bubble");
    // The battle is never resumed here, so the bubble and the face must run on a clock that its
    // pause doesn't stop.
    EXPECT_TRUE(done());
}

TEST_F(Verbs, WhatPausesTheBattleLetsItGoOnEvenWhenCutShort) {
    say(R"({"b_unstop": {"flag": true}, "b_strong": {"pos": 0, "zoom": 2000}})");
    EXPECT_TRUE(stage().battle_paused());
    ASSERT_TRUE(done());
    EXPECT_FALSE(stage().battle_paused());
    say(R"({"b_dialog": {"pause": true}})");
    EXPECT_TRUE(stage().battle_paused() && shows("ScreenDialog"));
    // Cuts the dialog off instead of finishing it. Its pause and its screen must go with it, or
    // the battle would stand still for good.
    host.removeAllBehaviors();
    frames(2);
    EXPECT_FALSE(stage().battle_paused() || shows("ScreenDialog"));
}

TEST_F(Verbs, AComboIsHeardAndNeverWaitedForInVain) {
    // Nobody performs a combo here, so the wait for its start has to end by itself.
    say(R"({"b_start_combo": true, "b_combo": {"pos": 0}})");
    EXPECT_TRUE(done());
}

TEST_F(Verbs, AComboHoldsItsStepUntilTheCutSceneIsOver) {
    core().set_sp();
    say(R"({"b_end_combo": true, "b_combo": {"pos": 0}})");
    wait(0.5s);
    host.updateBehaviors(0);
    // Half a second in, neither behaviour may be completed: the cut scene is still running, and
    // both wait for its end.
    EXPECT_EQ(host.getBehaviorCount(), 2);
    EXPECT_TRUE(done());
}

TEST_F(Verbs, BuffsSkillsShakesAndAFlawlessRecord) {
    // Read before the buff is put on, as its effect is the difference of 50.
    const double defence = hero().get_attrib(Attrib::PHYDEF);
    say(R"({"b_star5": {"flag": true}, "b_attrib": {"pos": 0, "attrib": {"hp": 100}},
            "b_add_buff": {"pos": 0, "buff_id": 31001000}, "b_shake": true})");
    EXPECT_EQ(hero().get_attrib(Attrib::PHYDEF), defence + 50);
    EXPECT_EQ(core().get_rcd().result.winner, combat::Winner::SIDE_1);

    say(R"({"b_skill": {"pos": 0, "skill_id": 24030004, "target": 12}})");
    engine::Node& view = *stage().battle_pos(0)->view;
    EXPECT_TRUE(until(
        [&] { return dynamic_cast<battle::BattleBaseRole&>(view).skeleton().action() == "skill3"; },
        30));
}

TEST_F(Verbs, NoRoundEndsWhileTheStorySaysSo) {
    // Both opponents are brought down to 0 HP, which would normally finish the round. The flag
    // holds it at 1 for the whole 4 s, and an empty `b_unstop` lifts it.
    say(R"({"b_unstop": {"flag": true}, "b_attrib": {"pos": [12, 13], "attrib": [{"hp": 0}, {"hp": 0}]}})");
    wait(4s);
    EXPECT_EQ(core().round(), 1);
    say(R"({"b_unstop": {}})");
    EXPECT_TRUE(until([] { return core().round() == 2; }));
}

/// A stage with a script of its own: one chain of these steps.
class ScriptedBattle : public InBattle {
protected:
    static constexpr int64_t SCRIPT = 119990001;

    void fightThrough(const std::vector<std::string>& steps) {
        std::string rows;
        // Two steps give the IDs 119990001 and 119990002. `id++` has already moved on when Follow
        // is written, so it names the next row. The last step is recognised by its address, so
        // equal texts do no harm. Each row starts with a comma, as `script` expects.
        for (int64_t id = SCRIPT; const std::string& step : steps) {
            rows += R"(,{"Type": "battle", "Target": 50020003, "ID": )" + std::to_string(id++);
            if (&step != &steps.back()) rows += R"(, "Follow": )" + std::to_string(id);
            rows += R"(, "C_Trigger": {"round": 1, "time": 1}, "CONTENT": {)" + step + "}}";
        }
        script({""}, rows);
        // The stage must name the chain before the fight is started, which is why the row is
        // changed first.
        changeRow<StageRow>(battle::EASY_STAGE, [](StageRow& row) { row.Z_Event = {SCRIPT}; });
        fight(BattleType::PVE, {.stage = battle::EASY_STAGE});
    }
    static bool isOver() {
        // A finished chain is no longer found by its first ID. The extra 0.3 s lets its locks go.
        const bool over = until([] { return !story().getEvent(SCRIPT); });
        wait(0.3s);
        return over;
    }
};

TEST_F(ScriptedBattle, ASpeakerHoldsTheFightAndThenHelpArrives) {
    fightThrough({R"("b_touch": 1, "b_bubble2": {"msg": 22, "dir": 2, "pause": true})",
                  R"("b_add_unit": {"pos": 15, "monster_id": 40010005}, "b_autolock": false)"});
    ASSERT_TRUE(until([] { return shows("Bubble2Dialog.rightPanel"); }));
    EXPECT_TRUE(stage().battle_paused());
    EXPECT_EQ(locks(), 1);
    // The late unit is already in the simulation, but neither fights nor is visible until the
    // second step calls it in.
    const combat::Unit& late = *core().unit(core().get_role_by_pos(15)->g_guid());
    EXPECT_FALSE(late.isFighting() || stage().battle_pos(15)->view->visible());
    picture("battle.bubble2");
    tap("Bubble2Dialog.hitButton");
    ASSERT_TRUE(isOver());
    EXPECT_TRUE(late.isFighting() && stage().battle_pos(15)->view->visible());
    EXPECT_FALSE(stage().battle_paused() || story().battle.battle_auto_lock || locks());
}

TEST_F(ScriptedBattle, AGuideHoldsItsStepUnlessItHasNoScript) {
    guideScripts(R"({"ID": 601, "Step": 601, "Steps": [
        {"talk": {"ui": 108, "talk": 200302}}, {"clear": {"islocal": true}}]})");
    // For 602 there is no script, so that step must pass at once; 601 has one and holds its step
    // until the guide has been followed.
    fightThrough({R"("b_guide": {"id": 602})", R"("b_uitouch": 1, "b_guide": {"id": 601})"});
    ASSERT_TRUE(until(guideAsks));
    EXPECT_TRUE(story().getEvent(SCRIPT));
    EXPECT_EQ(followGuide(601), 1);
    ASSERT_TRUE(isOver());
    EXPECT_EQ(locks(), 0);
}

}  // namespace
}  // namespace game::triggers
