#pragma once

/// How the role fights: what the device remembers of the two switches in a fight.
namespace game::battleSettings {

bool fightsByItself();
bool doubleSpeed();
void setFightsByItself(bool on);
void setDoubleSpeed(bool on);

}  // namespace game::battleSettings
