#pragma once

#include <vector>

#include "app/config/heroes/Units.h"
#include "server/game/Role.h"

/// Roles that have got somewhere without playing: for tests, pictures, the developer panel and
/// made-up players. Nothing is paid, and the client learns of it with the next login.
namespace server {

/// From this level on no function is locked.
inline constexpr int ALL_OPEN_LEVEL = 90;
inline constexpr int TOP_LEVEL = 200;

/// The leader's level, and the stamina that goes with it. Nothing else changes.
void setLevel(Role& role, int level);
/// Ends the story events that functions wait for; those that wait for a level still do.
void unlockFunctions(Role& role);

/// A role of that level with all functions open that the level allows, and the campaign won up to
/// the last area it may enter. A novice takes up the job. Its heroes are otherwise as they were.
void raise(Role& role, int level, game::Job job = game::Job::WARRIOR);

/// Grows heroes (LEADER or pets) as a player of the role's level would have: level, stars,
/// quality, skills and equipment. `effort` runs from 0, the idlest, to 1.
void train(Role& role, const std::vector<int64_t>& heroes, double effort);
/// Puts the leader and these pets into the campaign's formation, close fighters in front.
void lineUp(Role& role, std::vector<int64_t> pets);
/// A full team that is as strong as the role's level allows. Pets that it lacks join the role.
void fillTeam(Role& role);

/// Every pet, two of each piece of equipment and each card, plenty of every item and currency.
void enrich(Role& role);

}  // namespace server
