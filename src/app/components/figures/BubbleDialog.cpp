#include "app/components/figures/BubbleDialog.h"

#include "app/extension/Ex.h"
#include "app/extension/mvc/View.h"
#include "app/extension/ui/RichLabelText.h"
#include "engine/scene/Director.h"
#include "engine/scene/Touches.h"

namespace game {

using namespace engine;

namespace {

constexpr double NARROWEST = 74;
constexpr Size MARGIN{60, 65};
constexpr double LOOKS_EVERY = 0.2;

}  // namespace

BubbleDialog::BubbleDialog(Options options) : left_(options.dir != Facing::LEFT) {
    const auto view = ex::view(op().file("View/EventUI/BubbleDialog.csb"));
    add(view);
    const auto text =
        ex::richLabel(op().str(options.msg).fontSize(20).strColor(BLACK).to(view->content()));
    if (text->getTextWidth() >= options.widest) {
        text->setWrap(options.widest);
        text->setWrap(text->getTextWidth());  // the lines may have become shorter than that
    }
    words_ = text.get();
    for (const char* back : {"l_bg", "r_bg"})
        view->get(back).forceSize({std::max(text->getTextWidth(), NARROWEST) + MARGIN.width,
                                   text->getTextHeight() + MARGIN.height});
    turn();
    setSize({0, back_->height()});

    every(LOOKS_EVERY, [this] { standWhereItCanBeRead(); });
    after(options.clear > 0 ? options.clear : 1, [this, gone = std::move(options.callback)] {
        if (gone) gone();
        remove();
    });
}

void BubbleDialog::turn() {
    left_ = !left_;
    get("r_bg").setVisible(!left_);
    get("l_bg").setVisible(left_);
    back_ = &get(left_ ? "l_bg" : "r_bg");
    words_->setAnchor(left_ ? RIGHT_BOTTOM : LEFT_BOTTOM);
    words_->setPosition(get(left_ ? "l_msgTxt" : "r_msgTxt").position());
}

/// The speaker walks, and the camera with him.
void BubbleDialog::standWhereItCanBeRead() {
    const int hidden = hiddenPoints();
    if (hidden == 0) return;
    turn();
    if (hiddenPoints() >= hidden) turn();
}

/// How many of some points all over it lie off the screen or behind something that takes touches.
int BubbleDialog::hiddenPoints() const {
    constexpr int ACROSS = 6, DOWN = 3;
    const Rect area = back_->screenRect();
    const Size screen = director().screen();
    int hidden = 0;
    back_->setTouch(true);  // for now, to be found in front where nothing lies over it
    for (int i = 0; i < ACROSS * DOWN; ++i) {
        const Vec2 point{area.x + area.width * (i % ACROSS + 0.5) / ACROSS,
                         area.y + area.height * (i / ACROSS + 0.5) / DOWN};
        hidden += !Rect{0, 0, screen.width, screen.height}.contains(point) ||
                  touches::front(point).get() != back_;
    }
    back_->setTouch(false);
    return hidden;
}

}  // namespace game
