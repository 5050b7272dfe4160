#pragma once

#include "app/config/social/Marriage_HB.h"
#include "app/extension/mvc/Controller.h"

namespace game::marriage {

/// The three presents that a guest can give the couple.
class GiveGiftController : public Controller {
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;

    void offer(const Marriage_HBRow& present);
    void give(int type);

    bool asking_ = false;
};

}  // namespace game::marriage
