#include "engine/draw/Texture.h"

#include <GLES2/gl2.h>

#include <algorithm>

#include "engine/draw/Window.h"

namespace engine {

namespace {

std::vector<const Texture*>& all() {
    static auto* const textures = new std::vector<const Texture*>;
    return *textures;
}

/// Colours under transparent pixels would bleed in at the edges, so they are multiplied out once.
void premultiply(std::vector<uint8_t>& pixels) {
    for (size_t i = 0; i + 3 < pixels.size(); i += 4) {
        const unsigned alpha = pixels[i + 3];
        if (alpha == 255) continue;
        for (size_t c = i; c < i + 3; ++c) pixels[c] = uint8_t((pixels[c] * alpha + 127) / 255);
    }
}

}  // namespace

Texture::Texture(Image image, std::string name)
    : width_(image.width),
      height_(image.height),
      name_(std::move(name)),
      pixels_(std::move(image.pixels)) {
    pixels_.resize(size_t(width_) * size_t(height_) * 4);
    premultiply(pixels_);
    all().push_back(this);
}

Texture::Texture(unsigned card, int width, int height, std::string name)
    : width_(width), height_(height), name_(std::move(name)), card_(card) {
    all().push_back(this);
}

Texture::~Texture() {
    std::erase(all(), this);
    if (card_ && window::isOpen()) glDeleteTextures(1, &card_);
}

unsigned Texture::card() const {
    if (card_ || !window::isOpen()) return card_;
    glGenTextures(1, &card_);
    glBindTexture(GL_TEXTURE_2D, card_);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, width_, height_, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                 pixels_.data());
    pixels_ = {};
    return card_;
}

const std::shared_ptr<Texture>& Texture::white() {
    static auto* const texture = new std::shared_ptr<Texture>(
        std::make_shared<Texture>(Image{1, 1, {255, 255, 255, 255}}, "white"));
    return *texture;
}

const std::vector<const Texture*>& Texture::living() { return all(); }

}  // namespace engine
