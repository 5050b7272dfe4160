/*
 * Checks how the target cells of a task, written in several JSON forms, become one struct of kind,
 * id, numbers and texts, and where the list of targets ends.
 */
#include <gmock/gmock.h>

#include "app/config/table/Tables.h"
#include "app/config/town/TaskTargets.h"

using namespace game;

TEST(TaskTargets, ATaskNamesItsTargetsInAnyForm) {
    // The header names every column because a missing one is an error; the rows may stop early.
    const std::string file =
        "ID\tTAG_1\tTAG_2\tTAG_3\tTAG_4\tNOTE_1\tNOTE_2\tNOTE_3\tNOTE_4\tNAME_ID\tSTRING\tPICTURE\t"
        "TIME\tZHANDOULI\tREWARD\tTALK\tEnding_Talk\tTYPE\tCAMP\tAccept_NPC\tSubmit_NPC\tFOLLOW_"
        "ID\tFRONT_ID\tHide\tSERVER\tVersion\t"
        "OPEN\n"
        "1\t{\"stage\": [50021008, 1]}\t{\"countskilllevel\": 5}\t{\"stage\": 50021008}\n"
        "2\t{\"monster\": [40010001, 3, 20, \"Vole\"], \"desc\": 7}\t\t{\"petlevel\": 2}\n"
        "3\t{\"event\": 1, \"desc\": \"Find the lamp\"}\n";
    const Tables tables([&](const std::string&) { return file; });
    const Table<TaskRow>& tasks = tables.all<TaskRow>();
    const auto targets = taskTargets(tasks[0]);
    ASSERT_EQ(targets.size(), 3u);
    EXPECT_EQ(targets[0], (TaskTarget{"stage", 50021008, 1}));
    // A lone number is taken as a count or an id depending on the target: 5 is a count here, while
    // 50021008 below is an id with count 0.
    EXPECT_EQ(targets[1], (TaskTarget{"countskilllevel", 0, 5}));
    EXPECT_EQ(targets[2], (TaskTarget{"stage", 50021008, 0}));
    // A description may be a number and is kept as text, so 7 becomes "7".
    EXPECT_EQ(tasks[1].TAG_1, (TaskTarget{"monster", 40010001, 3, 20, "Vole", "7"}));
    EXPECT_EQ(tasks[2].TAG_1.desc, "Find the lamp");
    EXPECT_EQ(taskTargets(tasks[1]).size(), 1u) << "a gap ends the targets";
}
