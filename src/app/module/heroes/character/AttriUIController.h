#pragma once

#include "app/extension/mvc/Controller.h"

namespace engine {
class Tilt;
}

namespace game {
class AttrList;
}

namespace game::character {

struct HeroView;

/// All that there is to know of one of the player's heroes: story, attributes and bonds, on a sheet
/// that spins in beside the card.
class AttriUIController : public Controller {
public:
    bool guideReady() const override { return ready_; }
    GuideButton getGuideButton(std::string_view name) override;

private:
    void viewDidLoad() override;
    void init() override;
    void didTransitedIn() override;

    void showHead(const HeroView& hero, int64_t power);
    void showSlots(const HeroView& hero, const AttrList& values);
    void showFates(int64_t character);
    void stackSections();

    engine::Tilt* spin_ = nullptr;
    bool ready_ = false;
};

/// What each attribute means.
class AttriDetailUIController : public Controller {
    void viewDidLoad() override;
};

}  // namespace game::character
