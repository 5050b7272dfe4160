/*
 * Turns a text file of steps into a queue of moves and plays them as touches, keys and waits.
 * Reading a line queues one or more moves, and advance() works on the front one, at most once a
 * frame. A move is tried again until it answers with an empty text; then its pause runs and the
 * next one follows. The moves of a press or drag share finger_, way_ and corner_, so they work
 * only in the order in which they were queued. A move that throws or outwaits its patience ends
 * the run.
 */
#include "client/Steps.h"

#include <algorithm>
#include <cmath>
#include <fstream>
#include <iomanip>
#include <sstream>
#include <stdexcept>

#include "app/Registry.h"
#include "app/manager/GameManager.h"
#include "app/manager/LayerManager.h"
#include "app/module/battle/Options.h"
#include "engine/base/Log.h"
#include "engine/debug/Fingers.h"
#include "engine/debug/Screenshot.h"
#include "engine/scene/Director.h"
#include "engine/scene/TextInput.h"
#include "net/Nets.h"

using namespace engine;

const char* const Steps::HELP =
    R"(Steps stand one a line. A NODE is a name or a path (Bag.close), or "words that it shows".
A step waits for its node and for a game that is ready to be touched: no request under way, no
screen coming or going. It fails the run when the node doesn't come or stays covered.

  tap NODE               hold NODE SECONDS      drag NODE DX DY        drag NODE NODE
  type TEXT              open SCREEN            wait SECONDS           shot FILE
  until NODE             gone NODE              says TEXT
  back                   presses the phone's back key, once something takes it
  back SCREEN            closes it with that key, once it lies on top
  patience SECONDS       how long the following steps may wait; 60 at first
  touch NODE             a tap where it is, whoever takes it: on a guide's handNode or go_on
  perhaps NODE           a tap, if it shows by now: on what comes only sometimes
  quit
)";

namespace {

/// Of two quick clicks the game takes one, and none while a screen comes in.
constexpr int PAUSE = 20;
constexpr int DRAG_FRAMES = 15;
constexpr double STILL = 0.5;  // points a frame: less is only life in the picture
/// However quick the frames are, a step waits at least so many real seconds.
constexpr double LEAST_PATIENCE = 30;

int framesOf(double seconds) { return int(std::lround(seconds / FRAME)); }

/// The screen, or one on it, loads, comes in or goes.
bool changes(const game::Controller& screen) {
    return screen.animating() || screen.loading() ||
           std::ranges::any_of(screen.order(), [&](const std::string& key) {
               return changes(*screen.subForPath(key));
           });
}

/// On a lost line no reply comes: the alert that says so can be touched.
bool awaitsReply() { return nets.socket.busying() && nets.socket.isConnected(); }

/// What a player would wait for before he touches anything; empty when the game is ready for him.
std::string underWay() {
    if (awaitsReply()) return "a request is under way";
    if (!ixo.layers) return {};
    bool change = ixo.layers->sceneLayer && changes(*ixo.layers->sceneLayer);
    for (int i = 0; i < game::LayerManager::COUNT; ++i)
        change = change || changes(*ixo.layers->layer(i));
    return change ? "a screen comes or goes" : "";
}

/// Why he can't touch the node yet.
std::string whyNotTouch(const Node* node) {
    if (!node) return "it doesn't show";
    if (const std::string awaited = underWay(); !awaited.empty()) return awaited;
    fingers::reveal(*node);
    const std::string obstacle = fingers::obstacle(*node);
    return obstacle.empty() ? "" : "it " + obstacle;
}

double readNumber(std::istream& rest) {
    double number = 0;
    if (!(rest >> number)) throw std::invalid_argument("a number is missing");
    return number;
}

std::string readText(std::istream& rest) {
    std::string text;
    if (!std::getline(rest >> std::ws, text)) throw std::invalid_argument("a text is missing");
    return text;
}

// A returned text means try again next frame; an exception means that waiting won't help, and
// advance() ends the run.
std::string open(const std::string& screen) {
    if (!ixo.game) return "the game hasn't begun";
    const game::ScreenRow* const row = game::Screens::find(screen);
    if (!row) throw std::runtime_error("there is no such screen");
    if (row->kind == game::ScreenKind::SCENE)
        ixo.game->openScene(screen);
    else if (!ixo.game->openUI(screen))
        throw std::runtime_error("it doesn't open");
    return {};
}

}  // namespace

