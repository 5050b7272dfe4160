#pragma once

#include "app/config/table/Values.h"

namespace game {

/// What an activity may ask for, in words: "Win {1} campaign battles".
struct FormatRow {
    static constexpr const char* TABLE = "Format";
    int Index = 0;
    TextId Typename;
    COLUMNS(FormatRow, Index, Typename)
};

}  // namespace game
