#pragma once

#include <vector>

#include "app/module/heroes/character/HeroPanel.h"

namespace game::pet {

/// The panel of a pet. The player leafs through the own ones, or looks at anybody's.
class PetProController : public character::HeroPanel {
public:
    PetProController() : HeroPanel("View/Common/txt/common_txt_navi_pet.png") {}

private:
    void viewDidLoad() override;
    void init() override;
    void onExit() override;
    void onBtnCloseClick() override;
    void showButtons() override;
    Job curindex() const override { return curindex_; }

    /// The pet so many places further in the list; 0 beyond its ends.
    int64_t neighbour(int step) const;
    void pageBtnClick(int step);
    void listenForSwipes();
    void openFoster();

    std::vector<int64_t> list_;  ///< as at the opening; empty for somebody else's pet
    Job curindex_ = Job::GENERAL;
    bool backToList_ = false;
};

}  // namespace game::pet
