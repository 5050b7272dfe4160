#pragma once

#include <cstdint>
#include <string>

namespace art {

/// A picture of premultiplied blue, green, red, alpha as a JPEG file; it loses its alpha.
std::string encodeJpeg(const uint8_t* pixels, int width, int height, int stride);

}  // namespace art
