#include "engine/draw/PageTurn.h"

#include <vector>

namespace engine {

namespace {

constexpr int COLUMNS = 50, ROWS = 10;
constexpr double SECONDS = 0.5;
constexpr double SLANT = 25;   // degrees by which the fold leans at first
constexpr double ROUND = 0.1;  // the radius of the fold, as a part of the page's width

}  // namespace

PageTurn::PageTurn(Picture page, Size size) : page_(std::move(page)) {
    setAnchor(anchor::CENTER);
    setSize(size);
}

void PageTurn::turnTo(double end, std::function<void()> done) {
    stopActions();
    const double start = 1 - end;
    run(act::sequence(act::tween(SECONDS,
                                 [=, this](Node&, double progress) {
                                     turned_ = start + (end - start) * progress;
                                 }),
                      act::call([done = std::move(done)] {
                          if (done) done();
                      })));
}

/// The page runs round a roll that moves from right to left, and lies upside down behind it.
MeshPoint PageTurn::point(double across, double up) const {
    const Vec2 flat{across * width(), up * height()};
    const double radius = ROUND * width(), slant = radians(SLANT) * (1 - turned_);
    const Vec2 way{std::cos(slant), -std::sin(slant)};
    // From where the page is just not touched to where nothing of it is left.
    const double first = width() * way.x, last = -radius;
    const double beyond = flat.x * way.x + flat.y * way.y - (first + (last - first) * turned_);
    const double angle = std::clamp(beyond / radius, 0.0, PI);
    const double moved =
        radius * std::sin(angle) - std::max(0.0, beyond - PI * radius) - std::max(0.0, beyond);
    const double light = angle < PI / 2 ? 1 - 0.4 * std::sin(angle) : 0.6 + 0.2 * -std::cos(angle);
    const auto tint = uint8_t(light * 255);
    const Rect& region = page_.region;
    return {beyond > 0 ? flat + way * moved : flat,
            (region.x + region.width * across) / page_.texture->width(),
            (region.top() - region.height * up) / page_.texture->height(),
            {tint, tint, tint, 255}};
}

void PageTurn::draw(Renderer& renderer, const Look& look) {
    if (!page_ || turned_ >= 1) return;
    std::vector<MeshPoint> points;
    std::vector<uint16_t> triangles;
    // Column by column from the left: what has come round lies above what has not.
    for (int x = 0; x <= COLUMNS; ++x)
        for (int y = 0; y <= ROWS; ++y) {
            points.push_back(point(double(x) / COLUMNS, double(y) / ROWS));
            if (x == COLUMNS || y == ROWS) continue;
            const int a = x * (ROWS + 1) + y, b = a + ROWS + 1;
            for (const int corner : {a, a + 1, b, b, a + 1, b + 1})
                triangles.push_back(uint16_t(corner));
        }
    renderer.mesh(page_.texture, points, triangles, look);
}

}  // namespace engine
