/*
 * Lists the bag's pieces that pass the opener's filter, the finest first, and gives advice on
 * where to win one when none passes. viewDidLoad sets up the list and its cells; init fills it and
 * switches between the table and the advice. A tap on a cell hands the piece to the opener's
 * onSelect together with this screen, and leaves it to that function to close it. While the list
 * is empty, a change in the bag brings init back in the next frame.
 */
#include "app/module/goods/equip/EquipSelectUIController.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/campaign/Fortress.h"
#include "app/config/campaign/Stage.h"
#include "app/config/goods/equip/EquipRules.h"
#include "app/config/heroes/Character.h"
#include "app/events/EventManager.h"
#include "app/events/GoodsEvents.h"
#include "app/manager/GameManager.h"
#include "app/model/PlayerRules.h"
#include "app/model/UserInfoCache.h"
#include "app/model/campaign/PveData.h"
#include "app/model/goods/EquipListData.h"
#include "app/module/campaign/Options.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/common/goods/ItemSources.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/goods/equip/EquipHelpers.h"
#include "app/module/goods/equip/Options.h"
#include "engine/text/Label.h"

namespace game::equip {

using namespace engine;
using namespace common;

namespace {

constexpr Color REACHABLE{252, 167, 13}, TOO_FAR{201, 16, 5};
constexpr double ADVICE_ROOM = 330;

// A field that isn't set lets the piece through. A jobType set to GENERAL still filters: it passes
// GENERAL pieces and no others, while another job passes its own pieces and the GENERAL ones. With
// a charId, a destiny piece must be the one named in that character's row, so a character without
// a row gets none.
bool passes(const SelectOptions& filter, const EquipRow& row) {
    if (filter.equipPos && row.Seat != filter.equipPos) return false;
    if (filter.jobType && row.Job != Job::GENERAL && row.Job != filter.jobType) return false;
    if (!row.Destiny_C || !filter.charId) return true;
    const CharacterRow* wearer = getCharacterRow(filter.charId);
    return wearer && wearer->Destiny == row.ID;
}

}  // namespace

void SelectUIController::viewDidLoad() {
    for (const char* button : {"btn_close", "btn_later"})
        view().click(button, [this] { popSelf(); });
    list_ = &listIn<EquipRecord>(view().get("table"), {.layout = "View/EquipUI/PieceCell.csb",
                                                       .columns = 2,
                                                       .gap = 12,
                                                       .stretch = true,
                                                       .empty = {}});
    list_->fill = [this](View& cell, const EquipRecord& piece, int) {
        showPieceCell(cell, piece);
        // The piece is captured by value, so a later tap doesn't depend on the list's own record.
        // onSelect is copied too, since it may close this screen while it runs. Taps during an
        // animation are dropped.
        cell.click("btn_select", [this, piece] {
            if (const auto onSelect = arguments(EQUIP_SELECT).onSelect; onSelect && !animating())
                onSelect(*this, piece);
        });
    };
}

void SelectUIController::init() {
    list_->show(fittingPieces());
    const bool empty = list_->items().empty();
    view().get("table").setVisible(!empty);
    view().get("empty").setVisible(empty);
    if (empty) showRecommendation();
}

void SelectUIController::onEnter() {
    // A sweep of the recommended stage ends on top of this screen.
    ixo.evt->regist(this, BAG_ITEM_CHANGED, [this] {
        // A list that already shows pieces stays as it is.
        if (list_->items().empty()) nextFrame("list", [this] { init(); });
    });
}

std::vector<EquipRecord> SelectUIController::fittingPieces() const {
    std::vector<EquipRecord> pieces;
    for (const EquipRecord& piece : ixo.user->equips.list)
        if (const auto* row = ixo.data->find<EquipRow>(piece.id))
            if (passes(arguments(EQUIP_SELECT), *row)) pieces.push_back(piece);
    // Tuples compare from left to right: with the same Destiny_C, a piece of quality 4 without
    // stars comes before one of quality 3 with five. Pieces equal in all five values keep the
    // order of the bag. The row can be taken for granted here, because pieces without one were
    // left out above.
    std::ranges::stable_sort(pieces, std::greater(), [](const EquipRecord& piece) {
        const auto& row = ixo.data->get<EquipRow>(piece.id);
        return std::tuple(row.Destiny_C, row.Quality, piece.star, piece.level, piece.id);
    });
    return pieces;
}

void SelectUIController::showRecommendation() {
    const SelectOptions& options = arguments(EQUIP_SELECT);
    const int64_t progress = ixo.user->pve.getCurrentProcess().stage;
    EquipAdvice advice;
    if (options.equipPos)
        advice = getRecommandEquip(*ixo.data, progress, *options.equipPos,
                                   options.jobType.value_or(Job::GENERAL));
    view().get("advice").setVisible(advice.equip != 0);
    view().get("img_nothing").setVisible(advice.equip == 0);
    if (!advice.equip) return;

    itemIconIn(view().get("icon"), {.data = iconOf(advice.equip), .enableTipOnScreen = true});
    writeName(view().get("advice"), EquipRecord{.id = advice.equip}, ADVICE_ROOM);
    // The stage the player stands at counts as open: with progress 120, stage 120 is shown as open
    // and 121 isn't. btn_go keeps the answer given here.
    const bool reachable = advice.stage <= progress;
    auto& status = view().get<Label>("lab_status");
    status.setText(ixo.text(reachable ? "common.is_open" : "common.not_open_yet"));
    status.setTextColor(reachable ? REACHABLE : TOO_FAR);

    const auto* stage = ixo.data->find<StageRow>(advice.stage);
    view().get("link").setVisible(stage);
    if (!stage) return;
    const auto* area = ixo.data->find<FortressRow>(stage->Belong_Fortress);
    write(view(), "lab_chapter", area ? ixo.text("equip.drops_in_chapter", area->Chapter) : "");
    write(view(), "lab_title", stageSource(*stage).description, ADVICE_ROOM);
    view().click("btn_go", [this, advice, reachable] {
        if (!reachable) return ixo.game->showTip(ixo.text("common.cannot_go_there_yet"));
        ixo.game->openUI(campaign::PVE_LEVEL,
                         {.stage = advice.stage,
                          .task = campaign::SweepAim{.item = {advice.equip, 1}},
                          .turnBack = arguments(EQUIP_SELECT).turnBack});
    });
}

/// The first piece for which its wearer is old enough; the finest may have to wait.
Controller::GuideButton SelectUIController::getGuideButton(std::string_view name) {
    if (name != "equip_pos_1") return {};
    const CharacterRecord* wearer = getBaseData(arguments(EQUIP_SELECT).charId);
    const std::vector<EquipRecord>& pieces = list_->items();
    const auto ready = std::ranges::find_if(pieces, [&](const EquipRecord& piece) {
        return !wearer || ixo.data->get<EquipRow>(piece.id).Equip_Level <= wearer->level;
    });
    // The pieces are sorted, so the first that suits the wearer's level is the finest he can use.
    // At level 20, with pieces that ask for 30, 25 and 18, the index is 2, and the list scrolls
    // there before the cell is asked for. When none suits him it stays 0.
    const int index = ready == pieces.end() ? 0 : int(ready - pieces.begin());
    if (index) list_->scrollTo(index);
    View* const first = list_->cellAt(index);
    return first ? GuideButton{first, &first->get("btn_select")} : GuideButton{};
}

}  // namespace game::equip
