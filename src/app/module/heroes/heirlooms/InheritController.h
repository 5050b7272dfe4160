#pragma once

#include <vector>

#include "app/config/table/Values.h"
#include "app/manager/SubController.h"
#include "app/module/common/lists/CellList.h"
#include "app/module/heroes/heirlooms/InheritCell.h"
#include "app/services/heroes/InheritData.h"

namespace game::heirlooms {

/// The heirlooms: what a sleeping one waits for, and the enchanting of those that are awake.
class InheritController : public SubController {
public:
    InheritController();

private:
    using Enchant = InheritData::Enchant;

    void viewDidLoad() override;
    void init() override;
    void onEnter() override;
    void onExit() override;
    void onLoginSuccess() override { init(); }
    void onBtnHelpClick() override;
    bool leavingCosts() const override { return !result_.empty(); }

    const InheritData::Heirloom& heirloom() const;
    const std::vector<ItemCount>& cost() const;

    void select(int64_t slot);
    void chooseMaterial(int material);

    void showSlot();
    void showPower();
    void showConditions();
    void showAttributes();
    void showMaterial();
    void showCost();
    void showButtons();

    void awaken();
    void enchant(Enchant how);
    void askToDiscard();
    void decide(bool keep);
    /// Gives up a result that was neither kept nor discarded, without a question.
    void dropResult();

    common::CellList<int64_t, InheritCell>* slots_ = nullptr;
    int64_t slot_ = 0;  ///< 0 until the list has come
    int material_ = 1;
    std::vector<int> result_;  ///< the changes on which the player is to decide
};

}  // namespace game::heirlooms
