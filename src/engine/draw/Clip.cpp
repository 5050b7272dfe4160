/*
 * Limits what shows of a node's children to a rectangle or to the shape of a stencil. Both rest on
 * a child that draws nothing itself: its place and size are the rectangle, and a node put into it
 * is the stencil, whose presence decides which way visit and showsPoint go.
 */
#include "engine/draw/Clip.h"

#include <limits>

#include "engine/draw/Renderer.h"

namespace engine {

namespace {

/// Takes part in the scene but is only drawn by the clip, as a stencil.
class ClipArea : public Node {
public:
    const char* kind() const override { return "clip area"; }
    void visit(Renderer&, const Look&) override {}

protected:
    NodePtr copy() const override { return std::shared_ptr<Node>(new ClipArea(*this)); }
};

}  // namespace

Clip::Clip(Size size) {
    const auto area = std::make_shared<ClipArea>();
    area_ = area.get();
    add(area, std::numeric_limits<int>::min());
    setSize(size);
    setArea(contentRect());
}

void Clip::setArea(const Rect& rect) {
    area_->setPosition(rect.x, rect.y);
    area_->setSize({rect.width, rect.height});
}

void Clip::setStencil(const NodePtr& stencil, double threshold) {
    area_->removeChildren();
    // Otherwise the position from setArea would shift the stencil.
    area_->setPosition(0, 0);
    area_->add(stencil);
    threshold_ = threshold;
}

void Clip::childrenCloned() {
    // The copied pointer still means the original's area, so the clone has to find its own among
    // its children.
    for (const NodePtr& child : children())
        if (dynamic_cast<ClipArea*>(child.get())) area_ = child.get();
}

void Clip::visit(Renderer& renderer, const Look& parent) {
    if (!visible()) return;
    Look look;
    // Includes the area's own transform, so that moving or scaling the area carries the rectangle
    // or stencil along.
    look.transform = parent.transform * toParent() * area_->toParent();
    if (area_->children().empty()) {
        renderer.pushClip(area_->contentRect(), look.transform);
        Node::visit(renderer, parent);
        return renderer.popClip();
    }
    const NodePtr& stencil = area_->children().front();
    renderer.pushStencil([&] { stencil->visit(renderer, look); }, threshold_, inverted_);
    Node::visit(renderer, parent);
    renderer.popStencil();
}

bool Clip::showsPoint(Vec2 screenPoint) const {
    if (area_->children().empty()) return area_->containsScreenPoint(screenPoint);
    // Shapes have no size of their own: they limit only what is seen.
    const Node& stencil = *area_->children().front();
    return stencil.size() == Size() || stencil.containsScreenPoint(screenPoint) != inverted_;
}

}  // namespace engine
