#pragma once

namespace server {
class Role;
class World;
}  // namespace server

/// What made-up players do in the competition.
namespace server::competition {

/// Of those who have the level, most form full teams; some wait for members, some for a team.
void foundMadeUpTeams(World& world);
/// One challenge for each of them who is in the season.
void playMadeUpFights(World& world);
/// In a few seconds they answer applications and invitations, and apply to real players' teams.
void answerSoon(World& world);
/// Once a day a team with room invites a player who has none.
void inviteSoon(Role& player);

}  // namespace server::competition
