#pragma once

#include "app/module/goods/bag/Options.h"

namespace game::bag {

/// What the bag's button "Use" does: it asks how many and which, or leads to the screen on which
/// the thing is spent.
void use(const BagEntry& entry);

}  // namespace game::bag
