#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "app/components/figures/GameObject.h"
#include "app/config/story/Event.h"
#include "app/manager/triggers/core/HeldLocks.h"

namespace game::triggers {

class TriggerEngine;

/// One chain of events while it runs. It waits until its row may start, runs the row's phases one
/// after the other, each until its behaviours are gone, and then does what its kind does next.
class BaseTriggerEvent : public GameObject, public std::enable_shared_from_this<BaseTriggerEvent> {
public:
    BaseTriggerEvent(TriggerEngine& manager, const EventRow& row, std::string name);
    ~BaseTriggerEvent() override;

    EventType type() const { return type_; }
    int64_t eventid() const override { return eventid_; }
    /// The current row; only while it is `inited`.
    const EventRow& eventinfo() const { return *row_; }

    /// It has a row, and wasn't stopped for good.
    bool inited() const { return state_ != State::DEAD; }
    bool isstarted() const { return state_ == State::RUNNING || iscompleted(); }
    /// It waits for the server's word, or to be removed.
    bool iscompleted() const { return state_ == State::COMPLETED; }
    bool isskiped() const { return skipped_; }  ///< unused

    /// Starts the READY behaviours of its row.
    void ready();
    void update(double seconds);
    /// Drops its behaviours and its locks. It then waits again, at its `Rollback` if it has one.
    virtual void stop(bool forGood = false);
    /// The row is over without having run.
    void skip();
    /// On to the row that follows; false on the last.
    bool next();
    /// The row is over.
    virtual void onEventComplete() = 0;

    HeldLocks locks;

protected:
    virtual bool checkSkip() { return false; }
    virtual bool checkStart() = 0;
    virtual bool checkCondition() { return true; }
    virtual void start();

    /// From now on it rests, until it is removed, moved on, stopped or resumed.
    void setCompleted() { state_ = State::COMPLETED; }
    /// Goes on with the phase that it was in.
    void resume();
    /// Waits at another row; without such a row it is dead.
    void arm(int64_t id);
    void print(const std::string& what) const;

    TriggerEngine& manager;

private:
    enum class State { DEAD, ARMED, RUNNING, COMPLETED };
    enum class Phase { READY, INIT, CONTENT, END };

    void enter(Phase phase);

    const std::string name_;
    const EventType type_;
    int64_t eventid_;
    const EventRow* row_;
    State state_ = State::ARMED;
    Phase phase_ = Phase::READY;
    bool skipped_ = false;
};

}  // namespace game::triggers
