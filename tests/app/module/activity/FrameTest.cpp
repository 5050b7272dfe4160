/*
 * Drives the activity frame against a game server that the tests steer. A test fills or trims the
 * client's list of activities, opens the frame or taps a tab, and checks which kind was asked for
 * with "activity.info" and what then stands on the screen. Refused, delayed and lost replies check
 * that the page, the balance and the red dots still agree with the server afterwards.
 */
#include "app/events/ActivityEvents.h"
#include "app/events/EventManager.h"
#include "app/extension/ui/TableNode.h"
#include "app/model/RoleData.h"
#include "app/module/activity/Festive.h"
#include "app/module/common/lists/CellList.h"
#include "engine/scene/Director.h"

using namespace game;
using activity::ACTIVITY_FRAME;

namespace {

class ActivityFrame : public Festive<Play> {
protected:
    ActivityFrame() { enterOnDay(1); }
    void openFrame(activity::FrameOptions options = {}) {
        open(ACTIVITY_FRAME, options);
        settle();
    }
};

TEST_F(ActivityFrame, ShowsTheFirstTabForAPlaceThatIsNone) {
    runDoubleRewards({99, 1, 5});
    // Places count from 1. The first recharge has no tab, so 2 lies one past the end and the frame
    // falls back to the only tab: id 2220001, of kind 222.
    openFrame({.index = 2});
    EXPECT_EQ(lastAsked<pb::GetActivityReq>("activity.info").activity_types(0), 222);
    EXPECT_TRUE(says("Coin Cat"));
    EXPECT_TRUE(says("Ruins"));

    EXPECT_FALSE(shows("dot"));
    ixo.user->activity.addPointFlag(2220001);
    ixo.evt->post(ACTIVITY_UPDATE_POINT);
    EXPECT_TRUE(shows("dot"));
}

TEST_F(ActivityFrame, ATabIsMadeAnewWhenItsActivityHasChanged) {
    runDoubleRewards({1});
    openFrame();
    back();
    // The id is 2220001 both times and only the doubled kinds differ, so a page kept by its id
    // alone would still say "Coin Cat".
    runDoubleRewards({5});
    openFrame();
    EXPECT_TRUE(says("Ruins"));
    EXPECT_FALSE(says("Coin Cat"));
}

TEST_F(ActivityFrame, AStripIsAsWideAsTheWindowAllowsAndOtherPagesKeepTheirSize) {
    const double window = engine::director().screen().width;
    openTab(activity_kind::LEVEL_GOALS);
    EXPECT_EQ(node("centerNode").width(), window - 240);
    tap(tab(activity_kind::CHECK_IN));
    EXPECT_EQ(node("sheet").width(), 760);
}

TEST_F(ActivityFrame, ANewDayKeepsTheChosenTabInViewWhileItsActivityRuns) {
    openFrame();
    const auto& list =
        dynamic_cast<common::CellListBase&>(*node("tabListView").children().front()).table();
    tap(tab(activity_kind::LOGIN_GOALS));
    const engine::Vec2 place = list.table().offset();
    ixo.evt->post(REFRESH_ACTIVITY);
    settle();
    EXPECT_EQ(list.table().offset(), place);
    EXPECT_TRUE(shows("centerNode"));

    // With its activity gone, the chosen tab cannot be kept: the list moves, and the page of
    // another kind is asked for.
    std::erase_if(ixo.user->activity.current,
                  [](const Activity& each) { return each.kind() == activity_kind::LOGIN_GOALS; });
    ixo.evt->post(REFRESH_ACTIVITY);
    settle();
    EXPECT_NE(list.table().offset(), place);
    EXPECT_EQ(lastAsked<pb::GetActivityReq>("activity.info").activity_types(0),
              activity_kind::DAILY_PAY);
}

TEST_F(ActivityFrame, WithoutTabsItAsksNothing) {
    ixo.user->activity.current.clear();
    const int before = timesAsked("activity.info");
    openFrame();
    EXPECT_EQ(timesAsked("activity.info"), before);
    EXPECT_TRUE(says("Nothing is on just now. Look in again soon."));
}

TEST_F(ActivityFrame, EachChoiceAsksAnewAndARefusedOneKeepsTheOldPage) {
    openFrame({.index = 3, .select = ixo.user->activity.tabOf(activity_kind::CHECK_IN)});
    const engine::Node* calendar = &node("calendar");
    tap(tab(activity_kind::SEVEN_DAYS));
    EXPECT_TRUE(shows("day_1"));
    EXPECT_FALSE(shows("calendar"));
    tap(tab(activity_kind::CHECK_IN));
    // The same address means that the calendar was kept while the other page showed. Its data is
    // still asked for again, which makes three requests: the opening and two taps.
    EXPECT_EQ(&node("calendar"), calendar);
    EXPECT_EQ(timesAsked("activity.info"), 3);

    refuse("activity.info");
    tap(tab(activity_kind::SEVEN_DAYS));
    EXPECT_TRUE(says("Not now."));
    EXPECT_TRUE(shows("calendar"));
}

TEST_F(ActivityFrame, AClaimThatIsAnsweredAfterClosingStillCounts) {
    openTab(activity_kind::LOGIN_GOALS);
    const int64_t before = player().diamond;
    delay("activity.target.reward", 2s);
    tap(item("centerNode", 0).get("getButton"));
    // The frame closes while the reply is still under way; the wait of 3s outlasts its delay of
    // 2s.
    ixo.game->closeUI(ACTIVITY_FRAME);
    wait(3s);
    EXPECT_EQ(player().diamond, before + 30);
    EXPECT_EQ(dots(activity_kind::LOGIN_GOALS), 0);
}

TEST_F(ActivityFrame, AClaimWhoseReplyIsLostShowsAsTakenAfterTheReconnection) {
    openTab(activity_kind::LOGIN_GOALS);
    const int64_t before = player().diamond;
    neverAnswer("activity.target.reward");
    tap(item("centerNode", 0).get("getButton"));
    // Answers work again before the line is cut, so that only the reply to the claim is lost. The
    // server has paid by then, and the client learns of it by reconnecting.
    mend();
    cutLine();
    tap("btn_confirm");
    wait(3s);
    EXPECT_EQ(role().data().wealth().diamond(), before + 30);
    EXPECT_EQ(player().diamond, before + 30);
    EXPECT_TRUE(item("centerNode", 0).get("gotButton").visible());
    EXPECT_EQ(dots(activity_kind::LOGIN_GOALS), 0);
}

}  // namespace
