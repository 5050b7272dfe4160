#pragma once

#include <array>
#include <vector>

#include "app/config/table/Tables.h"
#include "app/config/table/Values.h"

/// What the smelter gives back for equipment and cards. Screens and the local server both ask here,
/// so that what is shown is what is given.
namespace game {

/// How much of what went into something comes back, and for how many diamonds. A request's
/// `cost_type` is the place in its list.
struct ReturnRate {
    int percent = 0;
    int diamonds = 0;
    TextName hint;
};
inline constexpr std::array<ReturnRate, 2> MELT_RATES{
    {{80, 0, "smelt.melt_returns_four_fifths"}, {100, 200, "smelt.melt_returns_all"}}};

/// Rounded up; scrolls come back whole.
std::vector<ItemCount> returnedAt(const Tables& tables, std::vector<ItemCount> items,
                                  const ReturnRate& rate);

struct GrownEquip {
    int64_t id = 0;
    int star = 0;
    int level = 0;
};
/// What was put into pieces and comes back when they are melted: materials, then coins.
std::vector<ItemCount> meltReturn(const Tables& tables, const std::vector<GrownEquip>& pieces);

constexpr int MELTABLE_CARD_GRADE = 6;
constexpr int64_t ITEM_CARD_DUST_ID = 167100049;
/// Of one melted card; 0 for a level that has no amount.
int cardDust(const Tables& tables, int level);

}  // namespace game
