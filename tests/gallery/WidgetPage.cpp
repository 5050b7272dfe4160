/*
 * Fills a gallery page with buttons, check boxes, sliders, bars and text fields, each in several
 * states. The small makers at the top build a widget, dress it in generated pictures and return
 * it, so that the section functions need to set only what makes a sample differ. The sections
 * share nothing but the root and keep to fixed places of their own, so they could run in another
 * order, but moving one means checking its neighbours' coordinates.
 */
#include "engine/ui/Bar.h"
#include "engine/ui/CheckBox.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TextField.h"
#include "tests/gallery/Gallery.h"

namespace gallery {

namespace {

constexpr Color STEEL{60, 120, 210, 255}, DARK{40, 60, 110, 255}, ASH{110, 110, 110, 255};

// Gives the look that all the samples share; callers change the returned button. At 150 wide and
// 170 apart, neighbours in the row keep a gap of 20.
std::shared_ptr<Button> button(Node& root, const std::string& title, double x, double y) {
    const auto button = put(root, make<Button>(), x, y);
    button->setPicture(plate(STEEL));
    button->setPressedPicture(plate(DARK));
    button->setSlice();
    button->forceSize({150, 56});
    button->setTitle(title);
    return button;
}

Picture tick(Color color) {
    return picture(30, 30, [=](int x, int y) {
        // Two slopes meet at x = 12, where both give y = 24. The difference in y is divided by
        // about the root of two, which makes it the distance from a line at 45 degrees.
        const double line = std::abs(y - (x < 12 ? 12.0 + x : 36.0 - x)) / 1.4;
        // Cuts off the ends of both strokes: only columns 5 to 26 are painted.
        const bool inside = x > 4 && x < 27;
        return Color{color.r, color.g, color.b,
                     uint8_t(inside ? 255 * std::clamp(3.0 - line, 0.0, 1.0) : 0)};
    });
}

std::shared_ptr<CheckBox> check(Node& root, bool selected, double x) {
    const auto box = put(root, make<CheckBox>(), x, 420);
    box->setPicture(plate({200, 200, 190, 255}, 40));
    box->setMark(tick({30, 120, 40, 255}));
    box->setSelected(selected);
    return box;
}

std::shared_ptr<TextField> field(Node& root, const std::string& text, double x, double y) {
    const auto field = put(root, make<TextField>(Size{240, 40}), x, y);
    // The field is placed by its middle and the layer by its corner, so the layer moves by half of
    // 240 by 40. The field draws no ground of its own here; z -1 keeps this one behind it.
    put(root, make<ColorLayer>(Color{60, 70, 100, 255}, Size{240, 40}), x - 120, y - 20)->setZ(-1);
    field->setPlaceholder("Your name 你的名字");
    field->setText(text);
    return field;
}

void buttons(Node& root) {
    caption(root, "buttons: plain, highlighted, not bright, with a disabled picture, grey", 20,
            630);
    button(root, "Start", 110, 570);
    button(root, "Pressed", 280, 570)->setHighlighted(true);
    button(root, "Dimmed", 450, 570)->setBright(false);
    const auto disabled = button(root, "Disabled", 620, 570);
    // Unlike "Dimmed", which is made not bright without a picture for that state, this one is
    // given its own.
    disabled->setDisabledPicture(plate(ASH));
    disabled->setBright(false);
    button(root, "Grey", 790, 570)->setEffect(Effect::Grey);
    const auto fancy = button(root, "确定 ตกลง", 960, 570);
    fancy->title().setOutline({120, 40, 20, 255}, 2);
    fancy->title().setFontSize(26);
}

void checkBoxes(Node& root) {
    caption(root, "check boxes", 20, 470);
    check(root, false, 50);
    check(root, true, 110);
    check(root, true, 170)->setBright(false);
    check(root, true, 240)->forceSize({60, 60});
}

void sliders(Node& root) {
    caption(root, "sliders", 20, 360);
    double y = 320;
    // Three rows, 50 apart: y is 320, 270 and 220.
    for (const double percent : {0.0, 40.0, 100.0}) {
        const auto slider = put(root, make<Slider>(), 190, y);
        slider->setPicture(plate({70, 75, 90, 255}, 12));
        slider->setFillPicture(plate({230, 170, 50, 255}, 12));
        slider->setThumb(ball({230, 230, 240, 255}, 32));
        slider->setSlice();
        slider->forceSize({300, 32});
        slider->setPercent(percent);
        y -= 50;
    }
}

void bars(Node& root) {
    caption(root, "bars: growing from each side, a back that stands out, a nine-slice", 20, 170);
    using From = Progress::From;
    double x = 90;
    for (const From from : {From::Left, From::Right, From::Top, From::Bottom}) {
        const auto bar = put(root, make<Bar>(), x, 95);
        bar->setPicture(ball({90, 200, 90, 255}, 80));
        // Larger than the picture, 96 against 80, so that the back shows around it.
        bar->setBack(ball({70, 70, 90, 255}, 96));
        bar->setFrom(from);
        bar->setPercent(65);
        x += 110;
    }
    // After four bars x is 90 + 4 * 110 = 530, which puts this one at 680.
    const auto loading = put(root, make<Bar>(), x + 150, 95);
    loading->setPicture(plate({230, 120, 60, 255}, 24));
    loading->setBack(plate({50, 55, 70, 255}, 32));
    loading->setSlice();
    loading->forceSize({400, 24});
    loading->setPercent(40);
}

void textFields(Node& root) {
    caption(root,
            "text fields: empty, filled, password, too long, being edited, with several lines", 500,
            470);
    field(root, "", 640, 420);
    field(root, "Mira", 900, 420);
    field(root, "secret", 640, 360)->setMask("*");
    field(root, "A name that is much too long for its field", 900, 360);
    field(root, "Typing a long story that goes on", 640, 300)->focus();
    const auto letter = put(root, make<TextField>(Size{240, 90}), 900, 280);
    // The corner of a field of 240 by 90 whose middle is at 900, 280: 900 - 120 and 280 - 45.
    put(root, make<ColorLayer>(Color{60, 70, 100, 255}, letter->size()), 780, 235)->setZ(-1);
    // Wraps at the field's own width, so that lines break where the ground behind them ends.
    letter->label().setWrap(240);
    letter->label().setTextAlign(anchor::LEFT_TOP);
    letter->setPlaceholder("Several lines, in the style of the text that will replace them");
}

const Page WIDGETS("widgets", [](Node& root) {
    buttons(root);
    checkBoxes(root);
    sliders(root);
    bars(root);
    textFields(root);
});

}  // namespace

}  // namespace gallery
