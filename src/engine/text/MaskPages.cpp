/*
 * Packs small images into shared textures 1024 pixels wide. A page is filled from y = 0 with
 * shelves of one exact height, and each shelf tracks its free stretches as gaps. onMaskPage rounds
 * the size up, takes a place, paints there and returns a picture whose deleter gives the place
 * back. The pages are one list for the whole program and have no lock, so pictures are to be made
 * and released on one thread.
 */
#include "engine/text/MaskPages.h"

#include <algorithm>

namespace engine {

namespace {

constexpr int PAGE = 1024;
constexpr int FIRST_HEIGHT = PAGE / 4;  // the first texts shall stand quickly
constexpr int GAP = 1;                  // keeps neighbours from bleeding in
constexpr int STEP = 4;

struct Gap {
    int x, width;
};
/// Pictures of about one height side by side.
struct Shelf {
    int y, height;
    std::vector<Gap> gaps;

    /// The place from the left, or -1 when there is no room.
    int take(int width) {
        const auto gap = std::ranges::find_if(gaps, [&](Gap g) { return g.width >= width; });
        if (gap == gaps.end()) return -1;
        const int x = gap->x;
        gap->x += width;
        gap->width -= width;
        if (gap->width == 0) gaps.erase(gap);
        return x;
    }
    // Gaps stay sorted by x and never touch, which the test for an empty page relies on. With gaps
    // from 0 to 100 and 200 to 1024, freeing 100 to 200 joins the right one first, then the left,
    // and leaves a single gap of 1024.
    void giveBack(Gap freed) {
        auto next = std::ranges::find_if(gaps, [&](Gap g) { return g.x > freed.x; });
        next = gaps.insert(next, freed);
        if (next + 1 != gaps.end() && next->x + next->width == (next + 1)->x) {
            next->width += (next + 1)->width;
            gaps.erase(next + 1);
        }
        if (next != gaps.begin() && (next - 1)->x + (next - 1)->width == next->x) {
            (next - 1)->width += next->width;
            gaps.erase(next);
        }
    }
};

struct Page {
    explicit Page(int height)
        : texture(std::make_shared<Texture>(Image{PAGE, height, {}}, "text page")) {}

    std::shared_ptr<Texture> texture;
    std::vector<Shelf> shelves;
    int used = 0;  // height
};

std::vector<std::shared_ptr<Page>>& pages() {
    static auto* const all = new std::vector<std::shared_ptr<Page>>;
    return *all;
}

struct Place {
    std::shared_ptr<Page> page;
    int x = 0, y = 0;
};

bool takeIn(const std::shared_ptr<Page>& page, int width, int height, Place& place) {
    for (Shelf& shelf : page->shelves) {
        if (shelf.height != height) continue;
        if (const int x = shelf.take(width); x >= 0) {
            place = {page, x, shelf.y};
            return true;
        }
    }
    // Shelves are not resized, so an image of a new height needs its own strip in what is left of
    // the page.
    if (page->used + height > page->texture->height()) return false;
    page->shelves.push_back({page->used, height, {{0, PAGE}}});
    page->used += height;
    place = {page, page->shelves.back().take(width), page->shelves.back().y};
    return true;
}

// At least one pixel is left over, and near heights share a shelf: 10 and 11 become 12, 12 becomes
// 16.
int stepped(int length) { return (length + GAP + STEP - 1) / STEP * STEP; }

Place take(int width, int height) {
    Place place;
    for (const auto& page : pages())
        if (takeIn(page, width, height, place)) return place;
    const bool first = pages().empty() && height <= FIRST_HEIGHT;
    pages().push_back(std::make_shared<Page>(first ? FIRST_HEIGHT : PAGE));
    // This finds room: the caller has held both lengths to PAGE, and a low first page is only made
    // when the height fits it.
    takeIn(pages().back(), width, height, place);
    return place;
}

void giveBack(const Place& place, int width) {
    for (Shelf& shelf : place.page->shelves)
        if (shelf.y == place.y) shelf.giveBack({place.x, width});
    const bool empty = std::ranges::all_of(place.page->shelves, [](const Shelf& shelf) {
        return shelf.gaps.size() == 1 && shelf.gaps[0].width == PAGE;
    });
    if (!empty) return;
    // Only a wholly free page forgets its shelves and can be divided into other heights.
    place.page->shelves.clear();
    place.page->used = 0;
}

}  // namespace

std::shared_ptr<const Picture> onMaskPage(const Image& image) {
    if (image.width <= 0 || image.height <= 0) return std::make_shared<Picture>();
    const int width = stepped(image.width), height = stepped(image.height);
    if (width > PAGE || height > PAGE) {
        auto own = std::make_shared<Texture>(Image{image.width, image.height, {}}, "long text");
        own->paint(0, 0, image);
        return std::make_shared<Picture>(Picture::whole(std::move(own)));
    }
    const Place place = take(width, height);
    // The gap is painted too, over what stood there before.
    Image padded{width, height, std::vector<uint8_t>(size_t(width) * size_t(height) * 4)};
    for (int y = 0; y < image.height; ++y)
        std::copy_n(image.pixels.begin() + long(y) * image.width * 4, image.width * 4,
                    padded.pixels.begin() + long(y) * width * 4);
    place.page->texture->paint(place.x, place.y, padded);
    // The region leaves out the padding, while the deleter keeps the padded width, since that is
    // what the shelf handed out.
    auto* const picture =
        new Picture{place.page->texture,
                    {double(place.x), double(place.y), double(image.width), double(image.height)}};
    return {picture, [place, width](const Picture* p) {
                delete p;
                giveBack(place, width);
            }};
}

}  // namespace engine
