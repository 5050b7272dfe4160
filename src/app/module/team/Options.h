#pragma once

#include <string>

#include "app/extension/mvc/Screen.h"
#include "app/manager/BattleSwitch.h"

/// The formation screens.
namespace game::team {

struct TeamOptions {
    BattleType type = {};
    BattleArgs args = {};
    std::string info = {};  ///< a hint in the place of the usual one
};
inline constexpr Screen<TeamOptions> TEAM{"Team"};

}  // namespace game::team
