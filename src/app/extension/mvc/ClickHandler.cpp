/*
 * Turns raw touches on a node into clicks, long presses and repeated presses. The first binding
 * attaches a Press to the node and sends its touches there; the Press holds the handlers, times
 * the hold frame by frame and decides at the release which of the three it was. Whether it still
 * counts is read from the Shared of its ClickHandler, whose flag and generation silence the
 * buttons without visiting them. One lock spans the clicks of all handlers, and the back key's
 * pressExit goes through it too.
 */
#include "app/extension/mvc/ClickHandler.h"

#include <algorithm>

namespace game {

namespace {

constexpr double CLICK_TIME_OUT = 0.15;
engine::TimerId clickLock;  ///< runs while no click counts

// The sound is optional, and calling an empty std::function would throw.
void clickSound() {
    if (ClickHandler::sound) ClickHandler::sound();
}

template <class Call>
struct Handler {
    ClickHandler::Tag tag;
    ClickHandler::Options options;
    Call call;
};

/// Handlers of one kind, the highest priority first. Calling them allows any change of the list.
template <class... Arguments>
class Handlers {
public:
    using Call = std::function<void(Arguments...)>;

    bool empty() const { return list_.empty(); }
    void clear() { list_.clear(); }
    // Goes in before the first handler of lower priority, so equals keep the order in which they
    // were added: a new 3 in 5, 3, 0 becomes the third.
    void add(ClickHandler::Tag tag, ClickHandler::Options options, Call call) {
        const auto place = std::ranges::find_if(
            list_, [&](const auto& other) { return other.options.priority < options.priority; });
        list_.insert(place, {tag, options, std::move(call)});
    }
    void remove(ClickHandler::Tag tag) {
        std::erase_if(list_, [tag](const auto& handler) { return handler.tag == tag; });
    }
    void call(Arguments... arguments) {
        // The loop runs on a copy: a handler removed by an earlier one is still called this time,
        // and one added waits for the next.
        for (const auto& handler : std::vector(list_)) {
            // Out of the list before it runs, so that it isn't called twice if it sets off the
            // same list again.
            if (handler.options.once) remove(handler.tag);
            handler.call(arguments...);
        }
    }

private:
    std::vector<Handler<Call>> list_;
};

}  // namespace

/// What the buttons of one ClickHandler know of it. The buttons may outlive it.
struct ClickHandler::Shared {
    bool enabled = true;
    int generation = 0;  ///< rises when all handlers are removed
};

/// Hangs on a button: its handlers, and the press under way.
struct ClickHandler::Press {
    Press() = default;
    Press(const Press&) = delete;

    std::shared_ptr<Shared> owner;
    int generation = 0;

    Handlers<engine::TouchPhase, const engine::Touch&> touches;
    Handlers<> clicks;
    Handlers<bool> longPresses;
    Handlers<int, bool> timerPresses;
    Tag ownClick = 0;  ///< the one that `setClick` replaces
    int exit = 0;      ///< exits are numbered in the order in which they were bound
    double longTime = LONG_PRESS, interval = LONG_PRESS;

    engine::TimerSet holding;
    double held = 0, sinceRepeat = 0;
    int repeats = 0;
    bool longPressed = false;

    bool hears() const { return owner->enabled && generation == owner->generation; }
    void touched(engine::Node& button, engine::TouchPhase phase, const engine::Touch& touch);
    void begin();
    void hold(double seconds);
    void end(bool inside);
    void click();
    void forgetHandlers();
};

/// The exits of a tree.
struct ClickHandler::Exits {
    bool any = false;
    Press* newest = nullptr;  ///< of those that take clicks now

