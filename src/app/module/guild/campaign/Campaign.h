#pragma once

#include <string>

#include "app/config/guild/Fortress_gh.h"
#include "app/model/guild/GuildCampaignProgress.h"

/// What the campaign's screens share.
namespace game::guild {

/// An empty one while none is held.
const GuildCampaign& campaign();
/// Who fights in a stage right now; null when nobody does, or his time has run out.
const GuildCampaign::Challenge* fighterIn(int64_t stage);

/// "2/6"
std::string chapterProgress(const Fortress_ghRow& chapter);
/// "37.50%"
std::string exactPercent(double percent);
/// "Fights left: 2/3"
std::string fightsLeft();

}  // namespace game::guild
