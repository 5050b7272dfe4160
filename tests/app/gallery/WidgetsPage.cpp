/*
 * Shows the basic widgets from ex: buttons, labels in each preset, pictures, a progress bar and
 * skeleton figures. Each section builds its nodes from an op() chain that ends in to(root), so
 * drawing order follows the order of the calls. The code uses no game tables or player, and so
 * there is no call to useGame.
 */
#include "app/extension/Ex.h"
#include "engine/anim/Skeleton.h"
#include "engine/draw/Progress.h"
#include "engine/text/DigitStrip.h"
#include "tests/gallery/Gallery.h"

using namespace game;

namespace gallery {

namespace {

void buttons(Node& root) {
    caption(root,
            "buttons: usual, low, of any picture, dimmed, switched off; an icon with a long press",
            20, 630);
    ex::button2(op().str("Strengthen").pos(110, 575).to(root));
    ex::button3(op().str("Details").pos(290, 575).to(root));
    ex::button(
        op().img("Common/btn/common_btn_2.png").str("Buy").fontSize(24).pos(470, 575).to(root));
    // Two kinds of grey: this one is only drawn dimmed, while ex::gray below is applied to a
    // finished button and switches it off.
    ex::button2(op().str("Dimmed").gray(true).pos(660, 575).to(root));
    ex::gray(*ex::button2(op().str("Off").pos(840, 575).to(root)), true);
    // Both handlers of the icon copy this pointer and write here, which shows whether a touch
    // counted as a tap or as a long press.
    const auto told = ex::label(op().str("0 presses").pos(1040, 540).to(root));
    ex::sprite(op().img("Icon/Item/161020008.png")
                   .pos(1040, 590)
                   .touchable(true)
                   .onClick([=] { ex::set(*told, op().str("a tap")); })
                   .onPress([=] { ex::set(*told, op().str("held")); })
                   .to(root));
}

void presets(Node& root) {
    caption(root, "labels with each preset", 20, 500);
    double y = 465;
    // Seven presets, 42 apart, run from 465 down to 213 and stay clear of the caption at 165.
    for (const char* preset : {"LABEL_TEXT", "LABEL_BUTTON", "LABEL_TEXT_BOLD", "LABEL_TITLE",
                               "LABEL_MAP", "LABEL_EXPBAR", "LABEL_DEFAULT"}) {
        ex::label(op().str(preset).fontSize(22).anchor(LEFT_CENTER).pos(20, y).to(root), preset);
        // Mixes Latin, Chinese and Thai, so a preset whose font lacks a script shows it here.
        ex::label(op().str("Lantern 灯笼 โคม").anchor(LEFT_CENTER).pos(280, y).to(root), preset);
        y -= 42;
    }
    caption(root, "digits", 20, 165);
    ex::cmlabel(op().str(1234567890).pos(125, 125).to(root), "CMLABEL_RANK_POW");
}

void pictures(Node& root) {
    caption(root, "pictures: plain, stretched, mirrored, grey; a bar at 60 percent", 640, 500);
    const char* const sword = "Icon/Item/171300003.png";
    // The stretched panel comes first so that the pictures lie over it. It spans 640 to 1100, and
    // they stand between 695 and 1015.
    ex::sprite(op().img("Common/bg/common_bg_dialog.png")
                   .scale9Enabled(true)
                   .size(460, 130)
                   .pos(870, 410)
                   .to(root));
    ex::sprite(op().img(sword).pos(695, 410).to(root));
    ex::sprite(op().img(sword).flipX(true).pos(795, 410).to(root));
    ex::sprite(op().img(sword).effect(Effect::Grey).pos(895, 410).to(root));
    ex::process(
        op().img("Common/btn/common_btn_1.png").percent(60).pos(1015, 410).scale(0.8).to(root));

    caption(root, "figures", 640, 330);
    ex::skeleton(op().pos(760, 120).to(root), "HARM");
    ex::skeleton(op().pos(960, 120).scale(1).to(root), "HELP_CIKE");
}

const Page WIDGETS("widgets", [](Node& root) {
    buttons(root);
    presets(root);
    pictures(root);
});

}  // namespace

}  // namespace gallery
