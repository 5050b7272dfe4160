#pragma once

#include "app/extension/mvc/Controller.h"
#include "app/module/arena/pvp/Options.h"

namespace game::pvp {

/// Another player's leader and team, and the way to fight him if the ladder allows it.
class PvpDetailController : public Controller {
    void viewDidLoad() override;
    void init() override;

    const PvpDetailOptions& role() const { return arguments(PVP_DETAIL); }
    void showLeader();
    void showStanding();
    void showPets();
};

}  // namespace game::pvp
