#pragma once

#include "engine/draw/Renderer.h"
#include "engine/scene/Node.h"

namespace engine {

/// Shows one picture: a whole file, a frame of a sheet or any part of a texture, stretched as a
/// whole or as a nine-slice.
class Sprite : public Node {
public:
    Sprite() { setAnchor(anchor::CENTER); }
    explicit Sprite(std::string_view picture) : Sprite() { setPicture(picture); }
    explicit Sprite(Picture picture) : Sprite() { setPicture(std::move(picture)); }

    /// Takes the picture's size unless a size was forced. A missing picture changes nothing.
    bool setPicture(std::string_view name);
    void setPicture(Picture picture);
    /// The same without holding up the game. Of several requests only the newest lands.
    void loadPicture(std::string_view name, std::function<void(bool found)> done = {});
    const Picture& picture() const { return picture_; }
    virtual Size naturalSize() const { return picture_.size(); }

    /// Stretches whatever picture it shows to this size.
    void forceSize(Size size) override;

    /// Keeps the corners when stretched; without borders each is a third of the picture.
    void setSlice(std::optional<Borders> borders = {});
    void removeSlice() { slice_ = Slice::None; }

    void setBlend(Blend blend) { blend_ = blend; }
    Blend blend() const { return blend_; }

    const char* kind() const override { return "sprite"; }
    std::string describe() const override { return picture_ ? picture_.texture->name() : ""; }

protected:
    Sprite(const Sprite&) = default;
    NodePtr copy() const override { return std::shared_ptr<Node>(new Sprite(*this)); }
    void draw(Renderer& renderer, const Look& look) override;
    /// Draws a picture the way in which the own one is drawn.
    void drawPicture(const Picture& picture, const Rect& area, Renderer& renderer,
                     const Look& look) const;
    /// Takes the natural size where none is forced.
    void fitPicture();
    /// Draws a part of the picture in its place: fractions of the whole, from the bottom left.
    /// A nine-slice shrinks to that part.
    void drawPart(const Rect& part, Renderer& renderer, const Look& look) const;

private:
    enum class Slice : uint8_t { None, Thirds, Given };

    Picture picture_;
    Borders borders_;
    Blend blend_;
    Slice slice_ = Slice::None;
    Size forced_;  ///< 0 where the picture counts
    unsigned request_ = 0;
};

namespace act {

/// Shows the pictures name_1 to name_n on a sprite, one after the other, so many times; then the
/// last one stays, or the first look returns. Unused.
Action pictures(std::string name, int count, double delay, int times = 1, bool restore = false);

}  // namespace act

}  // namespace engine
