#pragma once

#include <functional>
#include <string_view>

#include "engine/scene/Timers.h"

namespace game::triggers {

/// The UI lock of a guide, while the game gets ready for the next step. What the guide waits for
/// may never come, after a refused request for one, so the lock runs out by itself.
class GuideLock {
public:
    static constexpr double PATIENCE = 6, HURRY = 1;

    /// `ranOut` comes even if somebody else has opened the lock meanwhile.
    explicit GuideLock(std::function<void()> ranOut = {}) : ranOut_(std::move(ranOut)) {}

    enum class State {
        FREE,
        HELD,
        RAN_OUT,     ///< the player has waited long enough, and isn't kept waiting any longer
        HELD_AFTER,  ///< once more, by the step that has come after all
    };
    /// FREE too when somebody else has opened the lock fully.
    State state() const { return state_; }
    /// One lock, however often it is called; its time begins anew.
    void hold(std::string_view tag);
    /// The player waits for something else from now on: that the lock has run out counts no more.
    void waitAnew();
    void giveBack();
    /// It runs out within a moment, unless it is held anew.
    void hurry();
    /// Opens the screens in the next frame, whoever has locked them: a story that waits for the
    /// guide holds a lock too.
    void open(std::string_view tag);

private:
    bool held() const { return state_ == State::HELD || state_ == State::HELD_AFTER; }
    State released() const;
    void release();
    void runOutAfter(double seconds);

    std::function<void()> ranOut_;
    State state_ = State::FREE;
    engine::TimerSet timers_;
    engine::TimerId runOut_;
};

}  // namespace game::triggers
