#pragma once

#include <functional>
#include <optional>

#include "app/config/town/Handbook.h"

/// What the screens of the albums share.
namespace game::hall {

/// Asks the server for one album, or for both, and calls back once the records have them.
void fetchAlbums(std::optional<AlbumKind> kind, std::function<void()> fetched);

/// The row of the level that an album has reached, and that of the next; null when there is none.
const HandbookRow* albumLevel(AlbumKind kind);
const HandbookRow* nextAlbumLevel(AlbumKind kind);

}  // namespace game::hall
