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
class WBDamageManager : public SharedLife {
public:
    WBDamageManager();

    /// Asks for the boss's life.
    void fetch(std::function<void(const BossAttr&)> done);
    /// Enters the stream; does nothing, and doesn't call back, when entered already.
    void enable(std::function<void()> entered);
    void disable();

    std::deque<BossBlow> damages;  ///< the latest since the entry, the oldest first

private:
    void enter(std::function<void()> entered);
    void onNotify(const pb::WBFightNotify& notify);

    bool wanted_ = false;  ///< false again when the player leaves before the entry is through
    ListenerSet listeners_;
};

}  // namespace game
