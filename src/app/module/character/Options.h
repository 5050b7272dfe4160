#pragma once

#include <optional>

#include "app/extension/mvc/Screen.h"
#include "app/model/CharacterRecord.h"

/// The leader's screens.
namespace game::character {

struct HeroPanelOptions {
    std::optional<HeroRecord> value;  ///< another player's leader, only to look at
};
inline constexpr Screen<HeroPanelOptions> CHARACTER{"Character"};

}  // namespace game::character
