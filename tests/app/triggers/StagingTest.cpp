/*
 * Plays short written stories in the real town and checks what a player would notice: where
 * figures stand, what they say, where the camera looks and which locks remain. A test hands its
 * steps to `play`, which makes one chain of them with IDs counting up from FIRST, then enters the
 * game and visits the camp. `reaches` runs frames up to a given step, the test looks or taps, and
 * `ends` tells whether the chain got through. A step that is never finished stops the chain, so
 * `ends` also proves that a verb lets go.
 */
#include "../module/common/ChangeRow.h"
#include "Staging.h"
#include "app/module/common/figures/GAFSprite.h"

namespace game::triggers {
namespace {

TEST_F(Staging, AFigureFallsPosesSpeaksAndGoes) {
    // The entries become the steps FIRST to FIRST + 5. The word NPC is replaced by a figure's id,
    // while the key "npc" stays, because the search is case-sensitive.
    play(
        {R"("wait": 1, "addteam": {"cid": 19010005, "x": 400})",
         R"("dropnpc": {"npc": NPC, "x": 900, "dir": 1})",
         R"("action": {"npc": NPC, "act": 1, "loop": 2}, "smile": {"npc": 0, "smile": 4, "loop": 2})",
         R"("addnpceffect": {"npc": NPC, "effect": 200005, "loop": false, "frame": 5})",
         R"("message1": {"npc": NPC, "paopao": 1, "times": 2, "clear": 0.5, "interval": 0.5})",
         R"("deletenpc": {"npc": NPC}, "deleteteam": 19010005)"});
    // The third step begins when `addteam` and `dropnpc` are through, so the figure has landed and
    // its position can be compared exactly.
    ASSERT_TRUE(reaches(FIRST + 2));
    EXPECT_EQ(figure()->position(), (engine::Vec2{900, scene().roadY() + 40}));
    EXPECT_TRUE(scene().getTeam(19010005));
    ASSERT_TRUE(reaches(FIRST + 4));
    // With `clear` and `interval` both 0.5, the first bubble goes at 0.5 s and the second comes at
    // 1 s; 0.7 s lies between them.
    wait(0.7s);
    EXPECT_FALSE(figure()->topNode().find("chatter")) << "the pause between two bubbles";
    ASSERT_TRUE(ends());
    EXPECT_FALSE(figure() || scene().getTeam(19010005));
    EXPECT_EQ(locks(), 0);
}

TEST_F(Staging, NobodyMissingAndNothingEndlessHoldsAStep) {
    // Nobody in town has the id 5, so these verbs must count as done without their figure. The
    // endless pose goes to npc 0, the leader, who does exist: a loop without end must not be
    // waited for either.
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
    // Long enough for the glide to arrive, yet shorter than the one second of `staytime`, so the
    // camera is caught while it rests on its target.
    wait(0.9s);
    EXPECT_TRUE(story().getNPC(60040011));
    // The camera's own value is the left edge of the view, so a look at 1200 puts it half a screen
    // further left.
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
    // The first tap is answered by a walk: from 900 the leader goes to 1100, which is 100 short of
    // the figure at 1200, and his arrival ends the `message3` step.
    ASSERT_TRUE(reaches(FIRST + 1));
    tapFigure();
    EXPECT_EQ(locks(), 1);
    ASSERT_TRUE(reaches(FIRST + 2));
    EXPECT_NEAR(leader().x(), 1100, 0.01);
    tapFigure();
    // Two talks follow each other: the one opened by the tap, then that of the last step, which
    // opens by itself after its delay of one second. `readTalk` waits for the dialog, so the delay
    // needs no wait here.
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
    // The chain is over before anybody taps. The offer outlives it, and the figure still answers
    // with its pose without taking a lock.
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
    // At a speed of 200 ms a character, the third is typed at 0.6 s and the fourth is due at 0.8
    // s, so 0.7 s shows exactly three.
    wait(0.7s);
    EXPECT_EQ(typed(), ixo.text("login.signed_out_elsewhere").substr(0, 3));
    // On this page a tap completes the text at once. The page then gives way to the second text by
    // itself, and the same tap completes that one too.
    tap("TypeWriter.hitButton");
    EXPECT_EQ(typed(), ixo.text("login.signed_out_elsewhere"));
    picture("story");
    wait(1s);
    tap("TypeWriter.hitButton");
    EXPECT_EQ(typed(), ixo.text("login.version_too_old"));
    ASSERT_TRUE(reaches(FIRST + 2));
    // At 50 ms a character about twenty are typed by now. The tap must leave the text unfinished,
    // since `story2` can't be hurried.
    wait(1s);
    tap("TypeWriter.hitButton");
    picture("story2");
    EXPECT_NE(typed(), ixo.text("login.signed_out_elsewhere"));
    ASSERT_TRUE(ends());
    EXPECT_FALSE(shows("TypeWriter"));
}

TEST_F(Staging, AnOfferedTalkIsHadOnceAndAFarOneGetsTheArrow) {
    play({R"("wait": 1, "movenpc": {"npc": 0, "x": 701, "jump": 1},
             "addnpc": {"npc": NPC, "x": 1200})",
          R"("uitouch": 1, "message2": {"npc": NPC, "talk": 90640001})",
          R"("message12": {"npc": NPC, "talk": 90640001})"});
    // The arrow depends on the distance to the figure at 1200: from 701 it is 499 and nothing
    // shows, from 700 it is 500 and the button comes.
    ASSERT_TRUE(reaches(FIRST + 1));
    wait(0.3s);
    EXPECT_FALSE(shows("go_btn"));
    leader().pos(700);
    ASSERT_TRUE(comes("go_btn"));
    picture("talk.go");
    tap("go_btn");
    ASSERT_TRUE(until([] { return !leader().moving(); }));
    EXPECT_NEAR(leader().x(), 1100, 6);
    tapFigure();
    picture("talk");
    readTalk();
    ASSERT_TRUE(ends());
    // `message12` leaves the talk on offer after the chain has ended. It can be read one time; the
    // tap after that must open nothing.
    tapFigure();
    readTalk();
    tapAt(figure()->hitButton().screenRect().centre());
    EXPECT_FALSE(shows("ScreenDialog"));
}

TEST_F(Staging, IdleTalkGoesOnBesideAStoryButNotOverTheSpeakersLine) {
    play({R"("wait": 3)", R"("message1": {"npc": 60020010, "paopao": 22, "clear": 3})"});
    // The row is changed before the figure is made and its behaviours are resumed, so that the
    // idle talk is in place when they start. The first step's wait of 3 s leaves room to see it
    // run beside the story.
    changeRow<NPCRow>(POSTMAN, [](NPCRow& row) {
        row.Random_Talk_ID = 1;
        row.Talk_Para = {0, 1, 2};
    });
    const auto postman = engine::make<story::CharacterNPC>(
        story::NPCOptions{.nid = POSTMAN, .pos = {leader().x() + 200, 200}, .isfixed = true});
    scene().roadLayer().add(postman);
    story().addNPC(POSTMAN, postman);
    postman->resumeBehaviors();
    wait(1s);
    EXPECT_EQ(postman->topNode().get("chatter").data(), "");
    // The chain doesn't wait for the bubble: its line stays up for 3 s, so it is still there when
    // `ends` returns, and "story" marks it as a step's line. After three more seconds it has run
    // out.
    ASSERT_TRUE(ends());
    picture("bubble");
    EXPECT_EQ(postman->topNode().get("chatter").data(), "story");
    wait(3s);
    EXPECT_EQ(postman->topNode().get("chatter").data(), "");
}

TEST_F(Staging, WhoStandsAtAnNpcStepsToItsRightAndMayShowTwoFacesAtOnce) {
    play({R"("wait": 1, "movenpc": {"npc": 0, "x": 900, "jump": 1},
             "addnpc": {"npc": NPC, "x": 900})",
          R"("movenpc": {"npc": 0, "xnpc": NPC})",
          R"("smile": {"npc": [0, 0], "smile": [1, 4], "loop": [3, 3]})"});
    ASSERT_TRUE(reaches(FIRST + 1));
    // Counted before the `smile` step starts, since the leader's top node has children of its own.
    // Both faces must add to this number and be gone at the end.
    const size_t marks = leader().topNode().children().size();
    ASSERT_TRUE(reaches(FIRST + 2));
    // The figure stands at 900, just where the leader is, so `xnpc` sends him 100 to its right.
    EXPECT_EQ(leader().x(), 1000);
    wait(0.3s);
    EXPECT_EQ(leader().topNode().children().size(), marks + 2);
    ASSERT_TRUE(ends());
    EXPECT_EQ(leader().topNode().children().size(), marks);
}

