/*
 * Shows the list widgets with made-up content: a long table, a sideways one, tabs and a carousel.
 * The two tables share a pattern: make builds an item without its content, and fill writes what
 * belongs to an index into it. The tabs likewise take functions that build each item and each
 * page. The code reads nothing from ixo, so the page does not call useGame.
 */
#include "app/components/CoverRotater.h"
#include "app/extension/Ex.h"
#include "app/extension/ui/TabNode.h"
#include "app/extension/ui/TableNode.h"
#include "engine/ui/Panel.h"
#include "tests/gallery/Gallery.h"

using namespace game;

namespace gallery {

namespace {

constexpr Color INK{90, 60, 40, 255};

// Builds a row with an empty title. The name "title" is the link to the table's fill function,
// which looks the label up by it, so both must change together.
NodePtr mailRow() {
    const auto row = ex::layout(op().size(420, 84));
    ex::sprite(op().img("Common/bg/common_bg_row.png")
                   .scale9Enabled(true)
                   .size(416, 80)
                   .pos(210, 42)
                   .to(row));
    ex::sprite(op().img("Icon/Item/161020008.png").scale(0.6).pos(46, 42).to(row));
    ex::label(
        op().name("title").fontSize(20).strColor(INK).anchor(LEFT_CENTER).pos(90, 42).to(row));
    ex::button3(op().str("Take").size(100, 44).pos(350, 42).to(row));
    return row;
}

void table(Node& root) {
    caption(root, "200 rows, reloaded at row 100; arrows where there is more", 20, 630);
    const auto panel = ex::layout(op().size(430, 420).pos(20, 150).to(root));
    // The row height of 84 repeats the height of mailRow's layout; the panel of 420 shows exactly
    // five rows.
    const auto list = ex::table({.count = [] { return 200; },
                                 .size = {0, 84},
                                 .make = mailRow,
                                 .fill =
                                     [](Panel& row, int i) {
                                         // Only the title differs between rows. It is replaced as
                                         // a whole, so a row that is filled again keeps nothing of
                                         // its former index.
                                         ex::set(*row.find<Label>("title"),
                                                 op().str("Letter " + std::to_string(i)));
                                     },
                                 .arrow = "View/Common/img/common_img_arrow_4.png",
                                 .slider = "View/Common/pcs/table_slider_bar.png",
                                 .sliderBg = "View/Common/pcs/table_slider_bg.png"},
                                op().to(panel));
    // The focus is set before the reload, so that the reload happens at row 100 and not at the
    // top.
    list->table().focus(100);
    list->reloadData(true);
}

void rewardLists(Node& root) {
    caption(root, "sideways", 480, 630);
    // Items are 90 wide in a view of 560, so six fit and part of a seventh shows that the list
    // goes on.
    ex::table({.count = [] { return 30; },
               .size = {90, 0},
               .make = [] { return ex::sprite(op().scale(0.8)); },
               .fill =
                   [](Sprite& icon, int i) {
                       // Every third icon, from index 0 on, gets the second picture: 0, 3 and 6,
                       // while 1, 2, 4 and 5 get the first.
                       ex::set(icon, op().img(i % 3 ? "Icon/Item/171300003.png"
                                                    : "Icon/Item/161020008.png"));
                   },
               .dir = Direction::Horizontal,
               .arrow = "View/Common/btn/common_btn_arrow2.png"},
              op().size(560, 90).pos(520, 510).to(root))
        ->table()
        .focus(3);
}

void tabs(Node& root) {
    caption(root, "tabs", 480, 480);
    // The one place that decides how a tab looks in either state. The functions below capture it
    // by value, because they are still called after tabs() has returned.
    const auto look = [](Node& item, bool selected) {
        ex::set(item, op().img(selected ? "Common/btn/common_btn_tab.png"
                                        : "Common/btn/common_btn_tab_gray.png"));
    };
    ex::tab({.tabs = {"Strengthen", "Cards", "Destiny"},
             .spaceForTab = [](const std::string&) { return 135; },
             .tabItemForTab =
                 [look](const std::string& tab, Size size) {
                     // The button takes no touches itself, which leaves the choice of a tab to the
                     // tab node. It starts with the unselected look; onConfirmSelected gives the
                     // chosen one the other picture.
                     const auto item =
                         ex::button(op().size(size).scale9Enabled(true).str(tab).touchable(false));
                     look(*item, false);
                     return item;
                 },
             .tabContentForTab =
                 [](const std::string& tab, Size size) {
                     const auto page = ex::layout(op().size(size).bgColor({250, 240, 220, 255}));
                     ex::label(op().str("What " + tab + " is about")
                                   .strColor(INK)
                                   .pos(size.width / 2, size.height / 2)
                                   .anchor(CENTER)
                                   .to(page));
                     return page;
                 },
             .tabSize = 44,
             .onConfirmSelected = [look](const std::string&, Node* item) { look(*item, true); }},
            op().size(600, 160).pos(480, 300).to(root));
}

void carousel(Node& root) {
    caption(root, "carousel", 480, 280);
    const auto panel = ex::layout(op().size(640, 260).pos(480, 10).to(root));
    const auto ring = ex::node(op().pos(320, 140).to(panel));
    // Bare pointers for the rotater. The cards belong to ring, and ring to the panel that also
    // carries the rotater, so they live and go together.
    std::vector<Node*> cards;
    for (int i = 0; i < 7; ++i) {
        // Cards get no position here, since setting them around the ring is left to the rotater.
        const auto card = ex::sprite(
            op().img("Common/bg/common_bg_dialog.png").scale9Enabled(true).size(140, 160).to(ring));
        ex::label(op().str(i + 1).fontSize(50).pos(70, 80).to(card), "LABEL_TITLE");
        // A black copy of the card's own picture, with the same size and centre. It is added last
        // and so lies over the number as well.
        ex::sprite(op().name("maskImage")
                       .img("Common/bg/common_bg_dialog.png")
                       .scale9Enabled(true)
                       .size(140, 160)
                       .pos(70, 80)
                       .color(BLACK)
                       .to(card));
        cards.push_back(card.get());
    }
    auto& rotater = panel->attach<CoverRotater>();
    // With a ring centre at 320 and a radius of 240, a card of width 140 at its full size reaches
    // 320 + 240 + 70 = 630, just inside the panel's 640.
    rotater.setCoverParams(
        {.touch_panel = panel.get(), .center_items = cards, .h_radius = 240, .v_radius = 40});
}

const Page LISTS("lists", [](Node& root) {
    table(root);
    rewardLists(root);
    tabs(root);
    carousel(root);
});

}  // namespace

}  // namespace gallery
