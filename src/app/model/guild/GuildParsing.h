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
GuildSummary parseGroup(const pb::Group& guild, GuildSummary known = {});
std::vector<GuildSummary> parseGroupList(const Messages<pb::Group>& guilds);
GuildMember parseGroupRole(const pb::GroupRole& member);
std::vector<GuildApplicant> parseJoinList(const Messages<pb::GroupApplicant>& applicants);

/// The player's own part in a guild; the same holds for what is known of it.
RoleGuild parseGroupData(const pb::RoleGroupData& guild, RoleGuild known = {});
GuildArtifact parseGroupArtifactInfo(const pb::GroupArtifact& artifact);

GuildCampaign parseGroupPVE(const pb::GroupPve& pve);
GuildCampaign::Stage parseGroupStage(const pb::GroupStage& stage);
GuildCampaign::Challenge parseGroupChallenge(const pb::GroupChallenge& challenge);

/// A stage of the player's own guild has changed.
void syncGroupStage(const pb::GroupStageChange& change);
GuildBooty parseGroupBooty(const pb::GroupBooty& booty);
GuildBooty::Cell parseGroupBootyCell(const pb::GroupBootyCell& cell);
GuildArtifacts parseGroupArtifact(const pb::GroupArtifacts& artifacts);
GuildArtifacts::Cell parseGroupArtifactCell(const pb::GroupArtifactCell& cell);

std::vector<GuildLog> parseGroupLogs(const pb::GroupLogs& logs);
std::vector<GuildWar::Defence> parseGroupDefInfoList(const Messages<pb::GroupDefence>& fights);
std::vector<RoleGuild::Attacked> parseGFGroupInfoList(const Messages<pb::GroupAttacked>& guilds);

/// Takes what a reply says of the war's schedule, and posts GUILD_FIGHT_INFO_CHANGED.
GuildWar syncFightInfo(const pb::GroupFightInfoResp& resp);
GuildWar syncFightInfo(const pb::GroupFightSetDefTimeResp& resp);

/// NONE for a number that is no field's.
PvpField parsePvpField(int64_t field);
GuildFighter parseGroupFightRoleBaseInfo(const pb::GroupFighter& fighter);
std::vector<GuildFighter> parseGroupFightRoleBaseInfoList(const Messages<pb::GroupFighter>& list);
std::vector<GuildNpc> parseGroupFightNPCInfoList(const Messages<pb::GroupGuard>& list);
std::vector<GuildWarRank> parseGFRoleConbunInfoList(const Messages<pb::GroupFightRank>& list);

}  // namespace game
