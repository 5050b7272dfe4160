#pragma once

#include <optional>
#include <string>
#include <vector>

#include "app/config/table/Values.h"

namespace game::groupbattle {

/// A row of Team_War with what its stage and its boss add.
struct Level {
    int64_t id = 0;
    int level = 0;  ///< that the leader needs
    std::vector<ItemCount> drops;
    int64_t bossId = 0;  ///< a row of Character
    std::string bossName;
    int colour = 1;  ///< of the ground behind the boss, 1 to 5

    /// "View/GroupBattle/head/…"
    std::string head() const;
};

/// None when one of the three rows is missing.
std::optional<Level> parseLevel(int64_t id);

}  // namespace game::groupbattle
