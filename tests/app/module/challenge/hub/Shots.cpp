/*
 * Pictures of the hub with each of its six stations in front, and one of the zoom into a station.
 */
#include "app/module/challenge/Challenges.h"
#include "shots/Shot.h"

namespace game::challenge {
namespace {

struct HubShot : InHub<Shot> {
    void turnTo(int station) {
        tolerate("panorama");
        enterAt(30);
        openHub();
        tap("btn_pt_" + std::to_string(station));
        rests();
        wait(1s);
    }
};

}  // namespace

SHOT_F(HubShot, PveMenu, tower) { turnTo(1); }
SHOT_F(HubShot, PveMenu, trials) { turnTo(2); }
SHOT_F(HubShot, PveMenu, group) { turnTo(3); }
SHOT_F(HubShot, PveMenu, cats) { turnTo(4); }
SHOT_F(HubShot, PveMenu, hunting) { turnTo(5); }
SHOT_F(HubShot, PveMenu, boss) { turnTo(6); }

SHOT_F(HubShot, PveMenu, zoom) {
    turnTo(2);
    tapAt(engine::director().centre());
    // Stops in the middle of the zoom, before the station's screen covers the hub.
    wait(0.3s);
}

}  // namespace game::challenge
