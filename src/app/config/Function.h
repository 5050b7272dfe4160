#pragma once

#include <optional>

#include "app/config/table/Values.h"

namespace game {

/// A story event, the level of a pet, or the leader's level: all that are named must be reached.
struct UnlockCondition {
    struct Pet {
        int64_t id = 0;
        int lvl = 0;
        FIELDS(Pet, id, lvl)
    };
    struct Role {
        int lvl = 0;
        FIELDS(Role, lvl)
    };
    int64_t event = 0;
    std::optional<Pet> pet;
    std::optional<Role> role;
    FIELDS(UnlockCondition, event, pet, role)
};

/// A feature of the game that opens for the player at some point.
struct FunctionRow {
    static constexpr const char* TABLE = "Function";
    int64_t ID = 0;
    std::string CN_NAME;  ///< what it is called, as it stands
    bool Hide = false;    ///< announced at the leader's level-up that opens it
    TextId Lock_Tip;
    std::optional<UnlockCondition> Condition;  ///< none: always open
    COLUMNS(FunctionRow, ID, CN_NAME, Hide, Lock_Tip, Condition)
};

}  // namespace game
