#pragma once

#include "engine/draw/Sprite.h"

namespace engine {

/// A box that holds other nodes, with a picture, a plain colour or nothing behind them. Whenever
/// its size is set, everything in it is laid out again.
class Panel : public Sprite {
public:
    explicit Panel(Size size = {});

    void setFill(Color color) { fill_ = color; }
    /// Only what lies inside shows and takes touches.
    void setClip(bool clip) { clip_ = clip; }
    bool clip() const { return clip_; }

    /// A picture fills the panel, whatever its own size.
    Size naturalSize() const override { return size(); }
    void forceSize(Size size) override { setSize(size); }

    const char* kind() const override { return "panel"; }
    void visit(Renderer& renderer, const Look& parent) override;
    bool showsPoint(Vec2 screenPoint) const override {
        return !clip_ || containsScreenPoint(screenPoint);
    }

protected:
    Panel(const Panel&) = default;
    NodePtr copy() const override { return std::shared_ptr<Node>(new Panel(*this)); }
    void draw(Renderer& renderer, const Look& look) override;
    void resized() override;

private:
    Color fill_{0, 0, 0, 0};
    bool clip_ = false;
};

}  // namespace engine
