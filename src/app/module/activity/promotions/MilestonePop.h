#pragma once

#include "app/extension/mvc/PopupBaseView.h"

namespace game::activity {

struct Milestone {
    int level;  ///< of VIP
    int stars;  ///< that its fragments give the first recharge's pet; 0: it offers a choice of pets
};

/// After the first recharge, the reward of one high VIP level after the other. It leads to the
/// store until the level is reached, and then to the level's page, where the reward is claimed.
class MilestonePop : public PopupBaseView {
public:
    explicit MilestonePop(Milestone milestone) : milestone_(milestone) {}

private:
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;
    void onLoginSuccess() override { updateState(); }

    void showGifts();
    /// On the layout's stands, "pet_1" …, as far as they go.
    void showPets(const std::vector<int64_t>& pets);
    void updateState();

    Milestone milestone_;
};

}  // namespace game::activity
