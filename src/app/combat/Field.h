#pragma once

#include <array>

/// The strip on which fights take place, and the numbers by which its units are named.
namespace game::combat {

/// A countdown at or below this has run out.
constexpr double FIGHT_ZERO = 0.0001;
/// Seconds within which a side's next combo lengthens its chain.
constexpr double COMBO_DELAY = 2;
/// The seconds of a step where a player watches: one each frame, or two at double speed.
constexpr double CLIENT_STEP = 1.0 / 60;
/// The speed of the views in such a fight, and the setting that stands for it.
constexpr double NORMAL_SPEED = 1.2;

struct Point {
    double x = 0;
    double y = 0;
    bool operator==(const Point&) const = default;
};

constexpr double FIELD_WIDTH = 960;
/// The y of lanes 1 to 3; the first is the middle one.
constexpr std::array<double, 3> LANE_Y = {249, 317, 181};
/// The x of the player's slots 1 to 10. Enemies stand mirrored.
constexpr std::array<double, 10> SLOT_X = {350, 298, 255, 195, 123, 100, 40, -32, -55, -115};
constexpr int SLOTS = int(SLOT_X.size());

/// Group 1 is the player's side; round r is fought against group r + 1.
constexpr int PLAYERS_GROUP = 1;
constexpr int ROUNDS = 3;
constexpr int LAST_GROUP = ROUNDS + 1;

constexpr int guidOf(int group, int slot) { return group * 100 + slot; }
constexpr int groupOf(int guid) { return guid / 100; }
constexpr int slotOf(int guid) { return guid % 100; }

/// The unit that the story means by a battle position: 1 to 10 are the player's slots, 11 and up
/// those of the round's wave.
constexpr int guidAt(int position, int round) {
    return position <= SLOTS ? guidOf(PLAYERS_GROUP, position)
                             : guidOf(round + 1, (position - 1) % SLOTS + 1);
}

/// Slots above 10 are those of the cat run's reinforcements.
constexpr int laneOf(int slot) { return ((slot > SLOTS ? slot % 10 : slot) + 2) % 3 + 1; }

constexpr Point homeOf(int guid) {
    const int slot = slotOf(guid);
    const double x = slot >= 1 && slot <= SLOTS ? SLOT_X[size_t(slot - 1)] : 0;
    return {groupOf(guid) == PLAYERS_GROUP ? x : FIELD_WIDTH - x, LANE_Y[size_t(laneOf(slot) - 1)]};
}

/// Goes a step from one coordinate towards another without passing it.
constexpr double approach(double from, double to, double step) {
    if (from < to) return from + step < to ? from + step : to;
    return from - step > to ? from - step : to;
}

}  // namespace game::combat
