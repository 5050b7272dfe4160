/*
 * Shows an item or equipment above a table of its sources. init() looks up the id, fills the head
 * of the view and sources_, and reloads the table, whose callbacks read sources_ on demand;
 * sources_ must therefore be complete before reloadData(). fillRow() draws one source and ties its
 * button to goToSource().
 */
#include "app/module/common/goods/DropDetailUIController.h"

#include "app/Registry.h"
#include "app/config/goods/ItemRules.h"
#include "app/extension/Ex.h"
#include "app/module/common/Options.h"
#include "app/module/common/icons/Icons.h"

namespace game::common {

using namespace engine;

namespace {

constexpr Color OPEN{252, 167, 13}, LOCKED{201, 16, 5}, DARK{90, 59, 34};
constexpr double BESIDE_GO = 632, AT_THE_EDGE = 676;
/// By the kind of source.
constexpr const char* SIGNS[] = {"ruin", "stage", "feature", "hint", "hint"};

}  // namespace

void DropDetailUIController::viewDidLoad() {
    view().click("btn_close", [this] { popSelf(false); });
    Node& holder = view().get("content");
    list_ = ex::table({.count = [this] { return int(sources_.size()); },
                       .size = {0, 90},
                       .make = [] { return make<View>("View/Common/DropDetailCell.csb"); },
                       .fill = [this](View& row, int i) { fillRow(row, sources_[i]); },
                       .arrow = "View/Common/img/common_img_arrow.png"},
                      op().size(700, 250).anchor(CENTER_BOTTOM).x(holder.width() / 2).to(holder));
}

void DropDetailUIController::init() {
    const IconData& item = arguments(DROP_DETAIL).item;
    const ItemConfig config = getItemConfig(*ixo.data, item.id);
    // An id that is neither an item nor equipment leaves this null: the name, the description and
    // the table are then empty, while the icon is still set.
    const Sources* sources = config.item    ? &config.item->GET
                             : config.equip ? &config.equip->GET
                                            : nullptr;
    itemIconIn(view().get("icon"), {item});
    view().get<Label>("lab_name").setText(sources ? itemName(item.id) : "");
    view().get<Label>("lab_des").setText(sources ? ixo.string(config.description(), "") : "");

    sources_ = sources ? searchSources(*sources) : std::vector<ItemSource>();
    list_->reloadData();
}

void DropDetailUIController::fillRow(View& row, const ItemSource& source) {
    // The order of the kinds matters: those below STRING lead somewhere, and the value also picks
    // the entry of SIGNS, so a new kind needs its sign at the same index.
    const bool leads = source.type < ItemSource::STRING;
    row.get<Sprite>("sign").setPicture(std::string("View/Common/img/common_img_source_") +
                                       SIGNS[source.type] + ".png");
    setGrayed(row.get("sign"), !source.available);
    row.get<Label>("lab_chapter").setText(source.title);
    auto& place = ex::set(row.get<Label>("lab_title"), op().str(source.description));
    // Without a title above it, the description takes 46 instead of 29.
    place.setY(source.title.empty() ? 46 : 29);
    shrinkTo(place, leads ? 400 : 590);
    ex::set(row.get<Label>("lab_status"),
            op().visible(leads)
                .str(ixo.text(source.available ? "common.is_open" : "common.not_open_yet"))
                .strColor(source.available ? OPEN : LOCKED)
                .x(source.available ? BESIDE_GO : AT_THE_EDGE)
                .outline({2, source.available ? DARK : WHITE}));
    row.get("go").setVisible(leads && source.available);
    // Shown for a locked source too: the tap then ends in the tip that goToSource() gives.
    row.get("btn").setVisible(leads);
    // The source is copied, since init() may replace sources_ while the row still has this
    // handler.
    row.click("btn", [this, source] {
        const auto& [item, needed] = arguments(DROP_DETAIL);
        goToSource(source, needed ? std::optional(ItemCount{item.id, *needed}) : std::nullopt);
    });
}

}  // namespace game::common
