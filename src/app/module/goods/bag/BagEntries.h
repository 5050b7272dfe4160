#pragma once

#include <string>
#include <vector>

#include "app/config/goods/BagRules.h"
#include "app/module/goods/bag/Options.h"

namespace game {
class View;
}

/// What the bag lists, and how an entry is shown.
namespace game::bag {

/// The player's things in a tab, in their order. One without a row is logged and left out.
std::vector<BagEntry> bagEntries(BagTab tab);

ItemConfig configOf(const BagEntry& entry);
/// "Fine Straw Hat", "+3 Ember Card".
std::string nameOf(const BagEntry& entry);
/// Fills the nodes "icon", "name" and "count" of a view.
void showEntryHead(const View& view, const BagEntry& entry);

}  // namespace game::bag
