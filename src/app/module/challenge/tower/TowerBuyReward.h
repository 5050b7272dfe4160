#pragma once

#include <cstdint>
#include <optional>

#include "app/module/challenge/tower/RewardDialog.h"

namespace game::tower {

/// A floor's chest. It opens once by itself, and then again and again for diamonds.
class TowerBuyReward : public RewardDialog {
    void viewDidLoad() override;
    void init() override;
    void openChest();
    void showPanel();
    void buy();

    struct Chest {
        int64_t next_cost = 0;
        int64_t left_openchest_times = 0;
    };
    std::optional<Chest> chest_;  ///< none until the free opening has come through
};

}  // namespace game::tower
