#pragma once

#include <functional>
#include <vector>

#include "app/module/goods/bag/Options.h"

/// Requests that sell and use what lies in the bag. A callback runs once the records have changed.
namespace game::bag {

void sellEntry(const BagEntry& part);
void sellItems(const std::vector<ItemCount>& items, std::function<void()> sold);

// These show what the player gains.
void useItem(const ItemCount& item);
/// The choice counts from 1.
void useWithChoice(const ItemCount& item, int choice, std::function<void()> used);

}  // namespace game::bag
