/*
 * Fills an album card with one piece of equipment, grey until it is collected, and opens a popup
 * for it on a tap. updateUI stores the id that the tap handler, bound once in the constructor,
 * reads later. For a collected piece the server is first asked for its best record; an uncollected
 * one opens at once with an empty record.
 */
#include "app/module/town/hall/albums/EquipCell.h"

#include "app/Registry.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/model/UserInfoCache.h"
#include "app/model/parse/Take.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/town/hall/Options.h"
#include "app/services/town/AchievementManager.h"
#include "proto/collection.pb.h"

namespace game::hall {

using namespace engine;
using namespace common;

namespace {

bool isCollected(int64_t equip) { return ixo.user->achi.checkCard(equip, AlbumKind::EQUIPMENT); }

// Head, wing and weapon pieces open worn on a figure, pieces of other seats as a plain picture. An
// id without a seat opens nothing.
void showPiece(int64_t equip, const pb::CollectDetailResp::Best& best) {
    const std::optional<Seat> seat = achi::getEquipType(equip);
    if (!seat) return;
    AlbumPieceOptions piece{.id = equip, .tp = int(*seat)};
    take(piece.lvl, best.level());
    take(piece.star, best.star());
    const bool worn = seat == Seat::HEAD || seat == Seat::WING || seat == Seat::WEAPON;
    ixo.game->openUI(worn ? ACHI_EQUIP_SPINE : ACHI_EQUIP_NORMAL, piece);
}

}  // namespace

EquipCell::EquipCell() : AlbumCard("View/Hall/Card/EquipCardCell.csb") {
    click("i_card", [this] { tapped(); });
}

void EquipCell::updateUI(int64_t id) {
    id_ = id;
    Sprite& icon = get<Sprite>("i_icon");
    icon.setPicture(itemPicture(id));
    setGrayed(icon, !isCollected(id));
    get("light").setVisible(isCollected(id));
    write(*this, "t_name", itemName(id));
}

void EquipCell::tapped() {
    if (!isCollected(id_)) return showPiece(id_, {});
    pb::CollectDetailReq req;
    req.set_tid(id_);
    // The id is captured by value because the cell may be given another piece before the reply
    // arrives. The shared pointer keeps the cell alive for the inScene check.
    sendRequest("get.card.equip.info", req, {},
                [self = shared(this), id = id_](const pb::CollectDetailResp& resp) {
                    if (self->inScene()) showPiece(id, resp.equip());
                });
}

}  // namespace game::hall
