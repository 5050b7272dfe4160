#pragma once

#include "app/config/table/Values.h"
#include "app/model/goods/SummonData.h"

namespace game {

/// One result of a summon.
struct Drawn {
    ItemCount item;
    SummonExtra flag = SummonExtra::Summon_EXTRA_NONE;
};

}  // namespace game
