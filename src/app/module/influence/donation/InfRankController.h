#pragma once

#include "app/model/influence/InfluenceRecords.h"
#include "app/module/common/controls/TabBar.h"
#include "app/module/common/lists/CellList.h"
#include "app/module/influence/InfSubController.h"

namespace game::influence {

/// The factions and the players by what they have donated.
class InfRankController : public InfSubController {
public:
    InfRankController();

private:
    void viewDidLoad() override;
    void init() override;
    void tick() override;

    void showTab(int tab);

    common::TabBar* tabs_ = nullptr;
    common::CellList<WarRank>*factions_ = nullptr, *players_ = nullptr;
};

}  // namespace game::influence