TEST_F(Staging, SceneryEffectsAndFacesStandWhereTheyBelong) {
    // The lists run in parallel: the figure gets the plain x of 1100, the scenery the pair [500,
    // 400]. The pair's second number is measured from the top of the map, hence the subtraction
    // from its height below.
    play({R"("wait": 1, "movenpc": {"npc": 0, "x": 900, "jump": 1},
             "addnpc": {"npc": [NPC, 60040011], "x": [1100, [500, 400]]})",
          R"("smile": {"npc": [0, NPC], "smile": [1, 4], "loop": [3, 3]},
             "addnpceffect": {"npc": NPC, "effect": 200005, "add": true})"});
    ASSERT_TRUE(reaches(FIRST + 1));
    wait(0.7s);
    picture("faces");
    const engine::Rect stone = story().getNPC(60040011)->boundingBox();
    EXPECT_EQ(stone.x, 500);
    EXPECT_EQ(stone.y, scene().mapSize().height - 400);
    ASSERT_TRUE(ends());
    EXPECT_EQ(figure()->bodyTop().children().size(), 1u) << "a looping effect stays";
}

TEST_F(Staging, WeatherDiesDownAndPiecesOfTheMapStopAndPlay) {
    // The first wait gives the weather time to fade out before the second step is checked. In the
    // last step the nth entries belong together: 60030008 is shown again with a fade, 60010020 is
    // shown and plays.
    play({R"("wait": 8, "npcstatus": {"npc": 60030008, "visible": false, "fade": true})",
          R"("wait": 1, "npcstatus": {"npc": 60010020, "play": false})",
          R"("npcstatus": {"npc": [60030008, 60010020], "visible": [true, true],
                           "fade": [true, false], "play": [false, true]})"},
         70010003);
    ASSERT_TRUE(reaches(FIRST));
    const engine::Node& shower = *story().getNPC(60030008);
    common::GAFSprite& sparkles =
        *dynamic_cast<town::Element&>(*story().getNPC(60010020)).animation();
    ASSERT_TRUE(reaches(FIRST + 1));
    frames(5);
    EXPECT_FALSE(shower.visible());
    EXPECT_FALSE(sparkles.isGafRunning());
    ASSERT_TRUE(ends());
    EXPECT_TRUE(shower.visible() && sparkles.isGafRunning());
}

