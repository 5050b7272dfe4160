/*
 * Draws a gallery page with the small marks and bubbles of the game, to be judged by eye. The page
 * calls useGame() first, then fills four areas of the root: badges on buttons, decorations on
 * icons, speech bubbles with a shaking figure, and a call-out. Positions are fixed numbers, chosen
 * so that the areas don't share a place, so moving one means looking at its neighbours.
 */
#include "app/components/Marks.h"
#include "app/components/ReminderRender.h"
#include "app/components/Shaker.h"
#include "app/components/figures/BubbleDialog.h"
#include "app/components/figures/Bubbles.h"
#include "app/extension/Ex.h"
#include "app/extension/mvc/Controller.h"
#include "app/manager/CallOut.h"
#include "app/module/common/Options.h"
#include "engine/anim/FlipBook.h"
#include "engine/anim/Skeleton.h"
#include "engine/text/DigitStrip.h"
#include "tests/app/gallery/GameServices.h"
#include "tests/gallery/Gallery.h"

using namespace game;

namespace gallery {

namespace {

void badges(Node& root) {
    caption(root, "badges: point, shake, lock, arrow, exchange, card, chest, task, ruin; several",
            20, 630);
    double x = 90;
    // Walks the enum by number, so the badges need consecutive values from POINT to RUIN. With the
    // nine of the caption, x runs from 90 to 1034 in steps of 118.
    for (int badge = int(Badge::POINT); badge <= int(Badge::RUIN); ++badge, x += 118)
        ReminderRender::of(*ex::button(op().img("Common/btn/common_btn_11.png")
                                           .scale9Enabled(true)
                                           .size(100, 70)
                                           .pos(x, 560)
                                           .to(root)))
            .check(Badge(badge));
    const auto button = ex::button2(op().str("Chapter 3").pos(110, 455).to(root));
    // A list of badges goes to one button, to show how several are handled together.
    ReminderRender::of(*button).check({Badge::CHEST, Badge::TASK, Badge::RUIN});
}

void decorations(Node& root) {
    caption(root, "decorations of icons", 260, 510);
    const auto icon = [&](double x) {
        return ex::sprite(
            op().img("View/Common/other/common_item_icon_bg_3.png").pos(x, 445).to(root));
    };
    component::addPoint(*icon(310));
    component::addPlus(*icon(430));
    const auto equipment = icon(550);
    // The three marks go onto the same icon, so the picture also shows whether they get in each
    // other's way.
    for (const Badge badge : {Badge::ARROW, Badge::EXCHANGE, Badge::CARD})
        component::addEquipIcon(*equipment, badge);
    const auto skill = icon(670);
    ex::set(*component::createSkillSide(), op().pos(50, 50).to(skill));
    ex::set(*component::createSkillWord(), op().pos(0, 0).to(skill));
    ex::set(*component::createPow(), op().str(48210).pos(750, 445).to(root));
    ex::set(*component::createLeaderIcon(), op().pos(870, 445).to(root));
    ex::set(*component::craeteReinIcon(), op().pos(930, 445).to(root));
}

void bubbles(Node& root) {
    caption(root, "bubbles to both sides, long and short; emotions; a shaking figure", 20, 350);
    const char* const texts[] = {"Hm.",
                                 "The [c=#C0392B]harbour[c=#] is closed until the fog has gone, "
                                 "says the old man at the pier."};
    double x = 20;
    for (const Facing side : {Facing::RIGHT, Facing::LEFT})
        for (const char* text : texts) {
            const auto bubble =
                make<BubbleDialog>(BubbleDialog::Options{.msg = text, .dir = side, .clear = 1000});
            // Comparing pointers is enough here, since text is copied from the array itself. The
            // widths are those that the layout sets aside for the short and the long text.
            const double width = text == texts[0] ? 140 : 320;
            // A bubble that faces left is placed by the right end of its space, one that faces
            // right by the left end. The spaces begin at 20, 170, 500 and 650, which leaves the
            // figure at 1060 free.
            put(root, bubble, side == Facing::LEFT ? x + width : x, 160);
            x += width + 10;
        }
    const auto figure = ex::skeleton(op().pos(1060, 40).to(root), "HARM");
    auto& smile = figure->attach<ISmileBubble>();
    smile.setSmileBubbleBody(*figure, {100, 100});
    smile.showSmileBubble({.smile = 2, .loop = 1000});
    // The shaking goes on after this function has returned, so the shaker must outlive it.
    static Shaker shaker;
    shaker.shake(figure, {.time = 1000});
}

void callOut(Node& root) {
    caption(root, "a call-out", 970, 510);
    const auto coin = ex::sprite(op().img("Icon/Item/161020008.png").pos(1020, 445).to(root));
    // The coin keeps this function as its press handler, so it holds a plain pointer; a shared one
    // would make the coin own itself and never be freed.
    const auto show = [coin = coin.get()] {
        ex::CallOut::show(*coin, "OrunTip", {.size = Size{200, 40}}, ex::CallOut::DOWN);
    };
    const auto hide = [] { ex::CallOut::hide("OrunTip"); };
    ex::set(*coin, op().touchable(true).onPress(show, hide));
    // Shown at once, so that the page has the call-out without a press.
    show();
    // The call-out is known by its name and not held by the page, so leaving the page has to hide
    // it.
    root.onLeft(hide);
}

const Page EFFECTS("marks and bubbles", [](Node& root) {
    useGame();
    badges(root);
    decorations(root);
    bubbles(root);
    callOut(root);
});

}  // namespace

}  // namespace gallery
