/*
 * Lays out one gallery page of labels that show sizes, outlines, shadows, wrapping, boxes,
 * trimming, line height, scale and rotation. Every sample goes through text(), which hangs it from
 * its left top corner, so rows go down as y falls. Where the measured size matters, a coloured
 * layer of that size is put behind the label, and it is made after the label's setters because it
 * takes the size once and doesn't follow later changes.
 */
#include "tests/gallery/Gallery.h"

namespace gallery {

namespace {

std::shared_ptr<Label> text(Node& root, const std::string& text, double x, double y,
                            TextStyle style) {
    const auto label = make<Label>(text, std::move(style));
    label->setAnchor(anchor::LEFT_TOP);
    return put(root, label, x, y);
}

const Page TEXTS("texts", [](Node& root) {
    caption(root, "sizes, scripts, Thai marks", 20, 630);
    double y = 610;
    for (const double size : {12.0, 16.0, 20.0, 28.0, 40.0}) {
        text(root, "Lantern Isles 灯笼群岛 เกาะโคมไฟ น้ำใจ ที่นี่ AVA fjord", 20, y, {.size = size});
        // Each row leaves one and a half times its own size below it: y runs 610, 592, 568, 538,
        // 496.
        y -= size * 1.5;
    }
    caption(root, "outline 1, 2, 4; shadow; blurred shadow; both", 20, 410);
    text(root, "Outline 描边", 20, 390, {.size = 26, .outline = 1});
    text(root, "Outline 描边", 200, 390,
         {.size = 26,
          .color = {255, 220, 80, 255},
          .outline = 2,
          .outlineColor = {160, 30, 30, 255}});
    text(root, "Outline 描边", 380, 390,
         {.size = 26, .outline = 4, .outlineColor = {30, 60, 160, 255}});
    text(root, "Shadow เงา", 570, 390, {.size = 26, .shadowColor = BLACK, .shadowOffset = {2, -2}});
    text(root, "Shadow เงา", 730, 390,
         {.size = 26, .shadowColor = {0, 0, 0, 200}, .shadowOffset = {3, -3}, .shadowBlur = 4});
    text(root, "Both", 890, 390,
         {.size = 26,
          .outline = 2,
          .outlineColor = {90, 40, 0, 255},
          .shadowColor = {255, 255, 0, 255},
          .shadowBlur = 6});

    caption(root, "wrapped at 250: left, centre, right; in a box; line height; trimmed", 20, 330);
    const std::string story =
        "The ferry leaves at dawn. 渡船在黎明时分离开，请不要迟到。 เรือออกตอนรุ่งสาง "
        "Supercalifragilisticexpialidociousness!\nA new line.";
    double x = 20;
    for (const Vec2 align : {anchor::LEFT_TOP, anchor::CENTER_TOP, anchor::RIGHT_TOP}) {
        const auto label = text(root, story, x, 310, {.size = 18});
        label->setWrap(250);
        label->setTextAlign(align);
        // The label hangs from 310 while the layer stands on its lower edge, hence 310 less the
        // label's height.
        const auto back = put(root, make<ColorLayer>(Color{60, 70, 100, 255}, label->size()), x,
                              310 - label->height());
        back->setZ(-1);
        x += 270;
    }
    // The loop has left x at 20 + 3 * 270 = 830, the column of the remaining samples.
    const auto boxed = text(root, "In the middle\nof a box", x, 310, {.size = 18});
    boxed->setBox({200, 100});
    boxed->setTextAlign(anchor::CENTER);
    // The box is 100 high and hangs from 310, so its lower edge is at 210.
    put(root, make<ColorLayer>(Color{60, 70, 100, 255}, boxed->size()), x, 210)->setZ(-1);
    const auto trimmed = text(root, "Trimmed Ågy", x, 190, {.size = 28});
    trimmed->setTrim(true);
    put(root, make<ColorLayer>(Color{60, 70, 100, 255}, trimmed->size()), x, 162)->setZ(-1);
    const auto high = text(root, "Line height\nof thirty", x, 140, {.size = 14});
    high->setLineHeight(30);
    // Two lines of thirty below 140 end at 80.
    put(root, make<ColorLayer>(Color{60, 70, 100, 255}, high->size()), x, 80)->setZ(-1);

    caption(root, "scaled 1.5, turned", 20, 90);
    text(root, "Scaled text", 20, 70, {.size = 20})->setScale(1.5);
    text(root, "Turned text", 250, 70, {.size = 20})->setRotation(10);
});

}  // namespace

}  // namespace gallery
