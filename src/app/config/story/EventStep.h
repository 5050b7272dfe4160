#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "app/config/table/CellValue.h"

namespace game {

/// One behaviour that a phase asks for.
struct StepCall {
    std::string_view keyword;
    std::string params;  ///< JSON, without `delay` and `tag`
    double delay = 0;
    std::string tag = {};
    bool checked = false;  ///< a name that its behaviour doesn't know is a fault, else it is unread

    CellValue value() const { return CellValue(params); }
    /// One named value of a record; null when there is none.
    CellValue field(std::string_view name) const;
    /// The same call without a named value.
    StepCall without(std::string_view name) const;
};

/// One phase of an event, as the script writes it: `{"lockmove": true, "smile": {"npc": [0, 7],
/// "smile": [18, 3]}}`. A record of nothing but lists stands for one behaviour per position, as
/// many as the longest list has.
struct EventStep {
    EventStep() = default;
    /// Throws for what is no JSON record.
    explicit EventStep(std::string_view json);

    std::vector<StepCall> calls;       ///< in the order in which they start
    std::optional<double> masterx;     ///< where the town puts the leader
    std::vector<std::string> ignored;  ///< keys that mean nothing

    /// The first call of a keyword, or null.
    const StepCall* find(std::string_view keyword) const;
};

}  // namespace game
