/*
 * Sets one mixed text in several widths, alignments and boxes. The sample joins colours, sizes,
 * three scripts, an icon and a line break, and a coloured layer behind it shows the size the text
 * reports.
 */
#include "engine/text/RichText.h"
#include "tests/gallery/Gallery.h"

namespace gallery {

namespace {

// A width of 0 means no wrapping; the line break within the text still applies.
std::shared_ptr<RichText> sample(Node& root, double x, double y, double width, Vec2 align) {
    const auto text = make<RichText>(TextStyle{.size = 20});
    text->setAnchor(anchor::LEFT_TOP);
    text->setWrap(width);
    text->setTextAlign(align);
    const auto icon = make<Sprite>(ball({250, 200, 60, 255}, 24));
    text->append({.text = "The harbour master sells "});
    // One word in two pieces, so the colour changes where there is no space to break at.
    text->append({.text = "lan", .style = TextStyle{.size = 20, .color = {255, 120, 90, 255}}});
    text->append({.text = "terns", .style = TextStyle{.size = 20, .color = {120, 200, 255, 255}}});
    text->append({.text = " for "});
    text->append({.node = icon});
    text->append({.text = "1200 each. 每个灯笼都会发光。",
                  .style = TextStyle{.size = 20, .color = {160, 255, 160, 255}}});
    text->append({.text = "BIG", .style = TextStyle{.size = 34}});
    text->append({.text = " โคมไฟทุกดวงส่องแสง\nA new line."});
    return put(root, text, x, y);
}

void addBack(Node& root, const Node& text) {
    // Reads the box as it is now, so spacing, outline and box size must be set before this is
    // called. The Z of -1 puts the layer behind the text although it is added later.
    const Rect box = text.boundingBox();
    put(root, make<ColorLayer>(Color{60, 70, 100, 255}, text.size()), box.x, box.y)->setZ(-1);
}

const Page RICH("rich text", [](Node& root) {
    caption(root, "one line", 20, 630);
    addBack(root, *sample(root, 20, 610, 0, anchor::LEFT_TOP));
    caption(root, "wrapped at 300: left, centre, right with spacing and outline", 20, 530);
    addBack(root, *sample(root, 20, 510, 300, anchor::LEFT_TOP));
    addBack(root, *sample(root, 360, 510, 300, anchor::CENTER_TOP));
    const auto right = sample(root, 700, 510, 300, anchor::RIGHT_TOP);
    right->setLineSpacing(8);
    right->setOutline({60, 20, 90, 255}, 2);
    addBack(root, *right);
    caption(root, "half faded; in a box of 300 x 200", 20, 250);
    sample(root, 20, 230, 300, anchor::LEFT_TOP)->setOpacity(120);
    const auto boxed = sample(root, 360, 230, 300, anchor::CENTER);
    boxed->setBox({300, 200});
    addBack(root, *boxed);
});

}  // namespace

}  // namespace gallery
