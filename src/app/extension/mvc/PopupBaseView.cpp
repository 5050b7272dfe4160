#include "app/extension/mvc/PopupBaseView.h"

namespace game {

void PopupBaseView::adjust(ScreenOptions& options) {
    options.bgFilter = BgFilter::BLACK;
    options.viewTransition = ViewTransition::SCALE;
}

std::shared_ptr<View> PopupBaseView::makeView() {
    auto view = Controller::makeView();
    view->click("closeButton", [this] { closeSelf(); });
    return view;
}

}  // namespace game
