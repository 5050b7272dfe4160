#include "client/Steps.h"

#include <fstream>

#include "app/Registry.h"
#include "app/manager/GameManager.h"
#include "engine/base/Log.h"
#include "engine/debug/Fingers.h"
#include "engine/debug/Screenshot.h"
#include "engine/scene/Director.h"
#include "engine/scene/TextInput.h"
#include "engine/scene/Touches.h"

namespace {

constexpr int PATIENCE = 10 * 60;
constexpr int BEFORE_A_TAP = 18;  ///< a screen that comes in takes none yet
constexpr int AFTER_A_TAP = 12;   ///< of two quick clicks the game takes one

}  // namespace

bool Steps::read(const std::string& file) {
    std::ifstream stream(file);
    for (std::string line; std::getline(stream, line);)
        if (!line.empty() && line[0] != '#') lines_.push_back(line);
    patience_ = PATIENCE;
    return !lines_.empty();
}

void Steps::advance() {
    if (pressed_) {
        engine::touches::ended(0, finger_);
        pressed_ = false;
    }
    if (wait_ > 0) {
        --wait_;
        return;
    }
    if (next_ == lines_.size() || failed_) return;
    const std::string& line = lines_[next_];
    const size_t space = std::min(line.find(' '), line.size());
    const size_t done = next_++;
    play(line.substr(0, space), space < line.size() ? line.substr(space + 1) : "");
    if (next_ > done) patience_ = PATIENCE;
}

void Steps::play(const std::string& verb, const std::string& what) {
    if (verb == "open") {
        const game::ScreenRow* row = game::Screens::find(what);
        if (!ixo.game || !row) return fail("there is no screen " + what);
        if (row->kind == game::ScreenKind::SCENE)
            ixo.game->openScene(what);
        else
            ixo.game->openUI(what);
    } else if (verb == "tap") {
        tap(what);
    } else if (verb == "type") {
        engine::textInput::typed(what);
    } else if (verb == "wait") {
        wait_ = int(std::stod(what) * 60);
    } else if (verb == "shot") {
        engine::debug::screenshot(what);
    } else if (verb == "quit") {
        engine::director().quit();
    } else {
        fail("nobody knows how to " + verb);
    }
}

void Steps::tap(const std::string& path) {
    try {
        finger_ = engine::fingers::Spot(path).point;
        aimed_ = !aimed_;
        if (aimed_) {
            wait_ = BEFORE_A_TAP;
            --next_;
            return;
        }
        engine::touches::began(0, finger_);
        pressed_ = true;
        wait_ = AFTER_A_TAP;
    } catch (const std::exception& missing) {
        aimed_ = false;
        if (--patience_ < 0) return fail(missing.what());
        --next_;
    }
}

void Steps::fail(const std::string& reason) {
    engine::logError("steps", lines_[next_ - 1] + ": " + reason);
    failed_ = true;
    engine::director().quit();
}
