#pragma once

#include <set>

#include "app/config/heroes/Units.h"
#include "app/extension/mvc/Controller.h"
#include "app/module/common/lists/CellList.h"

namespace game {
struct Equip_MasterRow;
}

namespace game::equip {

/// "EquipSuit": the three suit bonuses of one hero with their progress, above all that there are.
class SuitUIController : public Controller {
public:
    /// A quality from 3 to 7, or a SuitKind. One that shows already stays as it is, unless forced.
    void showSuitType(int type, bool force = false);

protected:
    void viewDidLoad() override;
    void init() override;

private:
    /// Without the attack that the hero has no use for.
    std::string bonusText(const Equip_MasterRow& suit) const;
    void showSuit(const engine::Node& cell, const Equip_MasterRow& suit) const;

    common::CellList<const Equip_MasterRow*>* list_ = nullptr;
    Job job_ = Job::GENERAL;
    std::set<int64_t> active_;
    int type_ = 0;
};

}  // namespace game::equip
