#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "app/config/text/FormatText.h"
#include "engine/base/Color.h"

/// Texts of tables with colours and job icons in them: "{{8AFF53}}+12{{ffffff}} for {job=4}".
namespace game::str {

struct Text {
    std::string_view str = {};
    std::vector<TextValue> value = {};  ///< for the places {1}, {2} …; 0 where one is missing
    double size = 20;
    engine::Color color = engine::WHITE;
};
/// With its places filled, as a string for `ex::text`:
///
///     ex::text(op().str(str::add({.str = skill.des, .value = {power}, .size = 18})));
std::string add(const Text& text);
/// The same for a text without places.
std::string replaceColor(std::string_view text, double size = 20,
                         engine::Color color = engine::WHITE);
/// Without its colours, for plain labels.
std::string transform(std::string_view text);

}  // namespace game::str
