#pragma once

#include <optional>

#include "engine/scene/Node.h"

namespace engine {

/// How a node takes its size and place from its parent, and how it places its own children.
/// Layout files write these rules; code can set them as well:
///
///     layoutRules(*button).dock = anchor::RIGHT_TOP;
///     layOut(*panel);
struct LayoutRules {
    enum class Measure : uint8_t {
        Own,       ///< as it was set
        Content,   ///< as the node's own picture or text is
        Share,     ///< a part of the parent
        Fill,      ///< the parent, or what a row or column has left
        Fit,       ///< as large as the children need
        FitOrFill  ///< the same, but never smaller than the parent
    };
    struct Length {
        Measure measure = Measure::Own;
        double share = 0;
    };
    enum class Place : uint8_t { Free, Row, Column, Grid };

    Length width, height;
    /// Scaled, in its own proportions, until nothing of the parent shows beside it.
    bool cover = false;
    /// The position as a share of the parent's size.
    std::optional<double> x, y;
    /// The edge, corner or centre of the parent at which the node's box stands: anchor::LEFT_TOP …
    std::optional<Vec2> dock;
    /// Inwards from the edge; from the middle to the right and up.
    Vec2 margin;
    /// From where these rules put the node.
    Vec2 shift;
    /// A row around the node leaves it where it is.
    bool free = false;
    /// The place in the row when it is not that of drawing.
    std::optional<int> order;

    /// For the children without a place of their own: a row from the left, a column from the top, a
    /// grid row by row from the top left.
    Place place = Place::Free;
    Vec2 gap, pad;
    /// Across and along the row: 0 start (top, left), 0.5 centre, 1 end.
    double align = 0.5, justify = 0;
    /// Of a grid; 0 for as many columns as fit, and for cells as large as the largest child.
    int columns = 0;
    Size cell;
};

/// The node's own rules, made on first use.
LayoutRules& layoutRules(Node& node);
/// From now on the node is as large as its parent.
void fillParent(Node& node);

/// Sizes and places everything below the node that has rules. Panels do it by themselves whenever
/// their size is set.
void layOut(Node& node);
/// As if the node stood in a parent of this size.
void layOut(Node& node, Size parent);

/// Brings the children of a row into the order in which they stand there.
void sortRow(std::vector<Node*>& children);

/// Leaves all layout passes out while it lives: for those who build a tree and lay it out once.
class LayoutPause {
public:
    LayoutPause();
    ~LayoutPause();
    LayoutPause(const LayoutPause&) = delete;
    LayoutPause& operator=(const LayoutPause&) = delete;

private:
    bool before_;
};

/// Moves a node so that its box, whatever its anchor, scale and turn, begins at a point.
void placeBox(Node& node, Vec2 leftBottom);

}  // namespace engine
