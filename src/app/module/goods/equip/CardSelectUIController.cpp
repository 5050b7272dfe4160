/*
 * Shows the cards that fit a slot, together with fragments of such cards, and passes the chosen
 * one to the caller's onSelect. reloadData() builds the entries anew from the user's cards and
 * items, sorts them and gives them to the list. A tap on a card leads through choose(), which asks
 * first if the card sits in another piece; a tap on fragments merges them if there are enough, or
 * else opens the details on where they drop. Choosing a card doesn't close the screen: onSelect
 * receives the controller and decides that.
 */
#include "app/module/goods/equip/CardSelectUIController.h"

#include <algorithm>
#include <map>

#include "app/Registry.h"
#include "app/config/goods/ItemRules.h"
#include "app/events/EventManager.h"
#include "app/events/GoodsEvents.h"
#include "app/manager/GameManager.h"
#include "app/model/PlayerRules.h"
#include "app/model/UserInfoCache.h"
#include "app/model/goods/EquipListData.h"
#include "app/model/goods/ItemListData.h"
#include "app/model/heroes/PetListData.h"
#include "app/module/common/Options.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/goods/equip/EquipHelpers.h"
#include "app/module/goods/equip/EquipRequests.h"
#include "app/module/goods/equip/Options.h"
#include "engine/text/Label.h"
#include "engine/ui/Bar.h"
#include "engine/ui/CheckBox.h"

