#pragma once

#include <algorithm>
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
    /// The whole number next to a value, from 0 to 255.
    static uint8_t part(double value) { return uint8_t(std::clamp(value, 0.0, 255.0) + 0.5); }
    /// A mix: the first colour at 0, the second at 1.
    static Color between(Color from, Color to, double progress) {
        const auto mix = [&](uint8_t a, uint8_t b) { return part(a + (b - a) * progress); };
        return {mix(from.r, to.r), mix(from.g, to.g), mix(from.b, to.b), mix(from.a, to.a)};
    }
};

inline constexpr Color WHITE{};
inline constexpr Color BLACK{0, 0, 0, 255};

}  // namespace engine
