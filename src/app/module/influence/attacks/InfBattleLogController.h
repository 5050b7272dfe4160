#pragma once

#include "app/model/influence/InfluenceRecords.h"
#include "app/module/common/lists/CellList.h"
#include "app/module/influence/InfSubController.h"

namespace game::influence {

/// The player's fights against other members, the newest first, to be watched again.
class InfBattleLogController : public InfSubController {
public:
    InfBattleLogController();

private:
    void viewDidLoad() override;
    void init() override;

    void fill(View& row, const WarFight& fight);

    common::CellList<WarFight>* list_ = nullptr;
};

}  // namespace game::influence
