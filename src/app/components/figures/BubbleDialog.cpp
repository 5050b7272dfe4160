/*
 * Lays out the words first, sizes both backgrounds to them and then stands on the side asked for.
 * One timer keeps comparing how much either side loses at the screen's edges; another runs the
 * callback and removes the bubble.
 */
#include "app/components/figures/BubbleDialog.h"

#include "app/extension/Ex.h"
#include "app/extension/mvc/View.h"
#include "app/extension/ui/RichLabelText.h"
#include "engine/scene/Director.h"

namespace game {

using namespace engine;

namespace {

constexpr double NARROWEST = 74;
constexpr Size MARGIN{60, 65};
constexpr double LOOKS_EVERY = 0.2;

}  // namespace

BubbleDialog::BubbleDialog(Options options) : left_(options.dir == Facing::LEFT) {
    const auto view = ex::view(op().file("View/EventUI/BubbleDialog.csb"));
    add(view);
    const auto text =
        ex::richLabel(op().str(options.msg).fontSize(20).strColor(BLACK).to(view->content()));
    if (text->getTextWidth() >= options.widest) {
        text->setWrap(options.widest);
        text->setWrap(text->getTextWidth());  // the lines may have become shorter than that
    }
    words_ = text.get();
    // Both get the size, as either may be shown later. Words 40 wide count as 74, which makes 134
    // with the margin.
    for (const char* back : {"l_bg", "r_bg"})
        view->get(back).forceSize({std::max(text->getTextWidth(), NARROWEST) + MARGIN.width,
                                   text->getTextHeight() + MARGIN.height});
    standTo(left_);
    setSize({0, back_->height()});

    every(LOOKS_EVERY, [this] { standOnTheScreen(); });
    // A time of zero or less counts as one second.
    after(options.clear > 0 ? options.clear : 1, [this, gone = std::move(options.callback)] {
        if (gone) gone();
        remove();
    });
}

void BubbleDialog::standTo(bool left) {
    get("r_bg").setVisible(!left);
    get("l_bg").setVisible(left);
    back_ = &get(left ? "l_bg" : "r_bg");
    words_->setAnchor(left ? RIGHT_BOTTOM : LEFT_BOTTOM);
    words_->setPosition(get(left ? "l_msgTxt" : "r_msgTxt").position());
}

/// The speaker walks, and the camera with him.
void BubbleDialog::standOnTheScreen() {
    // Each side is measured by standing there, the given one first. The other wins only if it
    // loses strictly less: with 30 cut off on both, the bubble returns to its given side.
    standTo(left_);
    const double cut = cutOff();
    if (cut == 0) return;
    standTo(!left_);
    if (cutOff() >= cut) standTo(left_);
}

/// So much of its width lies beyond the screen's edges.
double BubbleDialog::cutOff() const {
    const Rect area = back_->screenRect();
    return std::max(0.0, -area.x) + std::max(0.0, area.right() - director().screen().width);
}

}  // namespace game
