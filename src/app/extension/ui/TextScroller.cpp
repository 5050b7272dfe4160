/*
 * Puts a marked text into a scroll view, with a thumb on a track beside it. setText measures the
 * text, fits the view's inner part to it and passes the height to the bar, which reads the view's
 * offset each frame by itself. Each change of the bar ends in updateState, which works out the
 * thumb's place and whether the bar shows.
 */
#include "app/extension/ui/TextScroller.h"

#include "app/extension/Ex.h"

namespace game::ex {

using namespace engine;

namespace {

constexpr double FIX_WIDTH = 60, LINE_SPACE = 2;

}  // namespace

// ---- the bar -----------------------------------------------------------------------------------

UIScrollBar::UIScrollBar(double height, bool autoHide) : autoHide_(autoHide) {
    const Op image = op().path("View/Common/img/").anchor(CENTER_BOTTOM);
    track_ = ex::sprite(image.with(op().img("common_img_slider_track.png").scale9Enabled(true)));
    bar_ = ex::sprite(image.with(op().img("common_img_slider_thumb.png")));
    add(track_);
    add(bar_);
    setHeight(height);
}

void UIScrollBar::setHeight(double height) {
    height_ = height;
    track_->forceSize({track_->width(), height});
    updateState();
}

void UIScrollBar::setContentHeight(double height) {
    contentHeight_ = height;
    updateState();
}

void UIScrollBar::setOffsetY(double y) {
    left_ = std::max(-y, 0.0);
    updateState();
}

void UIScrollBar::bind(ScrollView& view) {
    // One view at a time: following a new one ends the old.
    stop(poll_);
    poll_ = perFrame(weakly(&view, [this, &view] { setOffsetY(view.offset().y); }));
}

void UIScrollBar::updateState() {
    const double way = std::max(contentHeight_ - height_, 0.0);
    // With 1000 of content, a height of 400 and an offset of -150, 150 of 600 are left, so the
    // thumb stands a quarter of its way up. At first left_ is infinite, which puts it at the top.
    bar_->setY((way > 0 ? std::min(left_ / way, 1.0) : 1) * (height_ - bar_->height()));
    setVisible(way > 0 || !autoHide_);
}

// ---- the text ----------------------------------------------------------------------------------

TextScroller::TextScroller(Options options, const Op& look) : options_(std::move(options)) {
    const Size size{options_.size.width + FIX_WIDTH, options_.size.height};
    setSize(size);
    view_ = ex::scroll(op().size(size).bounce(options_.bounce));
    add(view_);
    scrollbar_ = make<UIScrollBar>(size.height, true);
    scrollbar_->setPosition(size.width + options_.slider_offset, 0);
    scrollbar_->bind(*view_);
    add(scrollbar_);
    rich_ =
        ex::richLabel(op().space(LINE_SPACE).with(look).with(op().size(options_.size.width, 0)));
    view_->add(rich_);
    setText(options_.text);
}

void TextScroller::setText(std::string text) {
    rich_->setRichText(std::move(text));
    const double height = rich_->getTextHeight(), seen = options_.size.height;
    // A text of 80 in a view of 200 is put at 120, so that it starts at the top.
    ex::set(*rich_, op().anchor(LEFT_BOTTOM).pos(0, std::max(seen - height, 0.0)));
    view_->setInnerSize({view_->width(), std::max(height, seen)});
    view_->scrollToStart();
    // A height of 0 hides the bar, since it was made with autoHide.
    scrollbar_->setContentHeight(options_.show_slider ? height : 0);
}

}  // namespace game::ex
