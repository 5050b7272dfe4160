#pragma once

#include <string>
#include <vector>

#include "proto/server_competition.pb.h"

namespace server {
class Role;
class World;
}  // namespace server

/// The teams of the competition, and who belongs to which. A role's own side of it is its
/// `teamfight_data`.
namespace server::competition {

using Team = saved::CompetitionTeam;

/// Null when there is none.
Team* findTeam(World& world, int64_t id);
Team* findTeam(const Role& member);
int64_t teamIdOf(const Role& role);
bool isFull(const Team& team);
bool hasRealMember(World& world, const Team& team);
/// A member has the role's job already.
bool hasJobOf(const Team& team, const Role& role);
/// The role has the level, no team, and a job that this one lacks and has room for.
bool canJoin(const Team& team, const Role& role);

Team& foundTeam(Role& captain, const std::string& name);
/// Ends the newcomer's other applications and invitations, and tells all members.
void admit(Team& team, Role& newcomer);
/// Tells all members; without a `captain` he has left by himself.
void dismiss(Team& team, Role& member, const Role* captain = nullptr);
/// Tells the others. The team is gone afterwards.
void disband(Team& team, const Role& captain);

void addApplicant(Team& team, Role& applicant);
/// False when he hadn't applied.
bool dropApplicant(Team& team, Role& applicant);
void invite(const Team& team, Role& guest);
/// False when he wasn't invited.
bool dropInvitation(int64_t team, Role& guest);

/// How formations name the member at an index: the captain is LEADER.
constexpr int64_t guidOfMember(int index) { return index + 1; }
/// Until the captain has arranged them, all members stand in a row.
google::protobuf::RepeatedField<int64_t> lineUpOf(const Team& team);
/// As another team's applicant, without guid and position.
pb::TeamFightMember describe(const Role& role);
pb::TeamFightInfo describe(World& world, const Team& team);
int64_t powerOf(World& world, const Team& team);

}  // namespace server::competition
