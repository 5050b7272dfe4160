#pragma once

#include "app/manager/SubController.h"

namespace game::hall {

/// The six types of achievements, each with a red point while a reward waits.
class AchiMainController : public SubController {
public:
    AchiMainController()
        : SubController({.title = "View/Common/txt/common_txt_navi_achievement.png"}) {}

private:
    void viewDidLoad() override;
    void init() override { showTypes(); }
    void onBtnCloseClick() override;

    void showTypes();
};

}  // namespace game::hall
