/*
 * Locks the UI for a guide and watches the lock each frame, until it is given back, opened by
 * anyone, or out of time, when `ranOut_` is called.
 */
#include "app/manager/triggers/ui/GuideLock.h"

#include <utility>

#include "app/Registry.h"
#include "app/manager/LayerManager.h"
#include "engine/base/Errors.h"

namespace game::triggers {

void GuideLock::hold(std::string_view tag) {
    const bool held = std::exchange(state_, State::HELD) == State::HELD;
    // Repeated calls share one lock. If the count has fallen to 0 meanwhile, that lock is gone too
    // and is taken anew.
    if (!held || ixo.layers->uiLocks() == 0) ixo.layers->lockUI(tag);
    timers_.stopAll();
    timers_.perFrame([this] {
        if (ixo.layers->uiLocks() == 0) state_ = State::FREE;
    });
    runOutAfter(PATIENCE);
}

void GuideLock::hurry() { runOutAfter(HURRY); }

void GuideLock::runOutAfter(double seconds) {
    timers_.stop(runOut_);
    runOut_ = timers_.once(seconds, [this] {
        giveBack();
        state_ = State::RAN_OUT;
        engine::callBack(ranOut_);
    });
}

void GuideLock::giveBack() {
    if (state_ == State::HELD && ixo.layers->uiLocks() > 0) ixo.layers->unlockUI("guide");
    release();
}

void GuideLock::open(std::string_view tag) {
    ixo.layers->unlockUI(tag, true, 0);
    release();
}

void GuideLock::release() {
    state_ = State::FREE;
    timers_.stopAll();
}

}  // namespace game::triggers
