/*
 * Shows a picture in the node's content rectangle, whole or as a nine-slice, and changes it at
 * once, after loading or as steps of an action. A new picture goes through the setPicture that
 * takes a Picture: it stores the picture, fits the size and counts request_ up, which makes loads
 * still under way out of date. Drawing picks the borders by slice_ and leaves the stretching to
 * the renderer.
 */
#include "engine/draw/Sprite.h"

#include <algorithm>
#include <utility>

#include "engine/draw/Pictures.h"
#include "engine/text/TextLine.h"

namespace engine {

namespace {

/// The name of a missing picture over its stand-in, as large as fits.
void drawName(const std::string& name, const Rect& area, Renderer& renderer, const Look& look) {
    const TextStyle style{.size = 12};
    // Without a slash rfind gives npos, and adding 1 makes that 0, so the whole name stays.
    const TextLine line(name.substr(name.rfind('/') + 1), style);
    // Shrinks but never enlarges: an area 8 high gives at most 0.5.
    const double scale = std::min({1.0, area.width / line.width(), area.height / 16});
    const Vec2 centre = area.centre();
    Look small = look;
    small.transform = look.transform * Transform{scale, 0, 0, scale, centre.x, centre.y};
    line.draw(renderer, small, {-line.width() / 2, -4}, style);
}

/// The ends of a part are as large as those of the whole; a short one lacks what lies inwards.
Borders bordersOfPart(const Borders& whole, Size size, const Rect& part) {
    const double across = whole.left + whole.right, down = whole.top + whole.bottom;
    // Where the whole is smaller than its borders, they count as already shrunk. Borders of 10 and
    // 10 on a width of 100 become 5 and 5 for a part 10 wide.
    const double scale = std::min({1.0, size.width / across, size.height / down});
    const double x = std::min(1.0, part.width / (across * scale));
    const double y = std::min(1.0, part.height / (down * scale));
    return {whole.left * x, whole.top * y, whole.right * x, whole.bottom * y};
}

}  // namespace

bool Sprite::setPicture(std::string_view name) {
    Picture found = pictures::find(name);
    // Leaves before request_ changes, so a load under way can still land.
    if (!found) return false;
    setPicture(std::move(found));
    return true;
}

void Sprite::setPicture(Picture picture) {
    ++request_;
    picture_ = std::move(picture);
    fitPicture();
}

void Sprite::loadPicture(std::string_view name, std::function<void(bool)> done) {
    const unsigned request = ++request_;
    const auto land = [this, request, done = std::move(done)](Picture picture) {
        // A newer request or a picture set meanwhile has raised the count; this one then ends
        // without calling done.
        if (request != request_) return;
        const bool found = bool(picture);
        if (found) setPicture(std::move(picture));
        // Comes last, when the new picture and size are in place. If nothing was found, the old
        // picture stays.
        if (done) done(found);
    };
    pictures::load(name, weakly(this, land));
}

void Sprite::forceSize(Size size) {
    forced_ = size;
    fitPicture();
}

void Sprite::fitPicture() {
    // Each direction counts by itself: forced to 50 by 0, a picture of 20 by 30 gets 50 by 30.
    const Size natural = naturalSize();
    setSize({forced_.width > 0 ? forced_.width : natural.width,
             forced_.height > 0 ? forced_.height : natural.height});
}

void Sprite::setSlice(std::optional<Borders> borders) {
    // Thirds are worked out when drawing, so they follow a change of picture.
    slice_ = borders ? Slice::Given : Slice::Thirds;
    borders_ = borders.value_or(Borders());
}

void Sprite::draw(Renderer& renderer, const Look& look) {
    drawPicture(picture_, contentRect(), renderer, look);
}

void Sprite::drawPicture(const Picture& picture, const Rect& area, Renderer& renderer,
                         const Look& look) const {
    if (slice_ == Slice::None)
        renderer.picture(picture, area, look, blend_);
    else
        renderer.sliced(picture,
                        slice_ == Slice::Thirds ? Borders::thirds(picture.size()) : borders_, area,
                        look, blend_);
    if (picture && picture.texture->standIn())
        drawName(picture.texture->name(), area, renderer, look);
}

void Sprite::drawPart(const Rect& part, Renderer& renderer, const Look& look) const {
    const Rect area{part.x * width(), part.y * height(), part.width * width(),
                    part.height * height()};
    const Rect& all = picture_.region;
    // The part counts from the bottom, the region from the top: the lowest quarter of a picture
    // 100 high starts at 75.
    const Rect region{all.x + part.x * all.width, all.y + (1 - part.top()) * all.height,
                      part.width * all.width, part.height * all.height};
    // A plain picture is cut to the region. A nine-slice keeps its whole picture and gets a
    // smaller area and borders instead.
    if (slice_ == Slice::None) return drawPicture({picture_.texture, region}, area, renderer, look);
    const Borders borders = slice_ == Slice::Thirds ? Borders::thirds(picture_.size()) : borders_;
    renderer.sliced(picture_, bordersOfPart(borders, size(), area), area, look, blend_);
}

Action act::pictures(std::string name, int count, double delay, int times, bool restore) {
    const int total = count * times;
    return tweenFrom(delay * total, [=](Node& node) -> std::function<void(Node&, double)> {
        auto* const sprite = dynamic_cast<Sprite*>(&node);
        // This also keeps a count of 0 away from the division below.
        if (!sprite || total <= 0) return [](Node&, double) {};
        // The first picture is noted when the outer function runs, not when the action is made.
        return [=, first = sprite->picture(), shown = -1](Node&, double progress) mutable {
            // With 3 pictures shown twice, progress 0.5 gives 3 and so name_1 again; progress 1 is
            // held at 5, which is name_3. The small addition makes up for rounding just below a
            // whole number.
            const int now = std::min(total - 1, int(progress * total + 1e-6));
            if (progress >= 1 && restore)
                sprite->setPicture(first);
            else if (std::exchange(shown, now) != now)
                sprite->setPicture(name + "_" + std::to_string(now % count + 1));
        };
    });
}

}  // namespace engine
