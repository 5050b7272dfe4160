#pragma once

#include "server/game/guild/Guilds.h"

/// What made-up players do in guilds: they run some, apply to those of real players, and donate.
namespace server {

/// A real player has applied; a made-up master answers in his own time.
void considerApplicants(World& world, const Guild& guild);
/// A real player has founded it; soon a few ask to be let in.
void attractApplicants(World& world, const Guild& guild);
/// Takes an applicant in, with a letter to him and a push to the others but one.
void welcome(Guild& guild, Role& newcomer, const Role* except = nullptr);

}  // namespace server
