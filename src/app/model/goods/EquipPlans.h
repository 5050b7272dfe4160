#pragma once

#include <array>
#include <vector>

#include "app/config/table/Values.h"
#include "app/model/goods/EquipRecord.h"
#include "app/model/heroes/GrowthPlans.h"

/// What a star of equipment costs and what the smelter gives back. Screens and the local server
/// both ask here, so that what is shown is what is charged or given.
namespace game {

// ---- Stars

/// The materials of a star against what is held.
struct StarBill {
    std::vector<ItemCount> items;  ///< as far as they are held
    int64_t diamonds = 0;          ///< for the missing ones that have a price
    std::vector<int64_t> lacking;  ///< short and without a price, in the materials' order
    bool allHeld() const { return diamonds == 0 && lacking.empty(); }
};
StarBill starBill(const Tables& tables, const std::vector<ItemCount>& materials,
                  const Holdings& held);

// ---- The smelter

/// How much of what went into something comes back, and for how many diamonds. A request's
/// `cost_type` is the place in its list.
struct ReturnRate {
    int percent = 0;
    int diamonds = 0;
    TextName hint;
};
inline constexpr std::array<ReturnRate, 2> MELT_RATES{
    {{80, 0, "smelt.melt_returns_four_fifths"}, {100, 200, "smelt.melt_returns_all"}}};
inline constexpr std::array<ReturnRate, 3> REBIRTH_RATES{{{50, 0, "smelt.rebirth_returns_half"},
                                                          {80, 100, "smelt.rebirth_returns_most"},
                                                          {100, 200, "smelt.rebirth_returns_all"}}};

/// Rounded up; scrolls come back whole.
std::vector<ItemCount> returnedAt(const Tables& tables, std::vector<ItemCount> items,
                                  const ReturnRate& rate);

/// What a pet's quality, levels, skills and talents have cost, each item once. Throws when
/// the tables lack a price, so that nothing is given up for less than it is worth.
std::vector<ItemCount> rebirthReturn(const Tables& tables, const CharacterRecord& pet);

constexpr int MELTABLE_CARD_GRADE = 6;
constexpr int64_t ITEM_CARD_DUST_ID = 167100049;
/// Of one melted card; 0 for a level that has no amount.
int cardDust(const Tables& tables, int level);

}  // namespace game
