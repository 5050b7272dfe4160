#pragma once

#include <vector>

#include "app/events/EventManager.h"
#include "app/services/town/MainService.h"
#include "engine/scene/Timers.h"

namespace pb {
class P2pBattleUpdateNotify;
}

namespace game {

/// Calls the player to the group battle once a day (`ixo.gbs`), and keeps the pushes of his room
/// and fight that come while their screens are still loading.
class GroupBattleService {
public:
    GroupBattleService();
    ~GroupBattleService();

    static bool isOpen();
    /// The player is in town, and neither a story nor a guide has the word.
    static bool isAllowNotify();
    /// Closes all screens and reloads the town, over which this one opens.
    static void goTo(WaitOpen screen);

    /// The fight's pushes from its first on; no more are kept afterwards.
    std::vector<pb::P2pBattleUpdateNotify> takeStream();

private:
    static void checkAndShowNotify();

    std::vector<pb::P2pBattleUpdateNotify> stream_;
    engine::TimerSet timers_;
    ListenerSet listeners_;
};

}  // namespace game
