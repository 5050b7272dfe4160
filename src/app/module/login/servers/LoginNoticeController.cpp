/*
 * Shows the notice a moment after the screen has loaded, and the button that leads on to the
 * servers together with it.
 */
#include "app/module/login/servers/LoginNoticeController.h"

#include "app/Registry.h"
#include "app/extension/Ex.h"
#include "app/extension/ui/TextScroller.h"
#include "app/module/login/Options.h"
#include "app/services/login/CenterServer.h"

namespace game::login {

void LoginNoticeController::viewDidLoad() {
    constexpr double TEXT_AFTER = 0.1;  // a long notice doesn't hold up the sheet it stands on
    // Hidden until showNotice(), so the player can't go on before the text is there.
    view().get("okButton").setVisible(false);
    view().click("okButton", [this] { goTo(LOGIN_GAME); });
    once(TEXT_AFTER, [this] { showNotice(); });
}

void LoginNoticeController::showNotice() {
    view().get("okButton").setVisible(true);
    // The scroller takes the place of the noticeText node; the notice is read from the centre
    // server's data only now.
    view().replace("noticeText", engine::make<ex::TextScroller>(
                                     ex::TextScroller::Options{.text = ixo.centerServer->NOTICE,
                                                               .size = {640, 370},
                                                               .show_slider = true},
                                     op().fontSize(20)));
}

}  // namespace game::login
