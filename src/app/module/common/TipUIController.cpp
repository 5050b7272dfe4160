#include "app/module/common/TipUIController.h"

#include "app/extension/Ex.h"
#include "app/module/common/Options.h"

namespace game::common {

namespace {

constexpr double CORNER = 18;

}  // namespace

void TipUIController::viewDidLoad() {
    view().click("btn_close", [this] { close(); });
    const engine::NodePtr& tip = arguments(TIP).tip;
    if (tip) ex::set(*tip, op().pos(view().width() / 2, view().height() / 2).to(view()));
}

void BuyUIController::viewDidLoad() {
    TipUIController::viewDidLoad();
    const engine::NodePtr& tip = arguments(TIP).tip;
    if (!tip) return;
    const auto button = ex::button(op().imgNormal("View/Common/btn/common_btn_3.png")
                                       .pos(tip->width() - CORNER, tip->height() - CORNER)
                                       .to(tip));
    view().clicks().setClick(*button, [this] { close(); });
}

}  // namespace game::common
