#pragma once

#include <string>

#include "app/config/table/Values.h"
#include "app/events/SdkEvents.h"
#include "app/module/login/LoginStep.h"

namespace game::login {

/// Finds out who plays: a name typed by the player, or the login of the edition's publisher. Then
/// fetches the notice and the servers for that account.
class LoginAccountController : public LoginStep {
    void viewDidLoad() override;
    void onEnter() override;

    void typedLogin();

    void sdkLogin(int platform);
    void onSdkInit(const SdkNews& news);
    void onSdkLogin(const SdkNews& news);
    void accepted(const SdkNews& news);
    void failed(const SdkNews& news);
    void say(TextName text);
    /// Shows the publisher's buttons in place of the message.
    void offerLogin();

    void goNotice();
    void askCentre();

    bool going_ = false;
};

}  // namespace game::login
