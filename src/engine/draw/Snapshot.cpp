/*
 * Draws the screen or a single node into a texture and returns it as a sprite, and writes such a
 * sprite's texture to a file. take binds a new texture through Target, runs the given drawing
 * between the renderer's begin and end, and then makes the texture the sprite's picture. save goes
 * the other way: read binds the texture to a Target of its own and copies the pixels back. The
 * framebuffer stays bound as long as its Target lives, so drawing and reading belong inside that
 * scope.
 */
#include "engine/draw/Snapshot.h"

#include <GLES2/gl2.h>

#include "engine/base/BackgroundWork.h"
#include "engine/base/Log.h"
#include "engine/draw/Pictures.h"
#include "engine/draw/Window.h"
#include "engine/files/Files.h"
#include "engine/scene/Director.h"

namespace engine::snapshot {

namespace {

constexpr unsigned DEPTH_AND_STENCIL = 0x88F0;  // 24 and 8 bits, where the card has it

/// Draws into a texture, or reads one, while it lives.
class Target {
public:
    explicit Target(unsigned texture) {
        glGenFramebuffers(1, &frame_);
        glBindFramebuffer(GL_FRAMEBUFFER, frame_);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
    }
    ~Target() {
        // The texture belongs to the caller and stays. depth_ is 0 where addDepth was not called,
        // as in read.
        glBindFramebuffer(GL_FRAMEBUFFER, 0);
        glDeleteFramebuffers(1, &frame_);
        if (depth_) glDeleteRenderbuffers(1, &depth_);
    }
    Target(const Target&) = delete;
    Target& operator=(const Target&) = delete;

    // One buffer serves as both depth and stencil. The check comes last, when everything is
    // attached.
    bool addDepth(int width, int height) {
        glGenRenderbuffers(1, &depth_);
        glBindRenderbuffer(GL_RENDERBUFFER, depth_);
        glRenderbufferStorage(GL_RENDERBUFFER, DEPTH_AND_STENCIL, width, height);
        for (const unsigned use : {GL_DEPTH_ATTACHMENT, GL_STENCIL_ATTACHMENT})
            glFramebufferRenderbuffer(GL_FRAMEBUFFER, use, GL_RENDERBUFFER, depth_);
        return glCheckFramebufferStatus(GL_FRAMEBUFFER) == GL_FRAMEBUFFER_COMPLETE;
    }

private:
    unsigned frame_ = 0, depth_ = 0;
};

std::shared_ptr<Sprite> take(Color background, const std::function<void(Renderer&)>& draw) {
    const auto sprite = make<Sprite>();
    // Set before the early returns, so that without a window or a usable target the sprite has
    // screen size but no picture. It also keeps the size independent of the number of pixels.
    sprite->forceSize(director().screen());
    if (!window::isOpen()) return sprite;
    const Rect shown = window::shownPixels();
    const int width = int(shown.width), height = int(shown.height);
    // The texture fills the empty list with zeros, so it starts out transparent.
    const auto texture = std::make_shared<Texture>(Image{width, height, {}}, "snapshot");
    Target target(texture->card());
    if (!target.addDepth(width, height)) {
        logOnce("snapshot", "the card can't draw into textures");
        return sprite;
    }
    Renderer& renderer = window::renderer();
    renderer.begin(director().screen(), {0, 0, shown.width, shown.height}, background, true);
    draw(renderer);
    renderer.end();
    sprite->setPicture(Picture::whole(texture));
    return sprite;
}

Image read(const Texture& texture) {
    Image image{texture.width(), texture.height(), {}};
    image.pixels.resize(size_t(image.width) * size_t(image.height) * 4);
    const Target target(texture.card());
    glReadPixels(0, 0, image.width, image.height, GL_RGBA, GL_UNSIGNED_BYTE, image.pixels.data());
    for (size_t i = 0; i < image.pixels.size(); i += 4) {
        // Undoes the premultiplying: 64 at alpha 128 becomes 127. The limit catches colours above
        // their alpha, and alpha 0 is left out because it can't divide.
        const unsigned alpha = image.pixels[i + 3];
        for (size_t c = i; alpha > 0 && c < i + 3; ++c)
            image.pixels[c] = uint8_t(std::min(255u, image.pixels[c] * 255 / alpha));
    }
    return image;
}

}  // namespace

std::shared_ptr<Sprite> ofScreen() { return take(BLACK, window::drawScreen); }

std::shared_ptr<Sprite> of(Node& node) {
    return take({0, 0, 0, 0}, [&](Renderer& renderer) {
        Look look;
        // The parent's transform puts the node where it stands on the screen.
        if (node.parent()) look.transform = node.parent()->toScreenTransform();
        node.visit(renderer, look);
    });
}

void save(const Sprite& snapshot, const std::string& file,
          std::function<void(bool, const std::string&)> done) {
    const std::string path = files::pathToWrite(file);
    // The order matters: read needs a texture, and without a path nothing is read from the card.
    const bool saved = snapshot.picture() && !path.empty() &&
                       pictures::save(read(*snapshot.picture().texture), path);
    // Failures are reported too. The copies outlive this call.
    if (done) deliverLater([=] { done(saved, path); });
}

}  // namespace engine::snapshot
