#pragma once

#include <string>
#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// The groups of the task list.
enum class TaskType {
    MAIN = 1,
    BRANCH = 2,
    LIMIT = 3,
    ACTIVITY = 4,
    JOB = 5,
    SPECIAL = 6,
    DAY = 7
};

/// One thing to do: a kind ("stage", "monster", "petlevel" …), whom or what it is about, and how
/// often or how much.
struct TaskTarget {
    std::string type;
    int64_t id = 0;
    int64_t num = 0;
    int64_t cost = 0;
    std::string name;
    std::string desc;  ///< words, or the id of a text
    bool operator==(const TaskTarget&) const = default;
};

/// Several of them: in a list, or named in one record, as {"stage": 50020008, "rolelevel": 8}.
struct TaskTargets : std::vector<TaskTarget> {
    using std::vector<TaskTarget>::vector;
    void read(const CellValue& value);
};

/// Where and how a target can be met.
struct TaskNote {
    std::vector<int64_t> stage;  // stages to go to
    TextId des;
    TextId info;    // names the target of kind "stage"
    TextId string;  // in place of the target's usual words, in a job's task
    TextId desc;
    int type = 0;
    FIELDS(TaskNote, stage, des, info, string, desc, type)
};

/// What has to be over before a task is offered.
struct TaskOpening {
    std::vector<int64_t> event;      // story events
    std::vector<int64_t> firstcamp;  // campsites to have entered
    FIELDS(TaskOpening, event, firstcamp)
};

/// A task of the player: what to do, where, and what it earns.
struct TaskRow {
    static constexpr const char* TABLE = "Task";
    int64_t ID = 0;
    TextId NAME_ID;
    TextId STRING;
    int PICTURE = 0;
    int64_t TIME = 0;       // time limit
    int64_t ZHANDOULI = 0;  // recommended power
    std::vector<ItemCount> REWARD;
    TaskTarget TAG_1;
    TaskTarget TAG_2;
    TaskTarget TAG_3;
    TaskTarget TAG_4;
    TaskNote NOTE_1;
    TaskNote NOTE_2;
    TaskNote NOTE_3;
    TaskNote NOTE_4;
    int64_t TALK = 0;         // before it is accepted
    int64_t Ending_Talk = 0;  // before it is handed in
    TaskType TYPE = TaskType::MAIN;
    int64_t CAMP = 0;
    int64_t Accept_NPC = 0;  // 0: accepted by itself
    int64_t Submit_NPC = 0;  // 0: handed in from the task list
    int64_t FOLLOW_ID = 0;
    TaskOpening OPEN;
    // For the designers.
    int64_t FRONT_ID = 0;
    int Hide = 0;
    int SERVER = 0;   ///< unused
    int Version = 0;  ///< unused
    COLUMNS(TaskRow, ID, NAME_ID, STRING, PICTURE, TIME, ZHANDOULI, REWARD, TAG_1, TAG_2, TAG_3,
            TAG_4, NOTE_1, NOTE_2, NOTE_3, NOTE_4, TALK, Ending_Talk, TYPE, CAMP, Accept_NPC,
            Submit_NPC, FOLLOW_ID, OPEN, FRONT_ID, Hide, SERVER, Version)
};

}  // namespace game
