#pragma once

#include <string>

#include "engine/draw/Texture.h"

namespace engine {

class Renderer;

/// The one window, with the graphics card behind it. Opening it lets the director draw and hear
/// fingers and keys; with the "offscreen" video driver it needs no display.
namespace window {

struct Options {
    std::string title = {};
    int width = 1136;
    int height = 640;
};

/// False, with a logged reason, when there is no display or no graphics.
bool open(const Options& options = {});
void close();
bool isOpen();
Renderer& renderer();

/// What the window shows: the last frame that was drawn, whole.
Image capture();

}  // namespace window

}  // namespace engine
