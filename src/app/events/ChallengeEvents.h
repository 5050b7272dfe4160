#pragma once

#include "app/events/Channels.h"
#include "app/events/Event.h"

/// News of the world boss and of the tower's screens.
namespace game {

struct BossBlow;

struct BossStruck {
    const BossBlow& blow;
};
inline constexpr Event<BossStruck> WORLDBOSS_DAMAGE{"worldboss.damage", channel::WORLDBOSS};
inline constexpr Event<> WORLDBOSS_DEAD{"worldboss.dead", channel::WORLDBOSS};

/// The player is done with a floor's buffs or its chest.
inline constexpr Event<> TOWER_DIALOG_CLOSED{"tower.dialog.closed", channel::TOWER};

}  // namespace game
