#pragma once

#include "app/config/table/Values.h"

namespace game {

/// A hint to read while something loads.
struct NoticeRow {
    static constexpr const char* TABLE = "Notice";
    int INDEX = 0;
    TextId NOTICE;
    COLUMNS(NoticeRow, INDEX, NOTICE)
};

}  // namespace game
