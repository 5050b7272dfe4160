/*
 * Reads the command line, prepares the game's surroundings and runs it until it is ended.
 * parseOptions() fills an Options, which play() carries out: folders, edition, random numbers and
 * window come first, then the app runs inside the director's loop. A callback in each frame plays
 * the steps and, for quick runs, paces the frames and moves the clock on. Errors travel as
 * exceptions to main(), which logs them and answers with exit code 1.
 */
#include <algorithm>
#include <charconv>
#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <iostream>
#include <map>
#include <optional>
#include <string>
#include <thread>
#include <utility>

#include "app/BuildConfig.h"
#include "app/manager/sdk/desktop/ChannelStandIn.h"
#include "app/start/MyApp.h"
#include "client/Steps.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/debug/Screenshot.h"
#include "engine/draw/Pictures.h"
#include "engine/draw/Window.h"
#include "engine/files/Files.h"
#include "engine/scene/Director.h"
#include "net/Nets.h"

using engine::director;

namespace {

constexpr const char* HELP = R"(The client of Lantern Isles.

  --data FOLDER       for settings, accounts and updates, in place of lantern-isles in
                      $XDG_DATA_HOME or ~/.local/share
  --centre ADDRESS    asks another centre server: http://127.0.0.1:9000/
  --edition NAME      plays a channel's edition, such as qirn or orbel_and, with a stand-in for
                      the phone; an unknown name lists them all
  --system NAME       of that phone, android or ios, where the edition has both
  --width N           of the window, 1136 unless given
  --height N          640 unless given
  --offscreen         needs no display and makes no sound
  --fast              runs frames as quickly as they come, but for those that await the server
  --seed N            the same random numbers in every run
  --do FILE           plays the steps in this file
  --frames N          ends after so many frames
  --shot FILE         saves a picture of the last frame; ends after one unless --frames or --do
                      is given
  --help              shows this

)";

struct Options {
    std::string data, centre, edition, system, steps, shot;
    int width = 1136, height = 640, frames = 0, seed = 0;
    bool offscreen = false, fast = false, help = false;
};

// The whole text must be a number. "12x" stops short of the end, and a number too large for int
// leaves the 0 in place, so both are refused. As 0 is refused too, it can stand for an option that
// wasn't given.
int parseNumber(const std::string& text) {
    int number = 0;
    const char* const end = text.data() + text.size();
    if (std::from_chars(text.data(), end, number).ptr != end || number <= 0)
        throw std::invalid_argument("\"" + text + "\" is no number above 0");
    return number;
}

Options parseOptions(int count, char** arguments) {
    Options o;
    // The tables point into o, so a match writes straight into the result.
    const std::map<std::string, bool*> flags{
        {"--offscreen", &o.offscreen}, {"--fast", &o.fast}, {"--help", &o.help}};
    const std::map<std::string, std::string*> texts{
        {"--data", &o.data},     {"--centre", &o.centre}, {"--edition", &o.edition},
        {"--system", &o.system}, {"--do", &o.steps},      {"--shot", &o.shot}};
    const std::map<std::string, int*> numbers{{"--width", &o.width},
                                              {"--height", &o.height},
                                              {"--frames", &o.frames},
                                              {"--seed", &o.seed}};
    for (int i = 1; i < count; ++i) {
        const std::string name = arguments[i];
        // Moves i on to the value, so the loop doesn't read it as an option. Whatever follows is
        // taken: after --shot, even --fast is a file name.
        const auto value = [&]() -> std::string {
            if (++i == count) throw std::invalid_argument(name + " needs a value");
            return arguments[i];
        };
        if (flags.contains(name))
            *flags.at(name) = true;
        else if (texts.contains(name))
            *texts.at(name) = value();
        else if (numbers.contains(name))
            *numbers.at(name) = parseNumber(value());
        else
            throw std::invalid_argument("unknown option " + name + "; --help lists them");
    }
    if (!o.shot.empty() && o.steps.empty() && o.frames == 0) o.frames = 1;
    return o;
}

