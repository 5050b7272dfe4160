#pragma once

#include "app/config/TimeSpans.h"
#include "app/config/table/Tables.h"

/// What stamina costs in diamonds, and the free gift of it.
namespace game {

/// The free gift of stamina, and how long the next one then takes.
constexpr int64_t FREE_STAMINA = 50, FREE_STAMINA_EVERY = 3 * HOUR;

struct StaminaPurchase {
    int diamonds = 0;
    int stamina = 0;
    bool operator==(const StaminaPurchase&) const = default;
};
/// So many more purchases, after those already made today.
StaminaPurchase staminaPurchase(const Tables& tables, int madeToday, int count = 1);

}  // namespace game
