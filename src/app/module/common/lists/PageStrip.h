#pragma once

#include "app/module/common/lists/CellList.h"

namespace game::common {

inline constexpr double PAGE_WIDTH = 940;

/// For a strip of cells as wide as the screen, before it shows anything: it begins where a screen's
/// page does, and scrolls out to the edges.
void beginAtPage(CellListBase& strip);

}  // namespace game::common
