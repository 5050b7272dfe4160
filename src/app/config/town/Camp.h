#pragma once

#include <string>
#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// Somebody who always stands at the same spot of a campsite.
struct FixedNpc {
    int64_t npc = 0;
    double x = 0;
    int facing = 1;  // anything but 1 is mirrored
    PARTS(FixedNpc, npc, x, facing)
};

/// Where the game begins.
constexpr int64_t FIRST_CAMPSITE = 70010001;

/// A campsite: a stretch of the town road that the player walks along.
struct CampRow {
    static constexpr const char* TABLE = "Camp";
    int64_t ID = 0;
    int Camp_ID = 0;  // the chapter
    TextId Title;
    MaybeText BGM;
    bool Beginning = false;  // where its chapter starts
    TextId Content;          // on the entrance screen
    TextId Des;              // the story on the way in
    double Time = 4;         // seconds that the view takes for that story
    std::vector<FixedNpc> NPC;
    COLUMNS(CampRow, ID, Camp_ID, Title, BGM, Beginning, Content, Des, Time, NPC)
};

}  // namespace game
