/*
 * Plays the task screen through the running game: a test enters with a player, makes progress by
 * reporting deeds or by tapping, and then checks the widgets, the purse and the number of requests
 * sent. Entering comes first in all of them, because the deeds, the replaced task lists and the
 * screens belong to the player who has entered. The server's answers to "task.submit" are bent
 * with refuse, delay and neverAnswer, and mend ends that before the test goes on. Checks look at
 * what the screen says as well as at the records behind it, since the two may change at different
 * moments.
 */
#include "app/Play.h"
#include "app/config/goods/ItemIds.h"
#include "app/manager/ModuleUtils.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/model/RoleData.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/heroes/character/Heroes.h"
#include "app/module/town/main/InTown.h"
#include "app/module/town/task/Errands.h"
#include "app/module/town/task/Options.h"
#include "app/services/PointUtils.h"
#include "app/services/town/MainService.h"
#include "engine/debug/Fingers.h"
#include "server/game/Trade.h"
#include "server/game/town/Tasks.h"

namespace game::task {
namespace {

using server::Deed;

class TaskList : public Errands<InTown<>> {
protected:
    /// The first daily task waits to be handed in; it gives 10 diamonds.
    void openWithBox() {
        // The walk's target counts to 10, so ten stages reported in one deed complete it.
        enterAt(30);
        does({Deed::STAGE_WON, 0, 10});
        open(TASK);
        // Taken after the wins, so that a later difference of 10 can come from the hand-in alone.
        diamonds = player().diamond;
    }
    static std::string selected() { return text("task_desc.title"); }

