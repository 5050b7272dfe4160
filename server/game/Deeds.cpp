/*
 * Passes a deed to each `OnDeed` hook in turn, except for made-up players.
 */
#include "server/game/Deeds.h"

#include "server/game/Hooks.h"
#include "server/game/Role.h"

namespace server {

void report(Role& role, const Deed& deed) {
    if (role.madeUp()) return;
    for (const OnDeed* hook : Hooks::all<OnDeed>()) hook->call(role, deed);
}

}  // namespace server
