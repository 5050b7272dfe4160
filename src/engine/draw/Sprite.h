#pragma once

#include "engine/draw/Renderer.h"
#include "engine/scene/Node.h"

namespace engine {

/// Shows one picture.
class Sprite : public Node {
public:
    Sprite() { setAnchor(anchor::CENTER); }
    explicit Sprite(std::string_view picture) : Sprite() { setPicture(picture); }
    explicit Sprite(Picture picture) : Sprite() { setPicture(std::move(picture)); }

    /// Takes the picture's size unless a size was forced. A missing picture changes nothing.
    bool setPicture(std::string_view name);
    void setPicture(Picture picture);
    const Picture& picture() const { return picture_; }

    /// Stretches whatever picture it shows to this size.
    void forceSize(Size size);
    void useNaturalSize();

    void setBlend(Blend blend) { blend_ = blend; }

    const char* kind() const override { return "sprite"; }
    std::string describe() const override { return picture_ ? picture_.texture->name() : ""; }

protected:
    NodePtr copy() const override { return std::shared_ptr<Node>(new Sprite(*this)); }
    void draw(Renderer& renderer, const Look& look) override;

private:
    Picture picture_;
    Blend blend_;
    bool sizeForced_ = false;
};

}  // namespace engine
