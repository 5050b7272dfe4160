#pragma once

#include <vector>

#include "app/extension/mvc/PopupBaseView.h"
#include "app/module/common/lists/CellList.h"

namespace game::hall {

/// Lets the player pick pets for the free places of the garden.
class GardenPetChosePop : public PopupBaseView {
    void viewDidLoad() override;
    void init() override;

    int placesLeft() const;
    void toggle(int64_t pet);
    void showPicks();
    void send();

    common::CellList<int64_t>* grid_ = nullptr;
    std::vector<int64_t> picks_;  ///< in the order of picking
};

/// Asks before a pet leaves the garden.
class GardenPetRemovePop : public PopupBaseView {
    void viewDidLoad() override;
    void init() override;
    void send();

    bool sent_ = false;  ///< once a showing; after a refusal it can only be closed
};

}  // namespace game::hall
