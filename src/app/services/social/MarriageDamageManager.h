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
class MarriageDamageManager {
public:
    MarriageDamageManager();

    /// Asks for the life of the boss in the church that the player is in.
    void fetch(std::function<void(const BossAttr&)> done = {});
    /// Takes it from any other reply that tells it.
    void sync(const BossAttr& attr);
    /// Takes effect once the life is fetched; does nothing when enabled already.
    void enable();
    void disable() { enabled = false; }

    /// 0 while not enabled.
    double getPercent() const { return enabled ? BossAttr{curhp, maxhp}.percent() : 0; }

    bool enabled = false;
    int64_t curhp = 0;
    int64_t maxhp = 0;

private:
    void onNotify(const pb::WedBFightNotify& notify);

    ListenerSet listeners_;
};

}  // namespace game
