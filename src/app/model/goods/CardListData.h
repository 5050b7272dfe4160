#pragma once

#include <map>
#include <optional>
#include <vector>

#include "app/config/goods/equip/Equip.h"
#include "app/model/RecordList.h"

namespace game {

struct CardRecord {
    int64_t guid = 0;
    int64_t id = 0;  ///< a row of Card
    int level = 0;
    bool used = false;  ///< in a piece of equipment

    bool operator==(const CardRecord&) const = default;
};

/// All cards of the player, in equipment or not.
class CardListData {
public:
    RecordList<CardRecord, &CardRecord::guid> list;

    /// Both post BAG_ITEM_CHANGED when something has changed.
    void addCard(const CardRecord& card);
    void costCard(int64_t guid);
    /// A card has changed. Posts GROW_EQUIP_CARD_SYNCED, unless quiet.
    void syncCard(const CardRecord& card, bool quiet = false);
    /// The card is out of the equipment that held it; false when there is no such card.
    bool unusedCard(int64_t guid);

    bool hasCard(int64_t guid) const { return list.has(guid); }
    const CardRecord* getCard(int64_t guid) const { return list.find(guid); }
    int getCardNum(int64_t id) const;

    /// Cards in no equipment; of those that fit a seat when one is given.
    std::vector<const CardRecord*> getUnusedCards(std::optional<Seat> seat = {}) const;
    bool hasUnusedCard(Seat seat) const;
    std::vector<const CardRecord*> getUnusedCardsOfType(int64_t id) const;
    struct Pile {
        CardRecord card;  ///< one of them
        int count = 0;
    };
    /// The same by level.
    std::map<int, Pile> getUnusedCardPiles(int64_t id) const;
    int getUnstrengthenedCardCount(int64_t id, int level) const;  ///< unused

private:
    /// What is asked for again and again, worked out once after each change.
    struct Counts {
        uint64_t revision = 0;
        std::unordered_map<int64_t, int> byId;
        uint32_t seats = 0;  ///< a bit for each seat that an unused card fits
    };
    const Counts& counts() const;
    mutable Counts counts_;
};

}  // namespace game
