#pragma once

#include "app/config/table/Tables.h"

/// Campsites and the people in them.
namespace game {

/// So many pets may walk behind the leader, each from so many stars on.
constexpr int MOST_FOLLOWERS = 2, FOLLOWER_STARS = 3;

/// Where a chapter begins; 0 for a chapter without a campsite.
int64_t defaultCampsite(const Tables& tables, int chapter);
/// The chapter in whose campsites somebody always stands; 0 for nobody of the kind.
int chapterOfNpc(const Tables& tables, int64_t npc);

/// The last stage of a chapter's last area; 0 for a chapter without areas.
int64_t getChapterLastStage(const Tables& tables, int chapter);
/// The map that a campsite's town is drawn from; the first one for an unknown campsite.
int64_t getCampsiteMapID(int64_t campsite);

}  // namespace game
