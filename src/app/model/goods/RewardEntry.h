#pragma once

#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// What an entry in a list of rewards or gains is; it decides the icon.
enum class ShowItemType { EXP = 1, ZCOIN, DIAMOND, PHYPOWER, ITEM, EQUIP, PET, CARD };

/// One thing in a list of rewards or gains.
struct RewardEntry {
    int64_t id = 0;
    int64_t num = 1;
    ShowItemType type = ShowItemType::ITEM;
    // Of a piece, a card or a pet that the player has got.
    int64_t guid = 0;
    int level = 0;  ///< unused
    int star = 0;

    bool operator==(const RewardEntry&) const = default;
};

/// The finest first; of equal quality pets, equipment, cards, their fragments, and other things.
void sortItems(std::vector<RewardEntry>& rewards);

/// Rewards as the player's leader gets them: what job chests hold, and the finest first.
std::vector<RewardEntry> itemToList(const std::vector<ItemCount>& rewards, bool sorted = true);

}  // namespace game
