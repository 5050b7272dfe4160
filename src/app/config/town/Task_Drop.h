#pragma once

#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// What monsters drop while the player has a task. The three lists go together.
struct Task_DropRow {
    static constexpr const char* TABLE = "Task_Drop";
    int64_t Task_ID = 0;
    int Probability = 100;  ///< percent
    std::vector<int64_t> Item_ID;
    std::vector<std::vector<int64_t>> Stage;
    std::vector<std::vector<int64_t>> Monster;
    COLUMNS(Task_DropRow, Task_ID, Probability, Item_ID, Stage, Monster)
};

}  // namespace game
