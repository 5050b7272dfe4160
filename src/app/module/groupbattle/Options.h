#pragma once

#include "app/extension/mvc/Screen.h"
#include "app/model/GroupBattleData.h"

/// Battles of several players together.
namespace game::groupbattle {

struct GroupBattleOptions {
    int64_t levelId = 0;  ///< the row of Team_War to turn to; 0 leaves it to the screen
};
inline constexpr Screen<GroupBattleOptions> GROUP_BATTLE{"GroupBattle"};

struct RoomOptions {
    GroupBattleRoom roomInfo;
};
inline constexpr Screen<RoomOptions> GROUP_BATTLE_ROOM{"GroupBattleRoom"};

inline constexpr Screen<> GROUP_BATTLE_INVITE_LIST{"GroupBattleInviteList"};

struct ResultOptions {
    bool win = false;
};
inline constexpr Screen<ResultOptions> GROUP_BATTLE_RESULT{"GroupBattleResult"};

}  // namespace game::groupbattle
