#pragma once

#include <cstdint>
#include <optional>

namespace game::battle {

/// A change of the life that a unit shows. Hits are shown late and so out of order: a change is
/// never applied against its own direction.
struct HpChange {
    double delta = 0;
    std::optional<double> absolute = {};  ///< the life afterwards, as the fight has it
    int64_t skill_id = 0;
    bool keepAlive = false;  ///< it doesn't die at 0
    bool relative = false;   ///< `delta` counts, although there is an `absolute`
    bool force = false;      ///< `absolute` counts in any direction

    /// The life that shows afterwards; nothing when a later change has overtaken this one.
    std::optional<double> appliedTo(double shown) const;
};

}  // namespace game::battle