// ---- reading -----------------------------------------------------------------------------------

Steps::Steps(const std::string& file) {
    std::ifstream stream(file);
    if (!stream) throw std::invalid_argument(file + " can't be read");
    // The whole file is read before anything is played, so a bad line shows up at once. line_
    // stays set meanwhile, because add() copies it into each move for a later error message.
    while (std::getline(stream, line_)) {
        std::istringstream rest(line_);
        std::string verb;
        if (!(rest >> verb) || verb.starts_with('#')) continue;
        try {
            addStep(verb, rest);
            if (std::string more; rest >> more) throw std::invalid_argument(more + " is too much");
        } catch (const std::invalid_argument& error) {
            throw std::invalid_argument(file + ": " + line_ + ": " + error.what());
        }
    }
}

// The node is looked up afresh at each call, since it may not exist yet while the file is read.
// Without quotes the name ends at the next blank; in quotes it may hold blanks, and its words are
// searched for instead.
Steps::Target Steps::readTarget(std::istream& rest) {
    const bool words = (rest >> std::ws).peek() == '"';
    std::string name;
    if (!(rest >> std::quoted(name))) throw std::invalid_argument("a node is missing");
    return [words, name] { return words ? fingers::findWords(name) : fingers::find(name); };
}

void Steps::addStep(const std::string& verb, std::istream& rest) {
    if (verb == "tap" || verb == "hold" || verb == "drag") {
        addPress(readTarget(rest));
        // An empty action with a pause: the finger stays down while advance() counts the frames,
        // and the lift is queued behind it.
        if (verb == "hold") act([] {}, framesOf(readNumber(rest)));
        if (verb == "drag") addSlide(rest);
        act([] { fingers::lift(); }, PAUSE);
    } else if (verb == "touch") {
        const Target target = readTarget(rest);
        add([target] { return target() ? underWay() : "it doesn't show"; }, PAUSE);
        addTouch(target);
    } else if (verb == "perhaps") {
        // Waits for a ready game only, not for the node; if that doesn't show after the pause,
        // addTouch() puts no finger on.
        add(underWay, PAUSE);
        addTouch(readTarget(rest));
    } else if (verb == "until") {
        add([target = readTarget(rest)] { return target() ? "" : "it doesn't show"; });
    } else if (verb == "gone") {
        add([target = readTarget(rest)] { return target() ? "it still shows" : ""; });
    } else if (verb == "says") {
        add([text = readText(rest)] { return fingers::findWords(text) ? "" : "nothing says so"; });
    } else if (verb == "type") {
        add([] { return textInput::active() ? "" : "no text field is being edited"; });
        act([text = readText(rest)] { textInput::typed(text); });
    } else if (verb == "back" && !(rest >> std::ws).eof()) {
        addBack(readTarget(rest));
    } else if (verb == "back") {
        add(underWay, PAUSE);
        add([] { return keys::released(Key::Back) ? "" : "nothing takes it"; }, PAUSE);
    } else if (verb == "open") {
        add(
            [screen = readText(rest)] {
                const std::string awaited = underWay();
                return awaited.empty() ? open(screen) : awaited;
            },
            PAUSE);
    } else if (verb == "wait") {
        // Done at the first try; the waiting is the pause, which stands still while a reply is
        // awaited.
        act([] {}, framesOf(readNumber(rest)));
    } else if (verb == "patience") {
        act([this, seconds = readNumber(rest)] { patience_ = seconds; });
    } else if (verb == "shot") {
        act([file = readText(rest)] { debug::screenshot(file); });
    } else if (verb == "quit") {
        act([] { director().quit(); });
    } else {
        throw std::invalid_argument("there is no such step");
    }
}

void Steps::add(Try attempt, int frames) { moves_.push_back({line_, std::move(attempt), frames}); }

