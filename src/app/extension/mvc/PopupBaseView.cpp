/*
 * Gives pop-ups their common look and their ways to close. Both the close button and a tap on the
 * blank panel end in closeSelf, which is virtual, so a subclass that overrides it changes both.
 */
#include "app/extension/mvc/PopupBaseView.h"

#include "engine/scene/Director.h"
#include "engine/ui/Panel.h"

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

void PopupBaseView::setBlankCloseCtrl(std::function<void()> tapped) {
    const auto blank = std::make_shared<engine::Panel>(engine::director().screen());
    blank->setAnchor(engine::anchor::CENTER);
    blank->setPosition(view().width() / 2, view().height() / 2);
    blank->setTouch(true);
    if (engine::Node* centre = view().find("centerPanel")) centre->setTouch(false);
    // Below the view's children of z 0 and more, so that the blank panel lies behind them.
    view().add(blank, -1);
    if (!tapped) tapped = [this] { closeSelf(); };
    view().clicks().addClick(*blank, std::move(tapped));
}

}  // namespace game
