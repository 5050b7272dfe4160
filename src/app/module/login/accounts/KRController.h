#pragma once

#include "app/module/login/accounts/PublisherController.h"

namespace game::login {

/// The accounts of the KR and EN editions: a new one of three kinds, or one of this device.
class KRController : public PublisherController {
    void init() override;
    bool popSelfBySystem() override;
};

}  // namespace game::login
