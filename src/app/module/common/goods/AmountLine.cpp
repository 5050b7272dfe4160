/*
 * Builds one string of icon tags and numbers and hands it to writeLine(), which clears the holder
 * and puts a rich label there. The holder must serve nothing else, since its other children go
 * too.
 */
#include "app/module/common/goods/AmountLine.h"

#include "app/config/text/FormatText.h"
#include "app/extension/Ex.h"
#include "app/extension/ui/RichLabelText.h"

namespace game::common {

using namespace engine;

namespace {

Node* writeLine(Node& holder, const std::string& line, double fontSize, Vec2 anchor) {
    holder.removeChildren();
    if (line.empty()) return nullptr;
    const ex::Op words = op().str(line).fontSize(fontSize).icon_gap(5).icon_width(32);
    return ex::richLabel(words.with(op().anchor(anchor).to(holder))).get();
}

}  // namespace

void showAmounts(Node& holder, const std::vector<ItemCount>& amounts, double fontSize,
                 Vec2 anchor) {
    std::string line;
    for (const auto& [item, count] : amounts) line += formatText("[ii={1}]{2}", item, count);
    writeLine(holder, line, fontSize, anchor);
}

// Items 5, 7 and 9 with counts 3, 0 and 2 give "[ii=5]+3  [ii=9]+2". With nothing gained the
// holder is just cleared.
Node* showGains(Node& holder, const std::vector<ItemCount>& gains) {
    constexpr double FONT_SIZE = 28;
    std::string line;
    for (size_t i = 0; i < gains.size(); ++i)
        if (gains[i].count > 0)
            line += formatText("{1}[ii={2}]+{3}", i ? "  " : "", gains[i].id, gains[i].count);
    return writeLine(holder, line, FONT_SIZE, CENTER);
}

}  // namespace game::common
