#pragma once

/// The kinds of activity that rules name: the first three digits of an activity's id.
namespace game::activity_kind {

constexpr int CHECK_IN = 208;
constexpr int CARNIVAL = 212;
constexpr int TASKS = 220;
constexpr int SERIAL_CHARGE = 221;
constexpr int FESTIVAL_CARNIVAL = 225;

constexpr bool isCarnival(int kind) { return kind == CARNIVAL || kind == FESTIVAL_CARNIVAL; }

}  // namespace game::activity_kind
