// The albums hold the role's pets and all equipment that it ever had. Their levels strengthen the
// team once the hall is open.
#include <algorithm>

#include "app/config/FunctionIds.h"
#include "app/config/goods/equip/Equip.h"
#include "app/config/heroes/Attribute.h"
#include "app/config/town/AlbumRules.h"
#include "proto/collection.pb.h"
#include "proto/server_hall.pb.h"
#include "server/game/Answers.h"
#include "server/game/Deeds.h"
#include "server/game/Hooks.h"
#include "server/game/heroes/Heroes.h"
#include "server/game/heroes/TeamBonus.h"
#include "server/game/roles/Unlocks.h"

namespace server {

namespace {

using game::AlbumKind, game::HandbookRow;

// Naming a piece is enough to enter it, even with level and star 0. Both only ever rise, each on
// its own: a best of level 12 and star 3 becomes 12 and 4 after a piece with level 5 and star 4.
void collect(Role& role, int64_t equip, int64_t level = 0, int64_t star = 0) {
    saved::Albums::Best& best = (*role.state<saved::Albums>().mutable_equipment())[equip];
    best.set_level(std::max(best.level(), level));
    best.set_star(std::max(best.star(), star));
}

// Goes through the pieces in the bag and those that the heroes wear. It may run as often as one
// likes, since collect keeps the better values.
void collectHoldings(Role& role) {
    const auto note = [&](const pb::Equip& piece) {
        // A seat without a piece has the id 0 and must not become an entry.
        if (piece.id()) collect(role, piece.id(), piece.data().level(), piece.data().star());
    };
    std::ranges::for_each(role.data().equip_list(), note);
    eachHero(role, [&](const auto& hero) {
        for (const pb::EquipPos& seat : hero.equip_list()) note(seat.equip());
    });
}

// Pets are read from those that the role has now, equipment from the saved entries, which outlast
// the pieces themselves.
std::vector<int64_t> collected(const Role& role, AlbumKind kind) {
    std::vector<int64_t> ids;
    if (kind == AlbumKind::PETS)
        for (const pb::Pet& pet : role.data().pet_list()) ids.push_back(pet.id());
    else
        for (const auto& [id, best] : role.state<saved::Albums>().equipment()) ids.push_back(id);
    return ids;
}

// The number of entries decides the level, and the row of that level gives the entire bonus.
std::vector<game::AttrAmount> bonusOf(const Role& role, AlbumKind kind) {
    using game::Attrib;
    const HandbookRow row = albumLevelFor(role.tables(), kind, std::ssize(collected(role, kind)));
    return {{Attrib::PHYATT, row.Patk},
            {Attrib::MAGATT, row.Matk},
            {Attrib::PHYDEF, row.Pdef},
            {Attrib::MAGDEF, row.Mdef},
            {Attrib::HIT, row.Hit},
            {Attrib::DODGE, row.Dodge},
            {Attrib::PHY_ANTICRI, row.An_Crit},
            {Attrib::MAG_ANTICRI, row.An_Crit},
            {Attrib::PHYCRI, row.Crit},
            {Attrib::MAGCRI, row.Crit}};
}

void updateBonus(Role& role) {
    // Only the bonus waits for the hall. Pieces are entered before that too, so they all count
    // once it opens.
    if (!isUnlocked(role, game::MODULE_ID::hall)) return;
    setTeamBonus(role, &pb::TeamAttrBonus::mutable_collect_pet, bonusOf(role, AlbumKind::PETS));
    setTeamBonus(role, &pb::TeamAttrBonus::mutable_collect_equip,
                 bonusOf(role, AlbumKind::EQUIPMENT));
}

// The order matters, as the bonus is reckoned from the number of entries.
void updateAlbums(Role& role) {
    collectHoldings(role);
    updateBonus(role);
}

void countDeed(Role& role, const Deed& deed) {
    // The measure left at 0 here, and in the next line, keeps its best value.
    if (deed.kind == Deed::EQUIP_LEVEL) collect(role, deed.target, deed.value);
    if (deed.kind == Deed::EQUIP_STAR) collect(role, deed.target, 0, deed.value);
    // Has to be settled before the piece is entered, or it would no longer be new. The search in
    // the equipment table leaves out all other goods.
    const bool found = deed.kind == Deed::GAINED &&
                       role.tables().find<game::EquipRow>(deed.target) &&
                       !role.state<saved::Albums>().equipment().contains(deed.target);
    if (found) collect(role, deed.target);
    // A story event adds nothing to an album, but makes updateBonus ask again whether the hall is
    // open.
    if (found || deed.kind == Deed::PET_JOINED || deed.kind == Deed::STORY_EVENT) updateBonus(role);
}

// Number and level come from the same list of ids, so they agree with what is sent.
pb::Collection albumOf(const Role& role, AlbumKind kind) {
    const std::vector<int64_t> ids = collected(role, kind);
    pb::Collection album;
    album.mutable_tid()->Add(ids.begin(), ids.end());
    album.set_num(std::ssize(ids));
    album.set_level(albumLevelFor(role.tables(), kind, std::ssize(ids)).Level);
    return album;
}

pb::CollectListResp albums(Role& role, const pb::CollectListReq& req) {
    updateAlbums(role);
    pb::CollectListResp resp;
    pb::CollectList& list = *resp.mutable_list();
    // Only "equip" and "pet" narrow the reply down; with anything else both albums are sent.
    if (req.type() != "equip") *list.mutable_pet() = albumOf(role, AlbumKind::PETS);
    if (req.type() != "pet") *list.mutable_equip() = albumOf(role, AlbumKind::EQUIPMENT);
    return resp;
}

pb::CollectDetailResp bestPiece(const Role& role, const pb::CollectDetailReq& req) {
    const auto& equipment = role.state<saved::Albums>().equipment();
    const auto found = equipment.find(req.tid());
    pb::CollectDetailResp resp;
    // A piece that was never entered gives an empty reply, not a refusal.
    if (found == equipment.end()) return resp;
    resp.mutable_equip()->set_level(found->second.level());
    resp.mutable_equip()->set_star(found->second.star());
    return resp;
}

const Answers albumAnswers{{"get.card.info", albums}, {"get.card.equip.info", bestPiece}};
const Hooks albumHooks{OnDeed{countDeed},
                       OnLogin{[](Role& role, pb::LoginResp&) { updateAlbums(role); }}};

}  // namespace

}  // namespace server
