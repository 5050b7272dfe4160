#pragma once

#include "app/model/arena/PvpData.h"
#include "app/model/challenge/DeviltrialsData.h"
#include "app/model/challenge/HuntingData.h"
#include "app/model/goods/SummonData.h"
#include "app/model/heroes/InheritList.h"
#include "app/model/store/MysteryShop.h"

namespace pb {
class ArenaPageResp;
class CatLabs;
class DevilTrial;
class Eden;
class EdenDebugFlags;
class EdenHunt;
class EdenOpenFlags;
class Heirloom;
class InheritList;
class LadderTarget;
class MysteryShop;
class Summon;
}  // namespace pb

namespace game {

// The gates of the cats. New fights close a gate, so flags are to be read after them.
void parseEdenInfo(const pb::Eden& eden);
void parseEdenOpen(const pb::EdenOpenFlags& flags);
void parseEdenDebug(const pb::EdenDebugFlags& flags);
/// Their laboratory.
void parseEdenLib(const pb::CatLabs& labs);

PvpData::Target parseLadderTarget(const pb::LadderTarget& target);
/// The player's own fights in the arena's cup.
void parseCupData(const pb::ArenaPageResp& page);

HuntingData::Data parseHunting(const pb::EdenHunt& hunt);
DevilTrial parseDevilTrialInfo(const pb::DevilTrial& devil);
InheritRecord parseInherit(const pb::Heirloom& heirloom);
InheritList parseInheritList(const pb::InheritList& heirlooms);
SummonRecord parseSummon(const pb::Summon& summon);
MysteryShop::Data parseMysteryshop(const pb::MysteryShop& shop);

}  // namespace game
