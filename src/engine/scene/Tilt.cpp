#include "engine/scene/Tilt.h"

#include "engine/draw/Renderer.h"
#include "engine/scene/Director.h"

namespace engine {

namespace {
constexpr double EYE = 554;  // points in front of the screen's centre
}

/// From flat screen points to where they are seen: turned about the anchor, then drawn together
/// towards the middle by their distance.
std::optional<Projection> Tilt::projection() const {
    if (horizontal_ == 0 && vertical_ == 0) return {};
    const double a = radians(horizontal_), b = radians(vertical_);
    const Vec2 centre = director().centre();
    const Vec2 pivot = toScreenTransform() * Vec2{anchor().x * width(), anchor().y * height()};
    const Projection toPivot{{1, 0, -pivot.x, 0, 1, -pivot.y, 0, 0, 1}};
    // x, y as seen from the centre of the screen; third, how much farther than the screen it is.
    const Vec2 from = pivot - centre;
    const Projection turned{{std::cos(b), -std::sin(a) * std::sin(b), from.x,  //
                             0, std::cos(a), from.y,                           //
                             -std::sin(b) / EYE, -std::sin(a) * std::cos(b) / EYE, 1}};
    const Projection toScreen{{1, 0, centre.x, 0, 1, centre.y, 0, 0, 1}};
    return toScreen * turned * toPivot;
}

void Tilt::visit(Renderer& renderer, const Look& parent) {
    const auto seen = projection();
    if (!seen || !visible()) return Node::visit(renderer, parent);
    renderer.pushProjection(*seen);
    Node::visit(renderer, parent);
    renderer.popProjection();
}

Action act::tiltTo(double seconds, double horizontal, double vertical) {
    return tweenFrom(seconds, [=](Node& node) -> std::function<void(Node&, double)> {
        auto* const tilt = dynamic_cast<Tilt*>(&node);
        if (!tilt) return [](Node&, double) {};
        return [=, fromH = tilt->horizontal(), fromV = tilt->vertical()](Node&, double progress) {
            tilt->setHorizontal(fromH + (horizontal - fromH) * progress);
            tilt->setVertical(fromV + (vertical - fromV) * progress);
        };
    });
}

}  // namespace engine
