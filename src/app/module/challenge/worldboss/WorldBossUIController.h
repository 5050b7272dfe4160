#pragma once

#include <optional>

#include "app/config/table/Values.h"
#include "app/module/challenge/worldboss/BossScreen.h"

namespace pb {
class WorldBossGetResp;
}

namespace game::challenge {

/// The boss whom all players fight together: its life as the blows fall, its hours, and the
/// ranking.
class WorldBossUIController : public BossScreen {
public:
    WorldBossUIController();

private:
    void viewDidLoad() override;
    void init() override { fetch(); }
    void onEnter() override;
    void onLoginSuccess() override { fetch(); }
    bool popSelfBySystem() override { return leave(); }
    void onBtnCloseClick() override { leave(); }
    void onBtnHelpClick() override;

    bool leave();

    // ---- the boss of the day
    /// A retry tells the player of no refusal: he has been told once.
    void fetch(bool retry = false);
    void onFetched(const pb::WorldBossGetResp& resp);
    void refresh(const DamageRanking& ranking);

    // ---- its hours
    void tick();
    void checkWindow();
    /// With the seconds for the countdown, if there is one.
    void showState(TextName text, std::optional<double> left = {});
    /// Tells the server that the fight was seen to end.
    void notify();

    // ---- the fight
    void onDamage(const BossBlow& blow);
    void onDead();
    void fight() override;

    std::optional<WorldBoss> boss_;  ///< none while a newer one is awaited
    RoleWorldBoss own_;
    bool open_ = false;
    double nextBegin_ = 0, nextEnd_ = 0;  ///< on the game's clock, like the next
    double fetchDue_ = 0;                 ///< while there is no boss
    bool ended_ = false;                  ///< the window has closed, and the server isn't told yet
};

}  // namespace game::challenge
