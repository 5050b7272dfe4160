#pragma once

#include <functional>
#include <optional>

#include "app/model/challenge/TowerBuff.h"
#include "app/module/challenge/tower/RewardDialog.h"

namespace game::tower {

/// One buff on offer, with its price.
class TowerBuffIcon : public View {
public:
    TowerBuffIcon();
    void syncData(const TowerBuff& buff, bool got);
    std::function<void()> onClick;
};

/// The altar's three buffs, which are bought with starstones.
class TowerBuyBuff : public RewardDialog {
    void viewDidLoad() override;
    void init() override { refresh(); }
    void refresh();

    // Offers count from 1.
    void onOffer(int position);
    void choose(int position, std::optional<int64_t> target);
    void refreshOffer();
};

}  // namespace game::tower
