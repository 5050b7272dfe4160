#pragma once

namespace game::common {

/// Offers to sell the things in the bag that are good for nothing else, if there are any.
void saleSellItem();

}  // namespace game::common
