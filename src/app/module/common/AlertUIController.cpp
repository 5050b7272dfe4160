#include "app/module/common/AlertUIController.h"

#include "app/module/common/Options.h"
#include "engine/text/Label.h"

namespace game::common {

void AlertUIController::viewDidLoad() {
    MessageUIController::viewDidLoad();
    // Bound last, it is the one that the back key presses.
    view().exit("btn_cancel", [this] { answer(false); });
}

void AlertUIController::init() {
    MessageUIController::init();
    const std::string& caption = arguments(MESSAGE).label1;
    if (!caption.empty()) view().get<engine::Label>("cancelText").setText(caption);
}

}  // namespace game::common
