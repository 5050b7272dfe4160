#pragma once

#include <vector>

#include "app/config/Values.h"

namespace game {

/// What a rank in the fight against a world boss earns.
struct Boss_PaimingRow {
    static constexpr const char* TABLE = "Boss_Paiming";
    int ID = 0;
    int64_t Stage_ID = 0;
    Range Paiming;
    std::vector<ItemCount> Item;
    template <class Columns>
    static void columns(Columns& c) {
        c("ID", &Boss_PaimingRow::ID)("Stage_ID", &Boss_PaimingRow::Stage_ID)(
            "Paiming", &Boss_PaimingRow::Paiming)("Item", &Boss_PaimingRow::Item);
    }
};

}  // namespace game
