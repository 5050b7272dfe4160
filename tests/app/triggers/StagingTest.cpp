#include "Told.h"
#include "app/combat/simulation/Simulation.h"
#include "app/config/NPC.h"
#include "app/manager/triggers/core/BehaviorFactory.h"
#include "app/module/battle/Fights.h"
#include "app/module/main/InTown.h"

namespace game::triggers {
namespace {

/// Scripts of one's own in the real town.
class Staging : public InTown<Told> {
protected:
    /// Each is the content of a step; NPC stands for a figure's id.
    void play(std::vector<std::string> steps) {
        for (const NPCRow& row : ixo.data->all<NPCRow>())
            if (row.NPC_Type == NpcKind::FIGURE) guest = row.ID;
        for (std::string& step : steps) {
            for (size_t at; (at = step.find("NPC")) != step.npos;)
                step.replace(at, 3, std::to_string(guest));
            step = R"("CONTENT": {)" + step + "}";
        }
        script(steps);
        enter();
        visit();
    }
    event::CharacterNPC* figure() const {
        return dynamic_cast<event::CharacterNPC*>(story().getNPC(guest));
    }
    void tapFigure() {
        wait(0.3s);
        tap(figure()->hitButton());
    }
    static void readTalk() {
        ASSERT_TRUE(until([] { return shows("ScreenDialog"); }));
        while (shows("ScreenDialog")) tap("ScreenDialog.hit");
    }

    int64_t guest = 0;
};

TEST_F(Staging, AFigureFallsPosesSpeaksAndGoes) {
    play(
        {R"("wait": 1, "addteam": {"cid": 19010005, "x": 400})",
         R"("dropnpc": {"npc": NPC, "x": 900, "dir": 1})",
         R"("action": {"npc": NPC, "act": 1, "loop": 2}, "smile": {"npc": 0, "smile": 4, "loop": 2})",
         R"("addnpceffect": {"npc": NPC, "effect": 200005, "loop": false, "frame": 5})",
         R"("message1": {"npc": NPC, "paopao": 1, "times": 2, "clear": 0.5, "interval": 0.5})",
         R"("deletenpc": {"npc": NPC}, "deleteteam": 19010005)"});
    ASSERT_TRUE(reaches(FIRST + 2));
    EXPECT_EQ(figure()->position(), (engine::Vec2{900, scene().roadY() + 40}));
    EXPECT_TRUE(scene().getTeam(19010005));
    ASSERT_TRUE(reaches(FIRST + 4));
    wait(0.7s);
    EXPECT_FALSE(figure()->topNode().find("chatter")) << "the pause between two bubbles";
    ASSERT_TRUE(ends());
    EXPECT_FALSE(figure() || scene().getTeam(19010005));
    EXPECT_EQ(locks(), 0);
}

TEST_F(Staging, NobodyMissingAndNothingEndlessHoldsAStep) {
    play({R"("addnpc": {"npc": 5}, "dropnpc": {"npc": 5}, "deletenpc": {"npc": 5},
             "action": {"npc": 0, "act": 1, "loop": true}, "smile": {"npc": 5},
             "addnpceffect": {"npc": 5}, "movecamera": {"npc": 5}, "message1": {"npc": 5},
             "message2": {"npc": 5}, "message3": {"npc": 5}, "message12": {"npc": 5})"});
    EXPECT_TRUE(ends());
}

TEST_F(Staging, TheCameraVisitsSceneryAndIsGivenBack) {
    play({R"("wait": 1, "addnpc": {"npc": 60040011, "x": [1500, 400], "delay": 0})",
          R"("movecamera": {"x": 1200, "speed": 2000, "staytime": 1})"});
    ASSERT_TRUE(reaches(FIRST + 1));
    wait(0.9s);
    EXPECT_TRUE(story().getNPC(60040011));
    EXPECT_NEAR(camera(), 1200 - engine::director().centre().x, 1);
    EXPECT_FALSE(story().followFocus);
    ASSERT_TRUE(ends());
    EXPECT_TRUE(story().followFocus);
}

TEST_F(Staging, ATapBringsTheLeaderOverAndAnotherOpensTheTalk) {
    play({R"("wait": 1, "movenpc": {"npc": 0, "x": 900, "jump": 1},
             "addnpc": {"npc": NPC, "x": 1200})",
          R"("uitouch": 1, "message3": {"npc": NPC})",
          R"("uitouch": 1, "message2": {"npc": NPC, "talk": 90640001})",
          R"("message2": {"auto": true, "talk": 90640001, "delay": 1})"});
    ASSERT_TRUE(reaches(FIRST + 1));
    tapFigure();
    EXPECT_EQ(locks(), 1);
    ASSERT_TRUE(reaches(FIRST + 2));
    EXPECT_NEAR(leader().x(), 1100, 0.01);
    tapFigure();
    readTalk();
    readTalk();
    ASSERT_TRUE(ends());
    EXPECT_FALSE(figure()->dialogHand().visible());
    EXPECT_EQ(locks(), 0);
}

TEST_F(Staging, WhatAnNpcOffersHoldsNoStep) {
    play({R"("wait": 1, "movenpc": {"npc": 0, "x": 900, "jump": 1},
             "addnpc": {"npc": NPC, "x": 1200})",
          R"("message13": {"npc": NPC, "act": 1})"});
    ASSERT_TRUE(ends());
    tapFigure();
    ASSERT_TRUE(until([&] { return figure()->state() == action::WIN; }));
    wait(0.3s);
    EXPECT_EQ(locks(), 0);
}

TEST_F(Staging, TheNarratorTypesAndOnlyHisDarkPageCanBeHurried) {
    play({R"("wait": 1)", R"("story": {"story": [22, 23], "speed": 200, "fade": false})",
          R"("story2": {"story": 22, "speed": 50})"});
    const auto typed = [] { return text("TypeWriter.printText"); };
    ASSERT_TRUE(reaches(FIRST + 1));
    wait(0.7s);
    EXPECT_EQ(typed(), ixo.string(22).substr(0, 3));
    tap("TypeWriter.hitButton");
    EXPECT_EQ(typed(), ixo.string(22));
    wait(1s);
    tap("TypeWriter.hitButton");
    EXPECT_EQ(typed(), ixo.string(23));
    ASSERT_TRUE(reaches(FIRST + 2));
    wait(1s);
    tap("TypeWriter.hitButton");
    EXPECT_NE(typed(), ixo.string(22));
    ASSERT_TRUE(ends());
    EXPECT_FALSE(shows("TypeWriter"));
}

/// Verbs in a real battle, hosted as an event would host them.
class Verbs : public battle::Fights<Play> {
protected:
    Verbs() {
        enterWithTeam();
        fight(BattleType::PVE, {.level = battle::EASY_STAGE});
    }
    void say(const std::string& step) {
        for (const auto& made : BehaviorFactory::parse(TriggerEngine::running(), EventStep(step)))
            host.addBehavior(made.behavior, made.options);
    }
    bool done() {
        return until([&] {
            host.updateBehaviors(0);
            return host.isAllCompleted();
        });
    }
    static battle::Scene& stage() { return *TriggerEngine::running().battle.scene(); }
    static combat::Unit& hero() {
        combat::Simulation& fight = *stage().core_fight().simulation();
        return *fight.unit(fight.master()->g_guid());
    }

