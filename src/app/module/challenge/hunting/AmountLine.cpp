/*
 * Joins the amounts into a single rich text of icon tags and counts, such as "[ii=3]50" for 50 of
 * id 3, and replaces all the holder's children with it.
 */
#include "app/module/challenge/hunting/AmountLine.h"

#include "app/config/text/FormatText.h"
#include "app/extension/Ex.h"
#include "app/extension/ui/RichLabelText.h"

namespace game::hunting {

void showAmounts(engine::Node& holder, const std::vector<ItemCount>& amounts, double fontSize,
                 engine::Vec2 anchor) {
    std::string line;
    for (const ItemCount& amount : amounts)
        line += formatText("[ii={1}]{2}", amount.id, amount.count);
    holder.removeChildren();
    ex::richLabel(
        op().str(line).fontSize(fontSize).icon_gap(5).icon_width(32).anchor(anchor).to(holder));
}

}  // namespace game::hunting
