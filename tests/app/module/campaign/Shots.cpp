/*
 * Puts a role into a chosen state, opens one campaign screen on it and stops there, which leaves
 * the screen as the picture is to have it. The cases on MapShot need the map or the role set-ups
 * of OnMap, while the others get by with a level and the screen's options.
 */
#include "app/module/campaign/OnMap.h"
#include "shots/Shot.h"

namespace game::campaign {
namespace {

struct MapShot : OnMap<Shot> {
    MapShot() { tolerate("container"); }
};

}  // namespace

SHOT_F(MapShot, Pve, world) {
    enterAt(45);
    openMap();
}

SHOT_F(MapShot, Pve, chapter) {
    enterAt(41);
    openMap();
    tap("map.6");
    awaitMap();
}

SHOT_F(MapShot, Pve, area) {
    // These changes run after the skip has mastered the earlier stages, so they are not
    // overwritten. The area then shows a stage with three stars among perfect ones, and its chest
    // for 10 stars as already claimed.
    enterBefore(50030007, 9, [](server::Role& role) {
        server::findStage(role, 50030002)->set_star(3);
        server::openArea(role, role.tables().get<FortressRow>(MILL_HILL)).add_phase_reward(10);
    });
    openMap(2, MILL_HILL);
}

SHOT_F(MapShot, Pve, firstArea) {
    enterAt(1);
    openMap(1, 80010001);
}

SHOT_F(MapShot, Pve, fullArea) {
    enterAt(45);
    openMap(6, 80060003);
}

SHOT(PveLevel, mastered) {
    enterAt(30);
    open(PVE_LEVEL, {.stage = 50020001});
}

SHOT(PveBossLevel, perfect) {
    enterAt(30);
    open(PVE_BOSS_LEVEL, {.stage = BOSS_STAGE});
}

SHOT(PveBossLevel, first) {
    enter();
    open(PVE_BOSS_LEVEL, {.stage = 50020008});
}

SHOT(PveBossLevel, unbeaten) {
    enterAt(35);
    open(PVE_BOSS_LEVEL, {.stage = 50120010});
}

SHOT(PveChest, waiting) {
    enterAt(30);
    open(PVE_CHEST, {.area = FERRY_ROAD, .num = 2});
}

SHOT(PveSweep, forAnItem) {
    enterAt(30);
    open(PVE_LEVEL, {.stage = 50020001, .task = SweepAim{.item = {161050001, 9}}});
    tap("btn_sweep_ten");
    wait(2s);
}

SHOT(PveSweep, once) {
    enterAt(30);
    open(PVE_LEVEL, {.stage = 50020001});
    tap("btn_sweep_once");
    wait(2s);
}

SHOT(PveSweep, runs) {
    enterAt(30);
    open(PVE_LEVEL, {.stage = 50020001});
    tap("btn_sweep_ten");
    wait(2s);
    drag("PveSweep.content", {0, -330}, 1s);
    wait(1s);
}

SHOT_F(MapShot, PveRuinLevel, halfWay) {
    // Two stages have been passed, with five and three stars, and both were fought twice today.
    enterWithRuin({5, 3}, 2);
    open(PVE_RUIN_LEVEL, {.id = RUIN});
}

SHOT_F(MapShot, PveRuinLevel, usedUp) {
    // All four stages have five stars and have used up the day's five fights.
    enterWithRuin({5, 5, 5, 5}, 5);
    open(PVE_RUIN_LEVEL, {.id = RUIN});
}

SHOT(PveRuinGlance, shut) {
    enterAt(9);
    open(PVE_RUIN_GLANCE, {RUIN});
}

}  // namespace game::campaign
