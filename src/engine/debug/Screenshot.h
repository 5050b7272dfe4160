#pragma once

#include <string>

namespace engine::debug {

/// Saves what the window shows as PNG or JPEG, by the ending of the path: at once, or after so many
/// frames.
void screenshot(const std::string& path, int frames = 0);

/// Which part of the window's pixels, from 0 to 1, looks different from a stored picture: more than
/// the tolerance (0 to 255) away in any colour. 1 when the picture is missing or of another size.
double difference(const std::string& path, int tolerance = 8);

}  // namespace engine::debug
