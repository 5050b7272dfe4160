#pragma once

#include <cstdint>

#include "app/config/table/Columns.h"

namespace game {

/// A guide that the server hands out. The client reads only `Next`.
struct GuideRow {
    static constexpr const char* TABLE = "Guide";
    /// A stage that is won, or a story that is over; 0 for what doesn't matter.
    struct Milestone {
        int64_t stage = 0;
        int64_t event = 0;
        FIELDS(Milestone, stage, event)
        explicit operator bool() const { return stage || event; }
    };

    int64_t ID = 0;
    bool Force = false;  ///< its script is not weak
    int64_t Next = 0;    ///< follows at once; the screens stay locked between the two
    int64_t Pre = 0;
    int Type = 0;
    int Version = 0;      ///< unused
    Milestone Condition;  ///< the local server hands it out then
    Milestone Server;     ///< but no longer once this is reached
    COLUMNS(GuideRow, ID, Force, Next, Pre, Type, Version, Condition, Server)
};

}  // namespace game
