#pragma once

#include "app/extension/mvc/Screen.h"
#include "app/model/challenge/GroupBattleData.h"

/// Battles of several players together.
namespace game::groupbattle {

struct GroupBattleOptions {
    int64_t levelId = 1;  ///< the place on the wheel to turn to, from 1
};
inline constexpr Screen<GroupBattleOptions> GROUP_BATTLE{"GroupBattle"};

struct StageOptions {
    int64_t levelId = 1;  ///< a row of Team_War
};
inline constexpr Screen<StageOptions> GROUP_BATTLE_STAGE{"GroupBattleStage"};

struct RoomOptions {
    GroupBattleRoom roomInfo;
};
inline constexpr Screen<RoomOptions> GROUP_BATTLE_ROOM{"GroupBattleRoom"};

struct InviteOptions {
    GroupBattleInvitation::Type type = GroupBattleInvitation::FRIEND;
    GroupBattleRoom roominfo;
};
inline constexpr Screen<InviteOptions> GROUP_BATTLE_INVITE{"GroupBattleInvite"};

inline constexpr Screen<> GROUP_BATTLE_INVITE_LIST{"GroupBattleInviteList"};

struct ResultOptions {
    bool win = false;
};
inline constexpr Screen<ResultOptions> GROUP_BATTLE_RESULT{"GroupBattleResult"};

}  // namespace game::groupbattle
