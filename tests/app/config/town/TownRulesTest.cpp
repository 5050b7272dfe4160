#include <gmock/gmock.h>

#include "app/config/story/NPC.h"
#include "app/config/town/Camp.h"
#include "app/config/town/TownRules.h"

using namespace game;

TEST(Town, AChapterBeginsAtItsMarkedCampsiteOrItsFirst) {
    Tables tables;
    tables.put<CampRow>({{.ID = 70010001, .Camp_ID = 1},
                         {.ID = 70020001, .Camp_ID = 2, .NPC = {{60020010, 1500, -1}}},
                         {.ID = 70020005, .Camp_ID = 2, .Beginning = true}});
    EXPECT_EQ(defaultCampsite(tables, 1), 70010001);
    EXPECT_EQ(defaultCampsite(tables, 2), 70020005);
    EXPECT_EQ(defaultCampsite(tables, 3), 0);
    EXPECT_EQ(chapterOfNpc(tables, 60020010), 2);
    EXPECT_EQ(chapterOfNpc(tables, 60010001), 0);
}

TEST(Town, ATaskNamesItsTargetsInAnyForm) {
    const std::string file =
        "ID\tTAG_1\tTAG_2\tTAG_3\tTAG_4\tNOTE_1\tNOTE_2\tNOTE_3\tNOTE_4\tNAME_ID\tSTRING\tPICTURE\t"
        "TIME\tZHANDOULI\tREWARD\tTALK\tEnding_Talk\tTYPE\tCAMP\tAccept_NPC\tSubmit_NPC\tFOLLOW_"
        "ID\tFRONT_ID\tHide\tSERVER\tVersion\t"
        "OPEN\n"
        "1\t{\"stage\": [50021008, 1]}\t{\"countskilllevel\": 5}\t{\"stage\": 50021008}\n"
        "2\t{\"monster\": [40010001, 3, 20, \"Vole\"], \"desc\": 7}\t\t{\"petlevel\": 2}\n";
    const Tables tables([&](const std::string&) { return file; });
    const Table<TaskRow>& tasks = tables.all<TaskRow>();
    const auto targets = taskTargets(tasks[0]);
    ASSERT_EQ(targets.size(), 3u);
    EXPECT_EQ(targets[0], (TaskTarget{"stage", 50021008, 1}));
    EXPECT_EQ(targets[1], (TaskTarget{"countskilllevel", 0, 5}));
    EXPECT_EQ(targets[2], (TaskTarget{"stage", 50021008, 0}));
    EXPECT_EQ(tasks[1].TAG_1, (TaskTarget{"monster", 40010001, 3, 20, "Vole", 7}));
    EXPECT_EQ(taskTargets(tasks[1]).size(), 1u) << "a gap ends the targets";
}

TEST(TownRules, AFigureWhoseHabitsAreZeroHasNone) {
    const Tables tables([](const std::string&) {
        return "ID\tTalk_Para\tRandMove\tRandAction\tC_ID\tName_ID\tShowName\tRotation\tNPC_Type\t"
               "Default_Talk_ID\tRandom_Talk_ID\tScript\tUIID\tZoom\n"
               "1\t0\t0\t{}\n";
    });
    const NPCRow& figure = tables.get<NPCRow>(1);
    EXPECT_FALSE(figure.Talk_Para || figure.RandMove);
    EXPECT_TRUE(figure.RandAction);
}
