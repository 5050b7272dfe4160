/*
 * Builds a speech bubble from a layout that has a left and a right background, fits the chosen one
 * to the text and removes the bubble after a delay.
 */
#include "app/components/BubbleDialog.h"

#include "app/extension/Ex.h"
#include "app/extension/mvc/View.h"
#include "app/extension/ui/RichLabelText.h"

namespace game {

using namespace engine;

namespace {

constexpr double WIDEST = 250, NARROWEST = 74;
constexpr Size MARGIN{60, 65};

}  // namespace

BubbleDialog::BubbleDialog(Options options) {
    const auto view = ex::view(op().file("View/EventUI/BubbleDialog.csb"));
    add(view);
    const bool left = options.dir == 2;
    back_ = &view->get(left ? "l_bg" : "r_bg");
    view->get(left ? "r_bg" : "l_bg").setVisible(false);

    const auto text = ex::richLabel(op().str(options.msg)
                                        .fontSize(20)
                                        .strColor(BLACK)
                                        .anchor(left ? RIGHT_BOTTOM : LEFT_BOTTOM));
    if (text->getTextWidth() >= WIDEST) {
        text->setWrap(WIDEST);
        text->setWrap(text->getTextWidth());  // the lines may have become shorter than that
    }
    ex::set(*text,
            op().pos(view->get(left ? "l_msgTxt" : "r_msgTxt").position()).to(view->content()));
    // The background grows with the text but not below a minimum: a text of 40 by 24 gets max(40,
    // 74) + 60 = 134 by 24 + 65 = 89.
    back_->forceSize({std::max(text->getTextWidth(), NARROWEST) + MARGIN.width,
                      text->getTextHeight() + MARGIN.height});
    setSize({0, back_->height()});

    // A time of 0 or less counts as one second. The callback runs before remove(), while the
    // bubble still stands.
    after(options.clear > 0 ? options.clear : 1, [this, gone = std::move(options.callback)] {
        if (gone) gone();
        remove();
    });
}

}  // namespace game
