#pragma once

#include <memory>

#include "engine/draw/Texture.h"

namespace engine {

/// Places small premultiplied pictures made at run time (mostly texts) side by side in a few shared
/// textures, so that a screen full of labels needs few draw calls. The place is free again when the
/// last holder of the picture lets go. Pictures larger than a page get a texture of their own.
std::shared_ptr<const Picture> onMaskPage(const Image& image);

}  // namespace engine
