/*
 * Shows the booty that the open campaign stages offer, filtered by kind, with the details of the
 * chosen entry and the ways to its queue and allotment. Opening fetches the campaign first and the
 * booty second, because the entries are built from both. The filter buttons, the fetch and
 * GUILD_BOOTY_CELL_CHANGED lead to redraw(), which replaces the entries before it draws the
 * details. The selection is a place in the list, not an item id, and selected() looks it up in the
 * current entries.
 */
#include "app/module/guild/booty/BootyUIController.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/goods/ItemRules.h"
#include "app/config/goods/equip/EquipRules.h"
#include "app/config/heroes/growth/QualityColor.h"
#include "app/events/GuildEvents.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/model/guild/GuildCampaignProgress.h"
#include "app/module/common/goods/AttributeLines.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/rulers/Options.h"
#include "app/module/guild/GuildHelpers.h"
#include "app/module/guild/Options.h"
#include "app/module/guild/booty/BootyRequests.h"

namespace game::guild {

using namespace engine;

namespace {

// Cells side by side, passed to the list as its columns.
constexpr int ROW_NUM = 4;
constexpr size_t BOOTY_ATTRIBUTES = 4;
/// By BootyKind.
constexpr const char* KIND_BUTTONS[] = {"btn_all", "btn_1", "btn_2", "btn_3"};

// A config with an item part is never EQUIP: consumables become COMSUME, other items MATERIAL.
// EQUIP needs an equip part alone, and a config with neither falls to MATERIAL.
BootyKind kindOf(const ItemConfig& config) {
    if (config.item && config.item->KIND == ItemKind::CONSUMABLE) return BootyKind::COMSUME;
    return !config.item && config.equip ? BootyKind::EQUIP : BootyKind::MATERIAL;
}

common::ItemIcon& showEntry(Node& holder, const BootyEntry& entry) {
    return common::itemIconIn(holder,
                              {.data = {.id = entry.id, .num = entry.num}, .showZero = true});
}

}  // namespace

std::vector<BootyEntry> bootyEntries(BootyKind kind) {
    std::vector<BootyEntry> entries;
    // Without a campaign there are no stages to take booty from. Below, ids without a config are
    // left out.
    if (!records().pve) return entries;
    for (const int64_t id : bootyOnOffer(*records().pve)) {
        const ItemConfig config = getItemConfig(*ixo.data, id);
        if (config && (kind == BootyKind::ALL || kind == kindOf(config)))
            entries.push_back({id, records().getBootyCount(id), config.quality()});
    }
    // Compares quality, then number, both descending: quality 5 with 1 in store comes before
    // quality 4 with 9, and that before quality 4 with 2. Full ties keep the order of
    // bootyOnOffer().
    std::ranges::stable_sort(entries, std::greater(), [](const BootyEntry& entry) {
        return std::pair(entry.quality, entry.num);
    });
    return entries;
}

BootyUIController::BootyUIController()
    : SubController(
          {.title = "View/Common/txt/common_txt_navi_guild_booty.png", .show_help = true}) {}

void BootyUIController::viewDidLoad() {
    list_ =
        &common::listIn<BootyEntry>(view().get("list"), {.layout = "View/Guild/booty/BootyCell.csb",
                                                         .columns = ROW_NUM,
                                                         .gap = 0,
                                                         .empty = ixo.text("guild.no_booty")});
    list_->fill = [this](View& cell, const BootyEntry& entry, int i) { fill(cell, entry, i); };
    list_->tapped = [this](const BootyEntry&, int index) { select(index); };
    // The place of a name in KIND_BUTTONS is the value of its BootyKind, so both must keep the
    // same order.
    for (int kind = 0; kind < std::ssize(KIND_BUTTONS); ++kind)
        view().click(KIND_BUTTONS[kind], [this, kind] {
            chooseKind(BootyKind(kind));
            redraw(BootyKind(kind));
        });
    view().click("btn_apply", [this] {
        if (selected()) toggleApplication(*this, selected()->id);
    });
    for (const auto& [button, screen] :
         {std::pair("btn_allot", GUILD_BOOTY_ALLOT), std::pair("btn_queue", GUILD_BOOTY_QUEUE)})
        view().click(button, [this, screen = screen] {
            if (selected()) ixo.game->openUI(screen, {selected()->id});
        });
    for (const int hour : SHARING_HOURS) scheduleTask(hour, [this] { fetchBooty(); });
}

// Starts with nothing chosen and the list hidden, so that it doesn't show before the fetches are
// answered; redraw() makes it visible again.
void BootyUIController::init() {
    chooseKind({});
    select(-1);
    list_->setVisible(false);
    records().fetchPveData(weakly(this, [this](const GuildCampaign&) { fetchBooty(); }));
}

void BootyUIController::onEnter() {
    // An empty kind_ means that no filter was tapped since the last fetch, and all kinds are
    // shown.
    ixo.evt->regist(this, GUILD_BOOTY_CELL_CHANGED,
                    [this] { redraw(kind_.value_or(BootyKind::ALL)); });
}

void BootyUIController::onBtnHelpClick() { ixo.game->openUI(common::GUILD_BOOTY_RULER); }

void BootyUIController::fetchBooty() {
    records().fetchBootyData(weakly(this,
                                    [this](const GuildBooty&) {
                                        chooseKind({});
                                        redraw(BootyKind::ALL);
                                    }),
                             true);
}

// ---- Choosing

void BootyUIController::chooseKind(std::optional<BootyKind> kind) {
    kind_ = kind;
    // An empty optional equals no kind, so chooseKind({}) greys none of the buttons.
    for (int each = 0; each < std::ssize(KIND_BUTTONS); ++each)
        ex::gray(view().get(KIND_BUTTONS[each]), kind == BootyKind(each));
}

void BootyUIController::select(int index) {
    // Set before the redraw, since fill() compares its index with it to mark the chosen cell.
    selected_ = index;
    list_->redraw();
    showDetail();
}

// Points into the list's items, so use it at once and don't keep it across an update. A place
// outside them, such as -1 or one beyond a shortened list, gives null.
const BootyEntry* BootyUIController::selected() const {
    const bool there = selected_ >= 0 && selected_ < std::ssize(list_->items());
    return there ? &list_->items()[size_t(selected_)] : nullptr;
}

// ---- Drawing

void BootyUIController::redraw(BootyKind kind) {
    list_->setVisible(true);
    list_->update(bootyEntries(kind));
    showDetail();
}

void BootyUIController::fill(View& cell, const BootyEntry& entry, int index) {
    showEntry(cell.get("icon"), entry).select(index == selected_);
    cell.get("applied").setVisible(records().isApplying(entry.id));
}

void BootyUIController::showDetail() {
    const BootyEntry* entry = selected();
    view().get("detail").setVisible(entry);
    view().get("lab_choose").setVisible(!entry);
    if (!entry) return;
    showEntry(view().get("chosen"), *entry);
    Label& name = view().get<Label>("lab_name");
    name.setText(common::itemName(entry->id));
    name.setTextColor(qualityColor(entry->quality));
    showFacts(entry->id);

    view().get("btn_allot").setVisible(may(guild_right::HAND_OUT_BOOTY));
    showApplication(view().get<Button>("btn_apply"), entry->id);
    const int place = records().getBootyQueue(entry->id).position;
    // Place 0 means that the player isn't in this queue; the whole node is hidden then.
    view().get("nod_rank").setVisible(place > 0);
    write(view(), "lab_rank", ixo.text("common.your_place") + std::to_string(place));
}

void BootyUIController::showFacts(int64_t item) {
    const ItemConfig config = getItemConfig(*ixo.data, item);
    const bool equipment = kindOf(config) == BootyKind::EQUIP;
    view().get("atts").setVisible(equipment);
    view().get("lab_des").setVisible(!equipment);
    if (!equipment) {
        write(view(), "lab_des", ixo.string(config.description(), ""));
        return;
    }
    const auto lines = common::attributeLines(getEquipAttributes(*ixo.data, item));
    // Writes all four labels, so an item with two attributes blanks lab_att_3 and lab_att_4, which
    // may still hold those of the one before. Lines beyond the fourth are dropped.
    for (size_t i = 0; i < BOOTY_ATTRIBUTES; ++i)
        write(view(), formatText("lab_att_{1}", i + 1), i < lines.size() ? lines[i].text() : "");
}

}  // namespace game::guild
