#pragma once

#include "app/module/common/lists/CellList.h"
#include "app/module/heroes/character/foster/FosterScreen.h"

namespace game::pet {

/// The screen on which pets grow, one at a time, picked from a list at its side.
class FosterUIController : public character::FosterScreen {
public:
    FosterUIController();

    GuideButton getGuideButton(std::string_view name) override;

private:
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;
    void onExit() override;
    void onBtnCloseClick() override;

    int64_t rid() const override { return rid_; }
    void showFrame() override;

    void fillRow(View& row, int64_t pet) const;
    void pick(int64_t pet);
    /// Shows that tab, or the first where the pet hasn't it.
    void showPet(Growth wished);

    common::CellList<int64_t>* list_ = nullptr;
    int64_t rid_ = 0;
};

}  // namespace game::pet
