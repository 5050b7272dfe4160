#pragma once

#include "app/module/common/lists/CellList.h"

namespace game::pvp {

/// The cells that show of a list with one column slide in from the right, one every so many
/// seconds, each in half a second. The list can't be scrolled until the last has started.
void slideIn(common::CellListBase& list, double interval);

}  // namespace game::pvp
