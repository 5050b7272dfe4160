/*
 * Saves the window's picture, now or some frames later, and measures how far it differs from a
 * stored one.
 */
#include "engine/debug/Screenshot.h"

#include <cstdlib>

#include "engine/draw/Pictures.h"
#include "engine/draw/Window.h"
#include "engine/scene/Timers.h"

namespace engine::debug {

void screenshot(const std::string& path, int frames) {
    if (frames <= 0) {
        pictures::save(window::capture(), path);
        return;
    }
    // Copies the path, as the caller's string may be gone by the next frame.
    timers::nextFrame([=] { screenshot(path, frames - 1); });
}

double difference(const std::string& path, int tolerance) {
    const auto stored = pictures::open(path);
    const Image shown = window::capture();
    if (!stored || stored->width != shown.width || stored->height != shown.height) return 1;
    size_t different = 0;
    // Four bytes a pixel, the alpha left out; a pixel counts once, however many of its colours
    // differ.
    for (size_t pixel = 0; pixel < shown.pixels.size(); pixel += 4)
        for (size_t i = pixel; i < pixel + 3; ++i)
            if (std::abs(shown.pixels[i] - stored->pixels[i]) > tolerance) {
                ++different;
                break;
            }
    return double(different) / (double(shown.pixels.size()) / 4);
}

}  // namespace engine::debug
