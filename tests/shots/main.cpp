#include <cstdio>
#include <cstdlib>
#include <filesystem>

#include "app/LocalGame.h"
#include "app/Registry.h"
#include "app/manager/GameManager.h"
#include "app/manager/LayerManager.h"
#include "engine/draw/ColorLayer.h"
#include "engine/draw/Pictures.h"
#include "engine/draw/Window.h"
#include "engine/scene/Director.h"
#include "tests/shots/Sample.h"

/// Saves a picture of each named screen, or of all, and prints what each of them logged:
///
///     build/shots [--width 960] [--to FOLDER] [NAME …]
///
/// They are opened by a player who has just entered the game; see Sample.h for those that need
/// more.

using game::ScreenKind;
using game::ScreenRow;

namespace {

constexpr int FRAMES = 90;  ///< until everything has come in

struct Options {
    int width = 1136;
    std::string folder = "build/pictures";
    std::vector<std::string> names;
};

Options read(int count, char** arguments) {
    Options options;
    for (int i = 1; i < count; ++i) {
        const std::string word = arguments[i];
        if (word == "--width" && i + 1 < count)
            options.width = std::atoi(arguments[++i]);
        else if (word == "--to" && i + 1 < count)
            options.folder = arguments[++i];
        else
            options.names.push_back(word);
    }
    if (options.names.empty())
        for (const ScreenRow* row : game::Screens::all()) options.names.emplace_back(row->name);
    return options;
}

void open(const ScreenRow& row) {
    const auto sample = Sample::all().find(std::string(row.name));
    if (sample != Sample::all().end())
        sample->second();
    else if (row.kind == ScreenKind::SCENE)
        ixo.game->openScene(row.name, {}, {.preload = false});
    else
        ixo.game->openUI(row.name);
}

bool save(const std::string& name, const std::string& folder) {
    const ScreenRow* row = game::Screens::find(name);
    std::printf("%s: %s\n", name.c_str(),
                row ? (folder + "/" + name + ".png").c_str() : "no such screen");
    if (!row) return false;
    ixo.layers->clearAll();
    const auto backdrop = std::make_shared<engine::ColorLayer>(engine::Color{110, 150, 160, 255},
                                                               engine::director().screen());
    engine::director().replaceScene(backdrop);
    try {
        open(*row);
    } catch (const std::exception& error) {
        std::printf("  %s\n", error.what());
        return false;
    }
    engine::director().step(FRAMES);
    return engine::pictures::save(engine::window::capture(), folder + "/" + name + ".png");
}

}  // namespace

int main(int count, char** arguments) {
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    setenv("SDL_AUDIODRIVER", "dummy", 0);
    const Options options = read(count, arguments);
    std::filesystem::create_directories(options.folder);
    LocalGame game(options.width);
    if (!engine::window::open({.width = options.width})) return 1;
    game.enter();
    int failed = 0;
    for (const std::string& name : options.names) failed += !save(name, options.folder);
    return failed ? 1 : 0;
}
