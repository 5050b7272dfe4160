#pragma once

#include <initializer_list>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>

namespace game {

constexpr bool isDigit(char c) { return c >= '0' && c <= '9'; }

/// What can stand in a place of a text. It only refers to a text, so it lives no longer than that.
using TextValue = std::variant<std::string_view, int64_t, double>;

/// Fills the places of a text, in one pass: what a value holds is never taken for a place again.
///
/// A text is written in one of two notations. "{1}" takes the first value, wherever it stands;
/// a "%" in such a text is a percent sign, and a place without a value stays. Else "%d", "%s",
/// "%.1f" and "%02x" take the values in order until none is left, and "%%" is a percent sign.
std::string formatText(std::string_view text, std::span<const TextValue> values);

/// formatText("{1} has {2} lanterns", "Mabel", 12)
template <class... Values>
std::string formatText(std::string_view text, const Values&... values) {
    const auto value = []<class T>(const T& given) -> TextValue {
        if constexpr (std::is_floating_point_v<T>)
            return double(given);
        else if constexpr (std::is_convertible_v<T, int64_t>)
            return int64_t(given);
        else
            return std::string_view(given);
    };
    const std::initializer_list<TextValue> list{value(values)...};
    return formatText(text, std::span<const TextValue>(list.begin(), list.size()));
}

}  // namespace game
