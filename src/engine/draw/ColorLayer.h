#pragma once

#include "engine/draw/Renderer.h"
#include "engine/scene/Node.h"

namespace engine {

/// A plain rectangle in the node's colour, as a backdrop and to catch touches; also an invisible
/// one at opacity 0. A clone takes no touches.
class ColorLayer : public Node {
public:
    explicit ColorLayer(Color color = BLACK, Size size = {});

    void setBlend(Blend blend) { blend_ = blend; }

    const char* kind() const override { return "color"; }

protected:
    ColorLayer(const ColorLayer&) = default;
    NodePtr copy() const override;
    void draw(Renderer& renderer, const Look& look) override;

private:
    Blend blend_;
};

}  // namespace engine
