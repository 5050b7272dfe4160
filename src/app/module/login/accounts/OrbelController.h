#pragma once

#include <optional>
#include <string>

#include "app/manager/sdk/publishers/OrbelPlatform.h"
#include "app/module/login/accounts/PublisherController.h"

namespace game::login {

/// The accounts of Orbel's editions. Beside guests, Facebook and Google it has the publisher's own:
/// signing in, registering, and binding a guest to one.
class OrbelController : public PublisherController {
    void viewDidLoad() override;
    void init() override;
    void showPanel(std::string_view name) override;

    /// What a panel's fields hold; nothing, and a toast, when it breaks the rule for them.
    std::optional<OrbelPlatform::Credentials> typed(const std::string& panel) const;
};

}  // namespace game::login
