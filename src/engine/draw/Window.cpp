/*
 * Opens one SDL window with an OpenGL ES 2 context and hooks it to the director, which then calls
 * back to poll events and draw frames. SDL's events become calls on touches, keys, textInput and
 * the director, with positions converted by the inverse of toWindow(). Window, context and
 * renderer are shared state that open() makes in this order and close() drops in reverse; drawing
 * and measuring need a successful open() first.
 */
#include "engine/draw/Window.h"

#include <GLES2/gl2.h>
#include <SDL.h>
#ifdef __GLIBC__
#include <malloc.h>
#endif

#include <cstdlib>
#include <memory>

#include "engine/base/Log.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/Director.h"
#include "engine/scene/Keys.h"
#include "engine/scene/ScreenSize.h"
#include "engine/scene/TextInput.h"
#include "engine/scene/Touches.h"

namespace engine::window {

namespace {

SDL_Window* handle = nullptr;
SDL_GLContext context = nullptr;
std::unique_ptr<Renderer> ownRenderer;
std::function<void(Renderer&)> drawnAbove;
int lastDrawCalls = 0;

Vec2 toScreen(double windowX, double windowY) {
    return toWindow().inverse() * Vec2{windowX, windowY};
}

// SDL gives finger positions as shares of the window from 0 to 1, so they are scaled to its size
// first. Finger numbers start at 1 because 0 is the mouse: id 0 becomes 1, id 1234 becomes 235.
void fingerEvent(const SDL_TouchFingerEvent& event) {
    int width = 0, height = 0;
    SDL_GetWindowSize(handle, &width, &height);
    const Vec2 point = toScreen(event.x * width, event.y * height);
    const int finger = int(event.fingerId % 1000) + 1;
    if (event.type == SDL_FINGERDOWN)
        touches::began(finger, point);
    else if (event.type == SDL_FINGERMOTION)
        touches::moved(finger, point);
    else
        touches::ended(finger, point);
}

Key keyOf(SDL_Keycode code) {
    switch (code) {
        case SDLK_AC_BACK:
            return Key::Back;
        case SDLK_LEFT:
            return Key::Left;
        case SDLK_RIGHT:
            return Key::Right;
        case SDLK_UP:
            return Key::Up;
        case SDLK_DOWN:
            return Key::Down;
        default:
            return Key(code);
    }
}

void handleEvent(const SDL_Event& event) {
    switch (event.type) {
        case SDL_QUIT:
            return director().quit();
        case SDL_MOUSEBUTTONDOWN:
            // SDL also makes mouse events out of touches. Without this test each finger would
            // arrive a second time as number 0.
            if (event.button.which != SDL_TOUCH_MOUSEID && event.button.button == SDL_BUTTON_LEFT)
                touches::began(0, toScreen(event.button.x, event.button.y));
            return;
        case SDL_MOUSEMOTION:
            if (event.motion.which != SDL_TOUCH_MOUSEID && event.motion.state & SDL_BUTTON_LMASK)
                touches::moved(0, toScreen(event.motion.x, event.motion.y));
            return;
        case SDL_MOUSEBUTTONUP:
            if (event.button.which != SDL_TOUCH_MOUSEID && event.button.button == SDL_BUTTON_LEFT)
                touches::ended(0, toScreen(event.button.x, event.button.y));
            return;
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP:
            return fingerEvent(event.tfinger);
        case SDL_TEXTINPUT:
            return textInput::typed(event.text.text);
        case SDL_TEXTEDITING:
            return textInput::composed(event.edit.text);
        case SDL_KEYDOWN:
            // Erasing goes by the press, which SDL repeats while the key is held.
            if (event.key.keysym.sym == SDLK_BACKSPACE) textInput::erased();
            return;
        case SDL_KEYUP:
            keys::released(keyOf(event.key.keysym.sym));
            return;
        case SDL_APP_WILLENTERBACKGROUND:
            return director().setActive(false);
        case SDL_APP_DIDENTERFOREGROUND:
            return director().setActive(true);
        default:
            return;
    }
}

void showKeyboard(std::optional<Rect> area) {
    if (!area) return SDL_StopTextInput();
    const Rect place = toWindow() * *area;
    const SDL_Rect rect{int(place.x), int(place.y), int(place.width), int(place.height)};
    SDL_SetTextInputRect(&rect);
    SDL_StartTextInput();
}

void pollEvents() {
    for (SDL_Event event; SDL_PollEvent(&event);) handleEvent(event);
}

void draw() {
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    // The renderer's counter runs on over the frames, so one frame's share is a difference: 120
    // before and 157 after give 37.
    const int before = ownRenderer->drawCalls();
    ownRenderer->begin(director().screen(), shownPixels());
    drawScreen(*ownRenderer);
    if (drawnAbove) drawnAbove(*ownRenderer);
    ownRenderer->end();
    lastDrawCalls = ownRenderer->drawCalls() - before;
}

/// The graphics driver takes and frees large blocks in every frame. Giving them back to the system
/// each time would cost more than drawing.
void keepFreedMemory() {
#ifdef __GLIBC__
    // Freed memory at the top of the heap is kept up to 32 MiB, and blocks below 4 MiB come from
    // the heap instead of a mapping of their own.
    mallopt(M_TRIM_THRESHOLD, 32 << 20);
    mallopt(M_MMAP_THRESHOLD, 4 << 20);
#endif
}

/// SDL falls back on a driver that shows nothing. That suits only those who have asked for it.
bool isSeen() {
    // Needs a running video subsystem, since SDL names no driver before that and a string_view
    // cannot be made from null.
    return std::getenv("SDL_VIDEODRIVER") ||
           SDL_GetCurrentVideoDriver() != std::string_view("offscreen");
}

bool failed(const char* what) {
    // The error text is read before close(), whose SDL calls could replace it.
    logError("window", std::string(what) + ": " + SDL_GetError());
    close();
    return false;
}

}  // namespace

bool open(const Options& options) {
    if (handle) return true;
    SDL_SetHint(SDL_HINT_IME_SHOW_UI, "1");  // the candidates for Chinese
    keepFreedMemory();
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return failed("no video");
    if (!isSeen()) {
        SDL_SetError("there is no display");
        return failed("no window");
    }
    // SDL reads these attributes when it makes the window and the context, so they must be set
    // before both.
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 2);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
    handle = SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                              options.width, options.height,
                              SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!handle) return failed("no window");
    context = SDL_GL_CreateContext(handle);
    if (!context) return failed("no graphics");
    SDL_GL_SetSwapInterval(0);  // the director paces the frames
    director().fitScreen(options.width, options.height);
    ownRenderer = std::make_unique<Renderer>();
    // SDL may start with text input on; from here on it waits for showKeyboard().
    SDL_StopTextInput();
    textInput::setKeyboard(showKeyboard);
    director().pollEvents = pollEvents;
    director().drawFrame = [] {
        draw();
        glFlush();  // without a display nothing is swapped, and the driver would save up all frames
        SDL_GL_SwapWindow(handle);
    };
    return true;
}

