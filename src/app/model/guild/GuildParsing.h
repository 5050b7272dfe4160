#pragma once

#include <vector>

#include "app/model/guild/GuildData.h"
#include "app/model/parse/Messages.h"

namespace pb {
class Group;
class GroupApplicant;
class GroupArtifact;
class GroupArtifactCell;
class GroupArtifacts;
class GroupAttacked;
class GroupBooty;
class GroupBootyCell;
class GroupChallenge;
class GroupDefence;
class GroupFightInfoResp;
class GroupFightRank;
class GroupFightSetDefTimeResp;
class GroupFighter;
class GroupGuard;
class GroupLogs;
class GroupPve;
class GroupRole;
class GroupStage;
class GroupStageChange;
class RoleGroupData;
}  // namespace pb

namespace game {

/// A guild. Where the server sends a part of one that is known, the rest stays as it was.
GuildSummary parseGroup(const pb::Group& message, GuildSummary known = {});
std::vector<GuildSummary> parseGroupList(const Messages<pb::Group>& guilds);
GuildMember parseGroupRole(const pb::GroupRole& message);
std::vector<GuildApplicant> parseJoinList(const Messages<pb::GroupApplicant>& applicants);

/// The player's own part in a guild; the same holds for what is known of it.
RoleGuild parseGroupData(const pb::RoleGroupData& message, RoleGuild known = {});
GuildArtifact parseGroupArtifactInfo(const pb::GroupArtifact& message);

GuildCampaign parseGroupPVE(const pb::GroupPve& message);
GuildCampaign::Stage parseGroupStage(const pb::GroupStage& message);
GuildCampaign::Challenge parseGroupChallenge(const pb::GroupChallenge& message);

/// A stage of the player's own guild has changed.
void syncGroupStage(const pb::GroupStageChange& change);
GuildBooty parseGroupBooty(const pb::GroupBooty& message);
GuildBooty::Cell parseGroupBootyCell(const pb::GroupBootyCell& message);
GuildArtifacts parseGroupArtifact(const pb::GroupArtifacts& message);
GuildArtifacts::Cell parseGroupArtifactCell(const pb::GroupArtifactCell& message);

std::vector<GuildLog> parseGroupLogs(const pb::GroupLogs& message);
std::vector<GuildWar::Defence> parseGroupDefInfoList(const Messages<pb::GroupDefence>& fights);
std::vector<RoleGuild::Attacked> parseGFGroupInfoList(const Messages<pb::GroupAttacked>& guilds);

/// Takes what a reply says of the war's schedule, and posts GUILD_FIGHT_INFO_CHANGED.
GuildWar syncFightInfo(const pb::GroupFightInfoResp& resp);
GuildWar syncFightInfo(const pb::GroupFightSetDefTimeResp& resp);

/// NONE for a number that is no field's.
PvpField parsePvpField(int64_t field);
GuildFighter parseGroupFightRoleBaseInfo(const pb::GroupFighter& message);
std::vector<GuildFighter> parseGroupFightRoleBaseInfoList(const Messages<pb::GroupFighter>& list);
std::vector<GuildNpc> parseGroupFightNPCInfoList(const Messages<pb::GroupGuard>& list);
std::vector<GuildWarRank> parseGFRoleConbunInfoList(const Messages<pb::GroupFightRank>& list);

}  // namespace game
