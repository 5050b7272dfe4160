/*
 * Declares the conversion of tower messages into game records; forward declarations of the message
 * classes spare this header the generated one.
 */
#pragma once

#include <vector>

#include "app/model/challenge/TowerData.h"
#include "app/model/parse/Messages.h"

namespace pb {
class ClimbTower;
class TowerChar;
class TowerReward;
}  // namespace pb

namespace game {

TowerData::Data parseTowerData(const pb::ClimbTower& message);
TowerReward parseTowerReward(const pb::TowerReward& message);
std::vector<Wounds> parseTowerChars(const Messages<pb::TowerChar>& chars);

}  // namespace game
