#pragma once

#include <vector>

#include "app/extension/mvc/Controller.h"
#include "app/model/goods/IconData.h"
#include "app/module/common/lists/CellList.h"

namespace pb {
class GetSpShopResp;
}

namespace game::mysteryshop {

/// An offer for a while: rewards in tiers, each earned by recharging so much before the shop goes.
class MysteryShopController : public Controller {
    struct Tier {
        int64_t threshold = 0;
        std::vector<IconData> rewards = {};
    };
    enum Type { SEVERAL = 1, SINGLE = 2 };

    void viewDidLoad() override;
    void init() override;
    void onEnter() override;

    void fetch();
    void fetched(const pb::GetSpShopResp& resp);
    void refresh();
    void updateCountdown();
    /// A cell of the list, or the panel of a single offer; `index` counts from 0.
    void fill(View& cell, const Tier& tier, int index);
    void claim(int index);

    common::CellList<Tier>* list_ = nullptr;
    std::shared_ptr<View> single_;
    std::vector<Tier> tiers_;
    int64_t type_ = 0;
    bool expensive_ = false;
};

}  // namespace game::mysteryshop
