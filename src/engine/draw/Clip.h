#pragma once

#include "engine/scene/Node.h"

namespace engine {

/// Shows only what of its children lies in a rectangle. The rectangle is a node of its own, so
/// that actions can move and scale it; clips inside one another show what all of them show.
///
/// A stencil limits the view further, to the shape of whatever node it is.
class Clip : public Node {
public:
    explicit Clip(Size size = {});

    /// Its content is what shows.
    Node& area() const { return *area_; }
    void setArea(const Rect& rect);

    /// Shows only what lies where the stencil is more opaque than the threshold (0 to 1); the
    /// rectangle no longer counts. The stencil stands in the clip's space and is not seen itself.
    void setStencil(const NodePtr& stencil, double threshold = 0);
    /// Shows what lies outside the stencil.
    void setInverted(bool inverted) { inverted_ = inverted; }  ///< unused

    const char* kind() const override { return "clip"; }
    void visit(Renderer& renderer, const Look& parent) override;
    bool showsPoint(Vec2 screenPoint) const override;

protected:
    Clip(const Clip&) = default;
    NodePtr copy() const override { return std::shared_ptr<Node>(new Clip(*this)); }
    void childrenCloned() override;

private:
    Node* area_ = nullptr;  ///< with the stencil as its child
    double threshold_ = 0;
    bool inverted_ = false;
};

}  // namespace engine
