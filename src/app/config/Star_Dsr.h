#pragma once

#include <vector>

#include "app/config/Values.h"

namespace game {

/// What each of the seven stars brings a character, in words.
struct Star_DsrRow {
    static constexpr const char* TABLE = "Star_Dsr";

    int64_t C_ID = 0;
    std::vector<TextId> Star_Dsr;
    std::vector<TextId> Inner_Dsr;  ///< told when a star is touched

    template <class Columns>
    static void columns(Columns& c) {
        using R = Star_DsrRow;
        c("C_ID", &R::C_ID);
        c("Star_Dsr", &R::Star_Dsr);
        c("Inner_Dsr", &R::Inner_Dsr);
    }
};

}  // namespace game
