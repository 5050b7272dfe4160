/*
 * Puts a ready-made node from the arguments in the middle of the view, after removing the one
 * shown before. The buying variant lets the base class place the tip, then hangs a close button on
 * it.
 */
#include "app/module/common/TipUIController.h"

#include "app/extension/Ex.h"
#include "app/module/common/Options.h"

namespace game::common {

namespace {

constexpr double CORNER = 18;

}  // namespace

void TipUIController::viewDidLoad() {
    view().click("btn_close", [this] { close(); });
}

void TipUIController::init() {
    if (tip_) tip_->remove();
    tip_ = arguments(TIP).tip;
    if (tip_) ex::set(*tip_, op().pos(view().width() / 2, view().height() / 2).to(view()));
}

void BuyUIController::init() {
    TipUIController::init();
    // Read through TIP, as BUY carries the same TipOptions.
    const engine::NodePtr& tip = arguments(TIP).tip;
    if (!tip) return;
    // On a tip of 300 by 200 the button sits at 282, 182.
    const auto button = ex::button(op().imgNormal("View/Common/btn/common_btn_3.png")
                                       .pos(tip->width() - CORNER, tip->height() - CORNER)
                                       .to(tip));
    view().clicks().setClick(*button, [this] { close(); });
}

}  // namespace game::common
