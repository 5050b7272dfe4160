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

    /// False too when somebody else has opened the lock fully.
    bool held() const { return held_; }
    /// One lock, however often it is called; its time begins anew.
    void hold(std::string_view tag);
    void giveBack();
    /// It runs out within a moment, unless it is held anew.
    void hurry();
    /// Opens the screens in the next frame, whoever has locked them: a story that waits for the
    /// guide holds a lock too.
    void open(std::string_view tag);

private:
    void forget();
    void runOutAfter(double seconds);

    std::function<void()> ranOut_;
    bool held_ = false;
    engine::TimerSet timers_;
    engine::TimerId runOut_;
};

}  // namespace game::triggers
