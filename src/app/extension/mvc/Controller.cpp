/*
 * Runs the life of a screen: building its view, moving it in and out, and keeping the screens that
 * lie on it. `push` makes a screen or takes a kept one, has `open` or `reopen` fill it, and then
 * hangs it into the tree with `addSub`; `pop` plays the way out, after which `removeSub` takes it
 * off. While `transition_` isn't None, `push` and `pop` are refused; `transited` ends it and runs
 * what waited. Open screens are in `subs_`, with their order in `order_`, and closed ones that
 * were kept are in `caches_`.
 */
#include "app/extension/mvc/Controller.h"

#include <algorithm>
#include <stdexcept>

#include "app/Registry.h"
#include "app/events/EventManager.h"
#include "app/events/LoginEvents.h"
#include "app/events/ScreenEvents.h"
#include "app/model/TimeData.h"
#include "engine/base/Log.h"
#include "engine/draw/ColorLayer.h"
#include "engine/draw/Snapshot.h"
#include "engine/scene/Director.h"

namespace game {

namespace {

constexpr double TRANSITION = 0.25;
constexpr double PRELOAD_AFTER = 0.1;
constexpr double BLACK_OPACITY = 0.75 * 255;

void print(std::string_view text) { engine::logInfo("screen", text); }

/// Where a view comes from, relative to its place; the way back ends there.
engine::Vec2 offstage(ViewTransition transition) {
    const engine::Size screen = engine::director().screen();
    switch (transition) {
        case ViewTransition::MOVE_DOWN:
            return {0, screen.height};
        case ViewTransition::MOVE_UP:
            return {0, -screen.height};
        case ViewTransition::MOVE_RIGHT:
            return {-screen.width, 0};
        case ViewTransition::MOVE_LEFT:
            return {screen.width, 0};
        default:
            return {};
    }
}

}  // namespace

Controller::Controller() { setSize(engine::director().screen()); }

Controller::~Controller() = default;

// ---- construction ------------------------------------------------------------------------------

void Controller::open(const ScreenRow& row, ScreenOptions options, ScreenArguments arguments) {
    // Kept by address, so the row must outlive the screen.
    row_ = &row;
    take(std::move(options), std::move(arguments));
    setName(std::string(row.name));
    if (options_.swallow.value_or(false)) {
        setTouch(true);
        setSwallow(engine::Swallow::Yes);
    }
    // Files given in the options bring on a preload even where `preload` is false.
    if (options_.preload.value_or(row.preload) || !options_.preloadFiles.empty())
        preload();
    else
        loadView();
    fadeIn();
}

void Controller::take(ScreenOptions options, ScreenArguments arguments) {
    if (row_->name.options) arguments.declare(*row_->name.options);
    options_ = std::move(options);
    arguments_ = std::move(arguments);
    // Comes last, so that the screen's own class can overrule what the caller gave.
    adjust(options_);
}

void Controller::preload() {
    loading_ = std::make_unique<Preloader>();
    once(PRELOAD_AFTER, [this] {
        if (row_->layout[0]) loading_->addLayout(row_->layout);
        for (const std::string& file : preloadList()) loading_->add(file);
        for (const std::string& file : options_.preloadFiles) loading_->add(file);
        loading_->start(engine::weakly(this, [this] { loadView(); }));
    });
}

std::shared_ptr<View> Controller::makeView() {
    return std::make_shared<View>(row_->layout,
                                  options_.size.value_or(engine::director().screen()));
}

void Controller::require(bool given) const {
    if (!given) throw std::invalid_argument(std::string(row_->name) + " needs its options");
}

void Controller::loadView() {
    view_ = makeView();
    // No clicks until `transited` turns them on at the end of the way in.
    view_->clicks().disable();
    if (!options_.nottop) {
        view_->setAnchor(engine::anchor::CENTER);
        view_->setPosition(view_->width() / 2, view_->height() / 2);
    }
    add(view_);
    viewDidLoad();
    init();
    loading_.reset();
    // With ViewTransition::NONE this is over at once, so `didTransitedIn` runs before
    // `onViewDidLoad`.
    transite(true, {});
    if (options_.onViewDidLoad) options_.onViewDidLoad(*this);
}

void Controller::reopen(ScreenOptions options, ScreenArguments arguments) {
    // The background may be there already, so its kind and the transition stay those of the
    // earlier opening, whatever the caller asks; `adjust` can still change them.
    options.bgFilter = options_.bgFilter;
    options.viewTransition = options_.viewTransition;
    take(std::move(options), std::move(arguments));
    closeLater_ = false;
    if (!view_) return;  // it is still loading, and will show the newest
    init();
    fadeIn();
    transite(true, {});
}

void Controller::renew(ScreenArguments arguments) {
    // `adjust` runs once more here, on options that it has already adjusted.
    take(options_, std::move(arguments));
    if (view_) init();
}

// ---- coming and going --------------------------------------------------------------------------

void Controller::transite(bool in, std::function<void()> done) {
    // A transition that still runs is finished first, callback included, before its state is
    // overwritten.
    transited();
    transition_ = in ? Transition::In : Transition::Out;
    afterTransition_ = std::move(done);
    if (view_ && !in) view_->clicks().disable();  // a second tap would answer twice
    in ? willTransiteIn() : willTransiteOut();
    const ViewTransition way = options_.viewTransition;
    // With nothing to play, the end comes before this returns, and `done` has run by then.
    if (way == ViewTransition::NONE || !view_) return transited();

    // A view of 960 by 640 has its home at (480, 320); on a screen 960 wide, MOVE_LEFT puts `away`
    // at (1440, 320).
    const engine::Vec2 home{view_->width() / 2, view_->height() / 2}, away = home + offstage(way);
    if (way == ViewTransition::SCALE) {
        if (in) view_->setScale(0.8);
        view_->run(
            engine::act::scaleTo(TRANSITION, in ? 1 : 0).ease(in ? "elasticOut:0.3" : "backIn"));
    } else if (way == ViewTransition::OPACITY) {
        view_->setOpacity(in ? 0 : 255);
        view_->run(engine::act::fadeTo(TRANSITION, in ? 255 : 0).ease(in ? "sineOut" : "sineIn"));
    } else {
        view_->setPosition(in ? away : home);
        view_->run(
            engine::act::moveTo(TRANSITION, in ? home : away).ease(in ? "sineOut" : "sineIn"));
    }
    transitionEnd_ = once(TRANSITION, [this] { transited(); });
}

void Controller::transited() {
    // Reset before the hooks run: to them the screen is no longer animating, and a nested call
    // returns at once.
    const Transition ended = std::exchange(transition_, Transition::None);
    if (ended == Transition::None) return;
    // Matters when the transition is ended early: the timer, left running, would cut the next one
    // short.
    stop(transitionEnd_);
    if (ended == Transition::In) {
        opened_ = true;
        if (view_) view_->clicks().enable();
        didTransitedIn();
    } else {
        didTransitedOut();
    }
    // Taken out before the call, since the callback may start a transition that brings its own.
    if (const auto done = std::exchange(afterTransition_, nullptr)) done();
    if (closeLater_) close();
}

engine::NodePtr Controller::makeBackground() const {
    engine::NodePtr background;
    if (options_.bgFilter == BgFilter::BLACK) {
        background =
            std::make_shared<engine::ColorLayer>(engine::BLACK, engine::director().screen());
    } else {
        background = engine::snapshot::ofScreen();
        background->setPosition(engine::director().centre());
        background->setEffect(engine::Effect::Blur);
    }
    background->setOpacity(0);
    return background;
}

void Controller::fadeIn() {
    if (options_.bgFilter == BgFilter::NONE) return;
    // Lies below the view. One that is still there is used again, and its fade starts over from
    // zero.
    if (!background_) add(background_ = makeBackground(), -1);
    const double opacity = options_.bgFilter == BgFilter::BLACK ? BLACK_OPACITY : 255;
    background_->stopActions();
    background_->setOpacity(0);
    background_->run(engine::act::fadeTo(TRANSITION, opacity).ease("sineOut"));
}

void Controller::fadeOut() {
    if (!background_) return;
    background_->run(engine::act::sequence(engine::act::fadeTo(TRANSITION, 0).ease("sineIn"),
                                           engine::act::removeSelf()));
    // The node stays a child until its fade has removed it. Letting go of it here makes the next
    // `fadeIn` build a new one.
    background_.reset();
}

void Controller::entered() {
    ixo.evt->regist(this, LOGIN_SUCCESS, [this] { onLoginSuccess(); });
    onEnter();
}

void Controller::left() {
    guide_.clearGuideStatus();
    onExit();
}

// ---- closing -----------------------------------------------------------------------------------

bool Controller::popSelf(bool remove, std::function<void()> closed) {
    if (super_) return super_->pop(key_, remove, std::move(closed));
    print("pop self failed, controller is root.");
    return false;
}

// `popSelf` is reached when the tree has no exit at all; a hidden one already counts as an answer
// to the key.
bool Controller::popSelfBySystem() { return ClickHandler::pressExit(*this) || popSelf(); }

void Controller::close() {
    // Coming in, it waits, and `transited` calls `close` again. Going out, it is closing already,
    // and nothing happens. At rest, it closes now.
    closeLater_ = transition_ == Transition::In;
    if (closeLater_ && view_) view_->clicks().disable();
    if (!closeLater_ && super_ && !animating()) popSelf();
}

bool Controller::pop(const std::string& key, bool remove, std::function<void()> closed) {
    Controller* sub = subForPath(key);
    if (!sub) {
        print("pop sub controller failed, path not exist.");
        return false;
    }
    if (animating() || sub->animating()) {
        print("controller is busying.");
        return false;
    }
    if (controllerWillPop) controllerWillPop(*sub);
    sub->fadeOut();
    // The key is copied because `popSelf` passes the sub's own `key_`, which may die with it.
    // Without a transition to play, the callback has run when this returns, and `sub` may be gone.
    sub->transite(false, [this, key, remove, closed = std::move(closed)] {
        const auto gone = removeSub(key, remove);
        if (!remove) caches_.emplace(key, gone);
        // Copied before `closed` runs: that may push the kept screen again, which replaces its
        // `options_`.
        const auto closeCallBack = gone->options_.closeCallBack;
        if (closed) closed();
        if (closeCallBack) closeCallBack();
    });
    return true;
}

void Controller::popByList(const std::set<std::string>& keep) {
    if (animating()) return print("controller is busying.");
    // Walks a copy, as `removeSub` shortens `order_`. Unlike `pop`, this runs no `closeCallBack`.
    for (const std::string& key : std::vector(order_)) {
        Controller* sub = subForPath(key);
        if (!sub || keep.contains(key)) continue;
        // For one that is closing, the callback has run already.
        if (controllerWillPop && sub->transition_ != Transition::Out) controllerWillPop(*sub);
        removeSub(key, true);
    }
}

void Controller::popAllAndClean() {
    // Here a running transition is no obstacle, and `controllerWillPop` isn't called.
    for (const std::string& key : std::vector(order_)) removeSub(key, true);
    caches_.clear();
}

void Controller::cleanCache() {
    caches_.clear();
    for (const auto& [key, sub] : subs_) sub->caches_.clear();
}

// ---- screens on this one -----------------------------------------------------------------------

Controller* Controller::push(const ScreenRow& row, ScreenOptions options, ScreenArguments arguments,
                             const std::string& suffix) {
    if (animating()) {
        print("controller is busying.");
        return nullptr;
    }
    // The path "shop" with the suffix "2" gives "shop.2", so one row can be open several times.
    const std::string key = suffix.empty() ? row.path : std::string(row.path) + "." + suffix;
    // A screen that is closing finishes at once, callbacks included, and a new one is made.
    if (Controller* open = subForPath(key); open && open->transition_ == Transition::Out)
        open->transited();
    if (Controller* open = subForPath(key)) {
        options.closeCallBack = open->options_.closeCallBack;  // that of the first opening
        // Taken off and added again below, to become the last in `order_`. The one already in
        // front stays in place, without push or pop events.
        const auto moved = order_.back() == key ? nullptr : removeSub(key, false);
        try {
            open->reopen(std::move(options), std::move(arguments));
        } catch (...) {
            // `reopen` can throw, as when `init` calls `require`; the screen must not vanish from
            // the tree for that.
            if (moved) addSub(key, moved);
            throw;
        }
        if (moved) addSub(key, moved);
        return open;
    }
    std::shared_ptr<Controller> sub;
    // One that was closing above to be kept is in `caches_` by now and is found here. It leaves
    // the cache before `reopen`, so it is dropped if that throws.
    if (const auto kept = caches_.find(key); kept != caches_.end()) {
        sub = std::move(kept->second);
        caches_.erase(kept);
        // What lay on it when it was closed doesn't come back.
        sub->popAllAndClean();
        sub->reopen(std::move(options), std::move(arguments));
    } else {
        sub = row.make ? row.make() : std::make_shared<Controller>();
        // Runs before `addSub`, so if it throws, nothing has been added. Without a preload,
        // `above()` is therefore still null in `viewDidLoad` and `init`.
        sub->open(row, std::move(options), std::move(arguments));
    }
    addSub(key, sub);
    if (controllerDidPush) controllerDidPush(*sub);
    return sub.get();
}

void Controller::addSub(const std::string& key, std::shared_ptr<Controller> sub) {
    // Set before the view adds the screen, so that `onEnter` finds both. This screen's own view
    // must be there by now, since the new one becomes its child.
    sub->super_ = this;
    sub->key_ = key;
    subs_[key] = sub;
    order_.push_back(key);
    view_->add(sub, sub->options_.zorder);
    ixo.evt->post(CONTROLLER_DID_PUSH, {*sub});
}

std::shared_ptr<Controller> Controller::removeSub(const std::string& key, bool destroy) {
    // The key must be that of an open screen. Its pointer is moved out of the map so that the
    // screen lives on for the event and the caller.
    const auto place = subs_.find(key);
    const std::shared_ptr<Controller> sub = std::move(place->second);
    subs_.erase(place);
    std::erase(order_, key);
    sub->super_ = nullptr;
    destroy ? sub->remove() : sub->detach();
    ixo.evt->post(CONTROLLER_DID_POP, {*sub});
    return sub;
}

Controller* Controller::subForPath(const std::string& key) const {
    const auto found = subs_.find(key);
    return found == subs_.end() ? nullptr : found->second.get();
}

int Controller::cacheCount() const {
    int count = int(caches_.size());
    // Kept screens may have kept ones of their own, so both maps are followed down: two here and
    // one on an open screen make 3.
    for (const auto& [key, sub] : subs_) count += sub->cacheCount();
    for (const auto& [key, kept] : caches_) count += kept->cacheCount();
    return count;
}

std::string Controller::debug(int depth) const {
    std::string text;
    const auto line = [&](const char* mark, const auto& entry, const std::string& more = {}) {
        text += std::string(4 * depth, ' ') + "[" + entry.second->name() + "] " + mark +
                entry.first + more + "\n" + entry.second->debug(depth + 1);
    };
    for (const auto& kept : caches_)
        line("[-] ", kept, " [rc] " + std::to_string(kept.second.use_count()));
    // Goes by `order_`, since `subs_` is sorted by key and not by opening.
    for (const std::string& key : order_) line("[+] ", *subs_.find(key));
    return text;
}

// ---- every day ---------------------------------------------------------------------------------

void Controller::scheduleTask(int hour, std::function<void()> call) {
    scheduleAfter(ixo.time->nowtime(), hour, std::move(call));
}

void Controller::scheduleAfter(LocalTime after, int hour, std::function<void()> call) {
    engine::CalendarTime next = TimeData::calendar(after);
    // An hour that has begun counts as past: for hour 5, 4:30 gives today at 5:00, while 5:00 and
    // 5:30 give tomorrow.
    if (next.hour >= hour) ++next.day;
    next.hour = hour;
    next.minute = next.second = 0;
    const LocalTime due = TimeData::at(next);
    // There is one task per hour: a second for the same hour replaces the first.
    stop(dailyTasks_[hour]);
    dailyTasks_[hour] =
        once(due.seconds - ixo.time->now(), [this, hour, call = std::move(call), due] {
            // Fights run faster than the clock: then it is too early.
            const bool early = ixo.time->now() < due.seconds - 1;
            if (!early) call();
            // After a call it counts from `due`, not from now: run at 4:59:59.5, within the second
            // allowed, it would otherwise find today's 5:00 again and call twice. When too early,
            // it waits for the rest of the time.
            scheduleAfter(early ? ixo.time->nowtime() : due, hour, call);
        });
}

}  // namespace game
