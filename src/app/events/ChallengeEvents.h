#pragma once

#include "app/events/Channels.h"
#include "app/events/Event.h"

namespace pb {
class P2pBattleUpdateNotify;
class RoomUpdateNotify;
}  // namespace pb

/// News of the challenges: tower, world boss, hunt, cat gates and group battle.
namespace game {

// ---- World boss, tower and hunt

struct BossBlow;

struct BossStruck {
    const BossBlow& blow;
};
inline constexpr Event<BossStruck> WORLDBOSS_DAMAGE{"worldboss.damage", channel::WORLDBOSS};
inline constexpr Event<> WORLDBOSS_DEAD{"worldboss.dead", channel::WORLDBOSS};

/// The player is done with a floor's buffs or its chest.
inline constexpr Event<> TOWER_DIALOG_CLOSED{"tower.dialog.closed", channel::TOWER};

inline constexpr Event<> TOWER_UPDATE_XINLEISHI{"tower.xinleishi.update", channel::TOWER};
/// A level of the hunt is won.
inline constexpr Event<> HUNTING_UPLEVEL{"hunting.uplevel", channel::GLOBAL};

// ---- Cat gates

/// The record of the cat gates and the lab has changed.
inline constexpr Event<> EDEN_SYNCED{"eden.synced"};

// ---- The defence of the town with friends

/// Somebody comes, goes or says something.
struct RoomUpdate {
    const pb::RoomUpdateNotify& notify;
};
inline constexpr Event<RoomUpdate> UPDATE_GROUPBATTLE{"update.groupbattle", channel::GLOBAL};

inline constexpr Event<> GROUPBATTLE_INVITE_LIST_CHANGE{"groupbattle.invite.list.change",
                                                        channel::GLOBAL};

/// The next moment of the fight.
struct GroupBattleMoment {
    const pb::P2pBattleUpdateNotify& notify;
};
inline constexpr Event<GroupBattleMoment> BATTLE_FORMTEAM_EVENT{"battle_formteam_event",
                                                                channel::BATTLE};

}  // namespace game
