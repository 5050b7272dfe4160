#pragma once

#include "app/config/guild/GuildBuildingRules.h"
#include "app/extension/mvc/Controller.h"
#include "app/model/RoleData.h"

namespace game::guild {

/// Pays for the first level of an attribute.
class DonationActiveUIController : public Controller {
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;

    const GuildAttribute& attribute() const;
    int cost() const;
    void activate();
};

/// Three sizes of donation to an attribute, and the bar of its experience.
class DonationDonateUIController : public Controller {
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;

    const GuildAttribute& attribute() const;
    double percentOf(GuildLevel state) const;
    void redraw();
    void donate(int kind);
    /// Lets the bar run, through every level that was gained.
    void animate(GuildLevel old, GuildLevel cur);
    void pulse(std::function<void()> atPeak);
};

/// An attribute has reached a new level.
class DonationLevelUpUIController : public Controller {
    void viewDidLoad() override;
    void init() override;
};

}  // namespace game::guild
