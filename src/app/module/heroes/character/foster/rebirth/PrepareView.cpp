/*
 * Lists what a hero needs for the rebirth and sends the request for it. Each row is drawn from a
 * need and the hero's progress towards it, either as an item or with an icon and words from a
 * fixed table. The button and its point both rely on obstacle(), so the point can't promise a
 * rebirth that the tap then refuses for a reason known here. After the reply either an event goes
 * out or the rows are drawn again, depending on whether the hero has been reborn.
 */
#include "app/module/heroes/character/foster/rebirth/PrepareView.h"

#include "app/events/EventManager.h"
#include "app/events/HeroesEvents.h"
#include "app/manager/GameManager.h"
#include "app/model/PlayerRules.h"
#include "app/model/heroes/GrowthPlans.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/heroes/character/foster/FosterHelpers.h"
#include "app/module/heroes/character/foster/MainData.h"
#include "app/services/PointUtils.h"
#include "app/services/heroes/QualityManager.h"
#include "app/utils/AmountsAndTimes.h"

namespace game::character {

using namespace engine;
using namespace common;

namespace {

/// The needs that aren't items, by their kind.
struct NeedLook {
    const char* icon;
    TextName name, refusal;
};
// The order has to follow the kinds of need from LEVEL on, because lookOfNeed() indexes by kind -
// 1. A new kind placed before ITEM needs its entry at the same position here.
constexpr NeedLook LOOKS[] = {
    {"Icon/Achi/57010001.png", "foster.rebirth_level", "foster.rebirth_level_first"},
    {"View/TaskUI2/icon/task_icon_pet_upstar.png", "foster.rebirth_stars",
     "foster.rebirth_stars_first"},
    {"Icon/Achi/57010058.png", "foster.rebirth_quality", "foster.rebirth_quality_first"},
    {"Icon/Item/161020007.png", "foster.rebirth_talents", "foster.rebirth_talents_first"},
};

/// Null for an item.
const NeedLook* lookOfNeed(const RebirthNeed& need) {
    // The range check keeps items and kinds outside the table from being used as an index. Kind 3,
    // for example, reads entry 2, the one for quality.
    return need.kind >= RebirthNeed::LEVEL && need.kind < RebirthNeed::ITEM ? &LOOKS[need.kind - 1]
                                                                            : nullptr;
}

// A quality is named by its description, since its number would mean little to the player; the
// other goals are put in as numbers.
std::string withGoal(TextName text, const RebirthNeed& need) {
    return need.kind == RebirthNeed::QUALITY ? ixo.text(text, qua::getCDes(int(need.value)))
                                             : ixo.text(text, need.value);
}

}  // namespace

PrepareView::PrepareView(Controller& host)
    : GrowthPanel("View/PetUI/Foster/ReincarnatUI.csb", host),
      needs_(&listIn<RebirthNeed>(
          get("n_tab"),
          {.layout = "View/PetUI/Foster/ReincarnatCell.csb", .gap = 3, .empty = {}})) {
    needs_->fill = [this](View& row, const RebirthNeed& need, int) { fillNeed(row, need); };
    click("b_reincarnat", [this] { reincarnate(); });
}

void PrepareView::fill() {
    headerOf(*this).updateUI(rid());
    write(*this, "t_des",
          ixo.text(isLeader(rid()) ? "foster.leader_rebirth_rules"
                                   : "foster.companion_rebirth_rules"));
    needs_->update(rebirthNeeds(*ixo.data, isLeader(rid())));
    PointUtils::update(get("b_reincarnat"), obstacle().empty());
}

void PrepareView::fillNeed(View& row, const RebirthNeed& need) const {
    const RebirthProgress progress = rebirthProgress(hero(), need, held);
    const NeedLook* look = lookOfNeed(need);
    // Both nodes are set on each filling, so a row used before for the other sort of need shows
    // only the right one.
    row.get("i_kind").setVisible(look);
    row.get("n_item").setVisible(!look);
    std::string count;
    if (look) {
        ex::set(row.get<Sprite>("i_kind"), op().img(look->icon)).forceSize({44, 44});
        // Level, stars and quality leave the count empty, as their goal is already part of the
        // name. The empty text is still written below, which clears an older one.
        if (need.kind == RebirthNeed::TALENTS)
            count = ixo.text("foster.rebirth_talent_count", progress.has, progress.needs);
    } else {
        itemIconIn(row.get("n_item"), {.data = {.id = need.value}, .enableTipOnIcon = true});
        count = ixo.text("common.number_of_exchange_rebirth", formatNumber(progress.has),
                         formatNumber(progress.needs));
    }
    write<Label>(row, "t_name", look ? withGoal(look->name, need) : itemName(need.value), 170)
        .setTextColor(progress.met() ? Color{0, 255, 0} : WHITE);
    write(row, "t_condition", count);
    row.get("i_met").setVisible(progress.met());
}

std::string PrepareView::obstacle() const {
    // The hero's own needs come first. Only when they are all met is a companion held back by a
    // leader who hasn't been reborn.
    if (const RebirthNeed* need = missingForRebirth(*ixo.data, hero(), isLeader(rid()), held))
        return lookOfNeed(*need) ? withGoal(lookOfNeed(*need)->refusal, *need)
                                 : ixo.text("common.too_few_materials");
    return !isLeader(rid()) && getBaseData(LEADER)->rebornLv() == 0
               ? ixo.text("foster.leader_reborn_first")
               : "";
}

void PrepareView::reincarnate() {
    if (const std::string reason = obstacle(); !reason.empty()) return ixo.game->showTip(reason);
    askRebirth(rid(), whenAnswered([this] {
                   // Once reborn, the hero no longer belongs on this page, so the event goes out
                   // instead of a redraw. A reply that brought no rebirth just refreshes the rows.
                   hero().rebornLv() > 0 ? ixo.evt->post(REINCARNAT_SUCCESS) : fill();
               }));
}

}  // namespace game::character
