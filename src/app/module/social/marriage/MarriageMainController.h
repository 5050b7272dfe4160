#pragma once

#include "app/manager/SubController.h"

namespace game::marriage {

/// The marriage hall: the couple, the next step towards its wedding, and its daily gifts.
class MainController : public SubController {
public:
    MainController()
        : SubController(
              {.title = "View/Common/txt/common_txt_navi_marriage.png", .show_help = true}) {}

private:
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;
    void onLoginSuccess() override { refresh(); }
    void onBtnHelpClick() override;

    void refresh();
    void updateButtonAndPoint();
};

}  // namespace game::marriage
