#pragma once

#include "app/module/goods/summon/Carousel.h"

namespace engine {
class FlipBook;
}

namespace game::summon {

/// The egg for coins and the egg for diamonds.
class Round : public Carousel {
public:
    explicit Round(CarouselOptions options);

    /// The front egg turns to the very middle while the other one fades; then it calls back.
    void play(std::function<void()> done);
    /// The front egg hatches.
    void playCenter();
    /// Both are back, and whole.
    void resetPlay();

private:
    /// An egg and its light.
    std::array<std::array<engine::FlipBook*, 2>, ITEMS> books_{};
};

/// The chest of cards and the chest of equipment.
class RoundEx : public Carousel {
public:
    explicit RoundEx(CarouselOptions options);

    struct Opening {
        std::function<void()> shake;  ///< the lid flies open
        std::function<void()> done;   ///< its light covers the screen
    };
    /// The front chest opens.
    void play(Opening opening);
    /// Both are shut, and an opening that was under way reports nothing more.
    void resetPlay();

private:
    void placed(int index, double depth) override;
    void frontChanged() override;
};

}  // namespace game::summon
