/*
 * Runs a chain of events as a state machine: a row waits as ARMED, runs INIT, CONTENT and END, and
 * is then handed to onEventComplete. update makes one move per call, and a phase lasts until its
 * behaviours are gone, so even a phase without any takes an update of its own. After construction
 * the current row changes only in arm, which next and stop both go through.
 */
#include "app/manager/triggers/core/TriggerEvent.h"

#include "app/manager/triggers/core/BehaviorFactory.h"
#include "app/manager/triggers/core/TriggerEngine.h"
#include "engine/base/Errors.h"
#include "engine/base/Log.h"

namespace game::triggers {

// Members are initialised in the order of their declaration, so locks copies the name before name_
// moves it away.
BaseTriggerEvent::BaseTriggerEvent(TriggerEngine& manager, const EventRow& row, std::string name)
    : locks(name),
      manager(manager),
      name_(std::move(name)),
      type_(row.Type),
      eventid_(row.ID),
      row_(&row) {}

BaseTriggerEvent::~BaseTriggerEvent() { removeAllBehaviors(); }

void BaseTriggerEvent::print(const std::string& what) const {
    engine::logInfo("TRIGGER===" + name_, what + std::to_string(eventid_));
}

void BaseTriggerEvent::ready() {
    if (!inited()) return;
    if (!row_->READY.calls.empty()) print("ready==>");
    enter(Phase::READY);
}

void BaseTriggerEvent::update(double seconds) {
    if (state_ == State::ARMED) {
        if (checkSkip())
            skip();
        else if (checkStart() && checkCondition())
            start();
    } else if (state_ == State::RUNNING) {
        if (getBehaviorCount() > 0)
            updateBehaviors(seconds);
        else if (phase_ == Phase::END)
            onEventComplete();
        else
            enter(Phase(int(phase_) + 1));
    }
}

void BaseTriggerEvent::start() {
    print("start===>");
    removeAllBehaviors();
    state_ = State::RUNNING;
    enter(Phase::INIT);
}

/// A behaviour that fails is left out, so that the story goes on.
void BaseTriggerEvent::enter(Phase phase) {
    phase_ = phase;
    // Indexed by Phase, so the order here must be that of the enum.
    const EventStep* const steps[] = {&row_->READY, &row_->Init, &row_->CONTENT, &row_->END};
    // Adding a behaviour can stop this event or move it on. The state and row are captured on
    // entry, and once either differs the rest of the phase is dropped.
    const auto stillHere = [this, state = state_, row = row_] {
        return state_ == state && row_ == row;
    };
    for (MadeBehavior& made : BehaviorFactory::parse(manager, *steps[int(phase)])) {
        if (!stillHere()) break;
        engine::guarded([&] { addBehavior(std::move(made.behavior), std::move(made.options)); });
    }
    if (!inited()) removeAllBehaviors();  // one of them has ended the town or the battle
}

void BaseTriggerEvent::stop(bool forGood) {
    // Being DEAD first makes the check below return before anything is armed again.
    if (forGood) state_ = State::DEAD;
    removeAllBehaviors();
    locks.giveBack();
    if (!inited()) return;
    const bool rollsBack = manager.configure.getEvent(row_->Rollback);
    arm(rollsBack ? row_->Rollback : eventid_);
    if (rollsBack) print("rollback=>");
}

void BaseTriggerEvent::skip() {
    skipped_ = true;
    setCompleted();
    onEventComplete();
}

bool BaseTriggerEvent::next() {
    if (!inited() || !row_->Follow) return false;
    print("local completed ");
    arm(row_->Follow);
    ready();
    return true;
}

void BaseTriggerEvent::resume() {
    // Still in READY means that it never started, so it waits again. Otherwise it runs on, and in
    // END without behaviours the next update calls onEventComplete once more.
    if (iscompleted()) state_ = phase_ == Phase::READY ? State::ARMED : State::RUNNING;
}

void BaseTriggerEvent::arm(int64_t id) {
    eventid_ = id;
    row_ = manager.configure.getEvent(id);
    state_ = row_ ? State::ARMED : State::DEAD;
    phase_ = Phase::READY;
    skipped_ = false;
    if (!row_) locks.giveBack();
}

}  // namespace game::triggers
