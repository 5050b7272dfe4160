#pragma once

#include <cstdint>
#include <string>

namespace art {

/// A PNG file of rows of premultiplied blue, green, red, alpha. It is compressed for speed, several
/// times as fast as cairo does it.
std::string encodePng(const uint8_t* pixels, int width, int height, int stride);

}  // namespace art