    GameObject host;
};

TEST_F(Verbs, ChangeAUnitAndPassOverOneThatIsMissing) {
    say(R"({"b_pause": true, "b_setsp": {"pos": 0, "sp": "77"}, "b_shake": true,
            "b_attrib": {"pos": 0, "attrib": {"hp": 1e12, "phyatt": 500, "phyattper": 50}}})");
    EXPECT_EQ(hero().HP(), hero().maxHP());
    EXPECT_EQ(hero().get_attrib(Attrib::PHYATT, true), 250);
    EXPECT_TRUE(stage().battle_paused());
    say(R"({"b_resume": true, "b_strong": {"pos": 40}, "b_combo": {"pos": 40},
            "b_add_unit": {"pos": 20}, "b_skill": {"pos": 7777, "skill_id": 1},
            "b_attrib": {"pos": 40, "attrib": {"hp": 1}}, "b_dead_unit": {"pos": 1}})");
    EXPECT_TRUE(host.isAllCompleted());
    EXPECT_FALSE(stage().battle_paused());
}

TEST_F(Verbs, BubblesAndFacesRunOutInAPausedBattle) {
    say(R"({"b_pause": true, "b_bubble": {"pos": 0, "msg": 1, "clear": 0},
            "b_smile": {"pos": 0, "smile": 4, "loop": 2}})");
    EXPECT_FALSE(host.isAllCompleted());
    EXPECT_TRUE(done());
}

TEST_F(Verbs, WhatPausesTheBattleLetsItGoOnEvenWhenCutShort) {
    say(R"({"b_unstop": {"flag": true}, "b_strong": {"pos": 0, "zoom": 2000}})");
    EXPECT_TRUE(stage().battle_paused());
    ASSERT_TRUE(done());
    EXPECT_FALSE(stage().battle_paused());
    say(R"({"b_dialog": {"pause": true}})");
    EXPECT_TRUE(stage().battle_paused() && shows("ScreenDialog"));
    host.removeAllBehaviors();
    frames(2);
    EXPECT_FALSE(stage().battle_paused() || shows("ScreenDialog"));
}

TEST_F(Verbs, AComboIsHeardAndNeverWaitedForInVain) {
    say(R"({"b_start_combo": true, "b_combo": {"pos": 0}})");
    EXPECT_TRUE(done());
}

}  // namespace
}  // namespace game::triggers
