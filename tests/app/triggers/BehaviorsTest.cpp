/*
 * Plays short story scripts in the town and checks how long each behaviour holds its step and what
 * it does to figures, locks, covers and screens. play() makes a chain of steps out of pieces of
 * JSON, enters the game and visits the town. The tests then let frames pass and watch the chain
 * move from one step to the next, which happens once everything that holds a step is done.
 */
#include "Told.h"
#include "app/BuildConfig.h"
#include "app/config/story/Event.h"
#include "app/config/story/NPC.h"
#include "app/manager/triggers/core/TriggerBehavior.h"
#include "app/model/story/GuideListData.h"
#include "app/module/common/Options.h"
#include "app/module/goods/summon/Options.h"
#include "app/module/story/figures/NPCBehaviors.h"

namespace game::triggers {
namespace {

class Behaviors : public Told {
protected:
    /// Plays these as the CONTENT of one step each, with the postman at 1500; a last step waits.
    void play(std::vector<std::string> contents) {
        for (std::string& content : contents) content = R"("CONTENT": {)" + content + "}";
        // Keeps the chain alive after the steps under test. Without it the event would end, and
        // step() would have nothing to look up.
        contents.push_back(R"("CONTENT": {"wait": 100})");
        script(contents);
        enter();
        visitTown([this] { postman = &place(POSTMAN, 1500); });
        ASSERT_TRUE(reaches(FIRST));
    }
    // The event is found by the id of its chain's first step, whichever step is running; the
    // result counts from 1.
    static int step() { return eventStep(story().getEvent(FIRST)->eventid()); }

