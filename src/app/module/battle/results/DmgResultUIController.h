#pragma once

#include "app/module/common/results/ResultController.h"

namespace game::battle {

/// The end of a fight that is scored by damage: how much it was, and what it has earned. This one
/// is for the devil trials.
class DmgResultUIController : public common::ResultController {
public:
    /// What the screens of this kind differ in.
    struct Look {
        double bannerDown = 100;
        bool diamonds = true;
        bool guildPoints = false;
        bool petExp = true;  ///< among the rewards
    };
    DmgResultUIController() = default;
    explicit DmgResultUIController(Look look) : look_(look) {}

private:
    void viewDidLoad() override;
    void showGains();
    void playWorldBossEffect();

    Look look_;
};

/// The world boss and the wedding's.
class WorldBossResultUIController : public DmgResultUIController {
public:
    WorldBossResultUIController() : DmgResultUIController({.diamonds = false}) {}
};

/// A stage of the guild.
class GuildPveResultUIController : public DmgResultUIController {
public:
    GuildPveResultUIController()
        : DmgResultUIController({.bannerDown = 50, .guildPoints = true, .petExp = false}) {}
};

}  // namespace game::battle
