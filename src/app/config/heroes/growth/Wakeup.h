#pragma once

#include <vector>

#include "app/config/heroes/Units.h"

namespace game {

/// What one level of a kind of awakening gives.
struct WakeupRow {
    static constexpr const char* TABLE = "Wakeup";

    int64_t ID = 0;
    game::Job Job = game::Job::GENERAL;
    int Qualifications = 0;
    int Type = 0;  ///< the kind, 1 to 4
    TextId Title;
    TextId String;
    std::vector<AttrAmount> Para;

    COLUMNS(WakeupRow, ID, Job, Qualifications, Type, Title, String, Para)
};

}  // namespace game
