/*
 * Insets the strip by half its width beyond PAGE_WIDTH: 1200 gives 130, 900 gives 0.
 */
#include "app/module/common/lists/PageStrip.h"

#include <algorithm>

#include "app/extension/ui/TableNode.h"

namespace game::common {

void beginAtPage(CellListBase& strip) {
    strip.table().table().setInset(std::max(0.0, (strip.width() - PAGE_WIDTH) / 2));
}

}  // namespace game::common
