#pragma once

#include "app/events/Channels.h"
#include "app/events/Event.h"

namespace pb {
class P2pBattleUpdateNotify;
class RoomUpdateNotify;
}  // namespace pb

/// News of the defence of the town with friends.
namespace game {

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
