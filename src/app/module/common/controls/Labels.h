#pragma once

#include <string>
#include <string_view>

#include "app/Registry.h"
#include "app/extension/mvc/View.h"
#include "engine/draw/Label.h"

namespace game::common {

/// A numbered text with its places filled.
template <class... Values>
std::string textOf(int64_t id, const Values&... values) {
    return formatText(ixo.string(id), values...);
}

/// Gives a label of the view its text; with `room`, made smaller where it would be wider.
engine::Label& write(View& view, std::string_view label, const std::string& text, double room = 0);

}  // namespace game::common
