#include "app/module/common/controls/Labels.h"

#include "app/extension/Ex.h"
#include "app/module/common/icons/Icons.h"

namespace game::common {

void showText(engine::Node& words, const std::string& text, double room) {
    ex::set(words, op().str(text));
    if (room > 0) shrinkTo(words, room);
}

}  // namespace game::common