TEST_F(Staging, TheCameraRidesWithARunnerWhoThenFidgets) {
    play({R"("wait": 1, "addnpc": {"npc": NPC, "x": 700})",
          R"("movenpc": {"npc": NPC, "x": 1500, "speed": 600, "camera": 1})",
          R"("randaction": {"npc": NPC, "interval": 0.5, "acts": [1]}, "shake": {"time": 0.2})"});
    ASSERT_TRUE(reaches(FIRST + 1));
    wait(0.8s);
    // The camera follows with a small lag while he runs, hence the tolerance of 20. Once the run
    // is over, the weak pointer to the followed figure must be empty.
    EXPECT_NEAR(camera() + engine::director().centre().x, figure()->x(), 20);
    ASSERT_TRUE(ends());
    EXPECT_TRUE(story().followNPC.expired());
    EXPECT_TRUE(until([&] { return figure()->state() == action::WIN; }));
}

TEST_F(Staging, APictureGoesAtTheSecondTap) {
    play({R"("wait": 1)", R"("image": 1)", R"("image": {"id": 1})"});
    // The picture's id can be given bare or inside an object. In both forms the first tap must
    // leave the picture open, or the second would find nothing to hit.
    for (const int64_t step : {FIRST + 1, FIRST + 2}) {
        ASSERT_TRUE(reaches(step));
        tap("EventImageUI.hit");
        picture("image");
        tap("EventImageUI.hit");
    }
    EXPECT_TRUE(ends());
}

TEST_F(Staging, AGlideThatIsCutOffAndALateFailureHoldNoStep) {
    // Announced before the story runs, because the effect that can't be loaded fails only after
    // its delay of 0.1 s, when the step is already under way.
    expectLogged("nothing");
    play({R"("wait": 1)",
          R"("movecamera": {"x": 100}, "story2": {"story": 22, "delay": 0.1},
             "addnpceffect": {"npc": 0, "effect": "nothing", "loop": false, "delay": 0.1})"});
    ASSERT_TRUE(ends());
    EXPECT_TRUE(story().followFocus);
}

TEST_F(Staging, WhoGivesUpAStoryLeavesTownAndIsCalledBackToIt) {
    play({R"("wait": 1)"});
    refuse("finish.event");
    // Two orders of events must lead to the same call back: the leader already stands at 2300 when
    // the story is given up, or he walks there afterwards. The server goes on refusing until
    // `mend`, so the chain is still open for the second round.
    for (const bool alreadyAtTheEnd : {false, true}) {
        ASSERT_TRUE(until([] { return says("Not now."); }));
        if (alreadyAtTheEnd) leader().pos(2300);
        frames(2);
        tap("btn_cancel");
        if (!alreadyAtTheEnd) leader().move(2300);
        ASSERT_TRUE(until([] { return says("Somebody in town is waiting"); })) << alreadyAtTheEnd;
        readTalk();
        ASSERT_TRUE(until([] { return story().incampsite; }));
    }
    mend();
    EXPECT_TRUE(ends());
}

}  // namespace
}  // namespace game::triggers
