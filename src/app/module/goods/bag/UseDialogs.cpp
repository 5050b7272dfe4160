/*
 * Runs three popups that spend a bag entry: boxes opened for one of several sets, an item turned
 * into one of its contents, and fragments merged into a card. The first two share a pattern: a tap
 * stores the choice in chosen_, where 0 means none yet, the list is redrawn to move the mark, and
 * the button sends choice and amount through useWithChoice. The box popup then counts down its own
 * copy, left_, and stays open until that is used up. The fragment popup keeps no state and reads
 * the holdings anew at each redraw.
 */
#include "app/module/goods/bag/UseDialogs.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/common/Options.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/goods/RewardGrid.h"
#include "app/module/goods/bag/BagEntries.h"
#include "app/module/goods/bag/BagRequests.h"
#include "app/module/goods/equip/EquipRequests.h"

namespace game::bag {

using namespace engine;
using namespace common;

namespace {

constexpr Color ENOUGH{0, 128, 0}, TOO_FEW{255, 0, 0};
constexpr const char* MORE_BELOW = "View/Common/img/common_img_arrow.png";

/// The words with which the names of all things begin: "Thistle" of Thistle Wick and Thistle Oil.
std::string sharedName(const std::vector<int64_t>& items) {
    // Starts with the whole first name and cuts words off its end until it begins every name.
    // "Thistle Wick" fails against "Thistle Oil", is cut at its last blank to "Thistle", and then
    // fits. No items, or no common first word, give an empty string; a single item gives its full
    // name.
    std::string shared = items.empty() ? "" : itemName(items.front());
    // The blank added to both sides makes whole words match: without it "Iron" would pass as the
    // beginning of "Ironwood Bow". Each pass shortens the string, so the loop ends at the latest
    // when it is empty.
    for (const int64_t id : items)
        while (!shared.empty() && !(itemName(id) + ' ').starts_with(shared + ' ')) {
            const size_t blank = shared.rfind(' ');
            shared.resize(blank == shared.npos ? 0 : blank);
        }
    return shared;
}

}  // namespace

// ---- a box of sets -----------------------------------------------------------------------------

void UseSelectorController::viewDidLoad() {
    amount_ = &stepperIn(view().get("stepper"));
    list_ = &listIn<BoxChoice>(view().get("list"), {.layout = "View/BagUI/UseSelectorRow.csb",
                                                    .empty = ixo.text("bag.no_sets"),
                                                    .arrow = MORE_BELOW});
    list_->fill = [this](View& row, const BoxChoice& choice, int) { fillRow(row, choice); };
    list_->tapped = [this](const BoxChoice& choice, int) { choose(choice.index); };
    view().click("btn_ok", [this] { useBoxes(); });
}

void UseSelectorController::init() {
    left_ = arguments(BAG_USE_SELECTOR).itemData;
    chosen_ = 0;
    // Empties the list through show first, because the update in redraw() is the call that keeps
    // the scroll place, and a newly opened popup should start at the top.
    list_->show({});
    redraw();
    // Done here and not in redraw(), which also runs after boxes were used. It has to follow
    // redraw(), which sets the range that most() reports.
    amount_->setAmount(amount_->most());
}

void UseSelectorController::redraw() {
    showEntryHead(view(), left_);
    amount_->setRange(std::min(left_.num, MOST_USED_AT_ONCE));
    std::vector<BoxChoice> choices;
    // An id without a box row leaves the choices empty, and the list then shows its "no sets"
    // text.
    if (const auto* box = ixo.data->find<Show_BoxRow>(left_.id))
        choices = boxChoices(*box, ixo.user->leader.level);
    // The choice survives a redraw as long as its index is still offered, so more boxes can be
    // opened for the same set. Otherwise it falls back to 0 and the player has to choose again.
    if (!std::ranges::count(choices, chosen_, &BoxChoice::index)) chosen_ = 0;
    list_->update(std::move(choices));
}

void UseSelectorController::fillRow(View& row, const BoxChoice& choice) {
    rewardsIn(row.get("items"), iconsOf(choice.band->items),
              {.scale = 0.8, .align = anchor::LEFT_CENTER});
    row.get<Label>("name").setText(sharedName(choice.band->items));
    row.get("chosen").setVisible(choice.index == chosen_);
    // The handler copies the index, since the choice is a reference into a list that redraw()
    // replaces.
    ex::set(row.get("check"),
            op().selected(choice.index == chosen_).onCheck([this, index = choice.index] {
                choose(index);
            }));
}

void UseSelectorController::choose(int index) {
    chosen_ = index;
    list_->redraw();
}

void UseSelectorController::useBoxes() {
    if (chosen_ == 0) return ixo.game->showTip(ixo.text("bag.choose_row_first"));
    // The amount is fixed before the request, as the stepper may have moved by the time the
    // callback runs. With 12 left and a count of 10, the callback leaves 2 and redraws; with 10
    // left it closes the popup.
    const int64_t count = amount_->amount();
    useWithChoice({left_.id, count}, chosen_, weakly(this, [this, count] {
                      left_.num -= count;
                      left_.num <= 0 ? close() : redraw();
                  }));
}

// ---- one of several things ---------------------------------------------------------------------

void ItemSelector::viewDidLoad() {
    amount_ = &stepperIn(view().get("stepper"));
    list_ = &listIn<ItemCount>(
        view().get("list"),
        {.layout = "View/BagUI/ItemSelectorCell.csb", .columns = 3, .arrow = MORE_BELOW});
    // List positions start at 0, places at 1, so that 0 stays free for "nothing chosen".
    list_->fill = [this](View& cell, const ItemCount& thing, int index) {
        fillCell(cell, thing, index + 1);
    };
    view().click("btn_ok", [this] { useItems(); });
}

void ItemSelector::init() {
    const auto& [entry, use] = arguments(ITEM_SELECTOR);
    // Null for an entry that isn't an item; the list below is then empty.
    const ItemRow* item = configOf(entry).item;
    chosen_ = 0;
    view().get<Label>("hint").setText(ixo.text(use ? "bag.choose_one" : "bag.one_is_inside"));
    view().get("btn_ok").setVisible(use);
    view().get("stepper").setVisible(use);
    view().get("contents").setY(use ? 0 : -36);  // in the middle, with nothing below
    amount_->setRange(use ? std::min(entry.num, mostUsedAtOnce(entry.id)) : 1, 1);
    list_->show(item ? item->FUNCTION.contents : std::vector<ItemCount>());
}

void ItemSelector::fillCell(View& cell, const ItemCount& thing, int place) {
    BaseIcon& icon = rewardIconIn(cell.get("icon"), {.data = iconOf(thing)});
    cell.get<Label>("name").setText(itemName(icon.record().id));
    cell.get("chosen").setVisible(place == chosen_);
    // Cells are filled again at each redraw, so the old handlers must go first or one tap would
    // run several of them.
    cell.clicks().unregist(cell);
    cell.clicks().addClick(cell, [this, place] {
        if (!arguments(ITEM_SELECTOR).use) return;
        chosen_ = place;
        // Waits a frame because the redraw refills this very cell and would unregister the handler
        // that is still running.
        nextFrame("mark", [this] { list_->redraw(); });
    });
    cell.clicks().addLongPress(cell,
                               [&icon](bool held) { held ? icon.showTip() : icon.hideTip(); });
}

void ItemSelector::useItems() {
    if (chosen_ == 0) return ixo.game->showTip(ixo.text("bag.choose_one_first"));
    useWithChoice({arguments(ITEM_SELECTOR).itemData.id, amount_->amount()}, chosen_,
                  weakly(this, [this] { close(); }));
}

// ---- cards from fragments ----------------------------------------------------------------------

void BagFragMergeUIController::viewDidLoad() {
    view().click("btn_merge", [this] { equip::ask::mergeCard(fragment()); });
    view().click("btn_drop", [this] { ixo.game->openUI(DROP_DETAIL, {iconOf(fragment())}); });
    // The popup stays open after a merge; a change in the holdings brings the new count on screen.
    watchHoldings(view(), [this] { redraw(); });
}

void BagFragMergeUIController::redraw() {
    const auto* item = ixo.data->find<ItemRow>(fragment());
    const auto* card = item ? ixo.data->find<CardRow>(item->C_ID) : nullptr;
    // An unknown item or card closes the popup, but a frame later, because init() calls this while
    // the screen is still being set up.
    if (!card) return nextFrame("close", [this] { close(); });
    const int64_t has = held(item->ID);
    itemIconIn(view().get("icon"), {.data = iconOf(item->ID)});
    itemIconIn(view().get("card"), {.data = iconOf(card->ID), .enableTipOnScreen = true});
    view().get<Label>("name").setText(itemName(item->ID));
    view().get<Label>("hint").setText(
        ixo.text("bag.pieces_needed", card->Fragment, itemName(card->ID)));
    Label &holding = view().get<Label>("has"), &needs = view().get<Label>("needs");
    ex::set(holding, op().str(has).strColor(has >= card->Fragment ? ENOUGH : TOO_FEW));
    needs.setText("/" + std::to_string(card->Fragment));
    // Finds the point where the two labels meet so that together they are centred. In a parent 200
    // wide, with labels of 60 and 40, it is (200 + 60 - 40) / 2 = 110: the line runs from 50 to
    // 150. Both texts must be set before, as their widths count.
    const double border = (needs.parent()->width() + holding.width() - needs.width()) / 2;
    holding.setX(border);
    needs.setX(border);
    ex::gray(view().get("btn_merge"), has < card->Fragment);
}

}  // namespace game::bag
