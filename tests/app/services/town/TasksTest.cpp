/*
 * Follows tasks from offer to reward with the client and the local server working together. Deeds
 * are reported to the server, which counts them and tells the client; the tests act through the
 * task service and mostly read the client's lists. ServedTasks runs on three made-up rows, while
 * the last test goes through the shipped ones and asks the server's counting directly.
 */
#include "app/config/goods/ItemIds.h"
#include "app/config/town/TaskTargets.h"
#include "app/config/town/Task_Drop.h"
#include "app/model/RoleData.h"
#include "app/model/goods/ItemListData.h"
#include "app/module/story/Options.h"
#include "app/module/town/task/Options.h"
#include "app/services/FakeStory.h"
#include "app/services/PointUtils.h"
#include "app/services/town/TaskManager.h"
#include "proto/task.pb.h"
#include "server/game/GameServer.h"
#include "server/game/Trade.h"
#include "server/game/campaign/Stages.h"
#include "server/game/roles/RaisedRoles.h"
#include "server/game/town/Tasks.h"

using namespace game;
using server::Deed;

namespace {

constexpr int64_t FIRST = 1001, SECOND = 1002, FAR = 1003, NPC = 60010001, CRABS = 40010001;
constexpr int64_t HERB = 161040004;

/// A line of two tasks, the first from somebody in town, and a branch in the second chapter.
class ServedTasks : public Play {
protected:
    ServedTasks() {
        // FIRST has two targets, and the pet one has id 0, so it isn't tied to one pet. It names
        // the NPC who offers it; SECOND names none and is under way by itself once FIRST is paid.
        const std::vector<TaskRow> rows{
            {.ID = FIRST,
             .NAME_ID = 300206,
             .REWARD = {{ITEM_DIAMOND_ID, 20}},
             .TAG_1 = {"monster", CRABS, 3},
             .TAG_2 = {"countpetlevel", 0, 5},
             .CAMP = 70010001,
             .Accept_NPC = NPC,
             .Submit_NPC = NPC,
             .FOLLOW_ID = SECOND},
            {.ID = SECOND, .NAME_ID = 300207, .TAG_1 = {"item", HERB, 2}},
            {.ID = FAR,
             .NAME_ID = 300208,
             .TAG_1 = {"stage", 50021008, 1},
             .TYPE = TaskType::BRANCH,
             .CAMP = 70020005},
        };
        // Client and server need the same rows, and before enter(), since FIRST is on offer right
        // after the login.
        ixo.data->put(rows);
        server.tables.put(rows);
        enter();
    }
    void report(const Deed& deed) {
        server::report(role(), deed);
        frames(5);
    }
    void accept(int64_t id) {
        ixo.tasks->accept(id);
        settle();
    }
    void submit(int64_t id) {
        // The guid comes from the running task, so id must be in that list already.
        ixo.tasks->submit(tasks.tasks.get(id)->guid);
        settle();
        frames(5);
    }

    TaskListData& tasks = ixo.user->tasks;
};

}  // namespace

TEST_F(ServedTasks, OneIsTakenOnCountedPaidOnceAndFollowedByTheNext) {
    const GatedScreen list(task::TASK, 0);
    report({Deed::MONSTER_SLAIN, CRABS, 9});
    ASSERT_EQ(ixo.tasks->getAcceptTasks(NPC).size(), 1u);
    EXPECT_TRUE(tasks.tasks.tasks.empty());
    accept(FIRST);
    // The other monster doesn't count, and level 8 meets the pet target of 5, so one crab of three
    // is what is lacking.
    report({Deed::MONSTER_SLAIN, CRABS + 1, 9});
    report({Deed::MONSTER_SLAIN, CRABS, 2});
    report({Deed::PET_LEVEL, 7, 8});
    EXPECT_EQ(tasks.tasks.get(FIRST)->targeting.at(0).num, 2);
    const int64_t diamonds = player().diamond;
    submit(FIRST);
    EXPECT_TRUE(says("That isn't done yet."));

    report({Deed::MONSTER_SLAIN, CRABS});
    EXPECT_TRUE(ixo.point->getValue(Dot::Task));
    submit(FIRST);
    EXPECT_EQ(player().diamond, diamonds + 20);
    EXPECT_FALSE(ixo.point->getValue(Dot::Task));
    EXPECT_TRUE(tasks.tasks.has(SECOND));

    // A new login must bring the same state back: SECOND under way and nothing on offer.
    enterAgain();
    EXPECT_EQ(tasks.tasks.tasks.size(), 1u);
    EXPECT_TRUE(tasks.accepts.tasks.empty());
}

TEST_F(ServedTasks, ThingsToBringDropWhileTheyLackAndAreHandedOver) {
    server.tables.put(
        std::vector<Task_DropRow>{{.Task_ID = SECOND, .Item_ID = {HERB}, .Stage = {{5}}}});
    EXPECT_TRUE(server::taskDrops(role(), 5).empty());
    server::giveTask(role(), server.tables.get<TaskRow>(SECOND));
    // Drops need the task under way, the right stage and too few of the item. With 3 held and 2
    // wanted they stop, and handing over 2 leaves 1.
    EXPECT_EQ(server::taskDrops(role(), 5).size(), 1u);
    EXPECT_TRUE(server::taskDrops(role(), 6).empty());

    give(HERB, 3);
    frames(5);
    EXPECT_TRUE(server::taskDrops(role(), 5).empty());
    submit(SECOND);
    EXPECT_EQ(ixo.user->items.getItemNum(HERB), 1);
}

TEST_F(ServedTasks, ABranchOpensWithItsChapterAndAWonStageCounts) {
    EXPECT_FALSE(tasks.tasks.has(FAR));
    server::raise(role(), 30);
    // The branch wants stage 50021008, which this skip puts behind the player, so it comes out
    // complete although the deed names another stage.
    server::skipToStage(role(), 50030004);
    report({Deed::STAGE_WON, 50030003});
    EXPECT_TRUE(tasks.isTaskCompleted(FAR));
}

using ShippedTasks = Play;

TEST_F(ShippedTasks, EveryTargetMovesWithSomeDeed) {
    enterRich([](server::Role& role) { server::train(role, {server::LEADER}, 1); });
    for (const TaskRow& row : server.tables.all<TaskRow>())
        for (const TaskTarget& target : taskTargets(row)) {
            if (target.type == "item") give(target.id);
            const int64_t subject = target.id ? target.id : role().data().leader().id();
            int64_t progress = 0;
            // Progress is handed from one kind of deed to the next, so a single kind that fits is
            // enough. The loop ends at SHARE; a kind added after it would not be tried.
            for (int kind = 0; kind <= Deed::SHARE; ++kind)
                progress = server::progressAfter(role(), target, progress,
                                                 {Deed::Kind(kind), subject, 1, 1});
            EXPECT_GT(progress, 0) << row.ID << " " << target.type;
        }
}
