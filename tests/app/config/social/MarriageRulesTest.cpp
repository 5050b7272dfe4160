/*
 * Checks the marriage rules: which ring and honeymoon rows belong to a marriage, how many presents
 * and blessings are left, and what the blessings add up to.
 */
#include <gmock/gmock.h>

#include "app/config/social/MarriageRules.h"

using namespace game;
using testing::ElementsAre;

TEST(Marriage, RingsHoneymoonsAndPresents) {
    Tables tables;
    tables.put<Marriage_JiezhiRow>({{.ID = 167100052, .Times = 10}, {.ID = 167100053}});
    tables.put<Marriage_QiRow>({{.Type = 10001}, {.Type = 20001}, {.Type = 20002}});
    // Marriages count from 1 in the order of the rows, so 0 and 3 find no ring.
    EXPECT_EQ(ringOfMarriage(tables, 2)->ID, 167100053);
    EXPECT_EQ(ringOfMarriage(tables, 0), nullptr);
    EXPECT_EQ(ringOfMarriage(tables, 3), nullptr);
    // The ten thousands of Type tell the marriage: 20001 and 20002 belong to the second.
    EXPECT_EQ(honeymoon(tables, 2).size(), 2u);
    const Marriage_HBRow present{.Vip = 3, .Type = 6};
    // Six less the two used leaves 4. The number stops at 0 when more were used, and a VIP level
    // of 2 is below the required 3.
    EXPECT_EQ(presentsLeft(present, 2, 5), 4);
    EXPECT_EQ(presentsLeft(present, 7, 5), 0);
    EXPECT_EQ(presentsLeft(present, 0, 2), 0);
}

TEST(Marriage, BlessingsAddUpForGood) {
    Tables tables;
    tables.put<Marriage_ZhufuRow>({{1, 0, 75, 7, 7, 1, 1}, {2, 50, 75, 7, 7, 1, 1}});
    // One blessing remains when the count equals Times; at 12 the result is 0, not negative.
    EXPECT_EQ(blessingsLeft({.Times = 10}, 10), 1);
    EXPECT_EQ(blessingsLeft({.Times = 10}, 12), 0);
    EXPECT_EQ(nextBlessing(tables, 1)->Expend, 50);
    EXPECT_EQ(nextBlessing(tables, 2), nullptr);
    // Twenty blessings go beyond the two rows and still count in full: 20 * 75 = 1500 and 20 * 7 =
    // 140. No blessings give an empty list instead of five zeros.
    EXPECT_THAT(blessingBonus(tables, 20),
                ElementsAre(AttrAmount{11, 1500}, AttrAmount{12, 140}, AttrAmount{13, 140},
                            AttrAmount{14, 20}, AttrAmount{15, 20}));
    EXPECT_TRUE(blessingBonus(tables, 0).empty());
}
