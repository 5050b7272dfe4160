#include "engine/text/TextLine.h"

#include <algorithm>
#include <cmath>
#include <deque>
#include <map>
#include <tuple>

#include "engine/text/MaskPages.h"

namespace engine {

namespace {

double brightness(Color color) { return 0.299 * color.r + 0.587 * color.g + 0.114 * color.b; }
bool isDark(Color color) { return brightness(color) < 112; }
bool isOldGold(Color color) {
    return color.r > color.g && color.g > 0.75 * color.r && color.r - color.b > 100 &&
           brightness(color) < 185;
}

/// Nearly white, with a breath of the colour.
Color paled(Color color, uint8_t alpha) {
    const auto mixed = [](uint8_t part) { return uint8_t(255 - (255 - part) * 0.24); };
    return {mixed(color.r), mixed(color.g), mixed(color.b), alpha};
}

/// An outline is there to set letters off. Deep reds, blues and purples, which warnings and grades
/// give to any label, would drown in a dark one, so theirs is pale. Old gold, the colour of the
/// highest grades, turns olive beside black, so its outline is brown.
Color outlineOf(const TextStyle& style) {
    if (isOldGold(style.color) && isDark(style.outlineColor))
        return {96, 46, 20, style.outlineColor.a};
    const auto [least, most] = std::minmax({style.color.r, style.color.g, style.color.b});
    const bool drowns = most - least > 120 && isDark(style.color) && isDark(style.outlineColor);
    return drowns ? paled(style.color, style.outlineColor.a) : style.outlineColor;
}

struct SharedMask {
    std::weak_ptr<const Picture> picture;
    int left, base;
};
using MaskKey = std::tuple<const faces::Face*, std::string, double, int, int>;

/// Equal texts on a screen share their pictures.
std::map<MaskKey, SharedMask>& sharedMasks() {
    static auto* const all = new std::map<MaskKey, SharedMask>;
    return *all;
}

/// Keeps the pictures that were asked for last: most texts of a screen are there again when it
/// opens the next time, and drawing letters takes half of an opening.
void keepForAWhile(std::shared_ptr<const Picture> picture) {
    constexpr size_t MOST = 1000;
    static auto& recent = *new std::deque<std::shared_ptr<const Picture>>;
    recent.push_back(std::move(picture));
    if (recent.size() > MOST) recent.pop_front();
}

int pixels(double points, double scale) { return int(std::lround(points * scale)); }

/// Letters stay sharp only while their pixels fall on the screen's.
bool liesStraight(const Transform& t) { return t.a == 1 && t.d == 1 && t.b == 0 && t.c == 0; }

/// Texts in enlarged nodes get more pixels, in steps, so that a zoom doesn't draw them anew in
/// every frame.
double enlarged(const Transform& t) {
    const double factor = std::max(std::hypot(t.a, t.b), std::hypot(t.c, t.d));
    return factor <= 1.1 ? 1 : std::min(4.0, std::ceil(factor * 2) / 2);
}

}  // namespace

TextLine::TextLine(std::string_view text, const TextStyle& style) : size_(style.size) {
    for (faces::Run& run : faces::runs(style.font, text)) {
        const double width = faces::width(run) * style.size;
        parts_.push_back({std::move(run), width_});
        width_ += width;
    }
}

double TextLine::width(std::string_view text, const TextStyle& style) {
    return faces::width(style.font, text) * style.size;
}

faces::Height TextLine::height(const TextStyle& style) {
    const faces::Height height = faces::height(style.font);
    return {height.ascent * style.size, height.descent * style.size};
}

void TextLine::makeMasks(double scale, const TextStyle& style) const {
    auto& shared = sharedMasks();
    if (shared.size() > 2000)
        std::erase_if(shared, [](const auto& entry) { return entry.second.picture.expired(); });
    const int outline = style.outline > 0 ? std::max(1, pixels(style.outline, scale)) : 0;
    const int blur = pixels(style.shadowBlur, scale);
    const auto mask = [&](const faces::Run& run, int fatter, int blurred) -> Mask {
        const double size = size_ * scale;
        SharedMask& known = shared[{run.face, run.text, size, fatter, blurred}];
        auto picture = known.picture.lock();
        if (!picture) {
            const faces::Letters letters = faces::draw(run, size, fatter, blurred);
            picture = onMaskPage(letters.image);
            known = {picture, letters.left, letters.base};
        }
        keepForAWhile(picture);
        return {std::move(picture), known.left, known.base};
    };
    std::vector<Mask> masks;
    for (const Part& part : parts_) {
        masks.push_back(style.shadowColor.a ? mask(part.run, outline, blur) : Mask());
        masks.push_back(outline ? mask(part.run, outline, 0) : Mask());
        masks.push_back(mask(part.run, 0, 0));
    }
    masks_ = std::move(masks);
    scale_ = scale;
}

void TextLine::draw(Renderer& renderer, const Look& look, Vec2 start,
                    const TextStyle& style) const {
    const double scale = renderer.pixelsPerPoint() * enlarged(look.transform);
    if (scale != scale_) makeMasks(scale, style);
    if (liesStraight(look.transform)) {
        // To whole pixels, wherever on the screen the text stands.
        const Vec2 corner = renderer.toWholePixel(look.transform * start);
        start = corner - Vec2{look.transform.tx, look.transform.ty};
    }
    const auto layer = [&](size_t number, Vec2 offset, Color color) {
        for (size_t i = 0; i < parts_.size(); ++i) {
            const Mask& mask = masks_[i * 3 + number];
            if (!mask.picture || !*mask.picture) continue;
            const Vec2 place =
                start + offset +
                Vec2{std::round(parts_[i].x * scale) - mask.left, double(-mask.base)} * (1 / scale);
            renderer.picture(*mask.picture,
                             {place.x, place.y, mask.picture->region.width / scale,
                              mask.picture->region.height / scale},
                             look.tinted(color));
        }
    };
    if (style.shadowColor.a) layer(0, style.shadowOffset, style.shadowColor);
    if (style.outline > 0) layer(1, {}, outlineOf(style));
    layer(2, {}, style.color);
}

}  // namespace engine
