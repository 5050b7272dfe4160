#include "engine/scene/Director.h"

#include <chrono>
#include <thread>

#include "engine/audio/Audio.h"
#include "engine/base/BackgroundWork.h"
#include "engine/base/Errors.h"
#include "engine/scene/ScreenSize.h"
#include "engine/scene/Touches.h"

namespace engine {

namespace {

/// The overlay belongs to whatever scene runs, so it enters once and stays.
NodePtr makeOverlay() {
    NodePtr overlay = std::make_shared<Node>();
    overlay->setName("overlay");
    overlay->enterScene();
    return overlay;
}

}  // namespace

Director& director() {
    // Never destroyed: nodes and timers may still ask for it while the process ends.
    static Director* const one = new Director;
    return *one;
}

Director::Director() = default;

Node& Director::overlay() {
    if (!overlay_) overlay_ = makeOverlay();
    return *overlay_;
}

void Director::fitScreen(int windowWidth, int windowHeight) {
    screen_ = screenFor(windowWidth, windowHeight);
}

void Director::replaceScene(const NodePtr& root, std::string name) {
    const NodePtr old = std::exchange(scene_, root);
    sceneName_ = std::move(name);
    timeScale_ = 1;
    sceneShown_ = true;
    if (old) {
        old->leaveScene();
        keepForFrame(old);
    }
    if (root && scene_ == root) root->enterScene();
    // The game ends: what its nodes need for going may not be there at the end of a frame.
    while (!root && !kept_.empty()) std::exchange(kept_, {});  // one that goes may remove others
}

void Director::frame() {
    const double began = realNow();
    ++frame_;
    const auto due = takeDeliveries();
    if (pollEvents) guarded(pollEvents);
    runPolls(due);
    timers::advanceReal();
    // Each step reads the scale afresh: a callback may just have changed it.
    actions::advance(FRAME * timeScale_);
    Node::advanceAnimated(FRAME * timeScale_);
    timers::advance(FRAME * timeScale_);
    touches::checkReceivers();
    std::exchange(kept_, {});
    if (drawFrame) guarded(drawFrame);
    frameSeconds_ = realNow() - began;
}

void Director::run(bool paced) {
    using Clock = std::chrono::steady_clock;
    const auto slot =
        std::chrono::duration_cast<Clock::duration>(std::chrono::duration<double>(FRAME));
    quitting_ = false;
    auto next = Clock::now();
    while (!quitting_) {
        frame();
        if (!paced) continue;
        // A slow frame slows the game; it is never made up by hurrying.
        next = std::max(next + slot, Clock::now());
        std::this_thread::sleep_until(next);
    }
}

void Director::step(int frames) {
    controlRealClock(true);
    for (int i = 0; i < frames; ++i) {
        advanceRealClock(FRAME);
        frame();
    }
}

bool Director::stepUntil(const std::function<bool()>& condition, int frames) {
    for (int i = 0; i < frames && !condition(); ++i) step();
    return condition();
}

void Director::setActive(bool active) {
    audio::setActive(active);
    if (!active) touches::cancelAll();
}

void Director::reset() {
    replaceScene(nullptr);
    if (overlay_) overlay_->leaveScene();
    overlay_ = nullptr;
    touches::cancelAll();
    abandonBackground();
    timers::stopAll();
    while (!kept_.empty()) std::exchange(kept_, {});
    quitting_ = false;
}

}  // namespace engine
