/*
 * Shows the player's things by tab, with details and actions for the chosen one. A change of tab
 * and the registered events go through redraw, which leaves the work to rebuild in the next frame;
 * that gathers the entries afresh and looks for the former choice among them. A tap on a cell only
 * changes selected_ and paints again. selected_ is a copy, so it survives the exchange of the
 * list's entries.
 */
#include "app/module/goods/bag/BagUIController.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/goods/SaleRules.h"
#include "app/events/GoodsEvents.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/manager/LayerManager.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/common/goods/AttributeLines.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/goods/RewardGrid.h"
#include "app/module/common/shop/Valuables.h"
#include "app/module/common/tips/ItemTips.h"
#include "app/module/goods/bag/BagEntries.h"
#include "app/module/goods/bag/BagRequests.h"
#include "app/module/goods/bag/BagUseHelper.h"
#include "app/module/goods/smelt/Options.h"

namespace game::bag {

using namespace engine;
using namespace common;

namespace {

// Further attributes of the chosen thing are left out of the detail.
constexpr size_t MOST_ATTRIBUTES = 4;
constexpr double SALE_AFTER = 0.4;

}  // namespace

void BagUIController::viewDidLoad() {
    // The titles must stand in the order of BagTab, since rebuild casts the selected index to that
    // enum. tabs_ and list_ own nothing and have to be set here, before init uses them.
    tabs_ = &tabsIn(
        view().get("tabs"),
        {.titles = {ixo.text("bag.tab_all"), ixo.text("bag.tab_cost"), ixo.text("bag.tab_equip"),
                    ixo.text("bag.tab_card"), ixo.text("bag.tab_frag"), ixo.text("bag.tab_task")},
         .changed = [this](int) { redraw(); }});
    list_ = &listIn<BagEntry>(
        view().get("list"),
        {.layout = "View/BagUI/BagCell.csb", .columns = 4, .empty = ixo.text("bag.empty")});
    list_->fill = [this](View& cell, const BagEntry& entry, int) { fillCell(cell, entry); };
    list_->tapped = [this](const BagEntry& entry, int) { select(entry); };

    view().click("btn_smelter", [] { ixo.game->openUI(smelt::SMELT); });
    view().click("btn_melt", [] { ixo.game->openUI(smelt::SMELT, {.target = {"melt"}}); });
    view().click("btn_sale", [this] { sale(); });
    view().click("btn_use", [this] {
        if (selected_) use(*selected_);
    });
}

void BagUIController::init() {
    tabs_->mark(int(BagTab::ALL));
    // Called directly and not through redraw, so the list is filled when init returns.
    rebuild();
    nextFrame("valuables", saleSellItem);
}

void BagUIController::onEnter() {
    // One action may post several of these events; as redraw waits for the next frame, they cost a
    // single rebuild.
    ixo.evt->regist(this, BAG_ITEM_CHANGED, [this] { redraw(); });
    ixo.evt->regist(this, GROW_EQUIP_SYNCED, [this] { redraw(); });
    ixo.evt->regist(this, GROW_EQUIP_CARD_SYNCED, [this] { redraw(); });
}

// ---- the list ----------------------------------------------------------------------------------

void BagUIController::redraw() {
    nextFrame("rebuild", [this] { rebuild(); });
}

void BagUIController::rebuild() {
    const auto tab = BagTab(tabs_->selected());
    // exchange stores the new tab and returns the old one. tab_ is empty at first, so the first
    // rebuild counts as a change of tab.
    const bool sameTab = std::exchange(tab_, tab) == tab;
    std::vector<BagEntry> entries = bagEntries(tab);
    // The choice is cleared first and comes back only if the tab is the same and a like entry is
    // left. The fresh entry replaces the old copy because its count and guids may differ: after 2
    // of 5 are sold, selected_ must hold 3.
    if (const auto before = std::exchange(selected_, {}); before && sameTab) {
        const auto found = std::ranges::find_if(
            entries, [&](const BagEntry& entry) { return entry.isLike(*before); });
        if (found != entries.end()) selected_ = *found;
    }
    // The entries are moved away here, so the search above has to come first. showDetail has to
    // follow, since it asks the list whether it is empty.
    sameTab ? list_->update(std::move(entries)) : list_->show(std::move(entries));
    showDetail();
}

void BagUIController::fillCell(View& cell, const BagEntry& entry) {
    IconData data{.id = entry.id, .star = entry.star};
    // Equipment comes with a star and shows no count, even at star 0, because the test is for a
    // value and not for its size. Cards and items have no star and show how many there are.
    if (!entry.star) data.num = entry.num;
    if (entry.level > 0) data.level = entry.level;
    itemIconIn(cell.get("slot"), {.data = data, .showStars = true, .showLevel = true});
    // Compared by likeness, as selected_ is a copy and not the list's own entry.
    cell.get("chosen").setVisible(selected_ && selected_->isLike(entry));
}

void BagUIController::select(const BagEntry& entry) {
    selected_ = entry;
    // fillCell sets the mark "chosen", so the cells must be filled again for it to leave the
    // former one.
    list_->redraw();
    showDetail();
}

// ---- the chosen thing --------------------------------------------------------------------------

void BagUIController::showDetail() {
    view().get("detail").setVisible(selected_.has_value());
    view().get("hint").setVisible(!selected_);
    // These two texts depend on the list and not on the choice, so they are set before the early
    // return.
    view().get("txt_choose").setVisible(!list_->items().empty());
    view().get("txt_fill").setVisible(list_->items().empty());
    if (!selected_) return;

    const BagEntry& entry = *selected_;
    const ItemConfig config = configOf(entry);
    showEntryHead(view(), entry);
    // Other things get an empty text, which clears the level left by the piece shown before.
    view().get<Label>("level").setText(
        config.equip ? ixo.text("bag.level_needed", config.equip->Equip_Level) : "");
    view().get<Label>("description").setText(itemDescription(entry.id));

    std::vector<AttributeLine> lines =
        itemAttributes({.id = entry.id, .level = entry.level, .star = entry.star},
                       config.card ? entry.level.value_or(0) : 0);
    // The min keeps resize from padding a short list with blank lines: 6 lines become 4, while 2
    // stay 2.
    lines.resize(std::min(lines.size(), MOST_ATTRIBUTES));
    for (AttributeLine& line : lines) line.name += "：";
    showAttributes(view().get("attributes"), lines, {.lineHeight = 30});
    view().get("attributeBox").setVisible(!lines.empty());
    // The item row may be null, and showGains then hides the box.
    showGains(config.item);
    showButtons(config);
}

void BagUIController::showButtons(const ItemConfig& config) {
    const bool sold = canSell(config);
    view().get("btn_melt").setVisible(config.equip);
    // Equipment has the melt button in place of sale and use. For other things both stay visible
    // and turn gray when the rules don't allow them.
    ex::gray(ex::set(view().get("btn_sale"), op().visible(!config.equip)), !sold);
    ex::gray(ex::set(view().get("btn_use"), op().visible(!config.equip)), !bagRuleOf(config).use);
    view().get("priceLine").setVisible(sold);
    priceIn(view().get("price"), {ITEM_COIN_ID, config.price()}, {.warn = false});
}

void BagUIController::showGains(const ItemRow* item) {
    const bool isBox = item && (item->FUNCTION.code == ItemFunction::SHOW_BOX ||
                                item->FUNCTION.code == ItemFunction::LEVEL_BOX);
    view().get("gainBox").setVisible(isBox);
    if (!isBox) return;
    const auto* box = ixo.data->find<Show_BoxRow>(item->ID);
    // What a box holds depends on the leader's level. Without a row or a band for that level an
    // empty band is shown, so that the hint and slots don't keep the contents of the box chosen
    // before.
    const BoxBand* found = box ? boxContents(*box, ixo.user->leader.level) : nullptr;
    const BoxBand band = found ? *found : BoxBand();
    view().get<Label>("gainHint").setText(ixo.text("bag.for_levels", band.lowest, band.highest));
    fillRewardSlots(view(), "gain_", iconsOf(band.items), {.enableTipOnIcon = true});
}

void BagUIController::sale() {
    if (!selected_) return;
    // A single piece leaves no amount to choose, so it is sold without the dialog.
    if (selected_->num == 1) return sellEntry(*selected_);
    // On the layer, so that a part is sold though the player closes the bag at once.
    const auto sellLater = [](const BagEntry& part) {
        // The part is captured by value, since the reference needn't outlive the dialog's
        // callback.
        ixo.layers->uiLayer->once(SALE_AFTER, [part] { sellEntry(part); });
    };
    ixo.game->openUI(BAG_SALE_ADJUST, {.itemData = *selected_, .cb = sellLater});
}

}  // namespace game::bag