void Steps::act(std::function<void()> action, int frames) {
    const auto done = [action = std::move(action)] {
        action();
        return "";
    };
    add(done, frames);
}

void Steps::addTouch(const Target& target) {
    act([target] {
        if (const Node* node = target()) fingers::putOn(*node);
    });
    act([] { fingers::lift(); }, PAUSE);
}

// Two moves: the first waits until the node can be touched and then pauses; the second checks
// again, because the pause leaves time for a screen to come or the node to go.
void Steps::addPress(const Target& target) {
    add([target] { return whyNotTouch(target()); }, PAUSE);
    add([this, target]() -> std::string {
        const Node* const node = target();
        if (const std::string trouble = whyNotTouch(node); !trouble.empty()) return trouble;
        finger_ = fingers::Spot(*node).point;
        // Compares the node's corner with that of the try before: from x 100 to 100.4 it rests, to
        // 101 it moves. The first try still finds the corner of an earlier press or the initial
        // value, so it may cost one frame more.
        const Vec2 before = std::exchange(corner_, node->toScreen({}));
        if ((corner_ - before).length() > STILL) return "it moves";
        if (!fingers::putOn(*node)) throw std::runtime_error("a listener took the touch");
        return {};
    });
}

void Steps::addBack(const Target& screen) {
    // Without this, a screen that has yet to appear would count as closed already.
    add([screen] { return screen() ? "" : "it doesn't show"; });
    add(
        [screen]() -> std::string {
            // A missing node is success here. Otherwise a try that finds the screen free presses
            // the key and answers that it still shows, which brings another try; while the screen
            // goes, whyNotTouch() holds back further presses.
            const Node* const open = screen();
            if (!open) return {};
            if (const std::string trouble = whyNotTouch(open); !trouble.empty()) return trouble;
            keys::released(Key::Back);
            return "it still shows";
        },
        PAUSE);
}

void Steps::addSlide(std::istream& rest) {
    if (const int first = (rest >> std::ws).peek(); first == '-' || std::isdigit(first)) {
        // Braces evaluate from left to right, so DX is read before DY; the arguments of a plain
        // call would have no such order.
        const Vec2 way{readNumber(rest), readNumber(rest)};
        act([this, way] { way_ = way; });
    } else {
        add([this, goal = readTarget(rest)] {
            if (!goal()) return "its goal doesn't show";
            // Worked out only now, because the press queued before has to set finger_ first.
            way_ = fingers::Spot(*goal()).point - finger_;
            return "";
        });
    }
    // One move a frame, each a fifteenth of the way: a drag of 150 points slides 10 at a time.
    for (int i = 0; i < DRAG_FRAMES; ++i)
        act([this] { fingers::slide(finger_ += way_ * (1.0 / DRAG_FRAMES)); });
}

// ---- playing -----------------------------------------------------------------------------------

void Steps::advance() {
    if (moves_.empty() || failed_) return;
    if (resting_ > 0) {
        // A slow answer mustn't shorten what a held button gets done.
        if (!awaitsReply()) --resting_;
        return;
    }
    // Starts both measures of patience. A step fails only when it has used up its frames and 30
    // real seconds: with a patience of 5 and quick frames it still gets those 30.
    if (tries_++ == 0) waitsSince_ = realNow();
    try {
        const std::string awaited = moves_.front().attempt();
        if (awaited.empty()) {
            resting_ = moves_.front().frames;
            tries_ = 0;
            moves_.pop_front();
        } else if (tries_ > framesOf(patience_) && realNow() - waitsSince_ > LEAST_PATIENCE) {
            fail(awaited);
        }
    } catch (const std::exception& error) {
        fail(error.what());
    }
}

bool Steps::awaitsOthers() const {
    constexpr double LONGEST_SCENE = 10;
    // tries_ is 0 while a pause runs, so only a move that keeps being put off counts.
    return tries_ > framesOf(LONGEST_SCENE) && !ixo.game->inScene(game::battle::BATTLE);
}

void Steps::fail(const std::string& reason) {
    // The front move is still the one that failed, since advance() removes it only after success.
    logError("steps", moves_.front().line + ": " + reason);
    failed_ = true;
    director().quit();
}
