/*
 * Lets the player choose a piece to forge, and shows the leader wearing a piece as a preview. The
 * picker filters the equipment table by two tab bars, quality and slot, and hands the chosen id to
 * the callback in its arguments. The selected tabs are kept outside the controller, so the next
 * picker opens where the last one was left. A tutorial can name a piece to be put first in the
 * list.
 */
#include "app/module/goods/smelt/ForgePopups.h"

#include <algorithm>
#include <charconv>

#include "app/Registry.h"
#include "app/components/figures/Character.h"
#include "app/config/table/Tables.h"
#include "app/manager/GameManager.h"
#include "app/manager/LayerManager.h"
#include "app/model/PlayerRules.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/common/controls/TabBar.h"
#include "app/module/goods/equip/EquipHelpers.h"
#include "app/module/goods/smelt/Options.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"

namespace game::smelt {

using namespace engine;
using namespace common;

namespace {

constexpr int LOWEST_FORGED = 4;
// One text per quality from LOWEST_FORGED upwards, so the four stand for 4 to 7 and their order
// matters.
constexpr TextName QUALITY_TEXTS[] = {"smelt.quality_purple", "smelt.quality_orange",
                                      "smelt.quality_red", "smelt.quality_gold"};
constexpr double FORGED_NAME_ROOM = 340;

// Starts at 1 to match the numbers of the tab bar. The order must be that of the slot titles in
// viewDidLoad.
enum SlotTab { ARMOUR = 1, WEAPON, HEAD, WING };

// Seats other than weapon, head and wing all fall under ARMOUR.
int tabOf(Seat seat) {
    if (seat == Seat::WEAPON) return WEAPON;
    if (seat == Seat::HEAD) return HEAD;
    return seat == Seat::WING ? WING : ARMOUR;
}

/// The tabs that were selected last. They hang on the screens' layer, which outlives the picker.
struct LastSelected {
    int quality = 1, slot = ARMOUR;
};
// The first call attaches the defaults to the layer; later calls return that same object, so
// writing through the reference is what saves the tabs.
LastSelected& lastSelected() {
    Node& layer = *ixo.layers->uiLayer;
    LastSelected* last = layer.attached<LastSelected>();
    return last ? *last : layer.attach<LastSelected>();
}

}  // namespace

// ---- the picker --------------------------------------------------------------------------------

void SmeltEquipSelectUIController::viewDidLoad() {
    view().click("btn_close", [this] { popSelf(false); });
    std::vector<std::string> qualities;
    for (const TextName text : QUALITY_TEXTS) qualities.push_back(ixo.text(text));
    qualities_ = &tabsIn(view().get("qualities"), {qualities, [this](int) { filter(); }});
    slots_ = &tabsIn(view().get("slots"), {{ixo.text("smelt.armour"), ixo.text("smelt.weapons"),
                                            ixo.text("smelt.hats"), ixo.text("smelt.wings")},
                                           [this](int) { filter(); }});
    list_ = &listIn<const EquipRow*>(
        view().get("table"), {.layout = "View/EquipUI/PieceCell.csb", .gap = 4, .stretch = true});
    list_->fill = [this](View& cell, const EquipRow* row, int) { fill(cell, *row); };
}

void SmeltEquipSelectUIController::init() {
    const std::string tag = ixo.game->takeGuideTag();
    // Reset first, because from_chars leaves the number untouched when the tag doesn't start with
    // one. A tag "1203" gives 1203, an empty one leaves 0.
    first_ = 0;
    std::from_chars(tag.data(), tag.data() + tag.size(), first_);
    // Both bars are marked before filter runs, since filter writes both selections back; run
    // between the two, it would overwrite the remembered slot.
    qualities_->mark(lastSelected().quality);
    slots_->mark(lastSelected().slot);
    filter();
}

void SmeltEquipSelectUIController::filter() {
    // Saves the current tabs and unpacks them in one go. Tab numbers start at 1, so quality tab 2
    // means 4 + 2 - 1 = 5 in the test below.
    const auto [quality, slot] = lastSelected() = {qualities_->selected(), slots_->selected()};
    std::vector<const EquipRow*> rows;
    for (const EquipRow& row : ixo.data->all<EquipRow>())
        if (row.Show_Forge && row.Quality == LOWEST_FORGED + quality - 1 && tabOf(row.Seat) == slot)
            rows.push_back(&row);
    // false sorts before true, so the piece with the id first_ leads and the rest follow by seat,
    // with ties in table order. A piece that the tabs filter out is not brought in.
    std::ranges::stable_sort(
        rows, {}, [this](const EquipRow* row) { return std::pair(row->ID != first_, row->Seat); });
    list_->show(std::move(rows));
}

void SmeltEquipSelectUIController::fill(View& cell, const EquipRow& row) {
    equip::showPieceCell(cell, {.id = row.ID},
                         {.colon = "：", .levelSuffix = "smelt.needed_ending"});
    cell.get("job").setVisible(row.Job != Job::GENERAL);
    cell.get<Sprite>("img_job").setPicture("View/Common/img/common_img_job_" +
                                           std::to_string(int(row.Job)) + ".png");
    cell.get<Label>("lab_job").setText(callingName(row.Job));
    cell.get<Button>("btn_select").setTitle(ixo.text("smelt.choose"));
    cell.click("btn_select", [this, id = row.ID] {
        // Ignores clicks while the popup is moving, so a choice isn't reported during a
        // transition.
        if (animating()) return;
        if (const auto chosen = arguments(SMELT_EQUIP_SELECT).cb) chosen(id);
        popSelf(false);
    });
}

Controller::GuideButton SmeltEquipSelectUIController::getGuideButton(std::string_view name) {
    if (name == "close_btn") return {&view(), &view().get("btn_close")};
    // "blue_1" is the button of the first cell, where init's tutorial piece ends up if the tabs
    // let it through. An empty list gives an empty GuideButton.
    View* const first = name == "blue_1" ? list_->cellAt(0) : nullptr;
    return first ? GuideButton{first, &first->get("btn_select")} : GuideButton{};
}

// ---- the preview -------------------------------------------------------------------------------

void EquipPreviewUIController::viewDidLoad() {
    view().click("btn_close", [this] { popSelf(false); });
}

void EquipPreviewUIController::init() {
    const auto& row = ixo.data->get<EquipRow>(arguments(SMELT_EQUIP_PREVIEW).id);
    // A copy of the leader's slots: the piece is put on in the copy, and what he really wears
    // stays as it is.
    EquipSlots worn = ixo.user->leader.equip_list;
    worn[row.Seat] = EquipRecord{.id = row.ID};
    equip::writeName(view(), *worn[row.Seat], FORGED_NAME_ROOM);
    Node& stand = view().get("nod_role");
    // Clears the figure of an earlier opening, which would otherwise stand behind the new one.
    stand.removeChildren();
    loadRole(lookOf(ixo.user->leader.id, worn), Facing::LEFT, stand, {.autoFit = true});
}

}  // namespace game::smelt
