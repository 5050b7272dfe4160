/*
 * Holds one UI lock for a guide step and gives it back when a countdown ends. Holding starts the
 * countdown and a per-frame check in one timer set; releasing stops both. A lock taken from FREE
 * falls back to FREE, one taken after RAN_OUT to RAN_OUT.
 */
#include "app/manager/triggers/guides/GuideLock.h"

#include "app/Registry.h"
#include "app/manager/LayerManager.h"
#include "engine/base/Errors.h"

namespace game::triggers {

void GuideLock::hold(std::string_view tag) {
    if (!held() || ixo.layers->uiLocks() == 0) ixo.layers->lockUI(tag);
    if (!held()) state_ = state_ == State::FREE ? State::HELD : State::HELD_AFTER;
    timers_.stopAll();
    timers_.perFrame([this] {
        // Only the state changes here; the countdown keeps running, so `ranOut_` is still called.
        if (ixo.layers->uiLocks() == 0) state_ = released();
    });
    runOutAfter(PATIENCE);
}

void GuideLock::waitAnew() {
    if (state_ == State::RAN_OUT) state_ = State::FREE;
    if (state_ == State::HELD_AFTER) state_ = State::HELD;
}

void GuideLock::hurry() { runOutAfter(HURRY); }

void GuideLock::runOutAfter(double seconds) {
    timers_.stop(runOut_);
    runOut_ = timers_.once(seconds, [this] {
        giveBack();
        // Set after giveBack(), which unlocks only while the state still counts as held and then
        // overwrites it.
        state_ = State::RAN_OUT;
        engine::callBack(ranOut_);
    });
}

void GuideLock::giveBack() {
    if (held() && ixo.layers->uiLocks() > 0) ixo.layers->unlockUI("guide");
    release();
}

void GuideLock::open(std::string_view tag) {
    ixo.layers->unlockUI(tag, true, 0);
    release();
}

GuideLock::State GuideLock::released() const {
    if (!held()) return state_;
    return state_ == State::HELD ? State::FREE : State::RAN_OUT;
}

void GuideLock::release() {
    state_ = released();
    timers_.stopAll();
}

}  // namespace game::triggers
