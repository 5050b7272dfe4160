#pragma once

#include "app/extension/Op.h"
#include "app/module/common/icons/CharIcon.h"
#include "app/module/common/icons/EquipCard.h"
#include "app/module/common/icons/ItemIcon.h"
#include "app/module/common/icons/SkillIcon.h"

/// How screens get their icons: in a node of the layout, or anywhere.
///
///     itemIconIn(row.get("icon"), {.data = iconOf(equip), .enableTipOnScreen = true});
///     createCharIcon({.data = iconOf(pet)}, op().pos(50, 50).scale(0.8).to(cell));
namespace game::common {

/// The side of an item's, a hero's or a skill's icon.
constexpr double ICON_SIZE = 90;

template <class Icon>
std::shared_ptr<Icon> createIcon(IconOptions options = {}, const ex::Op& place = {}) {
    auto icon = engine::make<Icon>(std::move(options));
    place.apply(*icon);
    return icon;
}

/// Puts a widget into the middle of a holder, as large as the holder if that has a size.
void fitInto(engine::Node& holder, const engine::NodePtr& widget);
/// Makes a text smaller where it would be wider than its room.
void shrinkTo(engine::Node& text, double room);
struct LabelRoom {
    engine::Label* label;
    double room;
};
/// The same for labels that stand together: all get letters as small as the longest one needs.
void shrinkAlike(const std::vector<LabelRoom>& labels);
/// The child of that kind, or null.
template <class Widget>
Widget* childOf(const engine::Node& holder) {
    for (const engine::NodePtr& child : holder.children())
        if (auto* widget = dynamic_cast<Widget*>(child.get())) return widget;
    return nullptr;
}

/// The icon in a holder. The first call makes it; later ones give it only the options' `data` and
/// `onBuy`, so that a row of a list can call this whenever it is filled.
template <class Icon>
Icon& iconIn(engine::Node& holder, IconOptions options = {}) {
    if (Icon* icon = childOf<Icon>(holder)) {
        icon->setData(std::move(options.data));
        if (options.onBuy) icon->setOnBuy(std::move(options.onBuy));
        return *icon;
    }
    const auto icon = engine::make<Icon>(std::move(options));
    fitInto(holder, icon);
    return *icon;
}

inline auto createItemIcon(IconOptions options = {}, const ex::Op& place = {}) {
    return createIcon<ItemIcon>(std::move(options), place);
}
inline auto createCharIcon(IconOptions options = {}, const ex::Op& place = {}) {
    return createIcon<CharIcon>(std::move(options), place);
}
inline auto createSkillIcon(IconOptions options = {}, const ex::Op& place = {}) {
    return createIcon<SkillIcon>(std::move(options), place);
}
inline auto createEquipCard(IconOptions options = {}, const ex::Op& place = {}) {
    return createIcon<EquipCard>(std::move(options), place);
}

inline ItemIcon& itemIconIn(engine::Node& holder, IconOptions options = {}) {
    return iconIn<ItemIcon>(holder, std::move(options));
}
inline CharIcon& charIconIn(engine::Node& holder, IconOptions options = {}) {
    return iconIn<CharIcon>(holder, std::move(options));
}
inline SkillIcon& skillIconIn(engine::Node& holder, IconOptions options = {}) {
    return iconIn<SkillIcon>(holder, std::move(options));
}
inline EquipCard& equipCardIn(engine::Node& holder, IconOptions options = {}) {
    return iconIn<EquipCard>(holder, std::move(options));
}
/// For a reward, which may be a pet: a head for a character's id, else an item's icon.
BaseIcon& rewardIconIn(engine::Node& holder, IconOptions options);

}  // namespace game::common
