#include "engine/draw/Clip.h"

#include <limits>

#include "engine/draw/Renderer.h"

namespace engine {

namespace {

class ClipArea : public Node {
public:
    const char* kind() const override { return "clip area"; }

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

void Clip::childrenCloned() {
    for (const NodePtr& child : children())
        if (dynamic_cast<ClipArea*>(child.get())) area_ = child.get();
}

void Clip::visit(Renderer& renderer, const Look& parent) {
    if (!visible()) return;
    renderer.pushClip(parent.transform * toParent() * area_->toParent() * area_->contentRect());
    Node::visit(renderer, parent);
    renderer.popClip();
}

}  // namespace engine
