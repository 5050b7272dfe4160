/*
 * Fits widgets and texts into the room that a layout gives them, and chooses between a head and an
 * item's icon for a reward.
 */
#include "app/module/common/icons/Icons.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/Tables.h"
#include "engine/text/Label.h"

namespace game::common {

void fitInto(engine::Node& holder, const engine::NodePtr& widget) {
    widget->setPosition(holder.width() / 2, holder.height() / 2);
    // The smaller ratio keeps the proportions: a 90 x 90 icon in a 45 x 90 holder gets scale 0.5.
    // A holder without a size leaves the scale alone.
    if (holder.width() > 0 && holder.height() > 0)
        widget->setScale(
            std::min(holder.width() / widget->width(), holder.height() / widget->height()));
    holder.add(widget);
}

void shrinkTo(engine::Node& text, double room) {
    if (auto* label = dynamic_cast<engine::Label*>(&text); label && label->wrap() == 0)
        label->setRoom(std::max(room, 1.0));
    text.setScale(text.width() > room ? std::max(room, 0.0) / text.width() : 1);
}

void shrinkAlike(const std::vector<LabelRoom>& labels) {
    constexpr double SMALLEST = 0.3;
    double scale = 1;
    for (const auto& [label, room] : labels) {
        // Lifts the limit of an earlier call, so that the full width is measured. Widths of 100
        // and 50 with room 80 each give a scale of 0.8 for both.
        label->setRoom(0);
        scale = std::min(scale, room / std::max(label->width(), 1.0));
    }
    if (scale == 1) return;
    // A little more, so that all round to the same size of letters.
    for (const auto& [label, room] : labels)
        label->setRoom(label->width() * std::max(scale, SMALLEST) * 1.001);
}

BaseIcon& rewardIconIn(engine::Node& holder, IconOptions options) {
    // A reused holder may have an icon of either kind from earlier calls; all are hidden, and the
    // one in use is shown again below.
    for (const engine::NodePtr& child : holder.children())
        if (dynamic_cast<BaseIcon*>(child.get())) child->setVisible(false);
    const auto* pet = ixo.data->find<CharacterRow>(options.data.id);
    if (pet && !options.data.star) options.data.star = pet->Star_Level;
    BaseIcon& icon = pet ? static_cast<BaseIcon&>(charIconIn(holder, std::move(options)))
                         : itemIconIn(holder, std::move(options));
    icon.setVisible(true);
    return icon;
}

}  // namespace game::common
