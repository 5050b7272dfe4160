#pragma once

#include <functional>

#include "app/components/figures/GameObject.h"
#include "app/manager/triggers/core/BehaviorFactory.h"
#include "app/manager/triggers/core/CallbackGuard.h"
#include "app/manager/triggers/core/TriggerEngine.h"
#include "app/manager/triggers/core/TriggerEvent.h"

namespace game::triggers {

/// What a keyword of a script does, with the struct that its value is read into:
///
///     class WaitBehavior : public TriggerBehavior<double> {
///         void start() override { timers().once(params(), completion()); }
///     };
///     const Keywords flow{keyword<WaitBehavior>("wait")};
///
/// Its phase goes on when it has completed, so it must, whatever is missing.
template <class P = Unread>
class TriggerBehavior : public BehaviorWith<P> {
protected:
    /// The event that runs it; not for a behaviour that is attached to a figure.
    BaseTriggerEvent& event() const { return this->template gameObject<BaseTriggerEvent>(); }

    /// For whatever calls back later: the behaviour may be gone by then.
    template <class Call>
    auto whileAlive(Call call) const {
        return lifetime_.guard(std::move(call));
    }
    std::function<void()> completion() {
        return whileAlive([this] { this->setCompleted(); });
    }
    /// Completes when a node that it waits on leaves the scene.
    void completeWithout(engine::Node& node) { node.onLeft(completion()); }

    TriggerEngine& manager = TriggerEngine::running();

private:
    CallbackGuard lifetime_;
};

/// One that does all its work when it starts.
template <class P = Unread>
class InstantBehavior : public TriggerBehavior<P> {
    virtual void act() = 0;
    void start() final {
        this->setCompleted();
        act();
    }
};

/// A behaviour that waits for the player at an NPC is this too, so that `go` can find it by its
/// tag.
class GoTarget {
public:
    virtual ~GoTarget() = default;
    struct Go {
        int64_t npc = 0;
        std::function<void()> doGO;  ///< as a tap on the NPC
    };
    virtual Go getGO() = 0;
};

}  // namespace game::triggers
