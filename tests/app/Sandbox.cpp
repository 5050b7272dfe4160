/*
 * Brings the engine's process-wide state to a known start before a test, clears it afterwards, and
 * lets the test run frames in between. The constructor clears first, then starts the watch, then
 * sets clocks, seed, folder and an empty scene. The destructor clears again, and the watch reports
 * the nodes that are left.
 */
#include "app/Sandbox.h"

#include <gtest/gtest.h>

#include <cmath>
#include <cstdlib>
#include <set>

#include "app/BuildConfig.h"
#include "app/ExpectedLog.h"
#include "app/Registry.h"
#include "app/config/Resources.h"
#include "app/config/table/Tables.h"
#include "app/extension/AssetCache.h"
#include "engine/audio/Audio.h"
#include "engine/base/Calendar.h"
#include "engine/base/Errors.h"
#include "engine/base/Random.h"
#include "engine/debug/Screenshot.h"
#include "engine/draw/Pictures.h"
#include "engine/draw/Window.h"
#include "engine/files/Files.h"
#include "engine/platform/Platform.h"
#include "engine/scene/Director.h"

using engine::director;
using engine::Node;

namespace {

constexpr uint64_t SEED = 2026;
constexpr double REAL_CLOCK = 1000;

const char* pictureFolder() { return std::getenv("PICTURES"); }

void clearEngine() {
    director().reset();
    game::ex::gafAssets().clear();
    game::ex::skeletonAssets().clear();
    engine::platform::setName({});
    engine::platform::setNetwork({});
    // Last, so that whatever the clearing itself reports is forgotten too.
    engine::forgetErrors();
}

}  // namespace

/// Knows the nodes that were there before the test, and fails it at its end for others.
struct Sandbox::Watch {
    Watch() {
        Node::each([this](const Node& node) { before.insert(&node); });
    }
    ~Watch() {
        std::set<std::string> survivors;
        Node::each([&](const Node& node) {
            // Only the root of a surviving tree is named, since its children have a parent. Nodes
            // from before the test are passed over, so a leak fails just the test that made it.
            if (!node.parent() && !before.contains(&node))
                survivors.insert(node.kind() + (node.name().empty() ? "" : " " + node.name()));
        });
        if (!survivors.empty())
            ADD_FAILURE() << "These nodes outlive the game, with all below them (does a callback "
                             "of their own hold them by shared(this)?): "
                          << testing::PrintToString(survivors);
    }

    std::set<const Node*> before;
    ExpectedLog log;
};

Sandbox::Sandbox(int width) {
    engine::audio::mute(true);
    if (pictureFolder()) openWindow(width);
    clearEngine();
    // After the clearing, so that nodes which it frees don't count as there before.
    watch_ = std::make_unique<Watch>();

    engine::setRealClock(REAL_CLOCK);
    engine::setDeviceTime(START);
    engine::setUtcOffset(TIMEZONE);
    engine::seedRandom(SEED);
    engine::platform::setBrowser([](const std::string&) {});
    engine::files::setWritableFolder(own.path());
    game::useResources();
    game::Tables::shareParsed();
    engine::pictures::readWhenDrawn();
    director().fitScreen(width, 640);
    director().replaceScene(std::make_shared<Node>());
}

// The game goes before the engine is cleared. The watch is a member, so its check runs after this
// body, when all that should go has gone, and before the writable folder is removed.
Sandbox::~Sandbox() {
    ixo = {};
    game::build = {};
    clearEngine();
    engine::platform::setBrowser({});
    engine::setDeviceTime({});
    engine::setUtcOffset({});
    engine::controlRealClock(false);
}

void Sandbox::expectLogged(std::string words) { watch_->log.announce(std::move(words), true); }

void Sandbox::allowLogged(std::string words) { watch_->log.announce(std::move(words), false); }

void Sandbox::frames(int count) { director().step(count); }

// Rounds to the nearest frame: a quotient that falls just short of a whole number would otherwise
// lose one.
void Sandbox::wait(TimeSpan time) { frames(int(std::lround(time.count() / engine::FRAME))); }

bool Sandbox::until(const std::function<bool()>& condition, int frames) {
    return director().stepUntil(condition, frames);
}

void Sandbox::openWindow(int width) {
    // SDL reads this when its video starts, so it must be set before the window opens.
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    if (!engine::window::open({.width = width})) throw std::runtime_error("no window opens");
    director().drawFrame = director().pollEvents = nullptr;
}

void Sandbox::picture(const std::string& name) {
    if (!pictureFolder()) return;
    // There is a current test only while one runs, so with PICTURES set this can't be called from
    // outside a test.
    const testing::TestInfo& test = *testing::UnitTest::GetInstance()->current_test_info();
    engine::debug::screenshot(std::string(pictureFolder()) + "/" + test.test_suite_name() + "." +
                              test.name() + "." + name + ".png");
}
