/*
 * Keeps a count of the locks held by one owner and passes each change on to the shared layer
 * manager. Others may unlock there too, so giving back first trims the count to what the layers
 * still report.
 */
#include "app/manager/triggers/core/HeldLocks.h"

#include <algorithm>
#include <utility>

#include "app/Registry.h"
#include "app/manager/LayerManager.h"

namespace game::triggers {

void HeldLocks::lock(Kind kind, std::string_view tag) {
    ++held_[kind];
    kind == UI ? ixo.layers->lockUI(tag) : ixo.layers->lockScreen(tag);
}

void HeldLocks::unlock(Kind kind, std::string_view tag, bool fully) {
    held_[kind] = fully ? 0 : std::max(0, held_[kind] - 1);
    kind == UI ? ixo.layers->unlockUI(tag, fully) : ixo.layers->unlockScreen(tag, fully);
}

void HeldLocks::holdUI() {
    // With no lock in the layers, a count left here is stale and restarts at 0.
    if (ixo.layers->uiLocks() == 0) {
        held_[UI] = 0;
        lock(UI, owner_);
    } else {
        held_[UI] = std::max(held_[UI], 1);
    }
}

void HeldLocks::giveBack(Kind kind) {
    const int there = kind == UI ? ixo.layers->uiLocks() : ixo.layers->screenLocks();
    // Having 3 on record while the layers report 1 leads to one unlock.
    held_[kind] = std::min(held_[kind], there);
    while (held_[kind] > 0) unlock(kind, owner_);
}

void HeldLocks::giveBack() {
    giveBack(UI);
    giveBack(SCREEN);
}

HeldLocks::Suspension HeldLocks::suspendUI(std::string_view tag) {
    // A second waiter shares the first one's depth; it would otherwise record the opened UI as
    // depth 0.
    if (Suspension running = suspended_.lock()) return running;
    const int there = ixo.layers->uiLocks();
    // A lock that is on its way out must not come back.
    const auto kept =
        std::make_shared<const int>(ixo.layers->unlockingUI() ? std::min(held_[UI], there) : there);
    if (there) unlock(UI, tag, true);
    suspended_ = kept;
    return kept;
}

void HeldLocks::resumeUI(Suspension suspension, std::string_view tag) {
    // The count includes this parameter, so the last holder must move its copy in.
    if (suspension.use_count() != 1 || *suspension == 0) return;
    held_[UI] = *suspension;
    ixo.layers->lockUI(tag, *suspension);
}

}  // namespace game::triggers
