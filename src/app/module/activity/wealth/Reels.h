#pragma once

#include <array>
#include <functional>
#include <vector>

#include "app/extension/mvc/View.h"

namespace game::activity {

/// Five reels of digits that spin, and stop from left to right on a number.
class Reels : public View {
public:
    static constexpr int COUNT = 5;
    static constexpr int DIGIT = 76, TURN = 10 * DIGIT;  ///< lengths on a reel

    /// How far each reel has moved since it stood at 0.
    using Travel = std::array<int, COUNT>;
    /// One for each sixtieth of a second of the spin to a number.
    static std::vector<Travel> stepsTo(int64_t number);

    Reels();

    /// A spin ends at once, and unreported, when the reels leave the scene.
    void spin(int64_t number, std::function<void()> stopped);
    bool spinning() const { return running(spin_); }

    const char* kind() const override { return "reels"; }
    /// The digits that are in the windows.
    std::string describe() const override;

private:
    void left() override;
    void place(const Travel& travel);

    std::array<engine::Node*, COUNT> strips_{};
    Travel rest_{};
    engine::ActionId spin_;
};

}  // namespace game::activity
