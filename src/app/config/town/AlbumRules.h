#pragma once

#include "app/config/table/Tables.h"
#include "app/config/town/Handbook.h"

/// The levels of the hall's albums, which grow with what has been collected.
namespace game {

/// The level that so many pets or pieces of equipment reach; empty without one.
HandbookRow albumLevelFor(const Tables& tables, AlbumKind album, int64_t collected);
/// The row of a level, and that of the next one; null when there is none.
const HandbookRow* albumLevel(const Tables& tables, AlbumKind album, int level);
const HandbookRow* nextAlbumLevel(const Tables& tables, const HandbookRow& row);

}  // namespace game