    int64_t diamonds = 0;
};

TEST_F(TaskList, ADailyTaskIsFollowedDoneHandedInAndBackTheNextDay) {
    enterAt(30);
    ixo.ms->setChapter();
    visit(player().campsite);
    tap("taskNode.button");
    tap(saying("Small Talk"));
    tap("target_1.btn1");
    type("Chat.input", "Hello");
    tap("Chat.btn_send");
    back();
    EXPECT_TRUE(shows("task_done"));

    // The record goes with the hand-in, while the pane still shows the old title. The walk is
    // selected once the reward window has come up and been closed.
    tap("task_done");
    EXPECT_FALSE(task(SMALL_TALK));
    EXPECT_EQ(selected(), "Small Talk");
    EXPECT_TRUE(until([] { return shows("ShowReward"); }));
    picture("opened");
    wait(2s);
    back();
    EXPECT_EQ(selected(), "A Good Walk");
    EXPECT_FALSE(says("Small Talk"));

    // Four wins of ten read "(4/10)". Just after midnight the count is back at 0 and the small
    // talk handed in earlier is there again, with the screen open all the while.
    does({Deed::STAGE_WON, 0, 4});
    EXPECT_EQ(text("target_1.num"), "(4/10)");
    skipTo("00:01");
    EXPECT_EQ(text("target_1.num"), "(0/10)");
    EXPECT_TRUE(task(SMALL_TALK));
}

TEST_F(TaskList, NobodyLeavesWhileTheBoxOpensAndNothingIsLost) {
    openWithBox();
    // The first press hands the task in, and the second lands on the close button a quarter of a
    // second later, while the box is still opening. It must not close the screen.
    for (const char* button : {"task_done", "Task.btn_close"}) {
        engine::fingers::putOn(node(button));
        engine::fingers::release();
        wait(0.25s);
    }
    // Both must be false: the task has left the player's list already, yet the reward window isn't
    // up after half a second.
    EXPECT_FALSE(task(WALK) || shows("ShowReward"));
    EXPECT_TRUE(shows(TASK));
    EXPECT_TRUE(until([] { return shows("ShowReward"); }));
    EXPECT_EQ(player().diamond, diamonds + 10);
    EXPECT_FALSE(server::findTask(role(), WALK));
}

TEST_F(TaskList, ARefusalKeepsTheTaskAndALateReplyPaysAfterTheScreenHasGone) {
    openWithBox();
    // A refusal brings up a message to confirm and leaves the task in the list, so that it can be
    // handed in again.
    refuse("task.submit");
    tap("task_done");
    tap(saying("All right"));
    EXPECT_TRUE(task(WALK));

    mend();
    // The reply takes three seconds and the screen is closed after half a second, so the reward
    // arrives when the screen that asked for it has gone.
    delay("task.submit", 3s);
    wait(1s);
    engine::fingers::tap("task_done");
    wait(0.5s);
    ixo.game->closeUI(TASK);
    EXPECT_TRUE(until([] { return shows("ShowReward"); }));
    EXPECT_FALSE(task(WALK));
    EXPECT_EQ(player().diamond, diamonds + 10);
    // One refused request and one delayed; closing the screen sends no third.
    EXPECT_EQ(timesAsked("task.submit"), 2);
}

TEST_F(TaskList, AHandInWhoseReplyIsLostIsPaidOnceAndGoneAfterTheReconnection) {
    openWithBox();
    ixo.center->checkAutoConnect = true;
    // The hand-in stays unanswered when the line is cut. mend comes before the cut, so that what
    // is asked after the reconnection meets a server that answers normally. The exact sum at the
    // end shows that the task was paid, and not twice.
    neverAnswer("task.submit");
    engine::fingers::tap("task_done");
    wait(1s);
    mend();
    cutLine();
    tap("ConnectAlert.btn_confirm");
    wait(2s);
    EXPECT_FALSE(says("A Good Walk"));
    EXPECT_EQ(player().diamond, diamonds + 10);
}

TEST_F(TaskList, GroupsFoldAndKeepTheSelectionAndAGuideChoosesTheFirstTask) {
    enterAt(30);
    // With the records turned round, the daily group at the top and the walk at its head can't
    // come from the order in which they are stored.
    std::ranges::reverse(ixo.user->tasks.tasks.tasks);
    // A tag that names no task is used up by the opening all the same, and the selection falls to
    // the first task in the list.
    ixo.game->setGuideTag("other");
    open(TASK);
    EXPECT_EQ(ixo.game->takeGuideTag(), "");
    EXPECT_EQ(text("cell_1.group"), "Daily");
    EXPECT_EQ(node("cell_2").get("name").describe(), "A Good Walk");

    // Folding the daily group brings the story's heading up to the second cell. The pane keeps the
    // walk although its row is folded away.
    tap("cell_1");
    EXPECT_EQ(text("cell_2.group"), "Story");
    EXPECT_TRUE(shows("cell_2.dot"));
    EXPECT_EQ(selected(), "A Good Walk");
    tap("Task.btn_close");
    EXPECT_TRUE(ixo.point->getValue(Dot::Task));

    // With a task's id as the tag, the screen opens on that task instead of the first in the list,
    // and the guide's button hands in that one.
    ixo.game->setGuideTag(std::to_string(FIRST_TASK));
    Controller& list = open(TASK);
    EXPECT_EQ(selected(), firstTask());
    tap(*list.getGuideButton("submit").button);
    EXPECT_EQ(lastAsked<pb::TaskSubmitReq>("task.submit").task_id(), FIRST_TASK);
}

TEST_F(TaskList, APaneShowsCoinsByLevelAndLeavesOutATargetWithoutProgress) {
    enterAt(30);
    pb::Task odd = ownTask({{"actalk"}, {"ghpve"}, {"juggling"}});
    // Three targets are left with two progress entries. The pane must drop the first target and
    // still place the third.
    odd.mutable_targeting()->DeleteSubrange(0, 1);
    // This item's count is multiplied by the player's level: 100 at level 30 reads "+3000".
    reward(odd, ITEM_COIN_ID_PERCENT, 100);
    haveOnly(odd);
    open(TASK);
    EXPECT_TRUE(says("+3000"));
    EXPECT_FALSE(shows("target_1"));
    EXPECT_EQ(node("target_3").position().x, 320);

    // A job task isn't listed here, so having nothing else leaves the pane empty.
    odd.set_type(int(TaskType::JOB));
    haveOnly(odd);
    open(TASK);
    EXPECT_TRUE(shows("task_selected_empty"));
}

TEST_F(TaskList, ATaskForSomebodyLeadsToHimWithoutARequest) {
    enterAt(12);
    ixo.ms->setChapter(2);
    visit(player().campsite);
    pb::Task errand = ownTask({});
    errand.set_is_completed(1);
    errand.set_submit_npc(60020010);
    haveOnly(errand);
    // Kept to show that he sets out: any change of x will do. The screen closes at once and
    // nothing is asked of the server.
    const double before = leader().position().x;
    open(TASK);
    tap("task_done");
    EXPECT_FALSE(shows(TASK));
    EXPECT_TRUE(until([&] { return leader().position().x != before; }));
    EXPECT_EQ(timesAsked("task.submit"), 0);
}

TEST_F(TaskList, AFightBegunFromTheListComesBackToIt) {
    enterAt(40, trainParty);
    ixo.ms->setChapter();
    visit(player().campsite);
    haveOnly(ownTask({{"countskilllevel"}, {"stage", 50020003, 1, 0, "", {50020003}}}));
    open(TASK);
    tap("target_1.btn1");  // the growth screen clears the way back as it closes
    back();
    tap("Character.btn_close");
    // The growth screen has cleared the way back, so it must be set again from here, or the end of
    // the fight would not lead to the list.
    tap("target_2.btn1");
    tap("cell_1.btn");
    tap("btn_battle");
    tap("btn_start_battle");
    tap(saying("Yes"));  // with places to spare
    // An ASSERT, because without a finished battle there is no button to press and the steps below
    // would mean nothing.
    ASSERT_TRUE(until([] { return shows("btn_complete"); }, 180 * 60));
    wait(3s);
    tap("btn_complete");
    EXPECT_TRUE(until([] { return shows(TASK); }));
}

/// Their next one would wait in an older town, and ask for what he has learnt long ago.
TEST_F(TaskList, TheStorysTasksGoOnForWhoHasPlayedAhead) {
    constexpr int64_t BARON = 550020001, MILL = 550020002, BISCUIT = 10010046;
    enterAt(30);
    // Hands in on the server's side, without the screen. openTasks comes after handIn so that the
    // tasks which this one makes way for open in the same attempt, and the short wait lets the
    // client's list follow.
    const auto handIn = [this](int64_t id) {
        server.attempt([&] {
            server::Trade trade(role());
            server::handIn(role(), id, trade);
            server::openTasks(role());
        });
        wait(0.2s);
    };
    handIn(FIRST_TASK);
    ASSERT_TRUE(task(BARON));
    const int64_t before = task(BARON)->targeting.at(1).num;
    does({Deed::SKILL_LEVEL, BISCUIT, 1});
    EXPECT_EQ(task(BARON)->targeting.at(1).num, before) << "the leader's skills are asked for";
    does({Deed::SKILL_LEVEL, ixo.user->leader.id, 5});
    handIn(BARON);
    EXPECT_TRUE(task(MILL));

    // The target wants 10 and the talent already stands at 7, so the task starts from at least 7.
    // A chat has nothing to do with talents, yet progress from 0 gives 7 too: the number is read
    // from the role and not added up from deeds.
    pb::Learned& talent = *role().data().mutable_leader()->add_talent_list();
    talent.set_level(7);
    const TaskTarget talents{"countroletalentlevel", 0, 10};
    EXPECT_GE(server::headStart(role(), talents), 7);
    EXPECT_GE(server::progressAfter(role(), talents, 0, {Deed::CHAT}), 7);
}

TEST_F(TaskList, TasksOutsideTheStoryWaitForTheirPlacesAndATimedOneStartsOver) {
    constexpr int64_t ARENA = 552000003;
    enter();
    EXPECT_FALSE(task(WALK));
    // Levels on both sides of the limit: the arena's task is missing at 14 and there at 15. The
    // role is raised as it enters again.
    enterAgain([](server::Role& role) { server::raise(role, 14); });
    EXPECT_TRUE(task(WALK));
    EXPECT_FALSE(task(ARENA));
    enterAgain([](server::Role& role) { server::raise(role, 15); });
    EXPECT_TRUE(task(ARENA));

    // Five wins and one more 50 minutes later make 6. Another 11 minutes on, 61 after the five,
    // the count starts over and this win makes it 1. The last win was 11 minutes ago, so the time
    // isn't measured from the latest one.
    skip(2h);
    does({Deed::STAGE_WON, 0, 5});
    skip(50min);
    does({Deed::STAGE_WON});
    EXPECT_EQ(task(KETTLE)->targeting.at(0).num, 6);
    skip(11min);
    does({Deed::STAGE_WON});
    EXPECT_EQ(task(KETTLE)->targeting.at(0).num, 1);
}

}  // namespace
}  // namespace game::task
