#include "engine/draw/Sprite.h"

#include "engine/draw/Pictures.h"

namespace engine {

bool Sprite::setPicture(std::string_view name) {
    Picture found = pictures::find(name);
    if (!found) return false;
    setPicture(std::move(found));
    return true;
}

void Sprite::setPicture(Picture picture) {
    picture_ = std::move(picture);
    if (!sizeForced_) setSize(picture_.size());
}

void Sprite::forceSize(Size size) {
    sizeForced_ = true;
    setSize(size);
}

void Sprite::useNaturalSize() {
    sizeForced_ = false;
    setSize(picture_.size());
}

void Sprite::draw(Renderer& renderer, const Look& look) {
    renderer.picture(picture_, contentRect(), look, blend_);
}

}  // namespace engine
