#pragma once

#include <optional>

#include "app/extension/mvc/Screen.h"
#include "app/model/HeroDetail.h"

/// The leader's screens.
namespace game::character {

struct FosterOptions {
    int index = 1;     ///< the tab, 1 to 5
    int close_tp = 0;  ///< 0: closing it goes back to the leader's panel; 1: it only closes
};
inline constexpr Screen<FosterOptions> FOSTER{"Foster"};

struct HeroPanelOptions {
    std::optional<HeroDetail> value;  ///< anybody's leader, only to look at
};
inline constexpr Screen<HeroPanelOptions> CHARACTER{"Character"};

struct AttriOptions {
    int64_t id = 1;         ///< of the character; 1 is the leader
    bool toBottom = false;  ///< it opens at the fates, which stand last
};
inline constexpr Screen<AttriOptions> CHARACTER_ATTRI{"CharacterAttri"};

}  // namespace game::character
