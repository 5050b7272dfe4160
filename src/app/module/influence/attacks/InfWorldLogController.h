/*
 * Declares the log screen, which keeps its own copy of the lines for its table.
 */
#pragma once

#include "app/extension/ui/TableNode.h"
#include "app/model/influence/InfluenceRecords.h"
#include "app/module/influence/InfSubController.h"

namespace game::influence {

/// The war's events, day by day.
class InfWorldLogController : public InfSubController {
public:
    InfWorldLogController();

private:
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;

    void showLog();

    std::vector<WarLogLine> lines_;
    // Null until viewDidLoad has built the table, so showLog must not run earlier.
    ex::TableNode* table_ = nullptr;
};

}  // namespace game::influence
