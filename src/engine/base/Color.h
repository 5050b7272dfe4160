#pragma once

#include <cstdint>
#include <optional>
#include <string_view>

namespace engine {

/// Red, green, blue and alpha, each 0-255.
struct Color {
    uint8_t r = 255;
    uint8_t g = 255;
    uint8_t b = 255;
    uint8_t a = 255;
    bool operator==(const Color&) const = default;

    /// Reads "#RRGGBB" or "#RRGGBBAA", with or without the "#".
    static std::optional<Color> parse(std::string_view text);
};

inline constexpr Color WHITE{};
inline constexpr Color BLACK{0, 0, 0, 255};

}  // namespace engine
