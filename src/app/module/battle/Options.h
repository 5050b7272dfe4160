#pragma once

#include <cstdint>
#include <functional>

#include "app/config/BattleType.h"
#include "app/extension/mvc/Screen.h"
#include "app/manager/BattleSwitch.h"

/// The battle scene and its results.
namespace game::battle {

struct BattleOptions {
    int64_t chapter = 0;  ///< the stage
    BattleType type = {};
    BattleArgsPtr args = {};
    std::optional<std::vector<DropCell>> drop = {};  ///< without it no monster leaves anything
};
inline constexpr Screen<BattleOptions> BATTLE{"Battle"};

struct BattleLevelUpOptions {
    int prevLv = 0;  ///< levels count on through rebirths
    int curLv = 0;
    int tp = 0;  ///< stamina that came with it, 0 for none
    std::function<void()> onClose;
};
inline constexpr Screen<BattleLevelUpOptions> BATTLE_LEVEL_UP{"BattleLevelUp"};

}  // namespace game::battle
