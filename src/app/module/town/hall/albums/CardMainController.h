#pragma once

#include "app/manager/SubController.h"

namespace game::hall {

/// Leads to the album of pets, to that of equipment, and to what both give.
class CardMainController : public SubController {
public:
    CardMainController()
        : SubController({.title = "View/Common/txt/common_txt_navi_achievement_tujian.png"}) {}

private:
    void viewDidLoad() override;
    void onExit() override;
};

}  // namespace game::hall
