#pragma once

#include <vector>

#include "app/model/campaign/PveData.h"
#include "app/model/parse/Messages.h"

namespace pb {
class Chapter;
class Relic;
class RelicList;
class Stage;
}  // namespace pb

namespace game {

StageRecord parseStage(const pb::Stage& message);
RuinRecord parseRelic(const pb::Relic& message);
std::vector<ChapterRecord> parseChapterList(const Messages<pb::Chapter>& list);
/// Replaces the player's ruins and their limits.
void parseRelicListData(const pb::RelicList& message);

}  // namespace game
