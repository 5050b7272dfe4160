#pragma once

#include <array>

#include "app/manager/SubController.h"
#include "app/module/heroes/character/panel/HeroView.h"

namespace game::character {

class EquipGridUI;

/// What the leader's panel and a pet's have in common: card, figure, attributes, bonds and
/// equipment, with the ways to suits and artifacts.
class HeroPanel : public SubController {
public:
    GuideButton getGuideButton(std::string_view name) override;

protected:
    explicit HeroPanel(std::string title)
        : SubController({.title = std::move(title), .exit = true}) {}

    void viewDidLoad() override;
    void onEnter() override;
    void onLoginSuccess() override { refresh(); }

    void show(HeroView hero);
    const HeroView& hero() const { return hero_; }
    void showAttributes() const;

    /// The buttons in which the panels differ; the dot is that of the way to the foster screen.
    virtual void showButtons() = 0;
    virtual bool canGrow() const;
    /// The filter of the pet list, which the equipment screen hands back.
    virtual Job curindex() const { return Job::GENERAL; }

private:
    void refresh();
    void showName();
    void openEquipment(Seat seat);

    HeroView hero_;
    std::array<EquipGridUI*, EquipSlots::COUNT> itemList_{};
};

}  // namespace game::character
