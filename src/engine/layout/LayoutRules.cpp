/*
 * Works out sizes and positions for a tree of nodes from the LayoutRules attached to them. A
 * layOut call runs a Pass over one node: it settles the children's sizes through settleIn, which
 * recurses with a Pass for children that have children themselves, then fits the node around them
 * where its rules ask for it, and sets positions last. Room thus travels down the tree and
 * bounding boxes come back up. The runs share two variables: paused stops layOut calls made during
 * a pass, and settled remembers which nodes need no second run.
 */
#include "engine/layout/LayoutRules.h"

#include <algorithm>
#include <limits>
#include <unordered_map>

namespace engine {

namespace {

using Length = LayoutRules::Length;
using Measure = LayoutRules::Measure;
using Place = LayoutRules::Place;

// Stands in for nodes without rules, so that reading rules never attaches any.
const LayoutRules NO_RULES;
bool paused = false;

const LayoutRules& rulesOf(const Node& node) {
    const LayoutRules* rules = node.attached<LayoutRules>();
    return rules ? *rules : NO_RULES;
}

bool fits(Length length) {
    return length.measure == Measure::Fit || length.measure == Measure::FitOrFill;
}

// Such a length can't count towards the size of a parent that fits its children, since each would
// then depend on the other.
bool leansOnParent(Length length) {
    return length.measure == Measure::Share || length.measure == Measure::Fill;
}

// The fitting measures keep the node's present length here; fitToChildren replaces it later.
double measured(Length length, double own, double parent) {
    if (length.measure == Measure::Share) return length.share * parent;
    if (length.measure == Measure::Content) return 0;
    return length.measure == Measure::Fill ? parent : own;
}

void settleIn(Node& node, Size room);

/// One run over the children of a node, whose size is known as far as the children don't make it.
class Pass {
public:
    // Docked and free children stay out of the row, and without a place rule all children do.
    explicit Pass(Node& node) : node_(node), rules_(rulesOf(node)) {
        for (const NodePtr& child : node.children()) {
            const LayoutRules& own = rulesOf(*child);
            const bool placed = rules_.place != Place::Free && !own.free && !own.dock;
            (placed ? row_ : others_).push_back(child.get());
        }
        sortRow(row_);
    }

    void run() {
        // A row that fits its children has no length to share out yet, so its filling children
        // wait until fitToChildren has set one.
        const bool lengthKnown = !fits(column() ? rules_.height : rules_.width);
        settleChildren();
        if (lengthKnown) shareRest();
        if (fits(rules_.width) || fits(rules_.height)) {
            fitToChildren();
            shareRest();
        }
        if (rules_.place == Place::Grid)
            placeGrid();
        else if (!row_.empty())
            placeRow();
        for (Node* child : others_) placeFree(*child);
    }

private:
    bool column() const { return rules_.place == Place::Column; }
    Size inside() const {
        return {node_.width() - 2 * rules_.pad.x, node_.height() - 2 * rules_.pad.y};
    }
    double along(Size size) const { return column() ? size.height : size.width; }
    double gap() const { return column() ? rules_.gap.y : rules_.gap.x; }

    /// Takes what the others in the row leave.
    bool fillsRow(const Node& child) const {
        // In a grid, Fill means the whole inside of the node, so such a child is settled like the
        // others.
        if (rules_.place != Place::Row && rules_.place != Place::Column) return false;
        const LayoutRules& own = rulesOf(child);
        return (column() ? own.height : own.width).measure == Measure::Fill;
    }

    /// The child's own size and all below it.
    void settle(Node& child) {
        // Free children measure themselves against the whole node, the rest against what the
        // padding leaves.
        const bool placed = rules_.place != Place::Free && !rulesOf(child).free;
        settleIn(child, placed ? inside() : node_.size());
    }

    /// All but those that fill the row.
    void settleChildren() {
        for (Node* child : row_)
            if (!fillsRow(*child)) settle(*child);
        for (Node* child : others_) settle(*child);
    }

    /// Without those who take their size from the row.
    Size rowSize() const {
        // Gaps count for filling children too: three children with a gap of 10 make 20, whoever
        // fills. The max keeps an empty row from getting a negative length.
        double length = gap() * std::max(0.0, double(row_.size()) - 1), depth = 0;
        for (const Node* child : row_) {
            const LayoutRules& own = rulesOf(*child);
            const Size box = child->boundingBox().size();
            if (!fillsRow(*child)) length += column() ? box.height : box.width;
            if (!leansOnParent(column() ? own.width : own.height))
                depth = std::max(depth, column() ? box.width : box.height);
        }
        return column() ? Size{depth, length} : Size{length, depth};
    }

    Size cell() const {
        if (rules_.cell != Size()) return rules_.cell;
        Size size;
        for (const Node* child : row_) {
            const Size box = child->boundingBox().size();
            size = {std::max(size.width, box.width), std::max(size.height, box.height)};
        }
        return size;
    }

