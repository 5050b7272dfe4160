#pragma once

#include "engine/scene/Node.h"

namespace engine {

/// Shows only what of its children lies in a rectangle. The rectangle is a node of its own, so
/// that actions can move and scale it; clips inside one another show what all of them show.
class Clip : public Node {
public:
    explicit Clip(Size size = {});

    /// Its content is what shows.
    Node& area() const { return *area_; }
    void setArea(const Rect& rect);

    const char* kind() const override { return "clip"; }
    void visit(Renderer& renderer, const Look& parent) override;
    bool showsPoint(Vec2 screenPoint) const override {
        return area_->containsScreenPoint(screenPoint);
    }

protected:
    Clip(const Clip&) = default;
    NodePtr copy() const override { return std::shared_ptr<Node>(new Clip(*this)); }
    void childrenCloned() override;

private:
    Node* area_ = nullptr;
};

}  // namespace engine
