/*
 * Turns the mark on or off when a touch ends and paints it over the button, scaled with the box.
 */
#include "engine/ui/CheckBox.h"

#include "engine/base/Errors.h"

namespace engine {

void CheckBox::touched(TouchPhase phase, const Touch& touch) {
    if (phase == TouchPhase::Ended) {
        // Flipped before the callback, which thus gets the new state.
        selected_ = !selected_;
        callBack(toggled_, selected_);
    }
    Button::touched(phase, touch);
}

void CheckBox::draw(Renderer& renderer, const Look& look) {
    Button::draw(renderer, look);
    if (!selected_) return;
    const Picture& mark = !bright() && disabledMark_ ? disabledMark_ : mark_;
    if (!mark) return;
    // A stretched box stretches its mark with it.
    const Size box = picture() ? naturalSize() : size();
    // The smaller ratio keeps the mark's proportions: a 40 by 40 picture stretched to 80 by 60
    // gives 1.5.
    const double scale = std::min(width() / box.width, height() / box.height);
    const Size size = mark.size() * scale;
    renderer.picture(
        mark, {(width() - size.width) / 2, (height() - size.height) / 2, size.width, size.height},
        look, blend());
}

}  // namespace engine
