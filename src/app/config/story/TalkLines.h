#pragma once

#include "app/config/table/Values.h"

/// Lines that belong to no conversation.
namespace game {

/// What a pet may say in the garden; most have nothing to say.
struct Bar_TalkRow {
    static constexpr const char* TABLE = "Bar_Talk";
    int64_t ID = 0;  ///< the character
    TextId Talk1;
    TextId Talk2;
    TextId Talk3;
    COLUMNS(Bar_TalkRow, ID, Talk1, Talk2, Talk3)
};

/// What somebody of a job may call out in a fight.
struct Fighting_TalkRow {
    static constexpr const char* TABLE = "Fighting_Talk";
    int64_t ID = 0;
    int Job = 0;
    TextId String;
    COLUMNS(Fighting_TalkRow, ID, Job, String)
};

}  // namespace game
