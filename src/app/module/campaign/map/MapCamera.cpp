/*
 * Moves the world map's scroll view by position and scale to frame a chapter or an area, and turns
 * it through a tilt node wrapped around it. Framings are plain values, so they can be worked out
 * first and then jumped to, glided to or blended.
 */
#include "app/module/campaign/map/MapCamera.h"

#include <algorithm>

#include "engine/scene/Director.h"

namespace game::campaign {

using namespace engine;

// The tilt node takes over the container's size, place and depth before the container moves into
// it, so the map keeps its place among its neighbours.
MapCamera::MapCamera(ScrollView& container) : container_(container), tilt_(make<Tilt>()) {
    tilt_->setSize(container.size());
    tilt_->setAnchor(anchor::CENTER);
    tilt_->setPosition(container.position());
    container.parent()->add(tilt_, container.z());
    container.reparent(*tilt_);
}

MapCamera::Framing MapCamera::calTransform(const Node& node) const {
    constexpr double MARGINS = 100;
    const Size screen = director().screen();
    const Vec2 centre = director().centre();
    const Rect box = node.boundingBox();
    const double scale =
        std::min((screen.width - MARGINS) / box.width, (screen.height - MARGINS) / box.height);
    const Vec2 place = node.parent()->toNode(container_, node.position());
    // Scaling spreads the map from the middle of the screen, so the node's distance from there is
    // taken back, scaled. With the centre at 650, the node at 750 and scale 2, x is 650 - 200 =
    // 450, and the node lands on 450 + 200 = 650.
    return {centre + (centre - place) * scale, scale};
}

MapCamera::Framing MapCamera::whole() { return {director().centre(), 1}; }

MapCamera::Framing MapCamera::towards(Framing target, double fraction) const {
    const Framing now{container_.position(), container_.scaleX()};
    return {now.position + (target.position - now.position) * fraction,
            now.scale + (target.scale - now.scale) * fraction};
}

void MapCamera::jumpTo(Framing framing) {
    // A glide still running would otherwise overwrite the new framing in the next frame.
    container_.stopActions();
    container_.setPosition(framing.position);
    container_.setScale(framing.scale);
}

Action MapCamera::glideTo(double seconds, Framing framing) {
    return act::parallel(act::moveTo(seconds, framing.position),
                         act::scaleTo(seconds, framing.scale));
}

void MapCamera::tiltTo(double degrees, double seconds) {
    tilt_->stopActions();
    if (seconds > 0)
        tilt_->run(act::tiltTo(seconds, degrees, 0));
    else
        tilt_->setHorizontal(degrees);
}

void MapCamera::scrollTo(const Node& chapter, double seconds) {
    const Vec2 wanted = director().centre() - chapter.position();
    const Vec2 least = container_.leastOffset(), most = container_.greatestOffset();
    container_.scrollTo(
        {std::clamp(wanted.x, least.x, most.x), std::clamp(wanted.y, least.y, most.y)}, seconds);
}

void MapCamera::setScrolling(bool on) {
    container_.stopScrolling();
    container_.setTouch(on);
}

}  // namespace game::campaign
