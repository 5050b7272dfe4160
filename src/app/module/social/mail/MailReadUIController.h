#pragma once

#include "app/extension/mvc/Controller.h"
#include "app/model/social/MailListData.h"

namespace game::mail {

/// One mail, with its reward to take.
class MailReadUIController : public Controller {
    void viewDidLoad() override;
    void init() override;
    void onLoginSuccess() override;

    void showText();
    void showReward();
    void take();
    void discard();

    MailRecord mail_;
};

}  // namespace game::mail
