#pragma once

#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// What each of the seven stars brings a character, in words.
struct Star_DsrRow {
    static constexpr const char* TABLE = "Star_Dsr";

    int64_t C_ID = 0;
    std::vector<TextId> Star_Dsr;
    std::vector<TextId> Inner_Dsr;  ///< told when a star is touched

    COLUMNS(Star_DsrRow, C_ID, Star_Dsr, Inner_Dsr)
};

}  // namespace game
