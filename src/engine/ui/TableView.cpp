/*
 * Shows a long list with nodes for just the rows in view. reload() asks the source for the sizes
 * and stores in ends_ where each row ends; showCells() searches that sorted list after each move,
 * recycles cells that went out of view and requests those that came in. Recycled nodes wait in
 * unused_ until dequeue() hands them out again. Callbacks may call reload() at any point, so
 * round_ marks work that has become outdated.
 */
#include "engine/ui/TableView.h"

#include "engine/base/Errors.h"
#include "engine/base/Log.h"
#include "engine/layout/LayoutRules.h"

namespace engine {

namespace {
/// Cells kept beyond those that show; a source that never uses them again shall not fill memory.
constexpr size_t SPARE_CELLS = 4;
}  // namespace

TableView::TableView(Direction direction, Size size) : ScrollView(direction, size) {}

void TableView::childrenCloned() {
    // Comes first, because it points inner() at the clone's own inner part.
    ScrollView::childrenCloned();
    inner().removeChildren();
}

void TableView::setSource(Source source) {
    source_ = std::move(source);
    reload();
}

void TableView::reload() {
    ++round_;
    stopScrolling();
    for (const Cell& cell : std::exchange(cells_, {})) recycle(cell);
    ends_.clear();
    double end = inset_;
    for (int i = 0, count = source_.count ? source_.count() : 0; i < count; ++i) {
        const Size size = source_.size(i);
        // With inset 10 and two rows of 40, the ends are 50 and 90, and measure() makes the length
        // 100.
        ends_.push_back(end += column() ? size.height : size.width);
    }
    measure();
    // Silences offsetChanged during the move; the call below then runs once, even if the offset
    // was the same.
    measuring_ = true;
    moveTo(column() ? Vec2{0, leastOffset().y} : Vec2());
    measuring_ = false;
    offsetChanged();
}

/// Unlike other scrolling widgets, a table's inner part may be smaller than the view.
void TableView::measure() {
    layoutRules(inner()).width = layoutRules(inner()).height = {};
    const double length = ends_.empty() ? 0 : ends_.back() + inset_;
    measuring_ = true;
    inner().setSize(column() ? Size{width(), length} : Size{length, height()});
    measuring_ = false;
}

void TableView::resized() {
    // The base limits the offset by the inner size, so that must be right first.
    measure();
    ScrollView::resized();
    // Cells were placed for the old size, so all are made anew. showCells() is called directly
    // because the offset may not have changed.
    for (const Cell& cell : std::exchange(cells_, {})) recycle(cell);
    showCells();
}

void TableView::offsetChanged() {
    if (measuring_) return;
    showCells();
    ScrollView::offsetChanged();
}

void TableView::showCells() {
    const double from = column() ? offset().y - (height() - inner().height()) : -offset().x;
    const double to = from + (column() ? height() : width());
    // First row that ends after the view's start, then the first that ends at or after its end.
    // With no inset, rows of 40 and a view from 40 to 140, these are rows 1 and 3, so last is 4.
    const auto firstRow = std::upper_bound(ends_.begin(), ends_.end(), from);
    const auto lastRow = std::lower_bound(firstRow, ends_.end(), to);
    const int first = int(firstRow - ends_.begin());
    const int last = std::min(int(lastRow - ends_.begin()) + 1, count());

    const auto out = std::stable_partition(cells_.begin(), cells_.end(), [&](const Cell& cell) {
        return cell.index >= first && cell.index < last;
    });
    // Taken out of cells_ before recycling, whose callback may change that list.
    const std::vector<Cell> left(out, cells_.end());
    cells_.erase(out, cells_.end());
    const int round = round_;
    for (const Cell& cell : left) recycle(cell);
    for (int i = first; i < last && round == round_; ++i)
        if (!cell(i)) show(i);
}

void TableView::show(int index) {
    const int round = round_;
    NodePtr node;
    guarded([&] { node = source_.cell(index); });
    // The source called reload() while making the cell, so the index belongs to old data and the
    // node is dropped.
    if (round != round_) return;
    if (!node) return logOnce("table", name() + ": no cell for row " + std::to_string(index));
    cells_.push_back({index, node});
    const double end = ends_[size_t(index)];
    const double start = index ? ends_[size_t(index) - 1] : inset_;
    add(node);
    // Rows run down while y counts up: in an inner height of 100, a row ending at 50 has its lower
    // edge at 50.
    placeBox(*node, column() ? Vec2{0, inner().height() - end} : Vec2{start, 0});
}

void TableView::recycle(Cell cell) {
    callBack(recycled_, *cell.node, cell.index);
    cell.node->remove();
    // The limit grows with the cells in use: while 6 show, up to 10 are kept.
    if (unused_.size() < cells_.size() + SPARE_CELLS) unused_.push_back(std::move(cell.node));
}

// Gives null when none is spare; the source must then make a cell itself.
NodePtr TableView::dequeue() {
    if (unused_.empty()) return nullptr;
    const NodePtr cell = unused_.back();
    unused_.pop_back();
    return cell;
}

void TableView::redraw(int index) {
    const auto place = std::find_if(cells_.begin(), cells_.end(),
                                    [&](const Cell& cell) { return cell.index == index; });
    if (place == cells_.end()) return;
    const Cell old = *place;
    cells_.erase(place);
    // Recycled before show(), so the source can dequeue this same node for the row.
    recycle(old);
    show(index);
}

void TableView::focus(int index, double seconds) {
    const size_t before = size_t(std::clamp(index, 0, count()));
    // Leaves the inset before the row: with inset 10 and rows of 40, row 1 starts at 50 and the
    // view goes to 40.
    const double way = before ? ends_[before - 1] - inset_ : 0;
    scrollTo(column() ? Vec2{0, leastOffset().y + way} : Vec2{-way, 0}, seconds);
}

Node* TableView::cell(int index) const {
    for (const Cell& cell : cells_)
        if (cell.index == index) return cell.node.get();
    return nullptr;
}

void TableView::eachCell(const CellCall& call) const {
    // Goes through a copy, so the call may redraw or reload.
    for (const Cell& cell : std::vector(cells_)) call(*cell.node, cell.index);
}

void TableView::itemTouched(Node& item, ItemEvent event) {
    // The row is remembered by index, and later events go to whichever cell shows it then, or to
    // none if it has left the view.
    if (event == ItemEvent::Pressed)
        for (const Cell& cell : cells_)
            if (cell.node.get() == &item) touchedIndex_ = cell.index;
    // The cell may have been redrawn under the finger.
    Node* const now = cell(touchedIndex_);
    const CellCall& call = event == ItemEvent::Pressed    ? pressed_
                           : event == ItemEvent::Released ? released_
                                                          : tapped_;
    if (now) callBack(call, *now, touchedIndex_);
}

}  // namespace engine
