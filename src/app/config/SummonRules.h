#pragma once

#include "app/config/Summon.h"
#include "app/config/Tables.h"

namespace game {

/// What the summon of a kind can bring at a time (yyyymmddhh); null while it isn't told.
const SummonRow* getSummonSaleInfo(const Tables& tables, int kind, int64_t time);

}  // namespace game
