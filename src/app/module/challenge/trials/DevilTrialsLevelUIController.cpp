/*
 * Lets the player pick how hard today's devil shall be and passes the choice on as the type of the
 * fight screen. show() stores the day and the highest difficulty opened, and the locks, the first
 * choice and later taps are all judged by these two. selected_ holds the choice, with 0 for none,
 * and select() keeps the highlight and the panel of the chosen one in step with it.
 */
#include "app/module/challenge/trials/DevilTrialsLevelUIController.h"

#include "app/Registry.h"
#include "app/config/challenge/BossRules.h"
#include "app/config/text/FormatText.h"
#include "app/manager/GameManager.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/challenge/trials/Options.h"
#include "engine/draw/Sprite.h"
#include "engine/text/Label.h"

namespace game::challenge {

using namespace engine;

void DevilTrialsLevelUIController::viewDidLoad() {
    for (int difficulty = 1; difficulty <= TRIAL_DIFFICULTIES; ++difficulty) {
        Node& each = item(difficulty);
        each.get<Sprite>("icon").setPicture(difficultyIcon(difficulty));
        each.get<Label>("name").setText(difficultyName(difficulty));
        view().clicks().addTouch(
            each.get("btn"),
            [this, difficulty](TouchPhase phase, const Touch&) { onItem(difficulty, phase); });
    }
    view().click("btn_enter", [this] { enter(); });
}

void DevilTrialsLevelUIController::show(const DevilTrial& dtinfo, int day) {
    day_ = day;
    // Both fields have to be set before the loop, since isOpen() reads highest_ and, through
    // levelFor(), day_.
    highest_ = dtinfo.openOn(day);
    for (int difficulty = 1; difficulty <= TRIAL_DIFFICULTIES; ++difficulty)
        item(difficulty).get("lock").setVisible(!isOpen(difficulty));
    view().get<Sprite>("devil").setPicture("View/Pve/Devil/" + std::to_string(day) + ".png");
    // The hardest one opened is chosen beforehand, but only if the leader's level suffices for it;
    // otherwise the player starts with no choice.
    select(isOpen(highest_) ? highest_ : 0);
}

Node& DevilTrialsLevelUIController::item(int difficulty) const {
    return view().get("item_" + std::to_string(difficulty));
}

int DevilTrialsLevelUIController::levelFor(int difficulty) const {
    return trialLevel(*ixo.data, difficulty, day_);
}

// Two conditions must hold. With highest_ at 5 and a leader of level 40, difficulty 5 stays locked
// if it asks for level 45, and difficulty 6 is locked at any level.
bool DevilTrialsLevelUIController::isOpen(int difficulty) const {
    return difficulty <= highest_ && levelFor(difficulty) <= ixo.user->leader.level;
}

void DevilTrialsLevelUIController::onItem(int difficulty, TouchPhase phase) {
    if (phase == TouchPhase::Moved) return;
    // A press lights the item up at once. Any later phase but a move puts the highlight back to
    // what selected_ says, so a touch that ends without a choice leaves no trace.
    item(difficulty)
        .get("select")
        .setVisible(phase == TouchPhase::Began || difficulty == selected_);
    if (phase != TouchPhase::Ended) return;
    if (isOpen(difficulty))
        select(difficulty);
    else
        ixo.game->showTip(ixo.text("trials.opens_at_level", levelFor(difficulty)));
}

void DevilTrialsLevelUIController::select(int difficulty) {
    // The old highlight goes first, while selected_ still names its item; 0 has no item to look
    // up.
    if (selected_) item(selected_).get("select").setVisible(false);
    selected_ = difficulty;
    view().get("chosen").setVisible(selected_);
    if (!selected_) return;
    item(selected_).get("select").setVisible(true);
    view().get<Label>("lab_diff").setText(difficultyName(selected_));
    view().get<Sprite>("img_diff").setPicture(difficultyIcon(selected_));
}

void DevilTrialsLevelUIController::enter() {
    if (!selected_) return ixo.game->showTip(ixo.text("trials.choose_difficulty_first"));
    ixo.game->openUI(PVE_DEVIL_TRIALS, {.type = selected_});
}

}  // namespace game::challenge