std::filesystem::path usualDataFolder() {
    namespace fs = std::filesystem;
    // A variable that is set but empty counts as missing; otherwise the folder would be relative
    // to wherever the game was started.
    if (const char* data = std::getenv("XDG_DATA_HOME"); data && *data)
        return fs::path(data) / "lantern-isles";
    if (const char* home = std::getenv("HOME"); home && *home)
        return fs::path(home) / ".local/share/lantern-isles";
    throw std::runtime_error("there is no home folder; name one for the game with --data");
}

/// Quick frames would run far ahead of a server that has yet to answer, and what a player gets done
/// meanwhile would depend on how busy this machine is.
void awaitOthers(const std::optional<Steps>& steps) {
    if (nets.socket.busying() || (steps && steps->awaitsOthers()))
        std::this_thread::sleep_for(std::chrono::duration<double>(engine::FRAME));
}

/// A slow frame counts for no more than its due. So nobody gives up a server that is slow because
/// this machine is busy.
void advanceClock() {
    using Clock = std::chrono::steady_clock;
    // Set on the first call, which therefore adds next to nothing.
    static Clock::time_point last = Clock::now();
    const std::chrono::duration<double> passed = Clock::now() - std::exchange(last, Clock::now());
    engine::advanceRealClock(std::min(passed.count(), engine::FRAME));
}

/// Without a display nobody sees the frames, and drawing takes most of their time.
void drawSeldom() {
    constexpr int EVERY = 60;
    engine::pictures::readWhenDrawn();
    // The capture copies the present drawFrame before the new one takes its place. Of 180 frames
    // in a row it draws three.
    director().drawFrame = [draw = director().drawFrame] {
        if (director().frameCount() % EVERY == 0) draw();
    };
}

bool play(const Options& options) {
    std::optional<Steps> steps;
    // Read first, so that a faulty step file ends the run before a folder is made or a window
    // opens.
    if (!options.steps.empty()) steps.emplace(options.steps);
    const auto data =
        options.data.empty() ? usualDataFolder() : std::filesystem::path(options.data);
    std::filesystem::create_directories(data);
    engine::files::setWritableFolder(data);
    game::build.centre = options.centre;
    // Declared out here so that it outlives the app, and left empty when the build already is the
    // edition asked for.
    std::optional<game::ChannelStandIn> phone;
    if (!options.edition.empty() && !game::build.is(options.edition))
        phone.emplace(options.edition, options.system);
    if (options.seed) engine::seedRandom(uint64_t(options.seed));
    if (options.offscreen) {
        // SDL reads these when it starts its video and sound, so they must be set before the
        // window opens; the 1 overrides what the environment already says.
        setenv("SDL_VIDEODRIVER", "offscreen", 1);
        setenv("SDL_AUDIODRIVER", "dummy", 1);
    }
    if (!engine::window::open({"Lantern Isles", options.width, options.height}))
        throw std::runtime_error("nothing can be shown; --offscreen plays without a display");
    if (options.offscreen && options.fast) drawSeldom();
    engine::controlRealClock(options.fast);

    engine::timers::perFrame([&] {
        if (options.fast) {
            // Sleeps before the clock is moved on, so that the sleep counts as time passed.
            awaitOthers(steps);
            advanceClock();
        }
        if (steps) steps->advance();
        if (director().frameCount() == options.frames) director().quit();
    });
    {
        // The block ends the app before the director is reset, yet the picture is taken while the
        // app still lives.
        game::MyApp app;
        app.start();
        director().run(!options.fast);
        if (!options.shot.empty()) engine::debug::screenshot(options.shot);
    }
    director().reset();
    return !steps || !steps->failed();
}

}  // namespace

int main(int count, char** arguments) {
    try {
        const Options options = parseOptions(count, arguments);
        if (options.help) std::cout << HELP << Steps::HELP;
        // Help skips play() and counts as success; steps that failed give 1, just as errors do.
        return options.help || play(options) ? 0 : 1;
    } catch (const std::exception& error) {
        engine::logError("client", error.what());
        return 1;
    }
}
