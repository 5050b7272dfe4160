#pragma once

#include <functional>

namespace pb {
class LeaderLevelUpNotify;
}

namespace game {

/// Handlers of the server's pushes: they update the player's records and post events.
/// What belongs to one service alone (chat, friends, the competition) is handled by
/// that service.
class CenterPushes {
public:
    CenterPushes();

    /// The leader has reached a level. A fight keeps this back with a hook until its result is on
    /// screen, then hands it in by itself.
    void onLeaderLevelUpNotify(const pb::LeaderLevelUpNotify& notify);
    using LevelUpHook = std::function<void(const pb::LeaderLevelUpNotify&)>;
    void setLevelupHook(LevelUpHook hook) { levelUpHook_ = std::move(hook); }

private:
    LevelUpHook levelUpHook_;
};

}  // namespace game
