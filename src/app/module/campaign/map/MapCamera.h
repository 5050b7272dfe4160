#pragma once

#include <memory>

#include "engine/scene/Tilt.h"
#include "engine/ui/ScrollView.h"

namespace game::campaign {

/// How the world map lies on the screen: scrolled, zoomed and tilted.
class MapCamera {
public:
    /// The position and scale of the scroll view.
    struct Framing {
        engine::Vec2 position;
        double scale = 1;
    };

    /// The scroll view is as large as the screen, and stands by its middle.
    explicit MapCamera(engine::ScrollView& container);

    /// With which a chapter or an area fills the screen but for a margin.
    Framing calTransform(const engine::Node& node) const;
    /// With which the map scrolls in its own size.
    static Framing whole();
    /// So much of the way from the present framing to another.
    Framing towards(Framing target, double fraction) const;

    void jumpTo(Framing framing);
    /// For `run`.
    static engine::Action glideTo(double seconds, Framing framing);
    void run(const engine::Action& action) { container_.run(action); }
    void tiltTo(double degrees, double seconds = 0);

    /// Brings a chapter as near to the middle as the map's edges allow.
    void scrollTo(const engine::Node& chapter, double seconds = 0);
    /// Whether the player may drag the map.
    void setScrolling(bool on);

private:
    engine::ScrollView& container_;
    std::shared_ptr<engine::Tilt> tilt_;
};

}  // namespace game::campaign
