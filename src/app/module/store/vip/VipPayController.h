#pragma once

#include <optional>

#include "app/manager/SubController.h"
#include "app/module/store/vip/Shelf.h"

namespace game::vip {

/// The store: packs of diamonds for money, and how far it is to the next VIP level.
class VipPayController : public SubController {
public:
    VipPayController() : SubController({.title = "View/VipUI/pay_title.png"}) {}

private:
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;
    void onLoginSuccess() override;

    /// Looks for an activity that multiplies recharges, and draws the packs once its state is here.
    void fetchOffer();
    void updateFace();
    void updateRecharges();
    void showOffer(const Shelf& shelf);
    void showPack(engine::Node& cell, const Pack& pack);

    std::optional<Activity> offer_;
};

}  // namespace game::vip
