/*
 * Shows the guild's buildings as tabs, with the attributes of the chosen building in a list and a
 * picture of the building that can be paged through its stages. The selected tab decides the
 * building, and redraw() derives the list, the picture and the donations left from it. The cells
 * lead on to the popups for activating and donating. A change of an attribute redraws all of this,
 * while other guild data just renews the number of donations left.
 */
#include "app/module/guild/donation/DonationUIController.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/goods/ItemIds.h"
#include "app/events/GuildEvents.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/rulers/Options.h"
#include "app/module/guild/GuildHelpers.h"
#include "app/module/guild/Options.h"
#include "app/module/guild/donation/Attributes.h"

namespace game::guild {

namespace {

constexpr int STAGES = 5;

// An attribute available from guild level 4 shows that requirement at guild level 3. At 4 it
// offers to be activated while its own level is 0, and from level 1 on it shows its effect, its
// level and the donate button.
void fillAttribute(View& cell, const GuildAttribute* attribute, int /*index*/) {
    const int level = stateOf(*attribute).level;
    const bool open = attribute->available <= summary().level, active = open && level > 0;
    write(cell, "name", nameOf(*attribute));
    write(cell, "des", noteOf(*attribute));
    ex::set(cell.get("bg"), op().img(active ? "View/Common/bg/common_bg_line.png"
                                            : "View/Common/kit/line_done.png"));

    for (const char* part : {"att", "lv", "btn_donate"}) cell.get(part).setVisible(active);
    for (const char* part : {"img_active", "btn_active"})
        cell.get(part).setVisible(open && !active);
    // An attribute marked GUILD_NEVER names no guild level to wait for.
    cell.get("lab_active").setVisible(!open && attribute->available != GUILD_NEVER);
    write(cell, "att", effectOf(*attribute, level));
    write(cell, "lv", ixo.text("guild.building_level", level));
    write(cell, "lab_active", ixo.text("guild.needs_guild_level", attribute->available));
    // Both handlers keep the pointer, so the attribute has to live as long as the cell can be
    // clicked.
    cell.click("btn_donate", [attribute] { ixo.game->openUI(GUILD_DONATION_DONATE, {attribute}); });
    cell.click("btn_active", [attribute] { ixo.game->openUI(GUILD_DONATION_ACTIVE, {attribute}); });
}

}  // namespace

DonationUIController::DonationUIController()
    : SubController({.title = "View/Common/txt/common_txt_navi_donation.png", .show_help = true}) {}

void DonationUIController::viewDidLoad() {
    common::TabBarOptions tabs{.changed = [this](int) { redraw(); }};
    // The tabs follow the order of this table, and building() casts the selected tab's number to a
    // building, so the order has to agree with the enum's values.
    for (const GuildBuildingInfo& each : guildBuildings()) {
        tabs.titles.push_back(ixo.text(each.name));
        // One list to a building, all under the same node; redraw() shows the one that belongs to
        // the tab and hides the others.
        lists_[each.building] = &common::listIn<const GuildAttribute*>(
            view().get("list"), {.layout = "View/Guild/donation/DonationCell.csb"});
        lists_[each.building]->fill = fillAttribute;
    }
    tabs_ = &common::tabsIn(view().get("tabs"), std::move(tabs));
    for (const GuildBuildingInfo& each : guildBuildings())
        ex::set(tabs_->button(int(each.building)), op().pressedActionEnabled(true));
    // init() selects a tab if the arguments name one, so a first tab is marked here for the case
    // that they don't.
    tabs_->mark(1);

    // Paging past either end needs no check here, because preview() clamps the stage.
    view().click("btn_last", [this] { preview(stage_ - 1); });
    view().click("btn_next", [this] { preview(stage_ + 1); });
    view().click("btn_history", [] { ixo.game->openUI(GUILD_LOG); });
    view().click("btn_exchange", [] { ixo.game->openUI(GUILD_DONATION_EXCHANGE); });
    common::priceIn(view().get("has"), {ITEM_CONTRIBUTION_ID, 0}, {.owned = true});
}

void DonationUIController::init() {
    for (const GuildBuildingInfo& each : guildBuildings())
        if (each.name == arguments(GUILD_DONATION).tab) tabs_->select(int(each.building));
    // Needed even if no tab has matched, since then nothing else fills the list.
    redraw();
}

void DonationUIController::onEnter() {
    ixo.evt->regist(this, GUILD_ATTRI_CHANGED, [this] { redraw(); });
    // A full redraw would also set the picture back to the building's own stage while the player
    // pages through the others.
    ixo.evt->regist(this, GUILD_DATA_CHANGED, [this] { showDonationsLeft(); });
}

void DonationUIController::onBtnHelpClick() { ixo.game->openUI(common::CONGRESS_HALL_RULER); }

GuildBuilding DonationUIController::building() const { return GuildBuilding(tabs_->selected()); }

void DonationUIController::redraw() {
    std::vector<const GuildAttribute*> attributes;
    for (const GuildAttribute& attribute : guildAttributes())
        if (attribute.building == building()) attributes.push_back(&attribute);
    for (const auto& [owner, list] : lists_) list->setVisible(owner == building());
    // at() throws for a building without a list, so the tabs and the lists must come from the same
    // table, as they do in viewDidLoad().
    lists_.at(building())->update(std::move(attributes));
    preview(records().imgForAttri(building()));
    showDonationsLeft();
}

void DonationUIController::showDonationsLeft() {
    write(view(), "lab_times",
          ixo.text("guild.donations_left", membership().contribute_times,
                   membership().contribute_times_max));
}

void DonationUIController::preview(int stage) {
    // Stage 0 becomes 1 and stage 6 becomes 5, so the buttons stop at the ends. The picture and
    // the label below use the clamped number.
    stage_ = std::clamp(stage, 1, STAGES);
    ex::set(view().get("building"), op().img(imgForCertainLv(stage_, building())));
    write(view(), "lab_stage", ixo.text("guild.building_stage", stage_));
}

}  // namespace game::guild