namespace game::equip {

using namespace engine;
using namespace common;

namespace {

constexpr double TEXT_ROOM = 206;

/// A card with the piece that holds it and its wearer, as far as there are any.
CardChoice whereIs(int64_t card) {
    // Worn pieces are searched first, then those in the bag. The leader's own id is replaced by
    // LEADER. A piece of 0 means that the card is free, which choose() relies on.
    if (const auto worn = ixo.user->pets.findEquipByCard(card))
        return {card, worn.equip->guid, isLeader(worn.wearer->id) ? LEADER : worn.wearer->id};
    const EquipRecord* inBag = ixo.user->equips.getEquipFromEquipedCard(card);
    return {card, inBag ? inBag->guid : 0};
}

}  // namespace

void CardSelectUIController::viewDidLoad() {
    // Leaving counts as an answer too: onSelect gets an empty choice, so the caller can tell it
    // from a chosen card. It is called before the pop, while this controller is still on screen.
    view().exit("btn_return", [this] {
        if (const auto onSelect = arguments(EQUIP_CARD_SELECT).onSelect) onSelect(*this, {});
        popSelf();
    });
    view().get<CheckBox>("chk_inlaid").onToggled([this](bool) { reloadData(false); });
    list_ = &listIn<Entry>(view().get("table"), {.layout = "View/EquipUI/CardCell.csb",
                                                 .gap = 0,
                                                 .sideways = true,
                                                 .empty = ixo.text("equip.no_free_card"),
                                                 .arrow = "View/Common/img/common_img_more.png"});
    list_->fill = [](View& cell, const Entry& entry, int) { fill(cell, entry); };
    list_->tapped = [this](const Entry& entry, int) { tapped(entry); };
}

void CardSelectUIController::onEnter() {
    // Reloads in the next frame rather than inside the event, and keeps the scroll place, since
    // the player didn't ask for a new list.
    ixo.evt->regist(this, BAG_ITEM_CHANGED,
                    [this] { nextFrame("list", [this] { reloadData(true); }); });
}

// ---- the list ----------------------------------------------------------------------------------

const CardRow* CardSelectUIController::fitting(int64_t card) const {
    // Without a seat any card with a config row fits.
    const std::optional<Seat> seat = arguments(EQUIP_CARD_SELECT).seat;
    const auto* row = ixo.data->find<CardRow>(card);
    return row && (!seat || std::ranges::count(row->Seat, *seat) > 0) ? row : nullptr;
}

void CardSelectUIController::addCards(std::vector<Entry>& entries) const {
    const bool inlaidToo = view().get<CheckBox>("chk_inlaid").selected();
    const EquipRecord& except = arguments(EQUIP_CARD_SELECT).except;
    std::map<std::pair<int64_t, int>, Entry> groups;
    for (const CardRecord& card : ixo.user->cards.list) {
        const CardRow* row = fitting(card.id);
        // Leaves out cards that are already in the piece being filled, and cards in other pieces
        // unless the box is ticked.
        if (!row || except.holds(card.guid) || (card.used && !inlaidToo)) continue;
        Entry& group = groups[{card.id, card.level}];
        // The first card stands for its group until a free one replaces it; a used one never does.
        // For used A, free B and used C of the same id and level, num is 3 and card is B. So a tap
        // takes a free card where there is one and needs no question.
        if (++group.num == 1 || !card.used) group.card = card;
        group.star = row->Grade;
    }
    for (const auto& [key, group] : groups) entries.push_back(group);
}

void CardSelectUIController::addFragments(std::vector<Entry>& entries) const {
    for (const ItemData& item : ixo.user->items.list) {
        const auto* row = ixo.data->find<ItemRow>(item.id);
        if (!row || row->KIND != ItemKind::CARD_FRAGMENT) continue;
        // The record has just an id, since this card doesn't exist yet. fragment is what marks the
        // entry as fragments everywhere else.
        if (const CardRow* card = fitting(row->C_ID))
            entries.push_back({{.id = card->ID}, item.num, row->GRADE, item.id, card->Fragment});
    }
}

void CardSelectUIController::reloadData(bool keepPlace) {
    std::vector<Entry> entries;
    addCards(entries);
    addFragments(entries);
    // Order of the list: fragments that suffice for a card, then cards, then fragments that don't.
    // If a card takes 10, then 12 fragments get priority 1 and 4 get priority 3. Within a priority
    // the negated values put high grades and levels first, and the id settles ties.
    std::ranges::sort(entries, {}, [](const Entry& entry) {
        const int priority = entry.complete() ? 1 : entry.fragment ? 3 : 2;
        return std::tuple(priority, -entry.star, -entry.card.level,
                          entry.fragment ? entry.fragment : entry.card.id);
    });
    keepPlace ? list_->update(std::move(entries)) : list_->show(std::move(entries));
}

void CardSelectUIController::fill(View& cell, const Entry& entry) {
    IconData picture = iconOf(entry.card);
    // Cards show their number on the icon; for fragments the bar and its label tell it.
    if (!entry.fragment) picture.num = entry.num;
    equipCardIn(cell.get("icon"), {picture}).setGray(entry.fragment != 0);
    if (entry.fragment)
        writeName(cell, itemName(entry.fragment), entry.star, TEXT_ROOM);
    else
        writeName(cell, entry.card, TEXT_ROOM);
    writeLines(cell, attributeTexts(entry.card), TEXT_ROOM);

    auto& bar = cell.get<Bar>("bar_frag");
    bar.setVisible(entry.fragment != 0);
    // frag is 0 for cards, so the test also prevents a division by zero. 5 of 20 fragments give
    // 25.
    bar.setPercent(entry.frag > 0 ? 100.0 * double(entry.num) / entry.frag : 100);
    cell.get<Label>("lab_frag")
        .setText(std::to_string(entry.num) + "/" + std::to_string(entry.frag));
    Node& marker = cell.get("img_full");
    marker.setVisible(entry.complete());
    // A reused cell may still be pulsing from its last entry; without the stop, the actions would
    // pile up or go on for an entry that isn't complete.
    marker.stopActions();
    if (entry.complete())
        marker.run(act::forever(act::sequence(act::fadeTo(1, 255).ease("sineInOut"),
                                              act::fadeTo(1, 127.5).ease("sineInOut"))));
}

// ---- a tap -------------------------------------------------------------------------------------

void CardSelectUIController::tapped(const Entry& entry) {
    // The test for onSelect here is what allows choose() to call it without looking.
    if (animating() || !arguments(EQUIP_CARD_SELECT).onSelect) return;
    if (!entry.fragment)
        choose(entry.card.guid);
    else if (entry.complete())
        ask::mergeCard(entry.fragment);
    else
        ixo.game->openUI(DROP_DETAIL, {.item = iconOf(entry.fragment), .num = entry.frag});
}

void CardSelectUIController::choose(int64_t card) {
    const CardChoice choice = whereIs(card);
    const auto hand = [this, choice] {
        // Takes a copy, because the callback may close this screen while it runs.
        const auto onSelect = arguments(EQUIP_CARD_SELECT).onSelect;
        onSelect(*this, choice);
    };
    if (choice.piece)
        ixo.game->confirm(ixo.text("equip.ask_move_card"), weakly(this, hand));
    else
        hand();
}

}  // namespace game::equip
