#pragma once

#include <string>
#include <string_view>

namespace game {

/// Words for a text with marks, like a player's name in a letter: brackets and all, they show as
/// they were typed.
std::string literal(std::string_view words);

/// What `literal` has made, as it is shown.
std::string shown(std::string_view words);

}  // namespace game
