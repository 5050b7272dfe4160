/*
 * Turns lines, rings and filled polygons into triangle meshes whose edges fade out over one pixel.
 * The public calls reduce each form to a list of points and hand it to add, which stores it
 * without triangles and sets pixel_ to 0. draw works out how large a screen pixel is in the node's
 * own units and, when that differs from pixel_, rebuilds the meshes before it sends them to the
 * renderer. Areas are made of cut ears and one band, strokes of three bands, and both take the
 * direction of their edges from waysOut.
 */
#include "engine/draw/Shapes.h"

#include <algorithm>

namespace engine {

namespace {

// Red, green and blue stay, so across a seam only the alpha changes.
Color faded(Color color) { return {color.r, color.g, color.b, 0}; }

Color thinned(Color color, double width) {
    // The width counts in pixels here: 0.25 turns an alpha of 200 into 50, and from 1 upwards the
    // colour stays as it is.
    return {color.r, color.g, color.b, uint8_t(color.a * std::min(1.0, width))};
}

// Positive when b turns anticlockwise from a, with y upwards. The tests for turning and for ears
// go by this sign.
double cross(Vec2 a, Vec2 b) { return a.x * b.y - a.y * b.x; }

std::vector<Vec2> corners(const Rect& r) {
    return {{r.x, r.y}, {r.right(), r.y}, {r.right(), r.top()}, {r.x, r.top()}};
}

std::vector<Vec2> circle(Vec2 centre, double radius) {
    // A radius of 10 gives 24 corners; from 180 on it stays at 160.
    const int count = std::clamp(int(radius * 0.8) + 16, 16, 160);
    std::vector<Vec2> points;
    for (int i = 0; i < count; ++i) {
        const double angle = 2 * PI * i / count;
        points.push_back(centre + Vec2{std::cos(angle), std::sin(angle)} * radius);
    }
    return points;
}

/// Twice the area; positive when the corners go round anticlockwise.
double turning(const std::vector<Vec2>& corners) {
    double sum = 0;
    for (size_t i = 0; i < corners.size(); ++i)
        sum += cross(corners[i], corners[(i + 1) % corners.size()]);
    return sum;
}

/// For each point the way to its right side, so long that lines beside it keep their distance at
/// corners.
std::vector<Vec2> waysOut(const std::vector<Vec2>& points, bool closed) {
    const size_t count = points.size();
    // Turns the way to the next point clockwise: (1, 0) becomes (0, -1). On an anticlockwise
    // polygon that side is the outside. The lower limit keeps two equal points from dividing by
    // zero.
    const auto right = [&](size_t from) {
        const Vec2 way = points[(from + 1) % count] - points[from % count];
        const double length = std::max(1e-9, way.length());
        return Vec2{way.y / length, -way.x / length};
    };
    std::vector<Vec2> ways;
    for (size_t i = 0; i < count; ++i) {
        // Adding count before taking one away keeps the unsigned index from going below zero at
        // the first point. The ends of an open line have one neighbour, so they use its direction
        // twice.
        const Vec2 before = closed || i > 0 ? right(i + count - 1) : right(0);
        const Vec2 after = closed || i + 1 < count ? right(i) : before;
        // Dividing the mean by its squared length stretches it at corners: (0, -1) and (1, 0) give
        // (0.5, -0.5), then (1, -1), which is 1 away from both lines.
        const Vec2 middle = (before + after) * 0.5;
        // Very sharp corners are cut off at four times the distance.
        ways.push_back(middle * (1 / std::max(0.0625, middle.x * middle.x + middle.y * middle.y)));
    }
    return ways;
}

/// Level and upright lines are sharpest when one edge lies between two pixels.
std::vector<Vec2> onPixels(std::vector<Vec2> points, bool closed, double width, double pixel) {
    const auto snapped = [&](double place) {
        // With width 1 and pixel 1, a line at 5.2 moves to 5.5 and so covers exactly 5 to 6.
        return std::round((place - width / 2) / pixel) * pixel + width / 2;
    };
    // Comparisons need the untouched places: once a corner has moved, it would no longer equal its
    // next neighbour.
    const std::vector<Vec2> given = points;
    // An open line has no stretch from its last point back to the first, so it ends one earlier.
    for (size_t i = 0; i + !closed < points.size(); ++i) {
        const size_t next = (i + 1) % points.size();
        if (given[i].y == given[next].y) points[i].y = points[next].y = snapped(given[i].y);
        if (given[i].x == given[next].x) points[i].x = points[next].x = snapped(given[i].x);
    }
    return points;
}

bool inTriangle(Vec2 p, Vec2 a, Vec2 b, Vec2 c) {
    // Holds for anticlockwise triangles; points on an edge count as inside.
    return cross(b - a, p - a) >= 0 && cross(c - b, p - b) >= 0 && cross(a - c, p - c) >= 0;
}

/// Cuts a polygon, corners anticlockwise, into triangles: one ear after the other.
std::vector<uint16_t> triangulate(const std::vector<Vec2>& corners) {
    // Holds the corners not yet cut off, in order, as indexes into the given list. The triangles
    // use those same indexes.
    std::vector<uint16_t> left(corners.size()), triangles;
    for (size_t i = 0; i < left.size(); ++i) left[i] = uint16_t(i);
    const auto isEar = [&](size_t place) {
        const size_t count = left.size();
        const uint16_t a = left[(place + count - 1) % count], b = left[place],
                       c = left[(place + 1) % count];
        // A negative value is a corner that points inwards. One on a straight line passes and goes
        // away as a flat triangle.
        if (cross(corners[b] - corners[a], corners[c] - corners[b]) < 0) return false;
        return std::ranges::none_of(left, [&](uint16_t other) {
            return other != a && other != b && other != c &&
                   inTriangle(corners[other], corners[a], corners[b], corners[c]);
        });
    };
    while (left.size() > 2) {
        // If no corner passes, the last one is cut, so each round removes one and the loop ends: n
        // corners give n - 2 triangles.
        size_t ear = 0;
        while (ear + 1 < left.size() && !isEar(ear)) ++ear;
        const size_t count = left.size();
        triangles.insert(triangles.end(),
                         {left[(ear + count - 1) % count], left[ear], left[(ear + 1) % count]});
        left.erase(left.begin() + long(ear));
    }
    return triangles;
}

}  // namespace

void Shapes::drawLine(Vec2 from, Vec2 to, double width, Color color) {
    drawLines({from, to}, width, color);
}

void Shapes::drawLines(std::vector<Vec2> points, double width, Color color) {
    if (points.size() > 1) add(Kind::Line, std::move(points), width, color);
}

void Shapes::drawRect(const Rect& rect, double width, Color color) {
    drawPolygon(corners(rect), width, color);
}

void Shapes::fillRect(const Rect& rect, Color color) { fillPolygon(corners(rect), color); }

void Shapes::drawCircle(Vec2 centre, double radius, double width, Color color) {
    drawPolygon(circle(centre, radius), width, color);
}

void Shapes::fillCircle(Vec2 centre, double radius, Color color) {
    fillPolygon(circle(centre, radius), color);
}

void Shapes::drawPolygon(std::vector<Vec2> corners, double width, Color color) {
    if (corners.size() > 2) add(Kind::Ring, std::move(corners), width, color);
}

void Shapes::fillPolygon(std::vector<Vec2> corners, Color color) {
    if (corners.size() < 3) return;
    // Both triangulate and the outward side of waysOut rely on anticlockwise corners.
    if (turning(corners) < 0) std::ranges::reverse(corners);
    add(Kind::Area, std::move(corners), 0, color);
}

void Shapes::clear() {
    shapes_.clear();
    pixel_ = 0;
}

void Shapes::add(Kind kind, std::vector<Vec2> points, double width, Color color) {
    shapes_.push_back({kind, std::move(points), width, color});
    // The size worked out in draw is above 0, so this makes the next draw build the meshes.
    pixel_ = 0;
}

void Shapes::draw(Renderer& renderer, const Look& look) {
    const Transform& t = look.transform;
    // The root of the determinant is the mean scale: stretched 2 by 8 counts as 4, which makes a
    // pixel 0.25 units at one pixel per point.
    const double scale = std::sqrt(std::abs(t.a * t.d - t.b * t.c)) * renderer.pixelsPerPoint();
    const double pixel = 1 / std::max(1e-3, scale);
    // The meshes lie in the node's own space, so merely moving the node keeps them.
    if (pixel != pixel_)
        for (Shape& shape : shapes_) shape.makeMesh(pixel);
    pixel_ = pixel;
    Look sharp = look;
    // onPixels rounds relative to the node's origin, so the origin itself has to lie on a whole
    // pixel. Turned or slanted nodes have no level lines to gain from it.
    if (t.b == 0 && t.c == 0) {
        const Vec2 start = renderer.toWholePixel({t.tx, t.ty});
        sharp.transform.tx = start.x;
        sharp.transform.ty = start.y;
    }
    for (const Shape& shape : shapes_)
        renderer.mesh(Texture::white(), shape.corners, shape.triangles, sharp);
}

// ---- triangles ---------------------------------------------------------------------------------

void Shapes::Shape::makeMesh(double pixel) {
    // The steps below append, so a rebuild has to start empty.
    corners.clear();
    triangles.clear();
    if (kind == Kind::Area)
        addArea(pixel);
    else
        addStroke(pixel);
}

/// The inside, and around it a seam one pixel wide that fades out.
void Shapes::Shape::addArea(double pixel) {
    // These inner corners must come first in the mesh, because the indexes from triangulate count
    // from 0. The band then runs from half a pixel inside to half a pixel outside, which puts the
    // middle of the fade on the true outline.
    const std::vector<Vec2> out = waysOut(points, true);
    for (size_t i = 0; i < out.size(); ++i)
        corners.push_back({points[i] - out[i] * (pixel / 2), 0, 0, color});
    triangles = triangulate(points);
    addBand(points, out, {-pixel / 2, color}, {pixel / 2, faded(color)});
}

/// A core with a seam on either side; lines thinner than a pixel are fainter instead.
void Shapes::Shape::addStroke(double pixel) {
    const bool closed = kind == Kind::Ring;
    const std::vector<Vec2> line = onPixels(points, closed, width, pixel);
    std::vector<Vec2> out = waysOut(line, closed);
    const Color ink = thinned(color, width / pixel);
    // Width 3 at pixel 1 gives a core from -1 to 1 that fades out at 2 on either side, so half
    // strength lies at 1.5. Up to one pixel the core is 0 and only the seams remain.
    const double core = std::max(0.0, width - pixel) / 2;
    addBand(line, out, {-core, ink}, {core, ink});
    addBand(line, out, {core, ink}, {core + pixel, faded(ink)});
    // waysOut knows just the right side; turned round, the same band serves the left.
    for (Vec2& way : out) way = -way;
    addBand(line, out, {core, ink}, {core + pixel, faded(ink)});
}

/// What lies between two edges beside a line.
void Shapes::Shape::addBand(const std::vector<Vec2>& line, const std::vector<Vec2>& out, Edge inner,
                            Edge outer) {
    // Indexes count from the start of the whole mesh, so a later band has to begin after the
    // points already there. Each point of the line adds two, the inner one first.
    const size_t first = corners.size(), count = line.size();
    for (size_t i = 0; i < count; ++i)
        for (const Edge& edge : {inner, outer})
            corners.push_back({line[i] + out[i] * edge.distance, 0, 0, edge.color});
    for (size_t i = 0; i + (kind == Kind::Line) < count; ++i) {
        const size_t a = first + 2 * i, b = first + 2 * ((i + 1) % count);
        // Two triangles fill the four-sided piece between this pair of points and the next; a ring
        // of 4 corners gets 8 points and 24 indexes per band.
        for (const size_t corner : {a, a + 1, b, b, a + 1, b + 1})
            triangles.push_back(uint16_t(corner));
    }
}

}  // namespace engine
