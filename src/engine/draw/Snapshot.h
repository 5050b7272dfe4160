#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/draw/Sprite.h"

/// Pictures of the screen, taken at once: as a backdrop, to be blurred or turned like a page, or as
/// a file.
namespace engine::snapshot {

/// The running scene with the overlay, as a sprite of screen size.
std::shared_ptr<Sprite> ofScreen();
/// One node at its place on the screen, transparent around it.
std::shared_ptr<Sprite> of(Node& node);

/// Writes a snapshot as PNG or JPEG, by the ending of the name, into the writable folder. Calls
/// back in the next frame with where the file lies.
void save(const Sprite& snapshot, const std::string& file,
          std::function<void(bool saved, const std::string& path)> done = {});

}  // namespace engine::snapshot
