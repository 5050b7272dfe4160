/*
 * Builds its cells from the marriage record whenever needed: on opening, on a marriage event and
 * after a login.
 */
#pragma once

#include <vector>

#include "app/config/table/Values.h"
#include "app/manager/SubController.h"
#include "app/model/social/MarriageData.h"
#include "app/module/common/lists/CellList.h"

namespace game::marriage {

/// The gifts of the first days of a marriage, one a day.
class HoneymoonController : public SubController {
public:
    HoneymoonController()
        : SubController({.title = "View/Common/txt/common_txt_navi_honeymoon.png"}) {}

private:
    // What one cell draws; it holds its own copy of the rewards, apart from the config row.
    struct Day {
        MarriageRecord::Gift state;
        std::vector<ItemCount> rewards;
    };

    void viewDidLoad() override;
    void init() override;
    void onEnter() override;
    void onLoginSuccess() override { list_->update(days()); }

    static std::vector<Day> days();
    static void showDay(View& cell, const Day& day, int index);

    // Null until viewDidLoad() has run; init() and the updates need it.
    common::CellList<Day>* list_ = nullptr;
};

}  // namespace game::marriage
