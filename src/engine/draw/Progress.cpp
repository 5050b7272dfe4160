/*
 * Draws a sprite only as far as its percentage says, either cut to a rectangle that grows from a
 * midpoint or as a fan that sweeps round one. The setters just store how it grows, and draw()
 * picks the way: nothing at 0, the whole sprite at 100, drawPart() or drawSweep() in between. The
 * actions move the percentage over time through setPercent(), which keeps it within 0 to 100, and
 * pass over nodes of other kinds.
 */
#include "engine/draw/Progress.h"

#include <algorithm>
#include <vector>

namespace engine {

namespace {

/// How far it is from a point of an area to its edge.
double toEdge(Vec2 from, Vec2 way, Size area) {
    // Counts how often `way` fits in before a side is reached. Along an axis the other one gets
    // 1e9, so it never decides. From (50, 50) in 100 by 100 along (0.6, 0.8) it is min(83.3, 62.5)
    // = 62.5.
    const auto steps = [](double place, double length, double step) {
        if (std::abs(step) < 1e-9) return 1e9;
        return (step > 0 ? length - place : -place) / step;
    };
    return std::min(steps(from.x, area.width, way.x), steps(from.y, area.height, way.y));
}

}  // namespace

void Progress::setFrom(From from) {
    // In the order of From; y counts upwards, so Top starts at 1.
    constexpr Vec2 MIDPOINTS[] = {{0, 0.5}, {1, 0.5}, {0.5, 1}, {0.5, 0}};
    const bool across = from == From::Left || from == From::Right;
    setGrowth(MIDPOINTS[size_t(from)], across, !across);
}

void Progress::setGrowth(Vec2 midpoint, bool alongX, bool alongY) {
    radial_ = false;
    midpoint_ = midpoint;
    alongX_ = alongX;
    alongY_ = alongY;
}

void Progress::setRadial(bool radial, Vec2 midpoint) {
    radial_ = radial;
    midpoint_ = midpoint;
}

void Progress::draw(Renderer& renderer, const Look& look) {
    if (percent_ <= 0 || !picture()) return;
    if (percent_ >= 100) return Sprite::draw(renderer, look);
    if (radial_) return drawSweep(renderer, look);
    const double part = percent_ / 100;
    const double width = alongX_ ? part : 1, height = alongY_ ? part : 1;
    const Vec2 from = reversed_ ? Vec2{1, 1} - midpoint_ : midpoint_;
    // At 25 along x from midpoint (1, 0.5) this is {0.75, 0, 0.25, 1}, the right quarter.
    drawPart({from.x * (1 - width), from.y * (1 - height), width, height}, renderer, look);
}

/// A fan of triangles from the midpoint to the edge of the picture.
void Progress::drawSweep(Renderer& renderer, const Look& look) const {
    const Size area = size();
    const Vec2 centre{midpoint_.x * area.width, midpoint_.y * area.height};
    const double turn = reversed_ ? -1 : 1, end = percent_ / 100 * 2 * PI;
    // The fan needs a point at each corner it passes, or a triangle would cut that corner off.
    // From the centre of a square, 50 percent gives 0, 45, 135 and 180 degrees: three triangles.
    std::vector<double> angles{0, end};
    for (const double x : {0.0, area.width})
        for (const double y : {0.0, area.height}) {
            const double angle = std::atan2(x - centre.x, y - centre.y) * turn;
            const double positive = angle < 0 ? angle + 2 * PI : angle;
            if (positive < end) angles.push_back(positive);
        }
    std::ranges::sort(angles);

    const Texture& texture = *picture().texture;
    const Rect& region = picture().region;
    const auto corner = [&](Vec2 place) {
        const double x = region.x + region.width * place.x / area.width;
        const double y = region.top() - region.height * place.y / area.height;
        return MeshPoint{place, x / texture.width(), y / texture.height(), WHITE};
    };
    std::vector<MeshPoint> points{corner(centre)};
    std::vector<uint16_t> triangles;
    for (const double angle : angles) {
        const Vec2 way{std::sin(angle * turn), std::cos(angle * turn)};
        points.push_back(corner(centre + way * toEdge(centre, way, area)));
        if (points.size() < 3) continue;
        const auto last = uint16_t(points.size() - 1);
        triangles.insert(triangles.end(), {0, uint16_t(last - 1), last});
    }
    renderer.mesh(picture().texture, points, triangles, look, blend());
}

// ---- actions -----------------------------------------------------------------------------------

Action act::progressFromTo(double seconds, double from, double to) {
    return tween(seconds, [=](Node& node, double progress) {
        if (auto* const bar = dynamic_cast<Progress*>(&node))
            bar->setPercent(from + (to - from) * progress);
    });
}

Action act::progressTo(double seconds, double percent) {
    // The start is read from the node here and kept in the inner function, so the bar moves on
    // from where it stands.
    return tweenFrom(seconds, [=](Node& node) {
        const auto* const bar = dynamic_cast<Progress*>(&node);
        return [from = bar ? bar->percent() : 0, percent](Node& n, double progress) {
            if (auto* const moved = dynamic_cast<Progress*>(&n))
                moved->setPercent(from + (percent - from) * progress);
        };
    });
}

}  // namespace engine
