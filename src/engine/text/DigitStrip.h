#pragma once

#include <string>

#include "engine/draw/Sprite.h"

namespace engine {

/// Shows numbers in drawn digits: a picture cut into cells of one size, in the order of the
/// character codes, so that ":" and ";" follow "9". Characters that it doesn't have leave a gap.
class DigitStrip : public Node {
public:
    explicit DigitStrip(Picture strip = {}, Size cell = {}, char first = '0');

    void setStrip(Picture strip, Size cell, char first = '0');
    const std::string& text() const { return text_; }
    void setText(std::string text);
    void setBlend(Blend blend) { blend_ = blend; }

    const char* kind() const override { return "digits"; }
    std::string describe() const override { return text_; }

protected:
    DigitStrip(const DigitStrip&) = default;
    NodePtr copy() const override { return std::shared_ptr<Node>(new DigitStrip(*this)); }
    void draw(Renderer& renderer, const Look& look) override;

private:
    void layOut();

    Picture strip_;
    Size cell_;
    std::string text_;
    Blend blend_;
    char first_ = '0';
};

}  // namespace engine
