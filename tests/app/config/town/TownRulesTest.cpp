/*
 * Builds small tables in memory, from rows or from tab-separated text, and checks what the lookups
 * over them return.
 */
#include <gmock/gmock.h>

#include "app/config/story/NPC.h"
#include "app/config/town/Camp.h"
#include "app/config/town/TownRules.h"

using namespace game;

TEST(Town, AChapterBeginsAtItsMarkedCampsiteOrItsFirst) {
    Tables tables;
    // Chapter 2 takes its second row because that one is marked Beginning, while chapter 1 falls
    // back to its first. A chapter or NPC that no row names gives 0.
    tables.put<CampRow>({{.ID = 70010001, .Camp_ID = 1},
                         {.ID = 70020001, .Camp_ID = 2, .NPC = {{60020010, 1500, -1}}},
                         {.ID = 70020005, .Camp_ID = 2, .Beginning = true}});
    EXPECT_EQ(defaultCampsite(tables, 1), 70010001);
    EXPECT_EQ(defaultCampsite(tables, 2), 70020005);
    EXPECT_EQ(defaultCampsite(tables, 3), 0);
    EXPECT_EQ(chapterOfNpc(tables, 60020010), 2);
    EXPECT_EQ(chapterOfNpc(tables, 60010001), 0);
}

TEST(TownRules, AFigureWhoseHabitsAreZeroHasNone) {
    // The loader returns this text whatever table is asked for. A cell of 0 reads as absent, {} as
    // present.
    const Tables tables([](const std::string&) {
        return "ID\tTalk_Para\tRandMove\tRandAction\tC_ID\tName_ID\tShowName\tRotation\tNPC_Type\t"
               "Default_Talk_ID\tRandom_Talk_ID\tScript\tUIID\tZoom\n"
               "1\t0\t0\t{}\n";
    });
    const NPCRow& figure = tables.get<NPCRow>(1);
    EXPECT_FALSE(figure.Talk_Para || figure.RandMove);
    EXPECT_TRUE(figure.RandAction);
}
