#include "app/manager/triggers/ui/GuideLock.h"

#include <utility>

#include "app/Registry.h"
#include "app/manager/LayerManager.h"
#include "engine/base/Errors.h"

namespace game::triggers {

void GuideLock::hold(std::string_view tag) {
    if (!std::exchange(held_, true) || ixo.layers->uiLocks() == 0) ixo.layers->lockUI(tag);
    timers_.stopAll();
    timers_.perFrame([this] { held_ = held_ && ixo.layers->uiLocks() > 0; });
    runOutAfter(PATIENCE);
}

void GuideLock::hurry() { runOutAfter(HURRY); }

void GuideLock::runOutAfter(double seconds) {
    timers_.stop(runOut_);
    runOut_ = timers_.once(seconds, [this] {
        giveBack();
        engine::callBack(ranOut_);
    });
}

void GuideLock::giveBack() {
    if (held_ && ixo.layers->uiLocks() > 0) ixo.layers->unlockUI("guide");
    forget();
}

void GuideLock::open(std::string_view tag) {
    ixo.layers->unlockUI(tag, true, 0);
    forget();
}

void GuideLock::forget() {
    held_ = false;
    timers_.stopAll();
}

}  // namespace game::triggers
