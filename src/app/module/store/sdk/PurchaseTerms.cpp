/*
 * Shows the purchase terms in a scrolling box and reports the player's answer to whoever opened
 * the screen. Both buttons lead to answer(), which closes the screen before it runs the callback.
 */
#include "app/module/store/sdk/PurchaseTerms.h"

#include "app/Registry.h"
#include "app/config/login/kr_agree.h"
#include "app/config/table/Tables.h"
#include "app/extension/Ex.h"
#include "app/extension/ui/TextScroller.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/store/sdk/Options.h"

namespace game::sdk {

void KrBuyController::viewDidLoad() {
    const AgreementRow& terms = ixo.data->get<AgreementRow>(int(Agreement::BUY));
    engine::Node& box = view().get("contentText");
    box.add(engine::make<ex::TextScroller>(
        ex::TextScroller::Options{.text = terms.content,
                                  .size = {box.width() - 20, box.height()},
                                  .show_slider = true,
                                  .slider_offset = -30},
        op().fontSize(16).strColor(engine::WHITE).space(2)));
    common::write(view(), "okButton", terms.ok);
    common::write(view(), "cancelButton", terms.cancel);
    view().click("okButton", [this] { answer(true); });
    view().click("cancelButton", [this] { answer(false); });
}

void KrBuyController::answer(bool agreed) {
    // Copied before close(), so that the call afterwards does not depend on the arguments of a
    // closed screen. The callback may be empty, in which case the answer just closes the screen.
    const auto callback = arguments(PAY_AGREE).callback;
    close();
    if (callback) callback(agreed);
}

}  // namespace game::sdk
