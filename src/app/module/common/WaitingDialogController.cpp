/*
 * Shows the message in one of three panels, the middle one for an empty or unknown position. Each
 * call sets the visibility of all three, so no panel stays on from an earlier notice.
 */
#include "app/module/common/WaitingDialogController.h"

#include "app/module/common/Options.h"
#include "engine/text/Label.h"

namespace game::common {

void WaitingDialogController::init() {
    const auto& waiting = arguments(WAITING_DIALOG);
    const std::string& position = waiting.dialog_pos;
    const std::string shown = position == "top"      ? "topPanel"
                              : position == "bottom" ? "bottomPanel"
                                                     : "middlePanel";
    for (const std::string panel : {"topPanel", "middlePanel", "bottomPanel"}) {
        view().get(panel).setVisible(panel == shown);
        view().get<engine::Label>(panel + ".txt_msg").setText(waiting.msg);
    }
}

}  // namespace game::common
