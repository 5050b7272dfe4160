#pragma once

#include <vector>

#include "app/config/town/Task.h"

namespace game {

/// A small task that the server hands out by chance.
struct QiyuRow {
    static constexpr const char* TABLE = "Qiyu";
    int64_t ID = 0;
    TextId NAME_ID;
    TextId STRING;
    TaskTarget TAG_1;
    TaskNote NOTE_1;
    std::vector<ItemCount> REWARD;
    int Hide = 0;
    int SERVER = 0;   ///< unused
    int Version = 1;  ///< unused
    COLUMNS(QiyuRow, ID, NAME_ID, STRING, TAG_1, NOTE_1, REWARD, Hide, SERVER, Version)
};

}  // namespace game
