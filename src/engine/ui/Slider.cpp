/*
 * Turns a finger's place on the node into a percentage from 0 to 100 and draws track, fill and
 * thumb from it. Touches set held_ and percent_, and draw() reads both, so setting the value by
 * code moves the thumb without calling back.
 */
#include "engine/ui/Slider.h"

#include "engine/base/Errors.h"

namespace engine {

Slider::Slider() {
    setTouch(true);
    setSwallow(Swallow::Yes);  // a list around it stays where it is
}

// The callback is not copied, nor is a touch in progress.
Slider::Slider(const Slider& other)
    : Sprite(other),
      fill_(other.fill_),
      thumb_(other.thumb_),
      pressedThumb_(other.pressedThumb_),
      disabledThumb_(other.disabledThumb_),
      percent_(other.percent_) {}

void Slider::setThumb(Picture picture) {
    thumb_ = std::move(picture);
    fitPicture();
}

Size Slider::naturalSize() const {
    return {picture().size().width, std::max(picture().size().height, thumb_.size().height)};
}

void Slider::touched(TouchPhase phase, const Touch& touch) {
    held_ = phase == TouchPhase::Began || phase == TouchPhase::Moved;
    if (held_ && width() > 0) {
        const double before = percent_;
        setPercent(100 * fromScreen(touch.position).x / width());
        // Compares the clamped values: at width 200 a finger at x 250 gives 100, and moving on to
        // 260 calls nobody.
        if (percent_ != before) callBack(dragged_, percent_);
    }
    Sprite::touched(phase, touch);
}

const Picture& Slider::thumb() const {
    if (!bright() && disabledThumb_) return disabledThumb_;
    return held_ && pressedThumb_ ? pressedThumb_ : thumb_;
}

void Slider::draw(Renderer& renderer, const Look& look) {
    const double middle = height() / 2, way = width() * percent_ / 100;
    const auto area = [&](Size size, double x) {
        return Rect{x, middle - size.height / 2, size.width, size.height};
    };
    if (picture())
        drawPicture(picture(), area({width(), trackHeight(picture())}, 0), renderer, look);
    if (fill_ && way > 0) {
        // The fill is drawn at full width and cut off, not squeezed: at 25 percent of 200, its
        // first 50 points show.
        renderer.pushClip({0, 0, way, height()}, look.transform);
        drawPicture(fill_, area({width(), trackHeight(fill_)}, 0), renderer, look);
        renderer.popClip();
    }
    const Size size = thumb().size();
    // Centred on the value, so at 0 and 100 half the thumb hangs over the end.
    renderer.picture(thumb(), area(size, way - size.width / 2), look, blend());
}

}  // namespace engine
