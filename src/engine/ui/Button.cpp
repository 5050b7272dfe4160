/*
 * Draws a tappable picture that follows the button's state, with a title shrunk to fit inside it.
 * Touches only set pressed_; visit() sees that the zoom lags behind its goal and starts the
 * animation, and advance() moves grown_ there and stops it again.
 */
#include "engine/ui/Button.h"

namespace engine {

namespace {

constexpr double ZOOM = 0.1;
constexpr double ZOOM_SECONDS = 0.05;
/// Longer titles shrink, so that they don't touch the button's rim, which is thicker on a larger
/// one.
double besideTitle(double width) { return std::clamp(width / 9, 10.0, 16.0); }

}  // namespace

Button::Button() : title_(make<Label>()) { setTouch(true); }

// The copy gets a label of its own, so that changing one title leaves the other alone; grown_ and
// pressed_ start afresh.
Button::Button(const Button& other)
    : Sprite(other),
      pressedPicture_(other.pressedPicture_),
      disabledPicture_(other.disabledPicture_),
      title_(std::static_pointer_cast<Label>(other.title_->clone())),
      zoom_(other.zoom_) {}

void Button::setTitle(std::string text) {
    title_->setText(std::move(text));
    fitPicture();
}

std::string Button::describe() const {
    return title_->text().empty() ? Sprite::describe() : title_->text();
}

void Button::touched(TouchPhase phase, const Touch& touch) {
    pressed_ = phase == TouchPhase::Began ||
               (phase == TouchPhase::Moved && containsScreenPoint(touch.position));
    Sprite::touched(phase, touch);
}

void Button::advance(double seconds) {
    const double way = seconds / ZOOM_SECONDS, goal = zoomGoal();
    // Clamping the goal to one step around the present value can't overshoot: 0.01 seconds make a
    // way of 0.2.
    grown_ = std::clamp(goal, grown_ - way, grown_ + way);
    if (grown_ == goal) setAnimated(false);
}

/// The zoom only concerns what is seen: touches and the node's own scale know nothing of it.
void Button::visit(Renderer& renderer, const Look& parent) {
    if (grown_ != zoomGoal()) setAnimated(true);
    if (grown_ == 0) return Sprite::visit(renderer, parent);
    const double scale = 1 + ZOOM * grown_;
    // Scaling alone would move the button, so the shift puts its middle back: 50 at scale 1.1 is
    // 55, less 5.
    const Vec2 middle = toParent() * contentRect().centre(), shift = middle * (1 - scale);
    Look zoomed = parent;
    zoomed.transform = parent.transform * Transform{scale, 0, 0, scale, shift.x, shift.y};
    Sprite::visit(renderer, zoomed);
}

const Picture& Button::statePicture() const {
    if (!bright() && disabledPicture_) return disabledPicture_;
    return (pressed_ || highlighted()) && pressedPicture_ ? pressedPicture_ : picture();
}

void Button::draw(Renderer& renderer, const Look& look) {
    drawPicture(statePicture(), contentRect(), renderer, look);
    if (title_->text().empty()) return;
    const Vec2 middle = contentRect().centre();
    // A width of 144 leaves 112, so a title 200 wide is drawn at 0.56.
    const double room = width() - 2 * besideTitle(width());
    const double scale = picture() && room > 0 ? std::min(1.0, room / title_->width()) : 1;
    Look inside = look;
    inside.transform = look.transform * Transform{scale, 0, 0, scale, middle.x, middle.y};
    title_->visit(renderer, inside);
}

}  // namespace engine
