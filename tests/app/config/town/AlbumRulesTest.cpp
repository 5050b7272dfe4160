/*
 * Checks the steps of an album, which are rows of one kind. Row 3 follows the last pet row but is
 * of another kind, so it is not its next level. albumLevel() gives null for a level or kind
 * without a row, while albumLevelFor() stops at the last level, as for 5.
 */
#include <gtest/gtest.h>

#include "app/config/town/AlbumRules.h"

using namespace game;

TEST(AlbumRules, AnAlbumEndsWithItsLastLevel) {
    Tables tables;
    tables.put<HandbookRow>(
        {{1, AlbumKind::PETS, 0}, {2, AlbumKind::PETS, 1, 1}, {3, AlbumKind::EQUIPMENT, 0}});
    const HandbookRow* first = albumLevel(tables, AlbumKind::PETS, 0);
    ASSERT_TRUE(first);
    const HandbookRow* last = nextAlbumLevel(tables, *first);
    ASSERT_TRUE(last);
    EXPECT_EQ(last->Next_Num, 1);
    EXPECT_EQ(nextAlbumLevel(tables, *last), nullptr);
    EXPECT_EQ(albumLevel(tables, AlbumKind(3), 0), nullptr);
    EXPECT_EQ(albumLevelFor(tables, AlbumKind::PETS, 0).ID, first->ID);
    EXPECT_EQ(albumLevelFor(tables, AlbumKind::PETS, 5).ID, last->ID);
}
