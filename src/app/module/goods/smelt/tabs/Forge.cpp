/*
 * Shows one chosen piece with its materials and sends the order to forge it. The icon opens the
 * list of pieces, whose callback leads to choose; choose sets id_ and redraws everything, while
 * refresh redraws only the costs. The id_ is 0 or a known row of the table, and forge relies on
 * that.
 */
#include "app/module/goods/smelt/tabs/Forge.h"

#include "app/Registry.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/Tables.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/model/PlayerRules.h"
#include "app/module/common/goods/MaterialRow.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/goods/equip/EquipHelpers.h"
#include "app/module/goods/smelt/Options.h"
#include "proto/bag.pb.h"

namespace game::smelt {

using namespace engine;
using namespace common;

namespace {

constexpr double TEXT_ROOM = 280;

/// Only hats, wings and weapons show on a figure.
bool leaderCanTryOn(const EquipRow& row) {
    // A piece for another job than the leader's stays without a preview, unless its job is
    // GENERAL.
    const bool shows = row.Seat == Seat::HEAD || row.Seat == Seat::WING || row.Seat == Seat::WEAPON;
    return shows && (row.Job == Job::GENERAL || row.Job == getCharacterRow(LEADER)->Job_Type);
}

}  // namespace

Forge::Forge(std::function<void()> iconTapped)
    : SmeltTab("View/SmeltUI/Forge.csb"),
      icon_(&itemIconIn(get("nod_icon"), {.showBgIfNoData = true})) {
    // The callback runs before the pop-up opens, on every tap, whether or not a piece is then
    // chosen.
    icon_->onClick([this, iconTapped = std::move(iconTapped)] {
        iconTapped();
        ixo.game->openUI(SMELT_EQUIP_SELECT, {weakly(this, [this](int64_t id) { choose(id); })});
    });
    click("btn_forge", [this] { forge(); });
    click("btn_preview", [this] { ixo.game->openUI(SMELT_EQUIP_PREVIEW, {id_}); });
    // New holdings change only what can be afforded, so the name and attributes are left alone.
    watchHoldings(*this, [this] { nextFrame("costs", [this] { refresh(); }); });
}

void Forge::choose(int64_t equip) {
    const auto* row = ixo.data->find<EquipRow>(equip);
    // An id without a row becomes 0, which forge takes as nothing chosen.
    id_ = row ? equip : 0;
    icon_->setData(id_);
    icon_->setPlusBg(!row);
    get("chosen").setVisible(row);
    get("lab_takes").setVisible(row);
    get("txt_no_costs").setVisible(!row);
    get("txt_empty").setVisible(!row);
    get("btn_preview").setVisible(row && leaderCanTryOn(*row));
    // Must follow the change of id_, from which refresh reads, and precede the return, so that an
    // empty choice clears the old costs too.
    refresh();
    if (!row) return;
    // Only the id is set, so the texts describe the piece with its other fields at their defaults.
    const EquipRecord piece{.id = id_};
    equip::writeName(*this, piece, TEXT_ROOM);
    equip::writeLines(*this, equip::attributeTexts(piece, "："), TEXT_ROOM);
}

void Forge::refresh() {
    const auto* row = ixo.data->find<EquipRow>(id_);
    materialsIn(get("costs"), row ? row->Need : std::vector<ItemCount>(),
                {.follows = false, .exact = true});
}

void Forge::forge() {
    if (!id_) return ixo.game->showTip(ixo.text("smelt.choose_forging_first"));
    if (!checkPrice(ixo.data->get<EquipRow>(id_).Need, "common.cannot_afford")) return;
    pb::ComposeReq req;
    req.set_equipid(id_);
    // The reply needs no handling here; the piece stays chosen and can be forged again.
    sendRequest("item.merge", req, {.rewards = true}, [](const pb::ComposeResp&) {});
}

}  // namespace game::smelt
