#pragma once

#include "app/model/challenge/DeviltrialsData.h"
#include "app/model/challenge/HuntingData.h"

namespace pb {
class CatLabs;
class DevilTrial;
class Eden;
class EdenDebugFlags;
class EdenHunt;
class EdenOpenFlags;
}  // namespace pb

namespace game {

// The gates of the cats. New fights close a gate, so flags are to be read after them.
void parseEdenInfo(const pb::Eden& message);
void parseEdenOpen(const pb::EdenOpenFlags& flags);
void parseEdenDebug(const pb::EdenDebugFlags& flags);
/// Their laboratory.
void parseEdenLib(const pb::CatLabs& message);

HuntingData::Data parseHunting(const pb::EdenHunt& message);
DevilTrial parseDevilTrialInfo(const pb::DevilTrial& message);

}  // namespace game
