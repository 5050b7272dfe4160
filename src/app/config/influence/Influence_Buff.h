#pragma once

#include "app/config/table/Values.h"

namespace game {

/// What a world mine yields, in percent, by the world mines that a faction (1) or its rivals (2)
/// hold.
struct Influence_BuffRow {
    static constexpr const char* TABLE = "Influence_Buff";
    int64_t ID = 0;
    int Type = 0;
    int Num = 0;
    int Buff = 0;
    COLUMNS(Influence_BuffRow, ID, Type, Num, Buff)
};

}  // namespace game
