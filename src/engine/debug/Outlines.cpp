/*
 * Remembers which nodes are to be outlined and draws their borders in a callback of the window.
 * outline and outlineAll change that choice and then call hookIn, which sets the callback, or
 * clears it when nothing is chosen. The lines are made afresh at each drawing, so they follow
 * nodes that move.
 */
#include "engine/debug/Outlines.h"

#include <algorithm>

#include "engine/draw/Shapes.h"
#include "engine/draw/Window.h"
#include "engine/scene/Director.h"

namespace engine::debug {

namespace {

// Weak, so that an outline doesn't keep its node alive.
std::vector<std::weak_ptr<Node>> chosen;
Outlined others = Outlined::None;

void addLines(const Node& node, double pixel, Shapes& lines) {
    const auto& [width, height] = node.size();
    std::vector<Vec2> corners{node.toScreen({}), node.toScreen({width, 0}),
                              node.toScreen({width, height}), node.toScreen({0, height})};
    // The line lies inside, so that it also shows at the edge of the screen.
    const Vec2 middle = (corners[0] + corners[2]) * 0.5;
    // Half a line towards the middle: with a pixel of 0.5, a corner at 0 goes to 0.25.
    for (Vec2& corner : corners)
        corner += Vec2{std::copysign(pixel / 2, middle.x - corner.x),
                       std::copysign(pixel / 2, middle.y - corner.y)};
    lines.drawPolygon(corners, pixel, {255, 0, 0, 255});
}

void addTree(const Node& node, double pixel, Shapes& lines) {
    if (!node.visible()) return;
    if (others == Outlined::All || (node.touch() && node.enabled())) addLines(node, pixel, lines);
    for (const NodePtr& child : node.children()) addTree(*child, pixel, lines);
}

void draw(Renderer& renderer) {
    Shapes lines;
    // At 2 pixels per point, a line of one pixel is 0.5 points wide.
    const double pixel = 1 / renderer.pixelsPerPoint();
    for (const auto& one : chosen)
        if (const NodePtr node = one.lock(); node && node->shown()) addLines(*node, pixel, lines);
    if (others != Outlined::None) {
        if (director().scene()) addTree(*director().scene(), pixel, lines);
        addTree(director().overlay(), pixel, lines);
    }
    lines.visit(renderer, {});
}

void hookIn() {
    const bool needed = !chosen.empty() || others != Outlined::None;
    window::setDrawnAbove(needed ? draw : std::function<void(Renderer&)>());
}

}  // namespace

void outline(const NodePtr& node, bool shown) {
    // Removes the node's own entry too, so that outlining it twice doesn't list it twice.
    std::erase_if(chosen, [&](const auto& one) { return one.expired() || one.lock() == node; });
    if (shown) chosen.push_back(node);
    hookIn();
}

void outlineAll(Outlined which) {
    others = which;
    hookIn();
}

}  // namespace engine::debug
