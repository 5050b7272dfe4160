#pragma once

#include "app/manager/triggers/core/TriggerEvent.h"
#include "app/manager/triggers/guides/GuideLock.h"
#include "app/manager/triggers/guides/UIChecker.h"

namespace game::triggers {

/// A guide while it runs: each step waits for its page, shows one thing, and may be reported to the
/// server. A strong guide keeps the screens locked between its steps.
class UITriggerEvent : public BaseTriggerEvent {
public:
    UITriggerEvent(TriggerEngine& manager, const EventRow& row);

    void onEventComplete() override;
    /// Takes the light layer off too.
    void stop(bool forGood = false) override;

    /// The page that it waits for is being pushed.
    void onPageOpens();
    /// The step has put the light layer on a page.
    void onShown() { hasLayer_ = true; }
    /// The step finds nothing to point at, or has lost it. A weak guide ends; a strong one tries
    /// again a few times first.
    void onTargetMissing();
    /// Gives the whole guide up; it counts as done.
    void submit();

    /// Held from the end of a step until the next one shows. Once it has run out the player is
    /// free, and the guide waits on.
    GuideLock lock{[this] { dismissLayer(); }};

private:
    UIChecker checker() const { return {manager, eventinfo()}; }
    bool checkSkip() override { return checker().checkSkip(); }
    bool checkStart() override;
    bool checkCondition() override;
    void start() override;

    void checkFollowLock();
    /// Another screen than the one it waits for is the player's own business.
    void checkDetour();
    /// A guide that would only close screens is over when they don't come.
    void checkRest(int64_t next);
    /// For a guide that only the client knows.
    void endLocally();
    void dismissLayer();
    /// Of the step's page, if that is open and the step waits for one.
    void setStatus(bool raised);

    const bool local_;
    const bool inBattle_;  ///< it was started by a battle, and ends with it
    bool hasLayer_ = false;
    std::string front_;  ///< the foremost screen while the lock is held
    int misses_ = 0;
    engine::TimerId retry_;  ///< it rests until then, after a miss
    engine::TimerId rest_;
    engine::TimerSet timers_;
};

}  // namespace game::triggers
