#pragma once

#include "app/extension/mvc/Controller.h"
#include "app/model/goods/IconData.h"
#include "app/module/common/lists/CellList.h"

namespace game::influence {

/// Of a box, or else of a range of donations.
struct RewardLine {
    int64_t box = 0;
    std::string range = {};
    std::vector<IconData> rewards = {};
};

/// What may be in the boxes, or what donations earn at the war's end.
class InfRewardController : public Controller {
    void viewDidLoad() override;
    void init() override;

    common::CellList<RewardLine>* list_ = nullptr;
};

}  // namespace game::influence
