#pragma once

#include <vector>

#include "app/model/campaign/PveData.h"
#include "app/model/challenge/TowerData.h"
#include "app/model/heroes/FormationData.h"
#include "app/model/parse/Messages.h"
#include "app/model/story/EventListData.h"

namespace pb {
class Campaign;
class Chapter;
class ClimbTower;
class GameEventList;
class Relic;
class RelicList;
class Stage;
class TowerChar;
class TowerReward;
class Zhenxing;
class ZhenxingList;
}  // namespace pb

namespace game {

// ---- The campaign

StageRecord parseStage(const pb::Stage& stage);
RuinRecord parseRelic(const pb::Relic& ruin);
std::vector<ChapterRecord> parseChapterList(const Messages<pb::Chapter>& chapters);
/// Replaces the player's ruins and their limits.
void parseRelicListData(const pb::RelicList& ruins);

/// Story events go on or are over.
void parseEventList(const pb::GameEventList& events);

// ---- Teams

Formation parseFormation(const pb::Zhenxing& team);
/// Replaces the teams that are in the list.
void parseFormationList(const pb::ZhenxingList& teams);

// ---- The tower

TowerData::Data parseTowerData(const pb::ClimbTower& tower);
TowerReward parseTowerReward(const pb::TowerReward& reward);
std::vector<TowerChar> parseTowerChars(const Messages<pb::TowerChar>& chars);

}  // namespace game
