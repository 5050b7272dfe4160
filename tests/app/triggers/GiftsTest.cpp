/*
 * Plays short made-up story chains in the town and looks at the steps that give the player
 * something: a job, a piece of equipment, boxes, flying items, a pet. The strings handed to play()
 * are the steps in order, numbered up from FIRST, so FIRST + 2 is the third. A test waits for a
 * screen or a step, taps through it and lets the chain end. The recurring look at locks() shows
 * whether the chain still holds the player's input or has given it back.
 */
#include "Staging.h"
#include "app/config/goods/ItemIds.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/goods/summon/Options.h"
#include "app/module/story/Options.h"
#include "app/module/story/rewards/StoryBox.h"
#include "app/module/town/main/menu/MenuUIController.h"
#include "proto/story.pb.h"

namespace game::triggers {
namespace {

using engine::Vec2;
using testing::ElementsAre;

class Gifts : public Staging {
protected:
    // The cast is to a reference, so a scene with another kind of menu throws here instead of
    // handing out a null pointer.
    static town::MenuUIController& menu() {
        return dynamic_cast<town::MenuUIController&>(*scene().menu());
    }
    /// The items that fly from now until the chain is over, and where each starts.
    static std::vector<std::pair<std::string, Vec2>> flights() {
        // Blocks until the chain is completed, so call it before ends(): items that have already
        // landed can't be found any more. The result of until() is dropped, and after a timeout
        // the caller gets what was seen so far.
        std::vector<std::pair<std::string, Vec2>> seen;
        until([&] {
            for (const engine::NodePtr& node : ixo.layers->uiLayer->view().children())
                if (node->name() == "flyingItem" && node->data().empty()) {
                    // The mark keeps the next poll from counting the same node again, so the
                    // position kept is the one at first sight.
                    node->setData("seen");
                    seen.emplace_back(node->describe(), node->position());
                }
            return progress().getEventCompleted(FIRST);
        });
        return seen;
    }
    // An item may have moved a little before the first poll sees it. Being 20 off on both axes
    // gives about 28.3 and passes, 25 on both gives about 35.4 and fails.
    static bool near(Vec2 a, Vec2 b) { return std::hypot(a.x - b.x, a.y - b.y) < 30; }
};

TEST_F(Gifts, TheStoryWaitsForAJobAndThenLocksAsBefore) {
    play({R"("Init": {"wait": 1, "uitouch": false, "movie": true}, "CONTENT": {"changejob": 1},
             "END": {"changeavater": 1, "wait": 2})"});
    ASSERT_TRUE(comes("EventJob"));
    // Closing the screen is no choice, so the step stays open. The two frames let the screen
    // return before the next tap looks for it.
    ixo.game->closeUI(story::EVENT_JOB);  // it comes again
    frames(2);
    tap("choices.row.2");
    wait(1s);
    EXPECT_FALSE(story().movie) << "its bars would hide the way back to the strips";
    tap("changeButton");
    tap("btn_confirm");
    ASSERT_TRUE(until([] { return !shows("EventJob"); }));
    // Half a second is well inside the END wait of 2, so the chain must still be holding its locks
    // here. After ends() they must be gone.
    wait(0.5s);
    EXPECT_EQ(locks(), 2);
    EXPECT_TRUE(story().movie && !menu().menuVisible());
    // The division drops the last six digits: any id from 12000000 to 12999999 passes.
    EXPECT_EQ(leader().cid() / 1'000'000, 12);
    ASSERT_TRUE(ends());
    EXPECT_EQ(locks(), 0);
}

TEST_F(Gifts, TheChosenPieceGoesWithTheReportOnce) {
    play({R"("wait": 1)", R"("uitouch": 1, "selectequip": [171400004, 172500008, 172200002])",
          R"("wait": 1)"});
    ASSERT_TRUE(comes("EventEquip"));
    // The nodes count from 1: equipNode_2 is 172500008, the second of the three, and the report
    // below carries the index 2.
    tap("equipNode_2.hitButton");
    tap("okButton");
    ASSERT_TRUE(ends());
    std::vector<int> sent;
    // Gathers the parameters of all finish reports of the chain, so a choice that was sent twice,
    // or with the wrong step, would show up as a second element.
    for (const auto& report : asked<pb::GameEventFinishReq>("finish.event"))
        for (const auto& param : report.param()) sent.push_back(param.open_box_idx());
    EXPECT_THAT(sent, ElementsAre(2));
    EXPECT_EQ(role().data().equip_list().rbegin()->id(), 172500008);
    EXPECT_EQ(locks(), 0) << "the lock that the step was releasing doesn't come back";
}

TEST_F(Gifts, LeavingTheTownTakesAnOpenChoiceAlong) {
    play({R"("wait": 1)", R"("selectequip": [171400004])"});
    ASSERT_TRUE(comes("EventEquip"));
    // The choice is still open and nobody answers it, so the screen and the locks must go because
    // the town is left, not because the step is done.
    story().exitCampsite();
    wait(1s);
    EXPECT_FALSE(shows("EventEquip"));
    EXPECT_EQ(locks(), 0);
}

TEST_F(Gifts, ABoxLiesUntilAStepAsksForItAndItsItemsFlyOutOfIt) {
    // Six steps, FIRST to FIRST + 5. The box drops in the second and is first asked for in the
    // fourth. The fifth names box 1, which is open by then, and box 2, which was never dropped;
    // that the chain ends shows that neither holds it up.
    play({R"("wait": 1, "movie": true, "movenpc": {"npc": 0, "x": 900, "jump": 1})",
          R"("dropbox": {"boxid": 1, "x": 1100, "y": [660, 150], "boxtype": 1, "speed": 800})",
          R"("wait": 1)", R"("touchbox": {"boxid": 1})", R"("touchbox": {"boxid": [1, 2]})",
          R"("additem": {"id": [164010076, 164010077], "num": [2, 3], "more": true})"});
    ASSERT_TRUE(reaches(FIRST + 2));
    // The box has been dropped, but no step has asked for it yet, so there is nothing to tap.
    EXPECT_FALSE(shows("StoryBox.hit"));
    ASSERT_TRUE(reaches(FIRST + 3));
    wait(0.5s);
    picture("box");
    tap("StoryBox.hit");
    picture("box.open");
    EXPECT_FALSE(shows("StoryBox.hit") || leader().moving());
    const auto flown = flights();
    ASSERT_EQ(flown.size(), 2u);
    // The box falls from 660 to 150, so the first item has to start at (1100, 150), turned from
    // road into screen coordinates. The second starts in the middle of the screen.
    EXPECT_TRUE(near(flown[0].second, scene().roadLayer().toScreen({1100, 150})));
    EXPECT_TRUE(near(flown[1].second, engine::director().centre()));
    picture("additem");
    EXPECT_FALSE(menu().menuVisible());
    ASSERT_TRUE(ends());
    EXPECT_EQ(locks(), 0);
}

TEST_F(Gifts, BoxesOfOneStepCanAllBeOpened) {
    // The lists run in parallel: box 1 lands at x 1100 with touch on, box 2 at x 700 with touch
    // off. Only box 2 is named by touchbox, yet both have to open.
    play({R"("wait": 1, "movenpc": {"npc": 0, "x": 900, "jump": 1})",
          R"("CONTENT": {"dropbox": {"boxid": [1, 2], "x": [1100, 700],
                                     "y": [[660, 200], [660, 200]], "touch": [true, false]},
                         "touchbox": {"boxid": 2}},
             "END": {"wait": 3})"});
    ASSERT_TRUE(reaches(FIRST + 1));
    for (const int id : {1, 2}) {
        wait(1s);
        // Two boxes lie there at once, so the hit area is fetched by box id and not by name.
        tap(Told::story().town.getBox(id)->get("hit"));
    }
    wait(1.5s);
    // The END wait of 3 began after the second box, so 1.5 seconds later one lock is still held.
    EXPECT_EQ(locks(), 1);
    EXPECT_TRUE(ends());
}

TEST_F(Gifts, TheBoxOfPicturesFallsOpensAndGoes) {
    play({R"("movenpc": {"npc": 0, "x": 900, "jump": 1})"});
    ASSERT_TRUE(ends());
    int opened = 0;
    // The box is put on the road without a script, so its callback is the one sign that it was
    // opened. It counts, so that opening twice would be noticed.
    scene().roadLayer().add(engine::make<story::DropBox1Controller>(
        story::BoxOptions{1100, 660, 200, true, [&] { ++opened; }}));
    wait(1.2s);
    picture("box1");
    tap("StoryBox.hit");
    EXPECT_TRUE(shows("openedNode"));
    wait(1s);
    EXPECT_EQ(opened, 1);
    EXPECT_FALSE(shows("StoryBox"));
}

TEST_F(Gifts, ItemsGoByTheJobAndWaitForAMenuThatIsStillFolding) {
    // The outer list has one entry per job, and this leader gets the first. The filler id 1 would
    // turn up among the flights if another entry were taken. Two items, then one, then none from
    // the empty list make the three flights expected below.
    play({R"("wait": 3)", R"("additem": {"id": [[164010076, 164010077], [1], [1], [1], [1]],
                                         "num": [4, 1, 1, 1, 1], "more": true})",
          R"("additem": {"id": [164010078, 1, 1, 1, 1], "num": 1, "pos": [2000, 300]},
             "getpet": 1)",
          R"("additem": {"id": [], "more": true})"});
    // Under the id FIRST the story hands out the step that the chain has reached. Clicking the
    // menu right after the first wait makes its folding overlap with the first items.
    ASSERT_TRUE(until([] { return Told::story().getEvent(FIRST)->eventid() > FIRST; }));
    menu().onMenuHandClick();
    const auto flown = flights();
    ASSERT_EQ(flown.size(), 3u);
    EXPECT_EQ(flown[1].first, "164010077");
    EXPECT_EQ(flown[2].first, "164010078");
    EXPECT_TRUE(near(flown[2].second, scene().roadLayer().toScreen({2000, 300})));
    EXPECT_EQ(menu().nav_state(), town::MenuUIController::NavState::OPENED);
    EXPECT_TRUE(menu().menuVisible());
}

TEST_F(Gifts, ThePetOfTheLastReportIsShownOnceAndCanBeClosed) {
    // Only the first step gives a pet. The second shows its card; the third asks again with
    // nothing new given and must pass without a card.
    play({R"("Property_Change": {"give": [10050001, 1]}, "CONTENT": {"wait": 1})", R"("getpet": 1)",
          R"("getpet": 1)"});
    ASSERT_TRUE(comes("SummonShowCard"));
    wait(1s);
    picture("card");
    // The card waits for the player's own tap, so no lock may be left while it is up.
    EXPECT_EQ(locks(), 0);
    EXPECT_EQ(node<Controller>("SummonShowCard").arguments(summon::SUMMON_SHOW_CARD).id, 10050001);
    if (shows("PetRelationShip")) tap("PetRelationShip.closeButton");
    tap("centerPanel.btn");
    ASSERT_TRUE(ends());
    EXPECT_FALSE(shows("SummonShowCard"));
}

}  // namespace
}  // namespace game::triggers
