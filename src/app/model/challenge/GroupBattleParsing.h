#pragma once

#include "app/model/challenge/GroupBattleData.h"

namespace pb {
class GroupBattleCounters;
class GroupBattleRoom;
class RoomInviteNotify;
}  // namespace pb

namespace game {

/// How somebody looks may come once only: it is taken from the room as known before.
GroupBattleRoom parseGroupBattleRoom(const pb::GroupBattleRoom& room,
                                     const GroupBattleRoom& known = {});
GroupBattleInvitation parseGroupBattleInvitation(const pb::RoomInviteNotify& notify);
GroupBattleData::Counters parseGroupBattleCounters(const pb::GroupBattleCounters& counters);

}  // namespace game
