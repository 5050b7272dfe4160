#pragma once

#include "engine/ui/ScrollView.h"

namespace engine {

/// A list of any length that only makes the cells that show, and uses them again. Row 0 is at the
/// top (at the left when horizontal).
///
///     table->setSource({.count = [&] { return int(pets.size()); },
///                       .size = [](int) { return Size{400, 100}; },
///                       .cell = [&](int i) {
///                           NodePtr cell = table->dequeue();
///                           if (!cell) cell = row->clone();
///                           fill(*cell, pets[i]);
///                           return cell;
///                       }});
class TableView : public ScrollView {
public:
    struct Source {
        std::function<int()> count;
        std::function<Size(int index)> size;
        std::function<NodePtr(int index)> cell;
    };
    using CellCall = std::function<void(Node& cell, int index)>;

    explicit TableView(Direction direction = Direction::Vertical, Size size = {});

    /// Room before the first row and behind the last one; it counts from the next reload.
    void setInset(double inset) { inset_ = inset; }
    /// Shows the source from its start.
    void setSource(Source source);
    /// Asks for everything anew and goes to the start. Always raises one scroll event, on which the
    /// caller may restore its place.
    void reload();
    /// Asks for one cell anew, in its place.
    void redraw(int index);  ///< unused
    /// A cell that scrolled out of sight, to be filled again; null when there is none.
    NodePtr dequeue();

    /// Scrolls until a row is the first to show, as far as the list goes.
    void focus(int index, double seconds = 0);

    int count() const { return int(ends_.size()); }
    /// Null when it doesn't show.
    Node* cell(int index) const;
    /// All that show.
    void eachCell(const CellCall& call) const;

    void onPressed(CellCall call) { pressed_ = std::move(call); }  ///< unused
    /// Released, cancelled or turned into a drag.
    void onReleased(CellCall call) { released_ = std::move(call); }  ///< unused
    /// Released without a drag.
    void onTapped(CellCall call) { tapped_ = std::move(call); }
    /// About to leave, to be used again.
    void onRecycled(CellCall call) { recycled_ = std::move(call); }  ///< unused

    const char* kind() const override { return "table"; }

protected:
    TableView(const TableView& other) : ScrollView(other) {}
    NodePtr copy() const override { return std::shared_ptr<Node>(new TableView(*this)); }
    void childrenCloned() override;
    void offsetChanged() override;
    void resized() override;
    void itemTouched(Node& item, ItemEvent event) override;
    void itemAdded(Node&) override {}
    void itemRemoved(Node&) override {}

private:
    struct Cell {
        int index;
        NodePtr node;
    };

    bool column() const { return direction() != Direction::Horizontal; }
    void measure();
    void showCells();
    void show(int index);
    void recycle(Cell cell);

    Source source_;
    CellCall pressed_, released_, tapped_, recycled_;
    double inset_ = 0;
    std::vector<double> ends_;  ///< of each row, from the start
    std::vector<Cell> cells_;
    std::vector<NodePtr> unused_;
    int touchedIndex_ = 0;
    int round_ = 0;  ///< counts the reloads, which any callback may cause
    bool measuring_ = false;
};

}  // namespace engine
