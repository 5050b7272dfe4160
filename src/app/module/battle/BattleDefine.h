#pragma once

#include "app/combat/Field.h"

/// The measures of the battlefield.
namespace game::battle {

/// One panel of a battlefield's background, which is three panels wide.
constexpr double GAME_BG_WIDTH = 1200, GAME_BG_HEIGHT = 660;
/// The layers of a background; the first is the nearest.
constexpr int PARALLAX_NUM = 5;
/// The slots of a side or a wave.
constexpr int POSITION_NUM = combat::SLOTS;

/// The kinds of unit views, by the `AI_Type` of their rows.
enum ElementType { HERO_TYPE = 1, MON_TYPE = 2, ACTOR_TYPE = 3, CAT_TYPE = 4, DROP_TYPE = 50 };
enum Camp { MY_PART = 1, ENEMY_PART = 2 };

/// Seconds in which one action of a figure fades into the next.
constexpr double MIX_TIME = 0.1;
/// The fixed step of a fight, in seconds.
constexpr double FPS = combat::CLIENT_STEP;
/// The normal speed of a battle that the player fights himself.
constexpr double SPEEDUP_BATTLE = combat::NORMAL_SPEED;
// Points a second: of units that run in, and of the field in a cat run.
constexpr double runSpeed = 400, catSpeed = -35;

/// Folds any position onto the slots 1 to 10.
constexpr int getBattlePos(int position) {
    return position % POSITION_NUM == 0 ? POSITION_NUM : position % POSITION_NUM;
}
/// The scene counts the lanes from the back row to the front row, a fight begins with the middle
/// one. Either way this gives the other's number.
constexpr int otherLane(int lane) { return lane < 3 ? 3 - lane : lane; }
/// The lane of a slot, as the scene counts them.
constexpr int POS_LAYER(int slot) { return otherLane(combat::laneOf(getBattlePos(slot))); }
constexpr double positionY(int lane) { return combat::LANE_Y[size_t(otherLane(lane) - 1)]; }
/// Centres the strip of the fight on a screen that is wider.
double offsetX();
/// The screen x of a slot of the player's side; the enemies stand mirrored.
inline double positionX(int slot) {
    return combat::SLOT_X[size_t(getBattlePos(slot) - 1)] + offsetX();
}

// The events that are keyed into the actions of figures.
inline constexpr const char* ANIMATION_DAMAGE = "damage";
inline constexpr const char* ANIMATION_SHOWCAMERA = "showCamera";
inline constexpr const char* ANIMATION_SHOWIMAGE = "showImage";
inline constexpr const char* ANIMATION_SHOWENEMY = "showEnemy";
inline constexpr const char* ANIMATION_SHOWLIGHT = "showLight";
inline constexpr const char* ANIMATION_SHOWPOWER = "showPower";

}  // namespace game::battle
