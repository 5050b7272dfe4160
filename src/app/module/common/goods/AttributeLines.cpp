/*
 * Turns attribute amounts into lines of text and lays them out in columns of labels.
 * attributeLines() pairs the present amounts with the next ones by id and drops those without a
 * name; the equipment overloads convert their lists and take the same path. showAttributes()
 * writes the lines through addLine() onto a sheet of its own and fits the names last, when their
 * rooms are known.
 */
#include "app/module/common/goods/AttributeLines.h"

#include <algorithm>
#include <cmath>

#include "app/Registry.h"
#include "app/config/goods/equip/EquipRules.h"
#include "app/config/heroes/AttributeRules.h"
#include "app/extension/Ex.h"
#include "app/module/common/icons/Icons.h"

namespace game::common {

using namespace engine;

namespace {

constexpr double COLUMN_GAP = 24, ARROW_ROOM = 34, NAME_GAP = 8;

const AttrAmount* amountOf(const std::vector<AttrAmount>& amounts, int id) {
    const auto found = std::ranges::find(amounts, id, &AttrAmount::id);
    return found == amounts.end() ? nullptr : &*found;
}

std::string written(const AttrAmount* amount) {
    return std::to_string(amount ? int64_t(std::floor(amount->value)) : 0);
}

std::vector<AttrAmount> amountsOf(const std::vector<EquipAttribute>& attributes) {
    std::vector<AttrAmount> amounts;
    for (const EquipAttribute& each : attributes) amounts.push_back({each.id, double(each.attri)});
    return amounts;
}

/// The name on the left and the value on the right; a next value takes the last quarter. Answers
/// the name with its room.
LabelRoom addLine(Node& sheet, const AttributeLine& line, Vec2 left, double width,
                  const AttributeLook& look) {
    const auto write = [&](const std::string& text, double x, Vec2 anchor, Color color) {
        const ex::Op where = op().anchor(anchor).pos(left.x + x, left.y).to(sheet);
        return ex::label(where.with(op().str(text).fontSize(look.fontSize).strColor(color)));
    };
    // With a width of 200 the next value starts at 152, the present one ends at 118 and the arrow
    // sits at 135 between them; without a next value the present one ends at 200.
    const double next = width * 0.76, nowEnd = line.next.empty() ? width : next - ARROW_ROOM;
    const auto now = write(line.now, nowEnd, RIGHT_CENTER, look.valueColor);
    const LabelRoom name{write(line.name, 0, LEFT_CENTER, look.nameColor).get(),
                         nowEnd - now->width() - NAME_GAP};
    if (line.next.empty()) return name;

    ex::sprite(op().img("View/Common/img/common_img_next.png")
                   .pos(left.x + next - ARROW_ROOM / 2, left.y)
                   .to(sheet));
    // Compares what is written, so going from 120.2 to 120.9 counts as no change, both being
    // "120".
    write(line.next, next, LEFT_CENTER, line.next == line.now ? look.valueColor : look.nextColor);
    return name;
}

}  // namespace

std::string attributeName(int attribute) {
    const TextId name = attributeShortTitle(*ixo.data, attribute);
    return name ? ixo.string(name) : "";
}

// Now 10.7 of A and next 5 of B give "A 10 → 0" and "B 0 → 5", the present ones first. An empty
// `next` means no comparison at all, not a fall to 0.
std::vector<AttributeLine> attributeLines(const std::vector<AttrAmount>& now,
                                          const std::vector<AttrAmount>& next) {
    std::vector<AttributeLine> lines;
    const auto add = [&](int id, const AttrAmount* amount) {
        if (std::string name = attributeName(id); !name.empty())
            lines.push_back({std::move(name), written(amount),
                             next.empty() ? "" : written(amountOf(next, id))});
    };
    for (const AttrAmount& amount : now) add(amount.id, &amount);
    for (const AttrAmount& amount : next)
        if (!amountOf(now, amount.id)) add(amount.id, nullptr);
    return lines;
}

std::vector<AttributeLine> attributeLines(const std::vector<EquipAttribute>& now) {
    return attributeLines(amountsOf(now));
}

std::vector<AttributeLine> attributeLines(const std::vector<EquipAttribute>& now,
                                          const std::vector<EquipAttribute>& next) {
    return attributeLines(amountsOf(now), amountsOf(next));
}

void showAttributes(Node& holder, const std::vector<AttributeLine>& lines,
                    const AttributeLook& look) {
    constexpr const char* SHEET = "attribute_lines";
    // Just the sheet goes, so other children of the holder stay.
    if (Node* former = holder.find(SHEET)) former->remove();
    const NodePtr sheet = ex::node(op().name(SHEET).to(holder));
    const double step = (holder.width() + COLUMN_GAP) / look.columns;
    std::vector<LabelRoom> names;
    for (int i = 0; i < std::ssize(lines); ++i) {
        const int row = i / look.columns, column = i % look.columns;
        const Vec2 left{column * step, holder.height() - (row + 0.5) * look.lineHeight};
        names.push_back(addLine(*sheet, lines[i], left, step - COLUMN_GAP, look));
    }
    shrinkAlike(names);
}

}  // namespace game::common
