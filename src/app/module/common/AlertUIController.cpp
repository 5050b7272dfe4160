#include "app/module/common/AlertUIController.h"

#include "app/Registry.h"
#include "app/manager/GameManager.h"
#include "app/module/common/Options.h"
#include "engine/text/Label.h"

namespace game::common {

void AlertUIController::viewDidLoad() {
    MessageUIController::viewDidLoad();
    view().click("btn_cancel", [this] { answer(false); });
}

/// The back key leaves it without an answer, which isn't a no.
bool AlertUIController::popSelfBySystem() {
    ixo.game->hideQes();
    return true;
}

void AlertUIController::init() {
    MessageUIController::init();
    const std::string& caption = arguments(MESSAGE).label1;
    if (!caption.empty()) view().get<engine::Label>("cancelText").setText(caption);
}

}  // namespace game::common
