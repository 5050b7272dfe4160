#pragma once

#include "app/model/heroes/FormationData.h"

namespace pb {
class Zhenxing;
class ZhenxingList;
}  // namespace pb

namespace game {

Formation parseFormation(const pb::Zhenxing& message);
/// Replaces the teams that are in the list.
void parseFormationList(const pb::ZhenxingList& teams);

}  // namespace game
