/*
 * Keeps a picture's pixels in memory until the card needs them, and from then on the card's number
 * for it. The pixels are premultiplied on the way in; the first call of card with an open window
 * uploads them and empties pixels_. paint writes to whichever of the two places holds the picture
 * at that time.
 */
#include "engine/draw/Texture.h"

#include <GLES2/gl2.h>

#include <algorithm>

#include "engine/draw/Pictures.h"
#include "engine/draw/Window.h"
#include "engine/files/Files.h"

namespace engine {

namespace {

/// Pixels as the card takes them: as many as the texture has. Colours under transparent ones would
/// bleed in at the edges, so they are multiplied out once.
std::vector<uint8_t> forCard(std::vector<uint8_t> pixels, int width, int height) {
    // A list that is too short is filled with zeros, which are transparent, so the upload finds as
    // many bytes as it reads.
    pixels.resize(size_t(width) * size_t(height) * 4);
    for (size_t i = 0; i < pixels.size(); i += 4) {
        const unsigned alpha = pixels[i + 3];
        if (alpha == 255) continue;
        // Adding 127 rounds to the nearest: 201 at alpha 128 gives 101 instead of 100.
        for (size_t c = i; c < i + 3; ++c) pixels[c] = uint8_t((pixels[c] * alpha + 127) / 255);
    }
    return pixels;
}

}  // namespace

Texture::Texture(Image image, std::string name, bool standIn)
    : width_(image.width),
      height_(image.height),
      name_(std::move(name)),
      standIn_(standIn),
      pixels_(forCard(std::move(image.pixels), width_, height_)) {}

Texture::Texture(unsigned card, int width, int height, std::string name)
    : width_(width), height_(height), name_(std::move(name)), card_(card) {}

Texture::~Texture() {
    if (card_ && window::isOpen()) glDeleteTextures(1, &card_);
}

unsigned Texture::card() const {
    // Without a window the answer is 0 and the pixels stay for a later call.
    if (card_ || !window::isOpen()) return card_;
    if (pixels_.empty()) {  // those of a file that was to be read when it is first drawn
        // A file that can't be opened becomes transparent pixels of the expected size.
        const auto image = pictures::open(files::fullPath(name_)).value_or(Image());
        pixels_ = forCard(image.pixels, width_, height_);
    }
    glGenTextures(1, &card_);
    glBindTexture(GL_TEXTURE_2D, card_);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    // OpenGL ES 2 needs clamped edges and no mipmaps for sizes that aren't powers of two.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, width_, height_, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                 pixels_.data());
    pixels_ = {};
    return card_;
}

void Texture::paint(int x, int y, const Image& part) {
    if (card_) {
        glBindTexture(GL_TEXTURE_2D, card_);
        glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, part.width, part.height, GL_RGBA, GL_UNSIGNED_BYTE,
                        part.pixels.data());
        return;
    }
    const size_t line = size_t(part.width) * 4;
    // Copies row by row, because the rows of the part are shorter than those of the texture: in
    // one 10 wide, x 2 and y 1 start at byte 48. The part has to lie within the texture.
    for (int row = 0; row < part.height; ++row)
        std::copy_n(part.pixels.begin() + long(size_t(row) * line), line,
                    pixels_.begin() + long(size_t(y + row) * size_t(width_) + size_t(x)) * 4);
}

const std::shared_ptr<Texture>& Texture::white() {
    // The pointer is never deleted, so no destructor runs for it when the program ends.
    static auto* const texture = new std::shared_ptr<Texture>(
        std::make_shared<Texture>(Image{1, 1, {255, 255, 255, 255}}, "white"));
    return *texture;
}

}  // namespace engine
