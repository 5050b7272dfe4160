#pragma once

namespace game {

/// Where somebody looks, or something flies. The value is the sign of x that way, as battle
/// records have it.
enum class Facing { LEFT = -1, RIGHT = 1 };

constexpr int signOf(Facing facing) { return int(facing); }
constexpr Facing opposite(Facing facing) { return Facing(-int(facing)); }

/// The x scale of a picture that looks this way. All are drawn looking to the left.
constexpr int scaleOf(Facing facing) { return -int(facing); }
/// Tables, scripts and saved towns have that number too, in which anything but 1 is to the right.
constexpr Facing facingOf(int scale) { return scale == 1 ? Facing::LEFT : Facing::RIGHT; }

}  // namespace game
