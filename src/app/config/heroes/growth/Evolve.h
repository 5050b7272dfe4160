#pragma once

#include <optional>
#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// What a quality step asks for besides its materials.
struct EvolveCondition {
    int lvl = 0;
    int change = 0;  ///< for the designers
    FIELDS(EvolveCondition, lvl, change)
};

/// One step of quality, for the leader and for pets.
struct EvolveRow {
    static constexpr const char* TABLE = "Evolve";

    int64_t ID = 0;  ///< 620000000 + kind × 1000000 + job × 100000 + aptitude × 1000 + step
    std::vector<ItemCount> Material;  ///< coins first
    std::optional<EvolveCondition> Con;

    // The parts of the key.
    int Type = 0;
    int Job = 0;
    int Quality = 0;
    int Ping = 0;  ///< unused

    int Grow = 0;
    COLUMNS(EvolveRow, ID, Material, Con, Type, Job, Quality, Ping, Grow)
};

}  // namespace game
