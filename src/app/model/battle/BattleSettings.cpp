/*
 * Reads and writes the role's two fight switches as text settings, saving after each change.
 */
#include "app/model/battle/BattleSettings.h"

#include "app/Registry.h"
#include "app/model/GameSettings.h"

namespace game::battleSettings {

namespace {

constexpr const char *AUTO = "auto", *SPEED = "speed", *NORMAL_SPEED = "1.2", *DOUBLE_SPEED = "2.4";

void keep(const char* setting, const char* value) {
    ixo.sets->addToRole(setting, value);
    ixo.sets->save();
}

}  // namespace

// Any text but "true" counts as off, so this must match what setFightsByItself() writes.
bool fightsByItself() { return ixo.sets->getRole(AUTO) == "true"; }

bool doubleSpeed() { return ixo.sets->getRole(SPEED) == DOUBLE_SPEED; }

void setFightsByItself(bool on) { keep(AUTO, on ? "true" : "false"); }

void setDoubleSpeed(bool on) { keep(SPEED, on ? DOUBLE_SPEED : NORMAL_SPEED); }

}  // namespace game::battleSettings
