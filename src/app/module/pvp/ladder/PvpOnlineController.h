#pragma once

#include "app/extension/mvc/Controller.h"
#include "app/module/pvp/Options.h"

namespace game::pvp {

/// A special robot, beaten, hands over what the fight has won. There is no other way out.
class PvpOnlineController : public Controller {
    void viewDidLoad() override;
    void init() override;
    /// The fresh records hold the reward already.
    void onLoginSuccess() override { reward_.reset(); }

    std::shared_ptr<const pb::ResourceSync> reward_;
};

}  // namespace game::pvp
