#include "app/module/common/controls/Labels.h"

#include "app/module/common/icons/Icons.h"

namespace game::common {

engine::Label& write(View& view, std::string_view name, const std::string& text, double room) {
    auto& label = view.get<engine::Label>(name);
    label.setText(text);
    if (room > 0) shrinkTo(label, room);
    return label;
}

}  // namespace game::common
