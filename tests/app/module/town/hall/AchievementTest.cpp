/*
 * Follows achievements from the deed to the reward. does reports a deed to the server, the client
 * then shows the banner, the dots and the claim button, and a claim pays, moves the entry down its
 * list and brings up the next of its chain. Screen texts are compared with the player's model and
 * with role(), the server's side. Refused and unanswered claims and incomplete records are covered
 * too.
 */
#include "app/Play.h"
#include "app/config/town/Achievement.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/model/PlayerRules.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/town/AchievementListData.h"
#include "app/module/town/hall/InHall.h"
#include "app/module/town/main/InTown.h"
#include "app/services/PointUtils.h"
#include "app/services/town/AchievementManager.h"
#include "app/services/town/MainService.h"
#include "engine/debug/Fingers.h"
#include "engine/ui/Bar.h"

namespace game::hall {
namespace {

using server::Deed;

class Achievements : public InHall<InTown<>> {
protected:
    static constexpr int64_t FIRST_FIGHT = 57040001, FIRST_RANK = 57040011;

    // The claim works on the top cell, and a claimed entry leaves that place, so repeated calls
    // take one reward after another. A failed ASSERT ends this helper only, not the test that
    // called it.
    static void claimFirst() {
        tap("cell_1.b_get");
        ASSERT_TRUE(shows("ShowReward"));
        wait(2s);
        back();
    }
    // True only between reaching the goal and taking the reward: the first test ends with false
    // for an achievement that was reached and claimed.
    static bool isCompleted(int64_t id) { return ixo.point->getAchiFlag(id); }
};

TEST_F(Achievements, OneShowsItsBannerPaysAndOpensTheNextOfItsChain) {
    enterAt(30);
    ixo.ms->setChapter();
    visit(player().campsite);
    // Three fights at rank 5000. The third number is the count that later shows as "3/", the
    // fourth the rank, which is not good enough for FIRST_RANK.
    does({Deed::ARENA_FIGHT, 0, 3, 5000});
    const AchievementRow& row = ixo.data->get<AchievementRow>(FIRST_FIGHT);
    EXPECT_TRUE(until([&] { return says(ixo.string(row.Ach_Name)); }));

    tap("achNode.button");
    tapAt(middleOf(ACHIEVEMENTS));
    tap("b_4");
    EXPECT_FALSE(shows(ACHI_MAIN));
    const int64_t diamonds = player().diamond;
    claimFirst();
    EXPECT_EQ(player().diamond, diamonds + 5);
    EXPECT_EQ(text("t_total"), "Total: 10");
    EXPECT_EQ(text("t_level"), "10/100");
    // The claimed one has gone to the end of the list. Its follower has taken its place in the
    // chain and starts with the three fights already counted.
    EXPECT_EQ(achi::getAchiList(AchievementType::ARENA),
              (std::vector{FIRST_RANK, row.Fol_Ach, FIRST_FIGHT}));
    EXPECT_THAT(text("cell_2.t_count"), testing::StartsWith("3/"));
    EXPECT_EQ(text("cell_3.b_get"), "Claimed");

    tap("AchiFoster.btn_close");
    EXPECT_TRUE(shows(ACHI_MAIN));
    EXPECT_FALSE(isCompleted(FIRST_FIGHT));
}

TEST_F(Achievements, TheBackKeyLeavesNoDotWhereNothingWaits) {
    enter([](server::Role& role) { server::completeChain(role, THISTLEDOWN_ARRIVAL); });
    open(HALL);
    EXPECT_TRUE(hasDot("node_4.img"));
    tapAt(middleOf(ACHIEVEMENTS));
    EXPECT_TRUE(hasDot("b_6"));
    tap("b_6");
    claimFirst();
    // Leaving by the back key instead of the close button must refresh the dots as well, both in
    // the hall and on the button inside.
    back();
    EXPECT_FALSE(hasDot("node_4.img"));
    tapAt(middleOf(ACHIEVEMENTS));
    EXPECT_FALSE(hasDot("b_6"));
}

TEST_F(Achievements, TheBestRankCounts) {
    enterAt(30);
    const int64_t needed = ixo.data->get<AchievementRow>(FIRST_RANK).Para.at(0).num;
    // A lower rank is better. With a goal of 100, rank 101 misses it, 100 reaches it, and a later
    // 109 does not take it away, since the best rank counts.
    does({Deed::ARENA_FIGHT, 0, 1, needed + 1});
    EXPECT_FALSE(isCompleted(FIRST_RANK));
    does({Deed::ARENA_FIGHT, 0, 1, needed});
    does({Deed::ARENA_FIGHT, 0, 1, needed + 9});
    EXPECT_TRUE(isCompleted(FIRST_RANK));
}

TEST_F(Achievements, PointsRaiseTheLevelWhichStrengthensTheHeroesAndPagesHoldTen) {
    enterAt(90);
    // Taken before the first claim, as the claims below raise the level and with it the power.
    const int64_t power = getPow(LEADER);
    // The loop below relies on claimable entries standing first: it ends when the button of the
    // top cell is disabled.
    open(ACHI_FOSTER, {AchievementType::GROWTH});
    while (node("cell_1.b_get").enabled()) claimFirst();
    const int level = ixo.user->achi.level;
    ASSERT_GT(level, 0);
    EXPECT_GT(getPow(LEADER), power);
    // Client and server work out the power separately and must agree after the level has risen.
    EXPECT_EQ(getPow(LEADER), role().data().leader().power());

    EXPECT_EQ(text("pager.page"), "1/2");
    tap("pager.next");
    EXPECT_FALSE(node("pager.next").enabled());
    EXPECT_EQ(text("cell_1.b_get"), "Claimed");
    tap("b_level");
    // The bonus grows by 750 a level, so level 2 would show 1500.
    EXPECT_TRUE(says(std::to_string(750 * level)));
}

TEST_F(Achievements, ARefusedClaimCanBeRepeatedAndALostOneIsListedOnce) {
    enterAt(15);
    ixo.center->checkAutoConnect = true;
    open(ACHI_FOSTER, {AchievementType::GROWTH});
    const int64_t diamonds = player().diamond;
    const size_t listed = achi::getAchiList(AchievementType::GROWTH).size();
    // After a refusal the entry must still be claimable, which the second attempt further down
    // depends on.
    refuse("get.ach.reward");
    tap("cell_1.b_get");
    tap(saying("All right"));

    mend();
    neverAnswer("get.ach.reward");
    wait(1s);
    // The request sent by this tap stays unanswered until the line is cut. After the reconnection
    // the reward must have been paid exactly once, 5 diamonds and not 10.
    engine::fingers::tap("cell_1.b_get");
    wait(1s);
    mend();
    cutLine();
    tap("ConnectAlert.btn_confirm");
    wait(2s);
    EXPECT_EQ(player().diamond, diamonds + 5);
    // Just the follower is new. The claimed entry stays in the list, and neither may appear twice.
    EXPECT_EQ(achi::getAchiList(AchievementType::GROWTH).size(), listed + 1);
    EXPECT_FALSE(node("cell_1.b_get").enabled());
}

TEST_F(Achievements, RecordsWithoutARowOrWithoutTargetsLeaveTheListUsable) {
    enterAt(30);
    ixo.user->achi = {};
    // Both the client's list and the server's are emptied. The pager must cope with no pages at
    // all and shows "1/0".
    role().data().clear_achv_list();
    open(ACHI_FOSTER, {AchievementType::ARENA});
    EXPECT_EQ(text("pager.page"), "1/0");

    // FIRST_FIGHT has a row but its record brings no targets, so its bar must stay at 0. Nothing
    // is known of id 7, and it must not take up a cell.
    for (const int64_t id : {FIRST_FIGHT, int64_t(7)})
        ixo.user->achi.addProcessAchievement({.id = id, .type = AchievementType::ARENA});
    open(ACHI_FOSTER, {AchievementType::ARENA});
    EXPECT_EQ(node<engine::Bar>("cell_1.bar").percent(), 0);
    EXPECT_FALSE(shows("cell_2.b_get"));
}

}  // namespace
}  // namespace game::hall