// Works from whatever stage open() has reached, and also twice in a row, as each handle is tested
// and emptied. The callbacks go first, so that the director cannot draw into a window that is
// gone.
void close() {
    director().pollEvents = nullptr;
    director().drawFrame = nullptr;
    textInput::setKeyboard(nullptr);
    ownRenderer = nullptr;
    if (context) SDL_GL_DeleteContext(std::exchange(context, nullptr));
    if (handle) SDL_DestroyWindow(std::exchange(handle, nullptr));
}

bool isOpen() { return context; }

// Only to be called while the window is open, as there is no renderer to refer to otherwise.
Renderer& renderer() { return *ownRenderer; }

// Measured in pixels, of which a dense display has more than window units.
Rect shownPixels() {
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(handle, &width, &height);
    return shownPart({double(width), double(height)}, director().screen());
}

// Scales points to pixels, then to window units, and flips y. Take a window of 1136 by 640 units
// and 2272 by 1280 pixels, filled by a screen of 1136 by 640 points: across is 0.5 and down -0.5,
// so the scales are 1 and -1 and the offset is 640. A point at y 0 lands at the bottom, 640.
Transform toWindow() {
    int width = 0, height = 0, pixelWidth = 0, pixelHeight = 0;
    SDL_GetWindowSize(handle, &width, &height);
    SDL_GL_GetDrawableSize(handle, &pixelWidth, &pixelHeight);
    const double across = double(width) / pixelWidth, down = -double(height) / pixelHeight;
    const Rect shown = shownPixels();
    const Size screen = director().screen();
    return {shown.width / screen.width * across,
            0,
            0,
            shown.height / screen.height * down,
            shown.x * across,
            height + shown.y * down};
}

void drawScreen(Renderer& renderer) {
    if (director().scene() && director().sceneShown()) director().scene()->visit(renderer, {});
    director().overlay().visit(renderer, {});
}

void setDrawnAbove(std::function<void(Renderer&)> draw) { drawnAbove = std::move(draw); }

int drawCalls() { return lastDrawCalls; }

Image capture() {
    Image image;
    SDL_GL_GetDrawableSize(handle, &image.width, &image.height);
    // Drawn afresh and read before any swap, since the back buffer's content is undefined after
    // one.
    draw();
    std::vector<uint8_t> upsideDown(size_t(image.width) * size_t(image.height) * 4);
    glReadPixels(0, 0, image.width, image.height, GL_RGBA, GL_UNSIGNED_BYTE, upsideDown.data());
    const size_t line = size_t(image.width) * 4;
    // OpenGL gives the bottom row first, so rows are copied from the last to the first: for a
    // height of 3, y is 2, 1, 0.
    for (size_t y = size_t(image.height); y-- > 0;)
        image.pixels.insert(image.pixels.end(), upsideDown.begin() + long(y * line),
                            upsideDown.begin() + long((y + 1) * line));
    for (size_t i = 3; i < image.pixels.size(); i += 4) image.pixels[i] = 255;
    return image;
}

}  // namespace engine::window
