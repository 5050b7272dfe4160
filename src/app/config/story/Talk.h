#pragma once

#include "app/config/table/Values.h"

namespace game {

/// Where the speaker of a line is shown.
enum class TalkSide { LEFT = 0, RIGHT = 1, NARRATOR = 10 };

/// What is said where a script shows a conversation and names none.
constexpr int64_t DEFAULT_TALK = 90640001;

/// One line of a conversation that fills the screen.
struct TalkRow {
    static constexpr const char* TABLE = "Talk";
    int64_t ID = 0;
    int64_t NAME_ID = 0;  // the NPC who speaks, 0 for the leader
    TalkSide SIDE = TalkSide::LEFT;
    TextId STRING_ID;
    int64_t FOLLOW_TALK_ID = 0;
    int GROUP = 0;  // its conversation
    COLUMNS(TalkRow, ID, NAME_ID, SIDE, STRING_ID, FOLLOW_TALK_ID, GROUP)
};

}  // namespace game
