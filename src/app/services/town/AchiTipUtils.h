#pragma once

#include <deque>
#include <memory>

#include "app/events/EventManager.h"
#include "engine/scene/Timers.h"

namespace game {

class AchiShow;

/// What waits until the player stands in town with nothing else to look at (`ixo.achiutils`): the
/// banners of new achievements, and the sound of new mail.
class AchiTipUtils {
public:
    AchiTipUtils();

    /// Takes up the banners that the role hasn't seen yet; runs at each login.
    void restart();
    /// Queues a banner, once the hall is open; runs on ACHIEVEMENT_COMPLETED.
    void add(int64_t achievement);

private:
    void update();
    void showAchi();
    void store() const;

    std::deque<int64_t> cache_;
    std::weak_ptr<AchiShow> achishow_;  ///< goes with the town
    engine::TimerSet timers_;
    ListenerSet listeners_;
};

}  // namespace game
