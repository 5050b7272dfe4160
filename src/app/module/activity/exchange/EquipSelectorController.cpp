/*
 * Shows the bag's pieces that may be given in a grid and passes the tapped one to the callback
 * from the popup's arguments. `viewDidLoad` creates the list and its handlers and has to run
 * before `init`, which fills it through `slots_`.
 */
#include "app/module/activity/exchange/EquipSelectorController.h"

#include "app/Registry.h"
#include "app/config/table/Tables.h"
#include "app/model/UserInfoCache.h"
#include "app/model/goods/EquipListData.h"
#include "app/module/activity/Options.h"
#include "app/module/common/icons/Icons.h"
#include "engine/base/Errors.h"

namespace game::activity {

namespace {

constexpr int COL_NUM = 5, RED = 6;

bool canBeGiven(const EquipRecord& piece) {
    const auto* row = ixo.data->find<EquipRow>(piece.id);
    // A piece without a table row can't be given.
    return row && row->Destiny_C == 0 && row->Quality == RED;
}

}  // namespace

void EquipSelectorController::viewDidLoad() {
    slots_ =
        &common::listIn<Slot>(view().get("list"), {.layout = "View/ActivityUI/Slot.csb",
                                                   .columns = COL_NUM,
                                                   .empty = ixo.text("offers.no_red_equipment")});
    slots_->fill = [](View& cell, const Slot& piece, int) {
        common::itemIconIn(cell.get("icon"), {.data = piece ? iconOf(*piece) : IconData{},
                                              .showBgIfNoData = true,
                                              .showStars = true});
    };
    slots_->tapped = [this](const Slot& piece, int) {
        // The pointer leads into the tapped slot, so the callback has to copy what it needs before
        // it returns. An empty slot gives null.
        engine::callBack(arguments(EQUIP_SELECTOR).cb, piece ? &*piece : nullptr);
        popSelf();
    };
}

void EquipSelectorController::init() {
    std::vector<Slot> slots;
    for (const EquipRecord& piece : ixo.user->equips.list)
        if (canBeGiven(piece)) slots.emplace_back(piece);
    // Fills up the last row with empty slots, which show a bare background: 7 pieces become (7 +
    // 4) / 5 * 5 = 10 slots. With no pieces the list stays empty.
    slots.resize((slots.size() + COL_NUM - 1) / COL_NUM * COL_NUM);
    slots_->show(std::move(slots));
}

}  // namespace game::activity
