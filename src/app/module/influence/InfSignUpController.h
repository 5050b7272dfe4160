#pragma once

#include "app/module/influence/InfSubController.h"

namespace game::influence {

/// The three factions and the button to sign up; when the war has begun, the player's own faction.
class InfSignUpController : public InfSubController {
public:
    InfSignUpController();

private:
    void viewDidLoad() override;
    void init() override;
    void tick() override;

    void showButton();
    void phaseEnded();
    void playStart();
    void revealFaction();

    LocalTime asked_;  ///< the phase's end after which the server was asked for the next
    bool playing_ = false;
};

}  // namespace game::influence
