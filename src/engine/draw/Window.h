#pragma once

#include <functional>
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

/// The part of the window that shows the screen: all of it, or with bars when the shapes differ.
Rect shownPixels();
/// From points of the screen to the system's measure of the window, y down, in which it tells
/// fingers and is told where to put the keyboard.
Transform toWindow();
/// The running scene and the overlay above it.
void drawScreen(Renderer& renderer);
/// Draws above everything, for debug aids; an empty function ends it.
void setDrawnAbove(std::function<void(Renderer&)> draw);
/// How many draw calls the last frame took.
int drawCalls();

/// What the window shows now, bars included.
Image capture();

}  // namespace window

}  // namespace engine
