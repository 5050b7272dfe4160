#pragma once

#include <string>
#include <string_view>

#include "app/Registry.h"
#include "app/extension/mvc/View.h"
#include "engine/text/Label.h"

namespace game::common {

void showText(engine::Node& words, std::string_view text, double room);  // for `write`

/// Writes on a label, digits, a button or a field, which lies in a view or below a node; with a
/// `room`, smaller where it would be wider.
///
///     write<Label>(view(), "lab_name", player.nickname, 220).setTextColor(GOLD);
template <class T = engine::Node>
T& write(const auto& parent, std::string_view name, std::string_view text, double room = 0) {
    T& words = parent.template get<T>(name);
    showText(words, text, room);
    return words;
}
template <class T = engine::Node>
T& write(const auto& parent, std::string_view name, int64_t number) {
    return write<T>(parent, name, std::to_string(number));
}

}  // namespace game::common
