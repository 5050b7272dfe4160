#pragma once

#include <cstdint>

#include "app/events/Event.h"

/// News of stories and guides.
namespace game {

struct GuideFinished {
    int64_t guide_id = 0;  ///< unused
};
inline constexpr Event<GuideFinished> ON_GUIDE_FINISHED{"on.guide.finished"};
/// A guide was paused or dropped: its highlight has to leave the screen.
inline constexpr Event<> GUIDE_DISMISSED{"guide.dismissed"};

}  // namespace game
