#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/draw/Texture.h"

/// Finds a picture by the name that layouts, tables and code use, and keeps what was loaded.
namespace engine::pictures {

/// A file, or a frame of a loaded sheet; nothing (and one logged line) when there is none.
Picture find(std::string_view name);

/// The texture of one file, shared while anybody shows it.
TexturePtr texture(std::string_view file);

}  // namespace engine::pictures
