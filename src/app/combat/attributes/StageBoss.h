#pragma once

#include <cstdint>

#include "app/config/table/Tables.h"

namespace game::combat {

/// Who is fought on a stage that is there for the damage dealt.
struct StageBoss {
    int64_t monster = 0;
    int64_t life = 0;  ///< in full
};

/// The stage's first monster; nobody when there is none, or no such stage.
StageBoss bossOf(const Tables& tables, int64_t stage);

}  // namespace game::combat
