#pragma once

#include <optional>
#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// What a story puts on the road for an NPC.
enum class NpcKind { FIGURE = 0, NOTHING = 1, SCENERY = 2, TASK_FIGURE = 3 };

/// The idle stroll of an NPC.
struct RandomWalk {
    std::vector<double> range;  // from x to x; without it, 200 to either side
    double speed = 100;
    double interval = 5;    // seconds between two walks
    std::vector<int> acts;  // at either end
    FIELDS(RandomWalk, range, speed, interval, acts)
};

/// What an NPC does who stays where it is.
struct RandomActions {
    double interval = 5;
    std::vector<int> acts = {1, 3, 6};
    FIELDS(RandomActions, interval, acts)
};

/// When an NPC speaks unasked: by itself (0), or to a leader who comes close.
struct IdleTalk {
    int mode = 0;
    int minPause = 0;  // seconds
    int maxPause = 0;
    PARTS(IdleTalk, mode, minPause, maxPause)
};

/// Nobody speaks for whom a number stands in its place.
struct MaybeIdleTalk : std::optional<IdleTalk> {
    using std::optional<IdleTalk>::optional;
    using std::optional<IdleTalk>::operator=;
    void read(const CellValue& value);
};

/// What scripts write for an NPC when they mean the leader, or the place where one flies off.
constexpr int64_t SCRIPTS_LEADER = 0, SCRIPTS_FLY_POINT = -100;

/// Somebody in the town: a look, a name, and what they do while nobody plays a story.
struct NPCRow {
    static constexpr const char* TABLE = "NPC";
    int64_t ID = 0;
    int64_t C_ID = 0;  // Character
    TextId Name_ID;
    bool ShowName = false;
    bool Rotation = false;  // keeps its facing when spoken to
    NpcKind NPC_Type = NpcKind::FIGURE;
    TextId Default_Talk_ID;  // when tapped
    TextId Random_Talk_ID;   // unasked, as Talk_Para says
    MaybeIdleTalk Talk_Para;
    std::optional<RandomWalk> RandMove;
    std::optional<RandomActions> RandAction;  // without RandMove only
    // For the designers: a figure has its character's zoom.
    int Script = 0;  ///< unused
    int UIID = 0;    ///< unused
    int Zoom = 0;
    COLUMNS(NPCRow, ID, C_ID, Name_ID, ShowName, Rotation, NPC_Type, Default_Talk_ID,
            Random_Talk_ID, Talk_Para, RandMove, RandAction, Script, UIID, Zoom)
};

}  // namespace game
