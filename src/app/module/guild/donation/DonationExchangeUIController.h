#pragma once

#include <array>

#include "app/config/guild/GuildBuildingRules.h"
#include "app/extension/mvc/Controller.h"

namespace game::guild {

/// Buys contribution: purchases add up while a button is held, and are made when it is let go.
class DonationExchangeUIController : public Controller {
    struct Hold {
        int count = 0;
        engine::TimerId next;
    };

    void viewDidLoad() override;
    void init() override;
    void onEnter() override;

    Hold& holdOf(int type) { return holds_.at(size_t(type - 1)); }
    void onOfferTouch(int type, engine::TouchPhase phase);
    void simulate(int type);
    void commit(int type);
    /// Forgets the purchases that weren't made.
    void dropHolds();
    void redraw();

    std::array<Hold, CONTRIBUTION_OFFERS> holds_;
    engine::TimerId replyWatch_;
};

}  // namespace game::guild
