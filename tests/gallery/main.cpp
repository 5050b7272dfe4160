/*
 * Opens a window on one page of the gallery, either to be leafed through with the arrow keys or to
 * be saved as a picture. The options choose the way: with --shot it steps a number of frames,
 * saves what the window shows and tells by the exit code whether that worked; without it the
 * director runs until Back is pressed. Both ways bring up a page through show() and reset the
 * director before leaving.
 */
#include <cstdlib>
#include <cstring>

#include "engine/base/Log.h"
#include "engine/draw/Pictures.h"
#include "engine/draw/Window.h"
#include "engine/files/Files.h"
#include "engine/scene/Keys.h"
#include "tests/gallery/Gallery.h"

using namespace gallery;

namespace {

struct Options {
    std::string page, shot;
    int frames = 1, width = 1136, height = 640;
};

// Takes the arguments in pairs of name and value. An unknown name is skipped with its value, a
// last name without a value is ignored, and a number that can't be read becomes 0.
Options read(int count, char** arguments) {
    Options options;
    for (int i = 1; i + 1 < count; i += 2) {
        const std::string name = arguments[i], value = arguments[i + 1];
        if (name == "--page") options.page = value;
        if (name == "--shot") options.shot = value;
        if (name == "--frames") options.frames = std::atoi(value.c_str());
        if (name == "--width") options.width = std::atoi(value.c_str());
        if (name == "--height") options.height = std::atoi(value.c_str());
    }
    return options;
}

void show(const Page& page) {
    const auto root = make<Node>();
    root->setSize(director().screen());
    // Far below the -1 that pages give to their own backgrounds, so that those still show.
    root->add(make<ColorLayer>(Color{32, 36, 48, 255}, director().screen()), -100);
    director().replaceScene(root, page.name);
    page.fill(*root);
}

}  // namespace

int main(int count, char** arguments) {
    const Options options = read(count, arguments);
    // Must come before the window opens, since SDL reads the variable when it starts its video.
    // The final 0 keeps a driver that the environment has already named.
    if (!options.shot.empty()) setenv("SDL_VIDEODRIVER", "offscreen", 0);
    files::addRoot(files::programFolder() + "res");
    if (!window::open({.title = "Gallery", .width = options.width, .height = options.height}))
        return 1;
    files::addRoot("tests/gallery/res");
    auto& pages = Page::all();
    // The language doesn't fix the order in which static objects of different files are set up;
    // sorting gives the arrow keys a steady one.
    std::ranges::sort(pages, {}, &Page::name);
    size_t shown = 0;
    while (shown < pages.size() && pages[shown].name != options.page) ++shown;
    if (shown == pages.size()) {
        for (const Page& page : pages) logInfo("gallery", page.name);
        // An unknown page is an error once the names are listed; without a wish, the first page by
        // name is shown.
        if (!options.page.empty()) return 1;
        shown = 0;
    }
    show(pages[shown]);
    if (!options.shot.empty()) {
        director().step(options.frames);
        const bool saved = pictures::save(window::capture(), options.shot);
        director().reset();
        return saved ? 0 : 1;
    }
    keys::listen([&](Key key) {
        if (key == Key::Back) director().quit();
        // The size is added first because shown is unsigned: with 5 pages, 0 becomes (0 + 5 - 1) %
        // 5 = 4.
        if (key == Key::Left) shown = (shown + pages.size() - 1) % pages.size();
        if (key == Key::Right) shown = (shown + 1) % pages.size();
        if (key == Key::Left || key == Key::Right) show(pages[shown]);
        return true;
    });
    director().run();
    director().reset();
}
