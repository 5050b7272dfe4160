#pragma once

#include <string>

#include "app/config/campaign/Stage.h"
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

/// What he can do who hasn't the stamina for a stage.
void offerStamina();
/// Leads to the formation screen, or else to more stamina.
void prepareBattle(const StageRow& stage, CampaignArgs args);

}  // namespace game::campaign
