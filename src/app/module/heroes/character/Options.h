#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "app/config/heroes/growth/Growth.h"
#include "app/extension/mvc/Screen.h"
#include "app/model/heroes/HeroDetail.h"

/// The leader's screens.
namespace game::character {

struct FosterOptions {
    enum Return { TO_PANEL, NOWHERE };

    Growth tab = Growth::QUALITY;
    Return close_tp = TO_PANEL;  ///< what opens on leaving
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
/// What each attribute means.
inline constexpr Screen<> CHARACTER_ATTRI_DETAIL{"CharacterAttriDetail"};

struct FeedOptions {
    int64_t rid = LEADER;  ///< or one of the player's pets
};
inline constexpr Screen<FeedOptions> CHARACTER_FEED{"CharacterFeed"};

/// Lets the player choose among the leader and the pets.
struct SelectOptions {
    using Hero = CharacterRecord;
    std::function<bool(const Hero&)> validFunc = {};              ///< who is listed; else all
    std::function<bool(const Hero&, const Hero&)> sortFunc = {};  ///< else the leader stands first
    std::vector<int64_t> selects = {};                            ///< characters chosen at first
    int selectCount = 1;
    std::function<void(const std::vector<Hero>& chosen)> onSelect = {};
};
inline constexpr Screen<SelectOptions> CHARACTER_SELECT{"CharacterSelect"};

}  // namespace game::character
