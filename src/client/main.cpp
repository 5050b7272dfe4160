#include <cstdlib>
#include <map>
#include <string>

#include "app/BuildConfig.h"
#include "app/start/MyApp.h"
#include "client/Steps.h"
#include "engine/base/Log.h"
#include "engine/debug/Screenshot.h"
#include "engine/draw/Window.h"
#include "engine/scene/Director.h"

namespace {

/// "--name value", or "--name" alone.
std::map<std::string, std::string> read(int count, char** arguments) {
    std::map<std::string, std::string> options;
    std::string name;
    for (int i = 1; i < count; ++i) {
        const std::string argument = arguments[i];
        if (argument.starts_with("--"))
            options[name = argument.substr(2)];
        else
            options[name] = argument;
    }
    return options;
}

int number(const std::map<std::string, std::string>& options, const char* name, int otherwise) {
    const auto found = options.find(name);
    return found == options.end() ? otherwise : std::atoi(found->second.c_str());
}

}  // namespace

int main(int count, char** arguments) {
    auto options = read(count, arguments);
    if (options.contains("offscreen")) {
        setenv("SDL_VIDEODRIVER", "offscreen", 1);
        setenv("SDL_AUDIODRIVER", "dummy", 1);
    }
    if (options.contains("centre")) game::build.centre = options["centre"];
    if (!engine::window::open({.title = "Lantern Isles",
                               .width = number(options, "width", 1136),
                               .height = number(options, "height", 640)}))
        return 1;

    Steps steps;
    if (options.contains("do") && !steps.read(options["do"])) {
        engine::logError("client", "there are no steps in " + options["do"]);
        return 1;
    }
    const int64_t last = number(options, "frames", options.contains("shot") ? 1 : 0);
    engine::timers::perFrame([&] {
        steps.advance();
        if (last == 0 || engine::director().frameCount() < last) return;
        if (options.contains("shot")) engine::debug::screenshot(options["shot"]);
        engine::director().quit();
    });
    {
        game::MyApp app;
        app.start();
        engine::director().run();
    }
    engine::director().reset();
    return steps.failed() ? 1 : 0;
}
