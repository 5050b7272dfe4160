#pragma once

#include "app/config/goods/Summon.h"
#include "app/config/table/Tables.h"
#include "engine/base/Calendar.h"

namespace game {

/// What the summon of a kind can bring at a time, mostly `ixo.time->calendar()`; null while it
/// isn't told.
const SummonRow* getSummonSaleInfo(const Tables& tables, int kind, const engine::CalendarTime& now);

}  // namespace game
