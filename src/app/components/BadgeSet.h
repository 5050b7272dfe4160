#pragma once

#include <cstdint>
#include <initializer_list>

namespace game {

/// What a widget can show to draw the player to it, or to keep him off.
enum class Badge : uint8_t {
    POINT = 1,
    SHAKE,
    LOCK,
    ARROW,
    EXCHANGE,
    CARD,
    CHEST,
    TASK,
    RUIN,
    PLUS  ///< something can be put here
};

/// The answer of a reminder condition: no badge, one or several.
class BadgeSet {
public:
    constexpr BadgeSet() = default;
    constexpr BadgeSet(Badge badge) { add(badge); }
    constexpr BadgeSet(std::initializer_list<Badge> badges) {
        for (const Badge badge : badges) add(badge);
    }

    constexpr void add(Badge badge) { bits_ |= uint16_t(1 << int(badge)); }
    constexpr void remove(Badge badge) { bits_ &= uint16_t(~(1 << int(badge))); }
    constexpr bool has(Badge badge) const { return bits_ & 1 << int(badge); }
    constexpr explicit operator bool() const { return bits_ != 0; }
    constexpr bool operator==(const BadgeSet&) const = default;

private:
    uint16_t bits_ = 0;
};

}  // namespace game
