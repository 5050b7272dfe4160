/*
 * Lays out items in lines of cells and lets a TableNode scroll the lines. The table asks for a
 * line count, makes lines through makeLine and has them filled by fillLine, which turns a line
 * number into item indexes for the derived class. standIn has to come first, since it measures the
 * cell and makes the table that the other methods use.
 */
#include "app/module/common/lists/CellList.h"

#include "app/extension/Ex.h"
#include "app/extension/ui/TableNode.h"
#include "app/module/common/lists/EmptyNotice.h"

namespace game::common {

using namespace engine;

void CellListBase::standIn(Node& holder) {
    setSize(holder.size());
    holder.add(shared_from_this());
    // A cell made only to be measured; its size sets the length of each line along the scroll
    // direction.
    cell_ = makeCell({})->size();
    // Only the side across the list is stretched: a width of 600 with 3 columns and a gap of 6
    // gives cells 194 wide.
    if (look_.stretch) (look_.sideways ? cell_.height : cell_.width) = columnWidth() - look_.gap;
    // Rounded up, so that 7 items in 3 columns get a third line.
    table_ = ex::table({.count = [this] { return (count() + look_.columns - 1) / look_.columns; },
                        .size = look_.sideways ? Size{cell_.width + look_.gap, 0}
                                               : Size{0, cell_.height + look_.gap},
                        .make = [this] { return makeLine(); },
                        .fill = [this](Node& line, int number) { fillLine(line, number); },
                        .scrolled =
                            [this] {
                                // A call that comes while the table is still being made finds
                                // table_ null and is dropped.
                                if (table_) scrolled();
                            },
                        .dir = look_.sideways ? Direction::Horizontal : Direction::Vertical,
                        .arrow = look_.arrow,
                        .pulse = look_.pulse,
                        .slider = look_.sideways ? "" : look_.slider,
                        .sliderBg = look_.sideways ? "" : "View/Common/kit/slider_bg.png"},
                       op().to(*this));
}

double CellListBase::columnWidth() const {
    return (look_.sideways ? height() : width()) / look_.columns;
}

NodePtr CellListBase::makeLine() {
    const Size size = look_.sideways ? Size{cell_.width + look_.gap, height()}
                                     : Size{width(), cell_.height + look_.gap};
    const auto line = ex::node(op().size(size));
    for (int column = 0; column < look_.columns; ++column) {
        const double across = (column + 0.5) * columnWidth();
        // Sideways, the first cell of a line stands at the top, so the distance is taken from the
        // height.
        const Vec2 middle = look_.sideways ? Vec2{size.width / 2, size.height - across}
                                           : Vec2{across, size.height / 2};
        ex::set(*makeCell(look_.stretch ? cell_ : Size()),
                op().anchor(CENTER).pos(middle).to(line));
    }
    return line;
}

void CellListBase::fillLine(Node& line, int number) {
    int index = number * look_.columns;
    for (const NodePtr& cell : line.children()) {
        cell->setName("cell_" + std::to_string(index + 1));
        // With 7 items in 3 columns, the last line has indexes 6, 7 and 8: the last two cells are
        // hidden and not filled, but stay for when the line is used again.
        cell->setVisible(index < count());
        if (index < count()) fillCell(static_cast<View&>(*cell), index);
        ++index;
    }
}

void CellListBase::reload(bool keepPlace) {
    table_->reloadData(keepPlace);
    if (look_.empty) showEmptyNotice(*this, count() == 0, *look_.empty);
}

void CellListBase::redraw() {
    table_->table().eachCell([this](Node& line, int number) { fillLine(line, number); });
}

void CellListBase::scrollTo(int index, double seconds) {
    table_->table().focus(index / look_.columns, seconds);
}

View* CellListBase::viewAt(int index) const {
    if (index < 0 || index >= count()) return nullptr;
    const Node* line = table_->table().cell(index / look_.columns);
    // Null for an item whose line the table doesn't hold at the moment; nearEnd relies on this.
    return line ? static_cast<View*>(line->children()[size_t(index % look_.columns)].get())
                : nullptr;
}

bool CellListBase::nearEnd() const { return count() > 0 && viewAt(count() - 1); }

}  // namespace game::common
