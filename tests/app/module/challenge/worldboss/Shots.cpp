/*
 * Shows the world boss an hour before it wakes at noon, then during its hour, and the chest screen
 * opened for one id.
 */
#include "app/module/challenge/worldboss/Options.h"
#include "shots/Shot.h"

namespace game::challenge {

SHOT(PveWorldBoss, asleep) {
    enterAt(30);
    skipTo("11:00");
    open(PVE_WORLD_BOSS);
    wait(1s);
}

SHOT(PveWorldBoss, fighting) {
    enterAt(30);
    skipTo("12:30");
    open(PVE_WORLD_BOSS);
    wait(1s);
}

SHOT(PveWorldBossChest, last) {
    enterAt(30);
    open(PVE_WORLD_BOSS_CHEST, {50940023});
}

}  // namespace game::challenge
