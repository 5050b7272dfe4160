/*
 * Shows one album piece in a popup: its texts, level, stars and attributes, and then an area that
 * two subclasses fill in their own way, with a picture or with a figure wearing the piece. init
 * clears that area before it calls showPiece, and skips the call for an id without a table row.
 */
#include "app/module/town/hall/albums/EquipPops.h"

#include "app/Registry.h"
#include "app/components/figures/Character.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/Tables.h"
#include "app/extension/Ex.h"
#include "app/manager/connection/CenterRequests.h"
#include "app/model/PlayerRules.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/common/goods/AttributeLines.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/tips/ItemTips.h"
#include "app/services/town/AchievementManager.h"
#include "engine/ui/Bar.h"

namespace game::hall {

using namespace engine;
using namespace common;

namespace {

// Asks for places 1 to 4 and keeps those with a value above 0, so the result may hold fewer than
// four lines or none.
std::vector<AttributeLine> attributesOf(const AlbumPieceOptions& piece) {
    constexpr int PLACES = 4;
    std::vector<AttributeLine> lines;
    for (int place = 1; place <= PLACES; ++place)
        if (const auto attribute = achi::getEquipAttri(piece.id, piece.star, piece.lvl, place);
            attribute.value > 0)
            lines.push_back({attribute.name, std::to_string(attribute.value)});
    return lines;
}

// The leader holds a weapon of the leader's own job, and also one whose row is missing or whose
// job lies outside WARRIOR to ARCHER. For another job requests::getJob supplies the figure.
int64_t bearerOf(int64_t weapon) {
    const EquipRow* row = ixo.data->find<EquipRow>(weapon);
    if (!row || row->Job < Job::WARRIOR || row->Job > Job::ARCHER) return LEADER;
    return row->Job == getCharacterRow(LEADER)->Job_Type ? LEADER : requests::getJob(row->Job);
}

}  // namespace

void EquipPop::init() {
    constexpr double NAME_ROOM = 340, STARS = 10;
    const AlbumPieceOptions& piece = arguments(ACHI_EQUIP_NORMAL);
    const EquipRow* row = ixo.data->find<EquipRow>(piece.id);
    write(view(), "t_name", row ? ixo.string(row->NAME_ID, "") : "", NAME_ROOM);
    write(view(), "t_des", common::itemDescription(piece.id));
    write(view(), "t_level", ixo.text("goods.piece_level", piece.lvl));
    // Ten stars fill the bar: 7 stars give 100 * 7 / 10 = 70 percent.
    view().get<Bar>("stars").setPercent(100 * piece.star / STARS);
    showAttributes(view().get("n_attri"), attributesOf(piece));

    Node& area = view().get("n_picture");
    area.removeChildren();
    if (row) showPiece(area, piece);
}

void EquipNormalPop::showPiece(Node& area, const AlbumPieceOptions& piece) {
    constexpr double ABOVE = 50, SIZE = 140;
    ex::sprite(op().img(itemPicture(piece.id)).size(SIZE, SIZE).y(ABOVE).to(area));
}

void EquipSpinePop::showPiece(Node& area, const AlbumPieceOptions& piece) {
    constexpr double SCALE = 1.4;
    const Seat seat = Seat(piece.tp);
    // The piece goes into exactly one slot of the look; a seat that is neither HEAD nor WING ends
    // up in the weapon slot.
    CharacterLook look{.id = seat == Seat::WEAPON ? bearerOf(piece.id) : LEADER};
    (seat == Seat::HEAD ? look.head : seat == Seat::WING ? look.wing : look.weapon) = piece.id;
    const auto wearer = loadRole(look, Facing::RIGHT, area);
    ex::set(*wearer, op().name("wearer").scale(SCALE));
}

}  // namespace game::hall
