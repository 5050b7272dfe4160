#pragma once

#include <vector>

#include "app/config/guild/Fortress_gh.h"
#include "app/model/guild/GuildData.h"

/// How far a guild has come in its campaign, and where it may go.
namespace game {

/// Null for a stage that the guild hasn't reached.
const GuildCampaign::Stage* findGuildStage(const GuildCampaign& campaign, int64_t stage);
/// The percent of its monsters' life that a stage has lost. Only their deaths make it 100.
double getStageProcess(const GuildCampaign& campaign, int64_t stage);

/// The stages of an area that have fallen.
int getFortressProcess(const GuildCampaign& campaign, int64_t area);
/// Never for an area without stages. Only a held area lets the guild move on to the next.
bool isAreaHeld(const GuildCampaign& campaign, const Fortress_ghRow& area);
/// An earlier area is not held yet, and neither is this one.
bool isAreaLocked(const GuildCampaign& campaign, const Fortress_ghRow& area);
/// How many stages of an area can be tapped, from its first on.
int enabledStages(const GuildCampaign& campaign, const Fortress_ghRow& area);

/// The stages whose booty members can apply for: those reached, and the one that comes next.
std::vector<int64_t> getOpenStages(const GuildCampaign& campaign);
/// What those stages drop, each item once.
std::vector<int64_t> bootyOnOffer(const GuildCampaign& campaign);

}  // namespace game
