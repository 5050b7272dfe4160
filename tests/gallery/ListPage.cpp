/*
 * Shows the scrolling views on one page: lists, a table, a map that scrolls both ways and a pager.
 * All are filled with the same coloured cards, and contents larger than their view are moved to a
 * chosen place, so that one still picture shows scrolling at work. Contents go in before the view
 * is scrolled, as the target depends on their extent.
 */
#include "engine/ui/ListView.h"
#include "engine/ui/PageView.h"
#include "engine/ui/TableView.h"
#include "tests/gallery/Gallery.h"

namespace gallery {

namespace {

Color shade(int i) {
    // The remainders bound the channels, so the sums fit a byte: red runs from 60 to 199. For 4 it
    // is 148 % 140 + 60 = 68.
    return {uint8_t(60 + i * 37 % 140), uint8_t(80 + i * 61 % 120), uint8_t(110 + i * 23 % 120),
            255};
}

NodePtr card(const std::string& text, Size size, Color color) {
    const auto card = make<Panel>(size);
    card->setFill(color);
    const auto label = make<Label>(text, TextStyle{.size = 18});
    label->setPosition(size.width / 2, size.height / 2);
    card->add(label);
    return card;
}

template <class View>
std::shared_ptr<View> view(Node& root, Direction direction, const Rect& place) {
    const auto view =
        put(root, make<View>(direction, Size{place.width, place.height}), place.x, place.y);
    view->setFill({20, 22, 30, 255});
    return view;
}

const Page LISTS("lists", [](Node& root) {
    caption(root, "list with items of their own sizes", 20, 630);
    const auto list = view<ListView>(root, Direction::Vertical, {20, 340, 220, 270});
    list->setGap(6);
    for (int i = 0; i < 12; ++i)
        list->append(card("item " + std::to_string(i), {220, 40.0 + i % 3 * 20}, shade(i)));

    caption(root, "list without clip", 270, 630);
    const auto open = view<ListView>(root, Direction::Vertical, {270, 440, 220, 170});
    // Five cards of 50 need 250 in a view of 170, so the rest should show outside it.
    open->setClip(false);
    for (int i = 0; i < 5; ++i)
        open->append(card("item " + std::to_string(i), {220, 50}, shade(i)));

    caption(root, "table of 10,000 rows, in its middle", 520, 630);
    const auto table = view<TableView>(root, Direction::Vertical, {520, 340, 260, 270});
    // Even rows are 34 high and odd ones 50. Size and cell must agree on that parity; the card is
    // 2 lower than its row, which leaves a gap.
    table->setSource(
        {.count = [] { return 10'000; },
         .size =
             [](int i) {
                 return Size{260, i % 2 ? 50.0 : 34.0};
             },
         .cell =
             [](int i) {
                 return card("row " + std::to_string(i), {256, i % 2 ? 48.0 : 32.0}, shade(i));
             }});
    table->scrollToPercent({0, 50});

    caption(root, "map for both directions, in its middle", 810, 630);
    const auto map = view<ScrollView>(root, Direction::Both, {810, 340, 300, 270});
    for (int i = 0; i < 36; ++i) {
        const NodePtr tile = card(std::to_string(i), {98, 98}, shade(i));
        // Six tiles to a row, 100 apart and 98 wide: tile 7 sits at (100, 100).
        tile->setPosition(i % 6 * 100, i / 6 * 100);
        map->add(tile);
    }
    map->scrollToPercent({50, 50});

    caption(root, "row, turned to its end", 20, 310);
    const auto row = view<ListView>(root, Direction::Horizontal, {20, 190, 500, 100});
    row->setGap(10);
    for (int i = 0; i < 10; ++i) row->append(card(std::to_string(i), {90, 80}, shade(i)));
    row->scrollToEnd();

    caption(root, "pages, half way to the second", 560, 310);
    const auto pages = view<PageView>(root, Direction::Horizontal, {560, 90, 400, 200});
    for (int i = 0; i < 3; ++i)
        pages->addPage(card("page " + std::to_string(i), {400, 200}, shade(i + 4)));
    // Half of a page's width of 400.
    pages->scrollTo({-200, 0});
});

}  // namespace

}  // namespace gallery
