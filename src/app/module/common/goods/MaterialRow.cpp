/*
 * Gives every material a slot of its own, an icon with a "has/needs" text below it. setMaterials()
 * stores the needs, fits the number of slots to them and places them; refresh() then rewrites only
 * the counts and the look of what is short. With `follows` set, refresh() also runs whenever the
 * holdings may have changed. Slots are found by their index among the row's children, so no other
 * node may be added to the row.
 */
#include "app/module/common/goods/MaterialRow.h"

#include "app/extension/Ex.h"
#include "app/extension/ui/RichLabelText.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/icons/Icons.h"

namespace game::common {

using namespace engine;

namespace {

constexpr double LABEL_HEIGHT = 24;

}  // namespace

MaterialRow::MaterialRow(MaterialLook look) : look_(std::move(look)) {
    if (!look_.held) look_.held = held;
    if (look_.follows) watchHoldings(*this, [this] { refresh(); });
}

void MaterialRow::setMaterials(std::vector<ItemCount> needs) {
    needs_ = std::move(needs);
    while (children().size() > needs_.size()) children().back()->remove();
    for (int i = 0; i < std::ssize(needs_); ++i) {
        // Centres the row on x = 0: with a step of 100, two slots stand at -50 and 50, three at
        // -100, 0 and 100.
        slot(i).setX((i - (std::ssize(needs_) - 1) / 2.0) * look_.step);
        itemIconIn(slot(i).get("icon"), {{.id = needs_[i].id}}).setShowDrop(needs_[i].count);
    }
    refresh();
}

Node& MaterialRow::slot(int index) {
    // A missing slot is appended at the end, so slots must be asked for in ascending order.
    if (index < std::ssize(children())) return *children()[index];
    const NodePtr slot = ex::node(op().name("m" + std::to_string(index + 1)).to(*this));
    ex::node(op().name("icon").scale(look_.scale).y(LABEL_HEIGHT / 2).to(slot));
    ex::richLabel(op().name("count")
                      .fontSize(18)
                      .outline({.size = 2, .color = {58, 47, 82}})
                      .anchor(CENTER)
                      .y(-ICON_SIZE * look_.scale / 2)
                      .to(slot));
    return *slot;
}

void MaterialRow::refresh() {
    for (int i = 0; i < std::ssize(needs_); ++i) {
        const int64_t has = look_.held(needs_[i].id), needs = needs_[i].count;
        auto& count = slot(i).get<ex::RichLabelText>("count");
        if (const std::string text = hasNeeds(has, needs, look_.exact); text != count.text())
            count.setRichText(text);
        ItemIcon& icon = *childOf<ItemIcon>(slot(i).get("icon"));
        const bool wanted = look_.plus && has < needs;
        icon.setPlusBg(wanted);
        icon.picture().setOpacity(wanted ? look_.faint : 255);
    }
}

MaterialRow& materialsIn(Node& holder, std::vector<ItemCount> needs, MaterialLook look) {
    // `look` counts only when the row is made; later calls change just the materials.
    if (!childOf<MaterialRow>(holder))
        op().pos(holder.width() / 2, holder.height() / 2)
            .to(holder)
            .apply(*make<MaterialRow>(look));
    MaterialRow& row = *childOf<MaterialRow>(holder);
    row.setMaterials(std::move(needs));
    return row;
}

}  // namespace game::common
