#pragma once

#include "app/config/table/Values.h"

namespace game {

/// One level of an experience curve. Levels count from 1 to 100, and again after a rebirth.
struct ExpRow {
    int LEVEL = 0;
    int64_t NEXT_LEVEL = 0;  ///< from this level to the next
    int64_t TOTAL = 0;       ///< from level 1 to the next
};

/// The leader's levels.
struct Player_ExpRow : ExpRow {
    static constexpr const char* TABLE = "Player_Exp";
    COLUMNS(Player_ExpRow, LEVEL, NEXT_LEVEL, TOTAL)
};

/// The leader's levels after a rebirth.
struct Zhuan_ExpRow : Player_ExpRow {
    static constexpr const char* TABLE = "Zhuan_Exp";
};

/// The levels of pets, a curve for each aptitude.
struct BaoBao_ExpRow : ExpRow {
    static constexpr const char* TABLE = "BaoBao_Exp";
    static constexpr int64_t FIRST_KEY = 140000000;

    int64_t ID = 0;  ///< FIRST_KEY + Qualifications × 10000 + LEVEL
    int Qualifications = 0;
    COLUMNS(BaoBao_ExpRow, ID, LEVEL, NEXT_LEVEL, Qualifications, TOTAL)
};

/// The levels of pets after a rebirth.
struct Zhuan_PetExpRow : BaoBao_ExpRow {
    static constexpr const char* TABLE = "Zhuan_PetExp";
    static constexpr int64_t FIRST_KEY = 900000000;
};

}  // namespace game
