/*
 * Brings the task screen and the detail of its targets into the states to be pictured, and leaves
 * the picture itself to SHOT_F. A shot enters at some level, arranges the tasks and then opens the
 * screen; nothing is checked here.
 */
#include "app/config/goods/ItemIds.h"
#include "app/module/town/task/Errands.h"
#include "app/module/town/task/Options.h"
#include "tests/shots/Shot.h"

namespace game::task {
namespace {

class Tasks : public Errands<Shot> {
protected:
    static constexpr int64_t MONSTER = 40010121, ERRAND = 161040003;

    void enterWithOddsAndEnds() {
        enterAt(12);
        // Four targets that differ in kind and state: 7 of 20 with several places to go, 5 of 5
        // and so reached, 3 of 10, and one described by a text of its own.
        pb::Task task =
            ownTask({{"monster", MONSTER, 20, 7, "", {50010002, 50020003, 50340004, 50340009}},
                     {"item", ERRAND, 5, 5},
                     {"countpetjobevolve", 0, 10, 3},
                     {"event", 0, 1, 0, "Listen to Granny Tallow"}});
        // Six rewards in all, three of 5000 and three of 30, so numbers of different widths stand
        // side by side.
        for (const int64_t id : {ITEM_COIN_ID_PERCENT, PET_EXP_ID, ITEM_EXP_ID})
            reward(task, id, 5000);
        for (const int64_t id : {ITEM_DIAMOND_ID, ITEM_TALENT_ID, ITEM_STRENGTHEN_ID})
            reward(task, id, 30);
        haveOnly(task);
    }
};

SHOT_F(Tasks, Task, daily) {
    enterAt(30);
    does({server::Deed::STAGE_WON, 0, 4});
    does({server::Deed::CHAT});
    open(TASK);
}

SHOT_F(Tasks, Task, done) {
    enterAt(30);
    open(TASK);
    // Tapping the heading folds the daily group away before the story's task is chosen.
    tap(saying("Daily"));
    tap(saying(firstTask()));
}

SHOT_F(Tasks, Task, forSomebody) {
    enterAt(12);
    pb::Task task = ownTask({{"acstagenum", 0, 1, 1}});
    task.set_is_completed(1);
    task.set_submit_npc(60020010);
    reward(task, ITEM_COIN_ID, 100);
    haveOnly(task);
    open(TASK);
}

SHOT_F(Tasks, Task, fourTargets) {
    enterWithOddsAndEnds();
    open(TASK);
}

SHOT_F(Tasks, Task, empty) {
    enterAt(30);
    // No task is left at all, so the screen has nothing to select.
    ixo.user->tasks.assign({}, {});
    open(TASK);
}

SHOT_F(Tasks, TaskTargetDetail, stages) {
    enterWithOddsAndEnds();
    open(TASK_TARGET_DETAIL, {OWN_GUID, 1});
}

SHOT_F(Tasks, TaskTargetDetail, oneWay) {
    enterAt(30);
    open(TASK_TARGET_DETAIL, {task(KETTLE)->guid});
}

SHOT_F(Tasks, TaskTargetDetail, noWay) {
    enterWithOddsAndEnds();
    open(TASK_TARGET_DETAIL, {OWN_GUID, 2});
}

}  // namespace
}  // namespace game::task
