/*
 * Shows the bag and its dialogs in states that differ in layout: empty, full, long names, and
 * enough or too few pieces. The shots use the same helpers and item ids as the bag's tests, so a
 * change to those alters both.
 */
#include "app/module/goods/bag/Things.h"
#include "tests/shots/Shot.h"

namespace game::bag {
namespace {

struct BagShot : WithBag<Shot> {
    // Adds a raised hat and a raised card to the rich bag, then clears away the offer of valuables
    // if it came up, since it would cover the cells that a shot goes on to choose.
    void openFull() {
        enterRich([](server::Role& role) {
            pack(role, {.id = HAT, .level = 12, .star = 7});
            addCard(role, CARD, 3);
        });
        open(BAG);
        if (shows(BAG_SALE_VALUABLE)) tap("closeButton");
        wait(0.5s);
    }
};

SHOT_F(BagShot, Bag, empty) {
    enterWith({});
    open(BAG);
}
SHOT_F(BagShot, Bag, full) { openFull(); }
SHOT_F(BagShot, Bag, box) {
    openFull();
    choose(CRATE);
}
SHOT_F(BagShot, Bag, longName) {
    enterWith({{164600006, 12345}});
    open(BAG);
    choose(164600006);
}
SHOT_F(BagShot, Bag, equipment) {
    openFull();
    tap("tab_3");
    choose(HAT);
}
SHOT_F(BagShot, Bag, card) {
    openFull();
    tap("tab_4");
    choose(CARD);
}

SHOT_F(BagShot, BagSaleAdjust, selling) {
    enterWith({});
    // The dialog is opened straight from its options, so it shows 150 pieces although the bag is
    // empty.
    open(BAG_SALE_ADJUST, {.itemData = {164600006, 150}});
    tap("btn_max");
}
SHOT_F(BagShot, BagSaleAdjust, spending) {
    enterWith({{PURSE, 12}});
    useFromBag(PURSE);
}
SHOT_F(BagShot, BagSaleValuable, few) {
    enterWith({{VALUABLE, 3}, {VALUABLE + 1, 12}, {163010026, 1}});
    open(BAG);
    wait(1s);
}
SHOT_F(BagShot, BagUseSelector, chosen) {
    enterWith({{CRATE, 150}});
    useFromBag(CRATE);
    tap(node("BagUseSelector.cell_2").get("check"));
}
SHOT_F(BagShot, ItemSelector, chosen) {
    enterWith({{WEAPON_CHEST, 30}});
    useFromBag(WEAPON_CHEST);
    tap("ItemSelector.cell_2");
}
SHOT_F(BagShot, ItemSelector, onlyShown) {
    enterWith({});
    // The chest isn't in the bag here, so its contents can be looked at but not taken.
    open(ITEM_SELECTOR, {.itemData = {SPARK_CHEST, 1}});
}
SHOT_F(BagShot, BagFragMerge, enough) {
    enterWith({{CARD_PIECE, 120}});
    useFromBag(CARD_PIECE);
}
SHOT_F(BagShot, BagFragMerge, tooFew) {
    enterWith({{CARD_PIECE, 7}});
    useFromBag(CARD_PIECE);
}

}  // namespace
}  // namespace game::bag
