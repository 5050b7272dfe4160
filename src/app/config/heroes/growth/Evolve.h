#pragma once

#include <optional>
#include <vector>

#include "app/config/heroes/Units.h"
#include "app/config/table/Values.h"

namespace game {

/// What a quality step asks for besides its materials.
struct EvolveCondition {
    int lvl = 0;
    int change = 0;  ///< for the designers
    FIELDS(EvolveCondition, lvl, change)
};

enum class Grower { LEADER = 1, PET = 2 };

/// One step of quality, for the leader and for pets.
struct EvolveRow {
    static constexpr const char* TABLE = "Evolve";

    static constexpr int64_t keyOf(Grower who, Job job, int aptitude, int step) {
        return 620'000'000 + int(who) * 1'000'000 + int(job) * 100'000 + aptitude * 1000 + step;
    }

    int64_t ID = 0;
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
