/*
 * Fetches the albums into the player's records and looks up their level rows for the album
 * screens. The lookups read those records, so they reflect a fetch once its callback runs.
 */
#include "app/module/town/hall/albums/Albums.h"

#include "app/Registry.h"
#include "app/config/town/AlbumRules.h"
#include "app/manager/requests/Request.h"
#include "app/model/UserInfoCache.h"
#include "app/model/parse/Take.h"
#include "app/services/town/AchievementManager.h"
#include "proto/collection.pb.h"

namespace game::hall {

namespace {

// A fresh album replaces the old one whole, so cards missing from the message don't linger.
void addCard(AlbumKind kind, const pb::Collection& message) {
    AchievementListData::Album album;
    TAKE(album, message, level, num);
    take(album.list, message.tid());
    ixo.user->achi.card[kind] = std::move(album);
}

}  // namespace

// Without a kind the type stays unset. An album absent from the reply keeps its records, and the
// callback runs all the same.
void fetchAlbums(std::optional<AlbumKind> kind, std::function<void()> fetched) {
    pb::CollectListReq req;
    if (kind) req.set_type(kind == AlbumKind::PETS ? "pet" : "equip");
    sendRequest("get.card.info", req, {}, [fetched](const pb::CollectListResp& resp) {
        if (resp.list().has_pet()) addCard(AlbumKind::PETS, resp.list().pet());
        if (resp.list().has_equip()) addCard(AlbumKind::EQUIPMENT, resp.list().equip());
        fetched();
    });
}

const HandbookRow* albumLevel(AlbumKind kind) {
    return ixo.data->find<HandbookRow>(achi::getCardLvlByType(kind));
}

const HandbookRow* nextAlbumLevel(AlbumKind kind) {
    const HandbookRow* row = albumLevel(kind);
    // The game:: prefix selects the table rule in the outer namespace, not this function.
    return row ? game::nextAlbumLevel(*ixo.data, *row) : nullptr;
}

}  // namespace game::hall
