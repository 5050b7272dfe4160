/*
 * Keeps the player's cards and answers questions about them. Changes go through the list, whose
 * revision tells counts() when its totals are out of date. getCardNum() and hasUnusedCard() read
 * those totals, while the methods that gather unused cards walk the list on each call and give
 * pointers into it, not copies.
 */
#include "app/model/goods/CardListData.h"

#include "app/Registry.h"
#include "app/config/goods/equip/Card.h"
#include "app/config/table/Tables.h"
#include "app/events/EventManager.h"
#include "app/events/GoodsEvents.h"
#include "app/events/PlayerEvents.h"

namespace game {

void CardListData::addCard(const CardRecord& card) {
    if (list.add(card)) ixo.evt->post(BAG_ITEM_CHANGED);
}

void CardListData::costCard(int64_t guid) {
    if (list.remove(guid)) ixo.evt->post(BAG_ITEM_CHANGED);
}

void CardListData::syncCard(const CardRecord& card, bool quiet) {
    CardRecord* known = list.edit(card.guid);
    if (!known) return;
    // The new state goes in before the events are posted, so a listener that looks the card up
    // finds it changed. Quiet holds back only the second event; the red points are marked stale
    // either way.
    const CardRecord old = std::exchange(*known, card);
    ixo.evt->post(RED_POINTS_STALE);
    if (!quiet) ixo.evt->post(GROW_EQUIP_CARD_SYNCED, {old, card});
}

bool CardListData::unusedCard(int64_t guid) {
    CardRecord* card = list.edit(guid);
    if (card) card->used = false;
    // The pointer turns into the answer: a known card gives true even if it was already unused.
    return card;
}

int CardListData::getCardNum(int64_t id) const {
    const auto& byId = counts().byId;
    const auto found = byId.find(id);
    return found == byId.end() ? 0 : found->second;
}

// The shift comes before the &: for a seat of value 3, bit 3 moves down to bit 0 and is tested
// there.
bool CardListData::hasUnusedCard(Seat seat) const { return counts().seats >> int(seat) & 1; }

const CardListData::Counts& CardListData::counts() const {
    if (counts_.revision == list.revision()) return counts_;
    // Assigning a fresh value also clears byId and seats, so that nothing of the former list is
    // counted twice.
    counts_ = {.revision = list.revision()};
    for (const CardRecord& card : list) {
        ++counts_.byId[card.id];
        // Used cards count by id but must not set a seat's bit, hence this place between the two
        // steps.
        if (card.used) continue;
        if (const CardRow* row = ixo.data->find<CardRow>(card.id))
            for (const Seat seat : row->Seat) counts_.seats |= 1u << int(seat);
    }
    return counts_;
}

std::vector<const CardRecord*> CardListData::getUnusedCards(std::optional<Seat> seat) const {
    // Reads *seat, so it may be called only when a seat was given; the condition in the loop tests
    // that first. A card without a row fits no seat, yet is listed when no seat is asked for.
    const auto fits = [&](const CardRecord& card) {
        const CardRow* row = ixo.data->find<CardRow>(card.id);
        return row && std::count(row->Seat.begin(), row->Seat.end(), *seat) > 0;
    };
    std::vector<const CardRecord*> cards;
    for (const CardRecord& card : list)
        if (!card.used && (!seat || fits(card))) cards.push_back(&card);
    return cards;
}

std::vector<const CardRecord*> CardListData::getUnusedCardsOfType(int64_t id) const {
    std::vector<const CardRecord*> cards;
    for (const CardRecord& card : list)
        if (!card.used && card.id == id) cards.push_back(&card);
    return cards;
}

std::map<int, CardListData::Pile> CardListData::getUnusedCardPiles(int64_t id) const {
    std::map<int, Pile> piles;
    for (const CardRecord* card : getUnusedCardsOfType(id)) {
        // try_emplace keeps the first card of a level and starts its count at 0, so the increment
        // counts that card too. Levels 1, 1 and 3 give a pile of two and a pile of one.
        Pile& pile = piles.try_emplace(card->level, Pile{*card}).first->second;
        ++pile.count;
    }
    return piles;
}

int CardListData::getUnstrengthenedCardCount(int64_t id, int level) const {
    return int(std::count_if(list.begin(), list.end(), [&](const CardRecord& card) {
        return !card.used && card.id == id && card.level == level;
    }));
}

}  // namespace game
