#pragma once

#include "app/extension/mvc/PopupBaseView.h"

namespace game::hall {

/// A pet's card, name and description, and the way to feeding it.
class CardPetDesPop : public PopupBaseView {
    void viewDidLoad() override;
    void init() override;
    void feed();
};

/// What the level of each album gives, and what its next one will.
class CardAttriPop : public PopupBaseView {
    void init() override;
};

}  // namespace game::hall
