#pragma once

#include <functional>
#include <optional>

#include "app/model/goods/CardListData.h"
#include "app/model/goods/EquipRecord.h"
#include "app/module/goods/equip/Options.h"

namespace game {
struct ResourceSummary;
}

/// The requests of the equipment screen. A reply goes into the records at once, and suits that it
/// completes are announced, whether the screen is still there or not; then the callback runs. A
/// refusal is shown to the player and calls nothing. `hero` is LEADER or a pet.
namespace game::equip::ask {

/// Gets the piece as it is now.
using Grown = std::function<void(const EquipRecord& piece)>;

/// Puts pieces on, or takes worn ones off.
void change(int64_t hero, const std::vector<int64_t>& guids, std::function<void()> done);
void strengthen(int64_t hero, int64_t piece, int level, Grown done);
void raiseStar(int64_t hero, int64_t piece, Grown done);

void inlayCard(int64_t hero, int64_t piece, const CardChoice& choice, Grown done);
void unloadCard(int64_t hero, int64_t piece, int64_t card, std::optional<CardChoice> replacement,
                std::function<void()> done);
void feedCard(int64_t hero, int64_t card, int64_t food,
              std::function<void(const CardRecord& card)> done);
/// From the fragments of an item; the new card is shown.
void mergeCard(int64_t fragment);

// These two leave it to the callback to show what was gained.
void forgeDestiny(int64_t hero, int64_t weapon,
                  std::function<void(const ResourceSummary& gains)> done);
/// Without a wearer for a weapon in the bag, and without a level for the next one.
void bless(std::optional<int64_t> wearer, int64_t weapon, std::optional<int> level,
           std::function<void(const EquipRecord& weapon, const ResourceSummary& gains)> done);

}  // namespace game::equip::ask
