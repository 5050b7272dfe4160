/*
 * Finds the level rows of an album by collected number, by level or by the row before.
 */
#include "app/config/town/AlbumRules.h"

namespace game {

HandbookRow albumLevelFor(const Tables& tables, AlbumKind album, int64_t collected) {
    HandbookRow reached;
    // The last match wins, so an album's rows must come in rising order of Next_Num. With none
    // reached, a default row is returned.
    for (const HandbookRow& row : tables.all<HandbookRow>())
        if (row.Type == album && row.Next_Num <= collected) reached = row;
    return reached;
}

const HandbookRow* albumLevel(const Tables& tables, AlbumKind album, int level) {
    return tables.all<HandbookRow>().first(
        [&](const HandbookRow& row) { return row.Type == album && row.Level == level; });
}

const HandbookRow* nextAlbumLevel(const Tables& tables, const HandbookRow& row) {
    // Relies on consecutive IDs within an album; the type check stops at the start of the next
    // one.
    const HandbookRow* next = tables.find<HandbookRow>(row.ID + 1);
    return next && next->Type == row.Type ? next : nullptr;
}

}  // namespace game
