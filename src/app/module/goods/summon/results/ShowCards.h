#pragma once

#include "app/extension/mvc/Controller.h"

namespace game::summon {

/// Something that was just won, as large as the screen.
class LargeGain : public Controller {
public:
    GuideButton getGuideButton(std::string_view name) override;

protected:
    void viewDidLoad() override;
    void willTransiteIn() override { view().play("enter"); }
};

/// A pet, and the chips that came in its place when the player has it already.
class SummonShowCardUIController : public LargeGain {
    void init() override;
};

/// A card and what it gives.
class SummonShowCardUIController2 : public LargeGain {
    void init() override;
};

}  // namespace game::summon
