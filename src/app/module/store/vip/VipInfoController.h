#pragma once

#include "app/manager/SubController.h"

namespace game::vip {

/// The VIP levels, a page each: what a level allows, its box of rewards, and the way to the next.
class VipInfoController : public SubController {
public:
    VipInfoController() : SubController({.title = "View/VipUI/vip_title.png"}) {}

private:
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;

    void showPage(int level);
    void updateButtonState();
    void updateFruits();
    void updateFace();
    void updateVipDes();

    int page_ = 0;
};

}  // namespace game::vip
