/*
 * Keeps the list of gallery pages and draws the test art in code, so that many samples need no
 * files. A plate or a ball gives a colour for each pixel; image gathers these into bytes and
 * picture wraps them in a texture. Edges are softened by turning the distance to the outline into
 * alpha.
 */
#include "tests/gallery/Gallery.h"

namespace gallery {

namespace {

/// How much of a pixel lies inside an edge that is `distance` pixels away.
uint8_t cover(double distance) { return uint8_t(std::clamp(distance + 0.5, 0.0, 1.0) * 255); }

uint8_t lighter(uint8_t value, double factor) {
    return uint8_t(std::clamp(value * factor, 0.0, 255.0));
}

Color shade(Color color, double factor, uint8_t alpha) {
    return {lighter(color.r, factor), lighter(color.g, factor), lighter(color.b, factor), alpha};
}

}  // namespace

Page::Page(std::string name, Fill fill) : name(std::move(name)), fill(std::move(fill)) {
    // The list keeps a copy; copying a page does not register it again.
    all().push_back(*this);
}

std::vector<Page>& Page::all() {
    // Pages in other files register while globals are initialised, in no fixed order between
    // files, so the list is created on first use.
    static std::vector<Page> pages;
    return pages;
}

void caption(Node& root, const std::string& text, double x, double y) {
    const auto label = make<Label>(text, TextStyle{.size = 13, .color = {170, 180, 200, 255}});
    label->setAnchor(anchor::LEFT_TOP);
    put(root, label, x, y);
}

Image image(int width, int height, const std::function<Color(int, int)>& colorAt) {
    Image image{width, height, {}};
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            const Color c = colorAt(x, y);
            image.pixels.insert(image.pixels.end(), {c.r, c.g, c.b, c.a});
        }
    return image;
}

Picture picture(int width, int height, const std::function<Color(int, int)>& colorAt) {
    return Picture::whole(std::make_shared<Texture>(image(width, height, colorAt), "drawn"));
}

Picture plate(Color color, int size) {
    const double radius = size * 0.3, half = size / 2.0;
    return picture(size, size, [=](int x, int y) {
        // How far the pixel reaches into a corner's square, zero along straight sides. For size 30
        // the radius is 9: pixel (0, 0) gives 8.5 both ways, a length of 12, which is outside the
        // radius and thus transparent.
        const Vec2 out{std::max(0.0, std::abs(x + 0.5 - half) - half + radius),
                       std::max(0.0, std::abs(y + 0.5 - half) - half + radius)};
        const double inside = radius - out.length();
        return shade(color, inside < 2.5 ? 1.5 : 1.1 - 0.3 * y / size, cover(inside - 0.5));
    });
}

Picture ball(Color color, int size) {
    const double radius = size / 2.0;
    return picture(size, size, [=](int x, int y) {
        const Vec2 from{x + 0.5 - radius, y + 0.5 - radius};
        // Brightest at a point 0.4 radii up and left of the middle, falling off with the distance
        // from it.
        const double light =
            1.5 - Vec2{from.x + radius * 0.4, from.y + radius * 0.4}.length() / radius;
        return shade(color, std::max(0.35, light), cover(radius - 0.5 - from.length()));
    });
}

}  // namespace gallery
