/*
 * Sets a node's text, then shrinks it to the room; 0 or less means no limit.
 */
#include "app/module/common/controls/Labels.h"

#include "app/extension/Ex.h"
#include "app/module/common/icons/Icons.h"

namespace game::common {

void showText(engine::Node& words, std::string_view text, double room) {
    ex::set(words, op().str(std::string(text)));
    if (room > 0) shrinkTo(words, room);
}

}  // namespace game::common
