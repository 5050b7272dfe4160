#pragma once

#include "app/model/story/GuideListData.h"

namespace pb {
class Guide;
class GuideList;
}  // namespace pb

namespace game {

GuideRecord parseGuide(const pb::Guide& message);
/// Tutorials that are over, and one that begins or goes on.
void parseGuideList(const pb::GuideList& message);

}  // namespace game
