/*
 * Spins digit reels to a number by working out all positions beforehand and playing them back.
 * stepsTo builds the table, spin picks entries from it by the progress of a tween, and place turns
 * distances into strip offsets. The last entry is kept in rest_, so a spin that is cut short can
 * still jump to its result.
 */
#include "app/module/activity/wealth/Reels.h"

#include <algorithm>

#include "app/config/text/FormatText.h"

namespace game::activity {

using namespace engine;

std::vector<Reels::Travel> Reels::stepsTo(int64_t number) {
    constexpr int FAST = 60, SLOW = 15, BRAKING = 3 * DIGIT;
    const std::string digits = formatText("%05d", std::max<int64_t>(number, 0));
    std::vector<Travel> steps;
    Travel travel{};
    for (size_t reel = 0; reel < COUNT; ++reel) {
        const int restOfTurn = reel == 0 ? 0 : TURN - travel[reel] % TURN;
        // Finishes the turn begun while earlier reels ran, adds two full turns, then goes on to
        // the digit. Reel 0 with digit 3 has 1520 + 228 = 1748 to go: 26 fast moves leave 188,
        // then 12 slow ones and a last move of 8 land exactly. The later reels have meanwhile
        // moved 39 * 60 = 2340, which is 60 into a turn, so the next one has a restOfTurn of 700.
        for (int left = restOfTurn + 2 * TURN + (digits[reel] - '0') * DIGIT; left > 0;) {
            const int move = std::min(left < BRAKING ? SLOW : FAST, left);
            left -= move;
            travel[reel] += move;
            for (size_t later = reel + 1; later < COUNT; ++later) travel[later] += FAST;
            steps.push_back(travel);
        }
    }
    return steps;
}

Reels::Reels() : View("View/ActivityUI/GodOfWealthUI/Reels.csb") {
    for (size_t reel = 0; reel < COUNT; ++reel)
        strips_[reel] = &get("reel_" + std::to_string(reel + 1)).get("strip");
}

void Reels::spin(int64_t number, std::function<void()> stopped) {
    constexpr double STEPS_A_SECOND = 60;
    const std::vector<Travel> steps = stepsTo(number);
    // Set before the scene test, since both the early return and left() place the reels by it.
    // Outside a scene the callback isn't called.
    rest_ = steps.back();
    if (!inScene()) return place(rest_);
    const auto move = [this, steps](Node&, double progress) {
        place(steps[size_t(progress * double(steps.size() - 1))]);
    };
    spin_ = run(act::sequence(act::tween(double(steps.size()) / STEPS_A_SECOND, move),
                              act::call(std::move(stopped))));
}

void Reels::left() {
    View::left();
    stop(spin_);
    place(rest_);
}

void Reels::place(const Travel& travel) {
    // The remainder makes the strip loop: a travel of 2340 puts it at -60.
    for (size_t reel = 0; reel < COUNT; ++reel) strips_[reel]->setY(-(travel[reel] % TURN));
}

std::string Reels::describe() const {
    std::string digits;
    // Reverses place: a strip at -228 gives 228 / 76, the digit 3.
    for (const Node* strip : strips_) digits += char('0' + int(-strip->position().y) / DIGIT);
    return digits;
}

}  // namespace game::activity