    // A width that fits its children sets no limit, so all of them stand side by side. Otherwise n
    // cells need only n - 1 gaps, hence the one added to the inside: 320 with cells of 100 and a
    // gap of 10 gives 330 / 110 = 3. The small addition keeps a quotient just below a whole number
    // from losing a column.
    int columns(Size cell) const {
        if (rules_.columns > 0) return rules_.columns;
        if (fits(rules_.width) || cell.width <= 0) return std::max(1, int(row_.size()));
        const double columns = (inside().width + rules_.gap.x) / (cell.width + rules_.gap.x);
        return std::max(1, int(columns + 1e-6));
    }

    // Rows are rounded up: 7 children in 3 columns give (7 + 2) / 3 = 3. The gap after the last
    // cell is taken off again.
    Size gridSize() const {
        const Size one = cell();
        const int columns = this->columns(one);
        const int rows = (int(row_.size()) + columns - 1) / columns;
        return {columns * (one.width + rules_.gap.x) - rules_.gap.x,
                std::max(0.0, rows * (one.height + rules_.gap.y) - rules_.gap.y)};
    }

    void fitToChildren() {
        Size need;
        if (!row_.empty()) {
            need = rules_.place == Place::Grid ? gridSize() : rowSize();
            need = {need.width + 2 * rules_.pad.x, need.height + 2 * rules_.pad.y};
        }
        // A docked child needs its box and margin, so 100 with a margin of 20 asks for 120. Any
        // other reaches to its right and top edges, counted from the node's left bottom.
        for (const Node* child : others_) {
            const LayoutRules& own = rulesOf(*child);
            const Rect box = child->boundingBox();
            const Vec2 reach =
                own.dock ? Vec2{box.width, box.height} + own.margin : Vec2{box.right(), box.top()};
            if (!leansOnParent(own.width)) need.width = std::max(need.width, reach.x);
            if (!leansOnParent(own.height)) need.height = std::max(need.height, reach.y);
        }
        const Size parent = node_.parent() ? node_.parent()->size() : Size();
        const auto fitted = [](Length length, double own, double need, double parent) {
            if (length.measure == Measure::Fit) return need;
            return length.measure == Measure::FitOrFill ? std::max(need, parent) : own;
        };
        node_.setSize({fitted(rules_.width, node_.width(), need.width, parent.width),
                       fitted(rules_.height, node_.height(), need.height, parent.height)});
        // Children that lean on the parent were measured against the old size; those whose sizes
        // stay the same are skipped through settled.
        settleChildren();
    }

    /// What the row leaves free goes to the children that fill it.
    void shareRest() {
        std::vector<Node*> filling;
        std::ranges::copy_if(row_, std::back_inserter(filling),
                             [this](const Node* child) { return fillsRow(*child); });
        if (filling.empty()) return;
        // The filling children's own lengths are left out of rowSize, so a repeated call gives the
        // same result. With 400 inside, two boxes of 100, two filling children and gaps of 10, 400
        // - 200 - 30 = 170 remains, 85 for each. A row that is too long leaves them 0.
        const double rest = std::max(0.0, along(inside()) - along(rowSize()));
        const double share = rest / double(filling.size());
        for (Node* child : filling)
            settleIn(*child, column() ? Size{inside().width, share} : Size{share, inside().height});
    }

    void placeRow() {
        const double start = rules_.justify * (along(inside()) - along(rowSize()));
        // Heights count upwards, so a column starts at the top and its corner moves down.
        Vec2 corner{rules_.pad.x, node_.height() - rules_.pad.y};  // the left top of the next box
        (column() ? corner.y : corner.x) += column() ? -start : start;
        for (Node* child : row_) {
            const Size box = child->boundingBox().size();
            const Vec2 across{column() ? rules_.align * (inside().width - box.width) : 0,
                              column() ? 0 : rules_.align * (inside().height - box.height)};
            placeBox(*child, {corner.x + across.x, corner.y - across.y - box.height});
            (column() ? corner.y : corner.x) += column() ? -box.height - gap() : box.width + gap();
        }
    }

    void placeGrid() {
        const Size one = cell();
        const int columns = this->columns(one);
        const double start = rules_.justify * (inside().width - gridSize().width);
        for (int i = 0; i < int(row_.size()); ++i) {
            const Size box = row_[size_t(i)]->boundingBox().size();
            // The whole-number remainder and division come before the multiplication: with 3
            // columns, child 4 stands in column 1 of row 1, one cell and one gap from the left and
            // from the top.
            const double left = rules_.pad.x + start + i % columns * (one.width + rules_.gap.x);
            const double top =
                node_.height() - rules_.pad.y - i / columns * (one.height + rules_.gap.y);
            placeBox(*row_[size_t(i)],
                     {left + rules_.align * (one.width - box.width),
                      top - rules_.align * (one.height - box.height) - box.height});
        }
    }

