#pragma once

#include "app/extension/mvc/Controller.h"
#include "app/model/goods/EquipRecord.h"
#include "app/module/common/lists/CellList.h"

namespace game::equip {

/// "EquipSelect": the pieces in the bag for one slot; without any, where one can be won.
class SelectUIController : public Controller {
public:
    GuideButton getGuideButton(std::string_view name) override;

protected:
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;

private:
    std::vector<EquipRecord> fittingPieces() const;
    void showRecommendation();

    common::CellList<EquipRecord>* list_ = nullptr;
};

}  // namespace game::equip
