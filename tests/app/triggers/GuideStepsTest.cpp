/*
 * Teaches the client a made-up guide of three steps and follows it from its start to its place in
 * the history. teach() logs in, adds the rows and announces the guide; it then waits until
 * showPage() opens the page that its first step names. The tests compare three views of the
 * progress: the running event in story(), the client's list in ixo.user->guide, and the requests
 * that reached the server.
 */
#include "Told.h"
#include "app/config/story/GuideIds.h"
#include "app/config/story/GuideScript.h"
#include "app/events/StoryEvents.h"
#include "app/model/story/GuideListData.h"
#include "proto/guide.pb.h"

namespace game::triggers {
namespace {

using testing::ElementsAre;

class GuideSteps : public Told {
protected:
    // STEP has to be the ID of the first row, 8001001, because the tests reach the other two as
    // STEP + 1 and STEP + 2.
    static constexpr int64_t GUIDE = GUIDE_ID::FIRST_EGG, STEP = guideid(1);

    /// Three steps on page 9, a message: the second is reported, the last only closes screens.
    void teach(bool weak) {
        server.tutorial = true;
        enter();
        std::vector<EventRow> rows = rowsOf(R"([
            {"ID": 8001001, "Follow": 8001002, "C_Trigger": {"enterui": 9},
             "CONTENT": {"uitouch": 1}},
            {"ID": 8001002, "Follow": 8001003, "Rollback": 8001001, "Property_Change": {},
             "CONTENT": {"wait": 1}},
            {"ID": 8001003, "Ignore": true}])");
        // These columns are the same for all three rows. Step ties each row to the guide, and Weak
        // decides whether the guide locks the screen.
        for (EventRow& row : rows) {
            row.Type = EventType::UI;
            row.Step = GUIDE;
            row.Weak = weak;
        }
        // The rows must be known before the notice arrives, since the notice carries only the
        // guide's id. The server's role gets the guide as well, so that both sides agree on what
        // is current.
        story().configure.addCustomEvent(rows);
        role().data().mutable_guide_list()->add_current()->set_id(GUIDE);
        pb::GuideNotify notify;
        notify.add_guide()->set_id(GUIDE);
        push("guide.notify", notify);
    }
    static void showPage() { ixo.game->showMsg("Tea", "It is ready."); }
};

TEST_F(GuideSteps, AGuideWaitsForItsPageAndIsReportedStepByStep) {
    std::vector<int64_t> finished;
    ListenerSet listeners(*ixo.evt);
    listeners.add(ON_GUIDE_FINISHED,
                  [&](const GuideFinished& guide) { finished.push_back(guide.guide_id); });
    teach(false);
    // The guide has been announced but its page isn't open, so even after a second nothing may
    // have started.
    wait(1s);
    EXPECT_FALSE(story().getEvent(STEP + 2)->isstarted());
    showPage();
    EXPECT_EQ(locks(), 1);
    ASSERT_TRUE(until([] { return ixo.user->guide.hasHistory(GUIDE); }));
    const auto reports = asked<pb::GuideFinishReq>("finish.guide");
    // The first step has no Property_Change and isn't reported. The second is, with its own id;
    // the report after it names no step and stands for the whole guide.
    EXPECT_EQ(reports.at(0).guide_step(), STEP + 1);
    EXPECT_FALSE(reports.at(1).has_guide_step());
    EXPECT_THAT(finished, ElementsAre(GUIDE));
    EXPECT_FALSE(story().getEvent(STEP));
    EXPECT_EQ(role().data().guide_list().history_size(), 1);
}

TEST_F(GuideSteps, AWeakGuideFallsBackWhenItsScreenLeaves) {
    teach(true);
    showPage();
    EXPECT_EQ(locks(), 0);
    ASSERT_TRUE(reaches(STEP + 1));
    // Ties the guide to the message page, which has to happen while that page is still open.
    // Hiding it during the one second wait of the second step then sends the guide back to the
    // step in its Rollback column, before anything was reported.
    story().setGuided(GuideHelper::subForId(9));
    ixo.game->hideMsg();
    wait(2s);
    EXPECT_EQ(story().getEvent(STEP)->eventid(), STEP);
    EXPECT_EQ(timesAsked("finish.guide"), 0);
}

TEST_F(GuideSteps, ARefusedReportHoldsNobodyBack) {
    teach(false);
    // Must come before the page opens, or the report could go through. Once the refusal has been
    // shown, mend() lets later requests pass.
    refuse("finish.guide");
    showPage();
    ASSERT_TRUE(until([] { return says("Not now."); }));
    mend();
    EXPECT_TRUE(until([] { return ixo.user->guide.hasHistory(GUIDE); }));
}

TEST_F(GuideSteps, OneThatHasOnlyScreensLeftToCloseIsOverAtTheNextLogin) {
    teach(false);
    // The role is changed between the two sessions. With the second step on record only the third
    // is left, and that one is marked Ignore. No page is opened in this test, so the login alone
    // has to finish the guide.
    enterAgain([](server::Role& role) {
        role.data().mutable_guide_list()->mutable_current(0)->set_step(STEP + 1);
    });
    settle();
    EXPECT_TRUE(ixo.user->guide.hasHistory(GUIDE));
}

TEST_F(GuideSteps, TheEndOfAnotherGuideLeavesTheCurrentOne) {
    teach(false);
    role().data().mutable_guide_list()->add_current()->set_id(GUIDE + 1);
    // Both guides are current on the server, but only the one named in the request may move to the
    // history.
    ixo.trigger->requestFinishGuide(GUIDE + 1);
    settle();
    EXPECT_TRUE(ixo.user->guide.has(GUIDE) && ixo.user->guide.hasHistory(GUIDE + 1));
}

}  // namespace
}  // namespace game::triggers