    void placeFree(Node& child) {
        const LayoutRules& own = rulesOf(child);
        if (own.dock) {
            const Size box = child.boundingBox().size();
            // Turns the margin round at the right and top edges: a box of 100 docked right in 400
            // with a margin of 20 starts at 300 - 20 = 280. The shift is added unturned.
            const Vec2 inwards{own.dock->x == 1 ? -1.0 : 1.0, own.dock->y == 1 ? -1.0 : 1.0};
            placeBox(child, Vec2{own.dock->x * (node_.width() - box.width),
                                 own.dock->y * (node_.height() - box.height)} +
                                own.margin * inwards + own.shift);
        } else if (own.x || own.y) {
            // This sets the position itself, not the box's corner. An axis without a share keeps
            // its position and gets no shift, which would otherwise add up with every pass.
            child.setPosition(own.x ? *own.x * node_.width() + own.shift.x : child.position().x,
                              own.y ? *own.y * node_.height() + own.shift.y : child.position().y);
        }
    }

    Node& node_;
    const LayoutRules& rules_;
    // Borrowed from the node's children, so none of them may be removed during a run.
    std::vector<Node*> row_, others_;
};

/// What was laid out in this pass, and for which sizes: most nodes are asked for more than once
/// while the sizes around them are found.
struct Settled {
    Size own, parent;
    bool operator==(const Settled&) const = default;
};
// Keyed by address, so entries hold for one outer pass only; layOut clears them before each.
std::unordered_map<const Node*, Settled> settled;

/// A node's own size in a room of this size, and all below it.
void settleIn(Node& node, Size room) {
    const LayoutRules& rules = rulesOf(node);
    if (leansOnParent(rules.width) || leansOnParent(rules.height))
        node.forceSize({measured(rules.width, node.width(), room.width),
                        measured(rules.height, node.height(), room.height)});
    // The larger ratio covers both directions: 200 x 100 in a room of 400 x 400 gets the scale 4.
    // The check avoids dividing by zero.
    if (rules.cover && node.width() > 0 && node.height() > 0)
        node.setScale(std::max(room.width / node.width(), room.height / node.height()));
    if (node.children().empty()) return;
    const bool seesParent =
        rules.width.measure == Measure::FitOrFill || rules.height.measure == Measure::FitOrFill;
    // Only FitOrFill still looks at the room during the run; Share and Fill already have it in the
    // node's size. For the others a changed room alone causes no new run.
    const Size parent = seesParent ? room : Size();
    const auto known = settled.find(&node);
    if (known != settled.end() && known->second == Settled{node.size(), parent}) return;
    Pass(node).run();
    // Stored after the run because fitting may change the size. The iterator from above isn't used
    // again, as nested runs insert into the map.
    settled[&node] = {node.size(), parent};
}

}  // namespace

LayoutRules& layoutRules(Node& node) {
    if (LayoutRules* rules = node.attached<LayoutRules>()) return *rules;
    return node.attach<LayoutRules>();
}

// Changes the rules only; the size follows with the next pass.
void fillParent(Node& node) {
    layoutRules(node).width = layoutRules(node).height = {LayoutRules::Measure::Fill};
}

void layOut(Node& node) {
    // Returning before the clear matters: a nested call would otherwise empty the map that the
    // outer pass is using.
    if (paused) return;
    const LayoutPause pause;  // panels that the pass itself sizes need no pass of their own
    settled.clear();
    Pass(node).run();
}

void layOut(Node& node, Size parent) {
    if (paused) return;
    const LayoutPause pause;
    settled.clear();
    // Unlike the other layOut, this also applies the node's own Share, Fill and cover rules.
    settleIn(node, parent);
}

// Children without an order go last, and the stable sort keeps equals as they were: orders none,
// 2, none, 1 put the fourth first, then the second, first and third.
void sortRow(std::vector<Node*>& children) {
    const auto order = [](const Node* child) {
        return rulesOf(*child).order.value_or(std::numeric_limits<int>::max());
    };
    std::ranges::stable_sort(children, {}, order);
}

// Remembering the former state lets pauses nest: the inner one leaves layout paused, and only the
// outermost ends it.
LayoutPause::LayoutPause() : before_(std::exchange(paused, true)) {}
LayoutPause::~LayoutPause() { paused = before_; }

// Moves by the difference between the wanted and the present corner, so the anchor need not be
// known: a box at 30 wanted at 50 shifts the position by 20.
void placeBox(Node& node, Vec2 leftBottom) {
    const Rect box = node.boundingBox();
    node.setPosition(node.position() + leftBottom - Vec2{box.x, box.y});
}

}  // namespace engine
