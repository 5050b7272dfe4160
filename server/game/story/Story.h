#pragma once

#include "server/game/Role.h"

/// A role's way through the story. Any event of a chain names the chain.
namespace server {

/// Whether a stage was won; its first-time variant names it too.
bool hasPassed(Role& role, int64_t stage);
/// Null for a chain that hasn't begun.
pb::GameEvent* findChain(Role& role, int64_t event);
/// The chain stands at this event now; it begins if it hasn't.
pb::GameEvent& moveChain(Role& role, int64_t event);
/// The chain is over with this event, played or not. Nothing is handed out.
void completeChain(Role& role, int64_t event);

}  // namespace server
