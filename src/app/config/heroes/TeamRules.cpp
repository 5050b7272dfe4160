#include "app/config/heroes/TeamRules.h"

#include "app/config/heroes/Pos.h"

namespace game {

OpenPlaces openPlaces(const Tables& tables, int leaderLevel) {
    OpenPlaces places;
    for (const PosRow& row : tables.all<PosRow>()) {
        if (row.LEVEL > leaderLevel) {
            places.nextLevel = row.LEVEL;
            places.nextOpen = row.Num;
            break;
        }
        places.open = row.Num;
    }
    return places;
}

const HandbookRow* collectionLevel(const Tables& tables, AlbumKind album, int level) {
    return tables.all<HandbookRow>().first(
        [&](const HandbookRow& row) { return row.Type == album && row.Level == level; });
}

const HandbookRow* nextCollectionLevel(const Tables& tables, const HandbookRow& row) {
    const HandbookRow* next = tables.find<HandbookRow>(row.ID + 1);
    return next && next->Type == row.Type ? next : nullptr;
}

}  // namespace game
