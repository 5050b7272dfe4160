#pragma once

#include "app/events/Event.h"

/// News for the town.
namespace game {

/// Other pets follow the leader.
inline constexpr Event<> MAIN_CHANGE_FOLLOW_PETS{"main.change.follow.pets"};

/// The menu's buttons have come or gone, and a guide's hand that points at them has to follow.
struct WeakGuide {
    bool enable = true;
};
inline constexpr Event<WeakGuide> WEAK_GUIDE_ENABLE{"weak.guide.enable"};

}  // namespace game
