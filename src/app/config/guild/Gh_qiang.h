#pragma once

#include "app/config/table/Values.h"

namespace game {

/// Artifact points that raise an artifact from one level to the next.
struct Gh_qiangRow {
    static constexpr const char* TABLE = "Gh_qiang";

    static constexpr int64_t keyOf(int64_t artifact, int level) {
        return 810000000 + artifact % 1000 * 100 + level;
    }

    int64_t ID = 0;
    int64_t equipid = 0;
    int level = 0;
    int cost = 0;
    COLUMNS(Gh_qiangRow, ID, equipid, level, cost)
};

/// The same as it was at first, for the wings.
struct Ghequip_costRow {
    static constexpr const char* TABLE = "Ghequip_cost";
    int level = 0;
    int cost_chibang = 0;  ///< unused
    COLUMNS(Ghequip_costRow, level, cost_chibang)
};

}  // namespace game
