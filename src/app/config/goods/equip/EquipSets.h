#pragma once

#include <array>
#include <vector>

#include "app/config/table/Tables.h"

/// The bonuses for wearing things that go together: eight pieces of a quality and star, and their
/// cards. What each of them gives is in the table Equip_Master.
namespace game {

struct WornCard {
    int level = 0;
    int grade = 0;
};
struct WornEquip {
    int64_t id = 0;
    int star = 0;
    std::vector<WornCard> cards;
};
/// The bonuses (Equip_Master) for what is worn, 0 for none: quality and star, cards by level, cards
/// by grade.
std::array<int64_t, 3> activeSuits(const Tables& tables, const std::vector<WornEquip>& worn);

/// The first bonus of a slot: 1 quality and star, 2 cards by level, 3 cards by grade.
int64_t getFirstEquipSuit(const Tables& tables, int slot);

struct SuitProgress {
    int reached = 0;
    int needed = 0;
    bool operator==(const SuitProgress&) const = default;
};
SuitProgress getEquipSuitProgress(const Tables& tables, int64_t suit,
                                  const std::vector<WornEquip>& worn);

}  // namespace game