    // Hidden branches are walked too, since `any` also counts exits that can't be pressed now.
    // With exit 2 showing and exit 3 hidden, `newest` is 2.
    void find(const engine::Node& tree, bool shown) {
        shown = shown && tree.visible();
        if (Press* press = tree.attached<Press>(); press && press->exit) {
            any = true;
            const bool takesClicks = shown && tree.touch() && press->hears();
            if (takesClicks && (!newest || newest->exit < press->exit)) newest = press;
        }
        for (const engine::NodePtr& child : tree.children()) find(*child, shown);
    }
};

ClickHandler::ClickHandler() : shared_(std::make_shared<Shared>()) {}

// ---- a press -----------------------------------------------------------------------------------

void ClickHandler::Press::touched(engine::Node& button, engine::TouchPhase phase,
                                  const engine::Touch& touch) {
    if (!hears() || !button.inScene()) {
        // The finger's release must end a hold, though nobody hears of it.
        if (phase != engine::TouchPhase::Moved) holding.stopAll();
        return;
    }
    touches.call(phase, touch);
    if (phase == engine::TouchPhase::Began) begin();
    if (phase == engine::TouchPhase::Ended) end(true);
    if (phase == engine::TouchPhase::Cancelled) end(false);
}

void ClickHandler::Press::begin() {
    holding.stopAll();
    held = sinceRepeat = 0;
    repeats = 0;
    longPressed = false;
    if (!longPresses.empty() || !timerPresses.empty())
        holding.perFrame([this](double seconds) { hold(seconds); });
}

void ClickHandler::Press::hold(double seconds) {
    // `clear` doesn't reach this timer, so the hold finds out here that its handlers are gone.
    if (generation != owner->generation) return holding.stopAll();
    // Summed frame times may end a hair below the limit; without this the call would come a frame
    // late.
    constexpr double TOLERANCE = 1e-6;
    held += seconds;
    sinceRepeat += seconds;
    if (!timerPresses.empty() && sinceRepeat + TOLERANCE >= interval) {
        // The excess is carried over to keep the pace: at an interval of 0.3, a frame that reaches
        // 0.32 leaves 0.02. A frame sets off one repeat at most.
        sinceRepeat -= interval;
        ++repeats;
        clickSound();
        timerPresses.call(repeats, true);
    }
    if (!longPresses.empty() && !longPressed && held + TOLERANCE >= longTime) {
        longPressed = true;
        clickSound();
        longPresses.call(true);
    }
}

void ClickHandler::Press::end(bool inside) {
    holding.stopAll();
    // A long press beats repeats, and repeats beat a click. With repeat handlers alone, 0.7
    // seconds at an interval of 0.3 give (1, true), (2, true) and (2, false), and no click.
    if (std::exchange(longPressed, false)) return longPresses.call(false);
    if (const int times = std::exchange(repeats, 0)) return timerPresses.call(times, false);
    if (inside) click();
}

void ClickHandler::Press::click() {
    if (engine::timers::running(clickLock)) return;
    // The empty timer is the lock itself. It starts before the handlers run, so a click that one
    // of them sets off is dropped.
    clickLock = engine::timers::once(CLICK_TIME_OUT, [] {});
    clickSound();
    clicks.call();
}

void ClickHandler::Press::forgetHandlers() {
    holding.stopAll();
    clicks.clear();
    touches.clear();
    longPresses.clear();
    timerPresses.clear();
    exit = 0;
}

// ---- the handlers ------------------------------------------------------------------------------

ClickHandler::Press& ClickHandler::pressOf(engine::Node& button) {
    Press* press = button.attached<Press>();
    if (!press) press = &button.attach<Press>();
    // A new Press has no owner and goes on to the setup. So does one bound by another ClickHandler
    // or outdated by `clear`: its old handlers are dropped. `remove` and `unregist` come through
    // here as well, and so make a button of a node that wasn't one.
    if (press->owner == shared_ && press->generation == shared_->generation) return *press;
    press->owner = shared_;
    press->generation = shared_->generation;
    press->forgetHandlers();
    button.setTouch(true);
    button.onTouch([press, &button](engine::TouchPhase phase, const engine::Touch& touch) {
        press->touched(button, phase, touch);
    });
    return *press;
}

ClickHandler::Tag ClickHandler::addClick(engine::Node& button, std::function<void()> clicked,
                                         Options options) {
    // Tags are counted across all four kinds, which lets `remove` try one tag on each list.
    pressOf(button).clicks.add(++lastTag_, options, std::move(clicked));
    return lastTag_;
}

ClickHandler::Tag ClickHandler::setClick(engine::Node& button, std::function<void()> clicked) {
    Press& press = pressOf(button);
    press.clicks.remove(press.ownClick);
    return press.ownClick = addClick(button, std::move(clicked));
}

ClickHandler::Tag ClickHandler::setExit(engine::Node& button, std::function<void()> clicked) {
    // Counted over all ClickHandlers, so that exits of different screens compare. Binding one anew
    // makes it the newest.
    static int exits = 0;
    const Tag tag = setClick(button, std::move(clicked));
    pressOf(button).exit = ++exits;
    return tag;
}

bool ClickHandler::pressExit(const engine::Node& tree) {
    Exits exits;
    exits.find(tree, true);
    // The result tells whether exits exist, not whether one was clicked: a hidden or disabled one
    // gives true as well.
    if (exits.newest) exits.newest->click();
    return exits.any;
}

ClickHandler::Tag ClickHandler::addTouch(engine::Node& button, engine::TouchHandler touched,
                                         int priority) {
    pressOf(button).touches.add(++lastTag_, {priority}, std::move(touched));
    return lastTag_;
}

ClickHandler::Tag ClickHandler::addLongPress(engine::Node& button,
                                             std::function<void(bool)> pressed, double seconds,
                                             int priority) {
    Press& press = pressOf(button);
    // One time for the whole button: the last call sets it for earlier handlers too.
    press.longTime = seconds;
    press.longPresses.add(++lastTag_, {priority}, std::move(pressed));
    return lastTag_;
}

ClickHandler::Tag ClickHandler::addTimerPress(engine::Node& button,
                                              std::function<void(int, bool)> pressed,
                                              double interval, int priority) {
    Press& press = pressOf(button);
    press.interval = interval;
    press.timerPresses.add(++lastTag_, {priority}, std::move(pressed));
    return lastTag_;
}

void ClickHandler::remove(engine::Node& button, Tag tag) {
    Press& press = pressOf(button);
    press.clicks.remove(tag);
    press.touches.remove(tag);
    press.longPresses.remove(tag);
    press.timerPresses.remove(tag);
}

void ClickHandler::unregist(engine::Node& button) { pressOf(button).forgetHandlers(); }

// The Presses now differ in generation and fall silent; a button's old handlers are dropped when
// it is next bound.
void ClickHandler::clear() { ++shared_->generation; }

bool ClickHandler::handles(const engine::Node& node) { return node.attached<Press>(); }

void ClickHandler::disable() {
    // Otherwise an `enable` that still waits would undo this.
    timers_.stopAll();
    shared_->enabled = false;
}

void ClickHandler::enable(double after) {
    timers_.stopAll();
    // Calls aren't counted: one `enable` ends any number of `disable`, and a later one replaces
    // one that still waits.
    timers_.once(after, [this] { shared_->enabled = true; });
}

}  // namespace game
