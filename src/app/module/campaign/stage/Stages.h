#pragma once

#include <string>

#include "app/config/campaign/Stage.h"
#include "app/config/campaign/SweepRules.h"
#include "app/manager/BattleSwitch.h"
#include "app/model/goods/IconData.h"
#include "app/module/campaign/Options.h"
#include "engine/scene/Node.h"

/// What the stages of the campaign and those of the ruins have in common.
namespace game::campaign {

/// Lights the first of the check boxes "1" to "5" in a holder; their names may have a prefix.
void showStars(const engine::Node& holder, int stars, const std::string& prefix = {});

/// Without their counts.
std::vector<IconData> possibleDrops(const StageRow& stage);

/// Whether the player has the stamina for it.
bool mayFight(const StageRow& stage);
/// Leads to the formation screen, or else to more stamina.
void prepareBattle(const StageRow& stage, CampaignArgs args);

/// What a sweep button wants.
struct SweepOrder {
    int runs = 1;  ///< as many of them as can be
    std::optional<SweepAim> task = {};
    std::function<void()> retry = {};  ///< the same button's action

    // In a ruin.
    std::optional<int> passesLeft = {};
    std::function<void()> noPassLeft = {};
};
/// Whether anything stands in the way of so many runs; `passesLeft` as above.
bool maySweep(const StageRow& stage, int runs, std::optional<int> passesLeft = {});
/// Sweeps, or tells the player what stands in the way.
void trySweep(const StageRow& stage, SweepOrder order);

}  // namespace game::campaign
