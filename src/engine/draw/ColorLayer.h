#pragma once

#include "engine/draw/Renderer.h"
#include "engine/scene/Node.h"

namespace engine {

/// A plain rectangle in the node's colour, as a backdrop and to catch touches; also an invisible
/// one at opacity 0.
class ColorLayer : public Node, private TouchWidget {
public:
    using TouchHandler = std::function<void(TouchPhase, const Touch&)>;

    explicit ColorLayer(Color color = BLACK, Size size = {});

    void setBlend(Blend blend) { blend_ = blend; }

    /// Off unless switched on; a clone's is off.
    void setTouch(bool on) { touch_ = on; }
    bool touchOn() const { return touch_; }
    void setSwallow(Swallow swallow) { swallow_ = swallow; }
    void onTouch(TouchHandler handler);

    const char* kind() const override { return "color"; }
    TouchWidget* touchWidget() override { return this; }

protected:
    ColorLayer(const ColorLayer& other) : Node(other), TouchWidget(), blend_(other.blend_) {}
    NodePtr copy() const override { return std::shared_ptr<Node>(new ColorLayer(*this)); }
    void draw(Renderer& renderer, const Look& look) override;

private:
    bool touchable() const override { return touch_; }
    Swallow swallow() const override { return swallow_; }
    void touched(TouchPhase phase, const Touch& touch) override;

    TouchHandler handler_;
    Blend blend_;
    Swallow swallow_ = Swallow::Auto;
    bool touch_ = false;
};

}  // namespace engine
