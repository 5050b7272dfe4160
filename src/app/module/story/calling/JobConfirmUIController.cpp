/*
 * Shows a question from the screen's arguments and hands the player's yes or no to their callback.
 */
#include "app/module/story/calling/JobConfirmUIController.h"

#include "app/module/common/figures/CharacterCard.h"
#include "app/module/story/Options.h"
#include "engine/base/Errors.h"
#include "engine/text/Label.h"

namespace game::story {

using namespace engine;

void JobConfirmUIController::viewDidLoad() {
    constexpr int64_t ASKER = 19010002;
    view().get("char").add(common::wholeCard(ASKER, Facing::RIGHT));
    view().click("btn_confirm", [this] { answer(true); });
    view().click("btn_cancel", [this] { answer(false); });
}

void JobConfirmUIController::init() {
    view().get<Label>("txt_title").setText(arguments(EVENT_JOB_CONFIRM).title);
    view().get<Label>("txt_msg").setText(arguments(EVENT_JOB_CONFIRM).msg);
}

void JobConfirmUIController::answer(bool confirmed) {
    // The callback is copied before the screen closes, since the arguments may not outlast it, and
    // is called last, when this screen is out of its way.
    const auto cb = arguments(EVENT_JOB_CONFIRM).cb;
    close();
    callBack(cb, confirmed);
}

}  // namespace game::story
