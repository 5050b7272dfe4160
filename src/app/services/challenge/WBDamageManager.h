#pragma once

#include <cstdint>
#include <deque>
#include <functional>

#include "app/events/EventManager.h"
#include "app/model/challenge/BossFight.h"

namespace pb {
class WBFightNotify;
}

namespace game {

/// The life of the world boss, whom all players fight together (`ixo.wbdmg`). While the player is
/// entered in the stream, the server pushes every blow.
class WBDamageManager {
public:
    WBDamageManager();

    /// Asks for the boss's life.
    void fetch(std::function<void(const BossAttr&)> done);
    /// Takes it from any other reply that tells it.
    void sync(const BossAttr& attr);
    /// Enters the stream; does nothing, and doesn't call back, when entered already.
    void enable(std::function<void()> entered);
    void disable();

    /// 0 while not entered.
    double getPercent() const { return enabled ? BossAttr{curhp, maxhp}.percent() : 0; }

    bool enabled = false;
    int64_t curhp = 0;
    int64_t maxhp = 0;
    std::deque<BossBlow> damages;  ///< the latest since the entry, the oldest first

private:
    void enter(std::function<void()> entered);
    void onNotify(const pb::WBFightNotify& notify);

    bool wanted_ = false;  ///< false again when the player leaves before the entry is through
    ListenerSet listeners_;
};

}  // namespace game
