#pragma once

#include <string>
#include <string_view>

#include "app/Registry.h"
#include "app/extension/mvc/View.h"
#include "engine/text/Label.h"

namespace game::common {

/// Gives a label of the view its text; with `room`, made smaller where it would be wider.
engine::Label& write(View& view, std::string_view label, const std::string& text, double room = 0);

}  // namespace game::common