    story::CharacterNPC* postman = nullptr;
};

TEST_F(Behaviors, HoldTheirStepForAsLongAsTheyTake) {
    // Each content comes with the seconds it should hold its step. The shake takes its delay and
    // its time, 0.5 + 1 = 1.5. The postman walks from 1500 to 1300 at 100 a second, which is 2.
    // NPC 7 isn't in the town, so moving it takes no time.
    const std::pair<const char*, double> cases[] = {
        {R"("wait": 0.5)", 0.5},
        {R"("entrance": true)", 4.7},
        {R"("shake": {"time": 1, "delay": 0.5})", 1.5},
        {R"("addeffect2": {"id": 200005})", 2},
        {R"("addeffect2": {"id": 200005, "loop": true, "clear": 3})", 3},
        {R"("addeffect": {"id": "2_2", "pos": [0, 660], "loop": true})", 0},
        {R"("movenpc": {"npc": 60020010, "x": 1300, "speed": 100, "camera": 1})", 2},
        {R"("movenpc": {"npc": 7, "x": 1}, "npcstatus": {"npc": 7}, "randmove": {"npc": 7})", 0},
        {R"("startbattle": 1, "changeavater": 1, "showblack": true, "go": {"tag": "nobody"})", 0},
    };
    std::vector<std::string> contents;
    for (const auto& each : cases) contents.push_back(each.first);
    play(contents);
    for (const auto& [content, seconds] : cases) {
        int count = 0;
        // The limit of 600 frames, 10 seconds, turns a step that never ends into a failed check
        // instead of an endless loop.
        for (const int now = step(); step() == now && count < 600; ++count) frames();
        // Allows up to 0.2 seconds on top for changing steps: a wait of 0.5 may take 30 to 42
        // frames.
        EXPECT_NEAR(count / 60.0, seconds + 0.1, 0.1) << content;
    }
    EXPECT_EQ(town->avatarChanges, 1);
    EXPECT_TRUE(story().town.followNPC.expired());
}

TEST_F(Behaviors, OneWithBadParametersIsLeftOut) {
    expectLogged("a number expected");
    play({R"("wait": "soon", "lockmove": true)"});
    EXPECT_TRUE(reaches(FIRST + 1));
    // The faulty wait neither holds the step nor takes its neighbour along: lockmove in the same
    // step still works.
    EXPECT_TRUE(story().town.lockMasterMove);
}

TEST_F(Behaviors, WaitForTheLeaderAndForGuides) {
    play({R"("leadcheck": {"range": [1200, 1400], "delay": 0}, "uitouch": true)",
          R"("guidewait": 7)"});
    tap("go_btn");
    // The leader has only just been sent off and is not yet within 1200 to 1400, so the first step
    // still holds.
    EXPECT_EQ(step(), 1);
    ASSERT_TRUE(reaches(FIRST + 1));
    wait(1s);
    EXPECT_EQ(step(), 2);
    // The step waits for guide 7 to appear in the history; the second that passed before had no
    // effect on it.
    ixo.user->guide.add_history({.id = 7});
    EXPECT_TRUE(reaches(FIRST + 2));
}

TEST_F(Behaviors, TouchLocksAreCounted) {
    // Each false adds a lock and true takes one away, but 0 drops all that are left: 1, 2, 3, 2,
    // 0.
    play({R"("touch": false)", R"("touch": false)", R"("touch": false)", R"("touch": true)",
          R"("touch": 0)"});
    for (const int count : {1, 2, 3, 2, 0}) {
        // Moves on by one step each round, so the count is what the step just finished has left
        // behind.
        ASSERT_TRUE(reaches(FIRST + step()));
        EXPECT_EQ(ixo.layers->screenLocks(), count);
    }
}

TEST_F(Behaviors, TheBlackCoverStaysFromStepToStep) {
    // One cover is handed along: added, made invisible, faded in during the 1 second of waiting,
    // and faded out for good.
    play({R"("addblack": true)", R"("addblack": {"visible": false})",
          R"("showblack": {"fade": true}, "wait": 1)", R"("deleteblack": {"fade": true})"});
    ASSERT_TRUE(reaches(FIRST + 2));
    // Invisible but still in the layer, since the next step needs it to fade in.
    EXPECT_EQ(ixo.layers->topUILayer->get("blackview").opacity(), 0);
    ASSERT_TRUE(reaches(FIRST + 3));
    EXPECT_EQ(node("blackview").opacity(), 255);
    wait(1.2s);
    EXPECT_FALSE(ixo.layers->topUILayer->find("blackview"));
}

TEST_F(Behaviors, SomeStayWithAFigureAndHoldNoStep) {
    play(
        {R"("randmove": {"npc": 60020010, "interval": 50}, "message11": {"npc": 60020010, "paopao": 100062024},
             "closemessage": {"paopao": 100062025, "range": [0, 700]}, "movie": true)",
         R"("randmove": {"npc": 60020010, "interval": 0.1}, "wait": 1)",
         R"("delete_closemessage": true)"});
    ASSERT_TRUE(reaches(FIRST + 1));
    wait(0.7s);
    picture("chatter");
    // The random walk and the chatter. The second randmove has replaced the first, or there would
    // be three.
    EXPECT_EQ(postman->getBehaviorCount(), 2);
    // With the first interval of 50 the postman would hardly have set out yet; 0.1 shows that the
    // new one counts.
    EXPECT_TRUE(postman->moving());
    EXPECT_FALSE(town->leader->topNode().children().empty());
    ASSERT_TRUE(reaches(FIRST + 3));
    // closemessage sits on the leader, not on the postman, and stays there over the steps until it
    // is deleted.
    EXPECT_EQ(town->leader->getBehaviorCount(), 0);
}

TEST_F(Behaviors, TheArrowLeadsToATaggedTalk) {
    // A behaviour that does nothing itself and only offers a target. Its completion goes with the
    // target, so reaching the postman is what ends the step.
    struct Talk : TriggerBehavior<>, GoTarget {
        void start() override {}
        Go getGO() override { return {POSTMAN, completion()}; }
    };
    play({R"("go": {"tag": "post", "delay": 0.5}, "uitouch": 1)"});
    frames(2);
    // Added by hand while the arrow's delay of 0.5 seconds still runs, so the tag can be found
    // when it is over.
    story().getEvent(FIRST)->addBehavior(std::make_shared<Talk>(), {.tag = "post"});
    wait(1s);
    EXPECT_TRUE(town->menu()->guide().getGuideStatus(GuideStatus::MAIN_GO_GUIDE));
    tap("go_btn");
    EXPECT_EQ(step(), 2);
    EXPECT_EQ(town->leader->x(), 600);
}

TEST_F(Behaviors, OpenScreens) {
    build.MODULE_SWITCH = false;
    play({R"("gacha": true, "openmodule": {"id": 9, "trans": true})"});
    wait(1s);
    build = {};
    EXPECT_TRUE(ixo.game->checkUIExist(summon::SUMMON));
    EXPECT_TRUE(GuideHelper::subForId(9));
}

TEST_F(Behaviors, TextsGetTheNamesOfNpcs) {
    const std::string name = ixo.string(ixo.data->get<NPCRow>(POSTMAN).Name_ID);
    // A known id becomes its name and an unknown one vanishes, while an id that is no number and a
    // bracket that is never closed stay as written.
    EXPECT_EQ(ixo.trigger->replaceStringNPC("[NPC=60020010], [NPC=1][NPC=x] [NPC=60020010][NPC=6"),
              name + ", [NPC=x] " + name + "[NPC=6");
}

}  // namespace
}  // namespace game::triggers
