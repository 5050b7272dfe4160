#pragma once

#include "app/config/campaign/RuinRules.h"
#include "app/extension/mvc/Controller.h"
#include "app/module/common/lists/CellList.h"

namespace game::campaign {

/// A ruin that is still shut: what it holds, and what it takes to get in.
class RuinGlanceUIController : public Controller {
    void viewDidLoad() override;
    void init() override;

    common::CellList<OpenConditions::Line>* conditions_ = nullptr;
};

}  // namespace game::campaign
