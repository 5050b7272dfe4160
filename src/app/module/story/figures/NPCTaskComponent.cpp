/*
 * Lets an NPC offer a task or take a finished one back. resumeTasks asks whether there is an
 * errand and, if so, puts this component in place of the figure's other behaviours. start then
 * shows the matching mark and listens for a tap, which plays the task's talk and sends the request
 * to the task manager.
 */
#include "app/module/story/figures/NPCTaskComponent.h"

#include "app/Registry.h"
#include "app/config/table/Tables.h"
#include "app/module/story/figures/CharacterNPC.h"
#include "app/module/story/talks/ScreenDialog.h"
#include "app/services/town/TaskManager.h"

namespace game::story {

using namespace engine;

namespace {

struct Errand {
    int64_t guid, task;
    bool offer;  ///< else it is to be handed in
};

// The task manager is asked anew on each call, so the answer can differ between showing the mark
// and the tap. Only the first entry of a list counts, and a figure without a nid has no errand.
std::optional<Errand> nextErrand(const CharacterNPC& figure) {
    if (!figure.nid()) return {};
    if (const auto offers = ixo.tasks->getAcceptTasks(figure.nid()); !offers.empty())
        return Errand{offers.front().guid, offers.front().id, true};
    if (const auto done = ixo.tasks->getCompleteTasks(figure.nid()); !done.empty())
        return Errand{done.front().guid, done.front().id, false};
    return {};
}

/// The talk and the request go on when the figure has left meanwhile.
void runErrand(CharacterNPC& figure) {
    const auto errand = nextErrand(figure);
    if (!errand) return figure.resumeBehaviors();  // it was settled elsewhere
    const TaskManager::Done settled = weakly(&figure, [&figure](int64_t) {
        if (figure.behaviorState()) figure.resumeBehaviors();
    });
    const auto* row = ixo.data->find<TaskRow>(errand->task);
    // A task without a row gets talk 0.
    const int64_t talk = !row ? 0 : errand->offer ? row->TALK : row->Ending_Talk;
    // The errand is captured by value, since the local one is gone when the talk ends.
    ScreenDialog::show(talk, [errand = *errand, settled] {
        errand.offer ? ixo.tasks->accept(errand.guid, settled)
                     : ixo.tasks->submit(errand.guid, settled);
    });
}

}  // namespace

bool NPCTaskComponent::resumeTasks(CharacterNPC& figure) {
    // Only this component is removed before the check, so on false the figure keeps its other
    // behaviours.
    figure.removeBehaviors<NPCTaskComponent>();
    if (!nextErrand(figure)) return false;
    figure.removeAllBehaviors();
    figure.addBehavior(std::make_shared<NPCTaskComponent>());
    return true;
}

void NPCTaskComponent::start() {
    figure_ = &gameObject<CharacterNPC>();
    (nextErrand(*figure_)->offer ? figure_->ques1Icon() : figure_->quesIcon()).setVisible(true);
    tap_ = figure_->clicks().addClick(figure_->hitButton(),
                                      [figure = figure_] { runErrand(*figure); });
}

void NPCTaskComponent::destroy() {
    figure_->quesIcon().setVisible(false);
    figure_->ques1Icon().setVisible(false);
    figure_->clicks().remove(figure_->hitButton(), tap_);
}

}  // namespace game::story
