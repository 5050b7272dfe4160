#pragma once

#include <vector>

#include "app/model/TimeData.h"

namespace game {

/// An heirloom that the player has awakened.
struct InheritRecord {
    int64_t id = 0;
    std::vector<int> value;  ///< of its five attributes, in the order of Inherit's `Type`
    int count_1 = 0;         ///< single enchantments made
    int count_10 = 0;        ///< enchantments made in batches
};

struct InheritList {
    std::vector<InheritRecord> inherit;
    ServerTime reset_time;  ///< from then on the counts have to be asked for again
};

}  // namespace game
