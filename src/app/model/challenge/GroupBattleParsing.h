#pragma once

#include "app/model/challenge/GroupBattleData.h"

namespace pb {
class GroupBattleCounters;
class GroupBattleRoom;
class RoomInviteNotify;
}  // namespace pb

namespace game {

/// How somebody looks may come once only: it is taken from the room as known before.
GroupBattleRoom parseGroupBattleRoom(const pb::GroupBattleRoom& message,
                                     const GroupBattleRoom& known = {});
GroupBattleInvitation parseGroupBattleInvitation(const pb::RoomInviteNotify& message);
GroupBattleData::Counters parseGroupBattleCounters(const pb::GroupBattleCounters& message);

}  // namespace game
