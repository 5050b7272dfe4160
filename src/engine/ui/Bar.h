#pragma once

#include "engine/draw/Progress.h"

namespace engine {

/// A loading or health bar: a picture shown to a percentage, over another one that is always whole.
class Bar : public Progress {
public:
    /// A larger one stands out on all sides alike, whatever the size of the bar.
    void setBack(Picture picture) { back_ = std::move(picture); }

    const char* kind() const override { return "bar"; }

protected:
    NodePtr copy() const override { return std::shared_ptr<Node>(new Bar(*this)); }
    void draw(Renderer& renderer, const Look& look) override;

private:
    Picture back_;
};

}  // namespace engine
