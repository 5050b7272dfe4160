#pragma once

#include <vector>

#include "app/extension/mvc/Controller.h"

namespace game {
struct VIP_rewardRow;
}

namespace game::vip {

/// The rewards of one VIP level, a card for each of its scores.
class VipRewardPopUp : public Controller {
    void viewDidLoad() override;
    void init() override;
    void onLoginSuccess() override { updateRewards(); }

    void createItem(const VIP_rewardRow& reward);
    void updateRewards();
    void claim(int reward);

    struct Item {
        const VIP_rewardRow* reward;
        engine::Node* card;
    };
    std::vector<Item> items_;
};

}  // namespace game::vip
