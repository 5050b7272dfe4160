/*
 * Answers questions about chapters, campsites and their people, mostly by searching the config
 * tables. Nothing is kept between calls, and a failed search gives 0 instead of an error.
 */
#include "app/config/town/TownRules.h"

#include <algorithm>

#include "app/config/campaign/Fortress.h"
#include "app/config/town/Camp.h"

namespace game {

int64_t defaultCampsite(const Tables& tables, int chapter) {
    const Table<CampRow>& camps = tables.all<CampRow>();
    const CampRow* camp =
        camps.first([&](const CampRow& row) { return row.Camp_ID == chapter && row.Beginning; });
    // Without a campsite marked as the beginning, the chapter's first match in the table has to
    // do.
    if (!camp) camp = camps.first([&](const CampRow& row) { return row.Camp_ID == chapter; });
    return camp ? camp->ID : 0;
}

int chapterOfNpc(const Tables& tables, int64_t npc) {
    const CampRow* camp = tables.all<CampRow>().first(
        [&](const CampRow& row) { return std::ranges::count(row.NPC, npc, &FixedNpc::npc) > 0; });
    return camp ? camp->Camp_ID : 0;
}

int64_t getChapterLastStage(const Tables& tables, int chapter) {
    const auto areas = tables.all<FortressRow>().having<&FortressRow::Chapter>(chapter);
    // The order of the tests matters, as back() needs a list that isn't empty. A last area without
    // stages gives 0 too; earlier areas aren't consulted.
    return areas.empty() || areas.back()->STAGE_LIST.empty() ? 0 : areas.back()->STAGE_LIST.back();
}

int64_t getCampsiteMapID(int64_t campsite) {
    // Campsites that follow each other share the map of the first.
    constexpr std::pair<int64_t, int64_t> RUNS[] = {{70010002, 70010003},
                                                    {70020001, 70020005},
                                                    {70030001, 70030005},
                                                    {70030006, 70030006},
                                                    {70040001, 70040002}};
    for (const auto& [first, last] : RUNS)
        if (campsite >= first && campsite <= last) return first;
    // Later chapters have a map only for their first campsite: 70060001 gets its own, 70060002
    // falls back to FIRST_CAMPSITE.
    const bool hasItsOwn = campsite >= 70050001 && campsite <= 70160001 && campsite % 10000 == 1;
    return hasItsOwn ? campsite : FIRST_CAMPSITE;
}

}  // namespace game
