#pragma once

#include "app/module/heroes/character/HeroPanel.h"

namespace game::character {

/// The panel of the player's leader, or of anybody's to look at.
class CharacterUIController : public HeroPanel {
public:
    CharacterUIController() : HeroPanel("View/Common/txt/common_txt_lead.png") {}

private:
    void viewDidLoad() override;
    void init() override;
    void showButtons() override;
    bool canGrow() const override;
};

}  // namespace game::character
