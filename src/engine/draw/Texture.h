#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Geometry.h"
#include "engine/base/Listed.h"

namespace engine {

/// Pixels from the top left, four bytes each (red, green, blue, alpha), not premultiplied.
struct Image {
    int width = 0;
    int height = 0;
    std::vector<uint8_t> pixels;
};

/// A picture for the graphics card. Everyone who shows it holds it, and it goes with the last of
/// them. It is sent to the card when it is first drawn, so textures also exist without a window.
class Texture : public std::enable_shared_from_this<Texture>, public Listed<Texture> {
public:
    /// A stand-in stands for a picture that is missing, and shows its name.
    explicit Texture(Image image, std::string name = {}, bool standIn = false);
    /// A texture that the card already holds, for drawing into one.
    Texture(unsigned card, int width, int height, std::string name);
    ~Texture();
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    int width() const { return width_; }
    int height() const { return height_; }
    const std::string& name() const { return name_; }
    bool standIn() const { return standIn_; }
    /// Replaces a part; x and y from the top left, the pixels already premultiplied.
    void paint(int x, int y, const Image& part);
    /// The card's number for it; sends the pixels if that has not happened yet.
    unsigned card() const;

    /// A white dot, for plain colours.
    static const std::shared_ptr<Texture>& white();

private:
    int width_, height_;
    std::string name_;
    bool standIn_ = false;
    mutable std::vector<uint8_t> pixels_;
    mutable unsigned card_ = 0;
};

using TexturePtr = std::shared_ptr<const Texture>;

/// A texture, or a part of one, as something to show: region in pixels from the top left.
struct Picture {
    TexturePtr texture;
    Rect region;

    Size size() const { return {region.width, region.height}; }
    explicit operator bool() const { return texture != nullptr; }
    static Picture whole(TexturePtr texture) {
        const Rect all{0, 0, double(texture->width()), double(texture->height())};
        return {std::move(texture), all};
    }
};

}  // namespace engine
