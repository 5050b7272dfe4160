#pragma once

#include "engine/draw/Sprite.h"
#include "engine/scene/Action.h"

namespace engine {

/// A picture shown to a percentage: bars, cool-downs, rings. A nine-slice keeps its corners while
/// the bar grows.
class Progress : public Sprite {
public:
    enum class From : uint8_t { Left, Right, Top, Bottom };

    Progress() = default;
    explicit Progress(std::string_view picture) : Sprite(picture) {}
    explicit Progress(Picture picture) : Sprite(std::move(picture)) {}

    /// 0 to 100.
    double percent() const { return percent_; }
    void setPercent(double percent) { percent_ = std::clamp(percent, 0.0, 100.0); }

    void setFrom(From from);
    /// Grows away from a point of the picture (0 to 1 each way), along x, y or both.
    void setGrowth(Vec2 midpoint, bool alongX, bool alongY);
    /// Sweeps round a point of the picture, clockwise from the top.
    void setRadial(bool radial, Vec2 midpoint = anchor::CENTER);
    Vec2 midpoint() const { return midpoint_; }
    void setMidpoint(Vec2 midpoint) { midpoint_ = midpoint; }
    /// Grows from the other end, or sweeps anticlockwise.
    void setReversed(bool reversed) { reversed_ = reversed; }

    const char* kind() const override { return "progress"; }

protected:
    Progress(const Progress&) = default;
    NodePtr copy() const override { return std::shared_ptr<Node>(new Progress(*this)); }
    void draw(Renderer& renderer, const Look& look) override;

private:
    void drawSweep(Renderer& renderer, const Look& look) const;

    double percent_ = 100;
    Vec2 midpoint_{0, 0.5};
    bool alongX_ = true, alongY_ = false, radial_ = false, reversed_ = false;
};

/// For Progress nodes; others stay as they are.
namespace act {

Action progressTo(double seconds, double percent);
Action progressFromTo(double seconds, double from, double to);

}  // namespace act

}  // namespace engine
