#pragma once

#include "app/module/battle/Options.h"
#include "app/module/common/results/ResultController.h"

namespace game::battle {

/// The end of one fight in a guild war, which goes on by itself after a countdown, or the summary
/// of a whole war.
class GuildPvpResultUIController : public common::ResultController {
private:
    void viewDidLoad() override;
    const GuildPvpResultOptions& wanted() const { return arguments(BATTLE_GUILD_PVP_RESULT); }
    void showWar();
    void showFight(const BattleArgs& args);
    /// Shows the panel "win", "lose" or "draw"; for all but a defeat, after the banner.
    void announce(std::string_view outcome);
    void countDown(int seconds);
    void finish();
};

}  // namespace game::battle
