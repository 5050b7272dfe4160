#pragma once

#include "app/config/Values.h"
#include "app/model/SummonData.h"

namespace game {

/// One result of a summon.
struct Drawn {
    ItemCount item;
    SummonExtra flag = SummonExtra::Summon_EXTRA_NONE;
};

}  // namespace game
