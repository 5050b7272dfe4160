#pragma once

#include <cstdint>
#include <functional>

#include "app/events/EventManager.h"
#include "app/model/challenge/BossFight.h"

namespace pb {
class WedBFightNotify;
}

namespace game {

/// The life of the boss of a wedding, whom its guests fight together (`ixo.mddmg`). It follows
/// fetches and pushes whether it is enabled or not.
class MarriageDamageManager : public SharedLife {
public:
    MarriageDamageManager();

    /// Asks for the life of the boss in the church that the player is in.
    void fetch(std::function<void(const BossAttr&)> done = {});
    /// Takes effect once the life is fetched; does nothing when enabled already.
    void enable();
    void disable() { enabled = false; }

private:
    void onNotify(const pb::WedBFightNotify& notify);

    ListenerSet listeners_;
};

}  // namespace game
