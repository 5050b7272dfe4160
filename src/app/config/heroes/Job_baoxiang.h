#pragma once

#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// A chest in a reward that holds something else for each job.
struct Job_baoxiangRow {
    static constexpr const char* TABLE = "Job_baoxiang";

    int64_t ID = 0;
    std::vector<ItemCount> Chuxinzhe;
    std::vector<ItemCount> Jianshi;
    std::vector<ItemCount> Mofashi;
    std::vector<ItemCount> Daozei;
    std::vector<ItemCount> Fushi;
    std::vector<ItemCount> Gongjianshou;

    COLUMNS(Job_baoxiangRow, ID, Chuxinzhe, Jianshi, Mofashi, Daozei, Fushi, Gongjianshou)
};

}  // namespace game
