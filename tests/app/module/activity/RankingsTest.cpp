/*
 * Checks the rankings by power, by recharges and by summon score: which requests the client sends,
 * which place it shows and which prizes arrive. The tests enter during the activity, act through
 * its tab or directly on the server, and then skip days to reach its end, when the prize comes as
 * a mail. Requests recorded by the server's side of the test are read back, so a needless or
 * missing request shows as clearly as a wrong text.
 */
#include "app/Letters.h"
#include "app/model/RoleData.h"
#include "app/model/goods/GoodsParsing.h"
#include "app/module/activity/ActivityTab.h"
#include "app/module/activity/Offering.h"
#include "app/module/common/goods/Price.h"
#include "app/services/arena/RankManager.h"
#include "proto/rank.pb.h"

using namespace game;
using namespace game::activity_kind;

namespace {

constexpr int64_t PRICE_3300 = 67110002;

class Rankings : public Offering<Play> {
protected:
    pb::ActvyQiangJiFenSummonReq lastSummon() const {
        return lastAsked<pb::ActvyQiangJiFenSummonReq>("activity.scorerank.summon");
    }
    /// Those with the prize for a rank.
    int64_t letters() const { return lettersOf(role(), 6); }
};

TEST_F(Rankings, PowerListsTenAndTellsAPlaceBeyondThem) {
    enterOnDay(1, 60);
    openTab(POWER_RANK);
    EXPECT_EQ(lastAsked<pb::RankReq>("get.rank.list").type(), 104);
    const RankList& ranking = ixo.rank->getRankList(RankingType::ACTIVITY_POWER);
    // The size is asserted, not just expected, because the first entry is read below.
    ASSERT_EQ(ranking.group.size(), 10u);
    // The rank is optional and an empty one compares as less than any number, so this also fails
    // for a player without a place.
    EXPECT_GT(ranking.rank, 10);
    EXPECT_TRUE(says(ranking.group[0].snap.nickname));
    EXPECT_TRUE(says(std::to_string(ranking.rank.value())));
    // A change in the player's goods must not make the open tab ask for the list again.
    give(ITEM_DIAMOND_ID, 5);
    EXPECT_EQ(timesAsked("get.rank.list"), 1);
    tap("rule");
    EXPECT_TRUE(shows("PowerRankRuler"));
}

TEST_F(Rankings, RechargesClimbTheListAndThePrizeComesByMailOnce) {
    enterDuring(RECHARGE_RANK);
    openTab(RECHARGE_RANK);
    EXPECT_TRUE(says("Unranked"));
    for (int times = 0; times < 7; ++times) recharge(PRICE_3300);
    EXPECT_EQ(ixo.rank->getRankList(RankingType::ACTIVITY_RECHARGES).rank, 1);
    // Seven recharges of 6600 each make 46200.
    EXPECT_EQ(ixo.rank->getRankList(RankingType::ACTIVITY_RECHARGES).count, 7 * 6600);
    // The prize for the first place is read from the activity's own configuration while it still
    // runs, to be compared with the mail later.
    const std::vector<ItemCount> promised =
        parseRewards(activity::confOf(*ixo.user->activity.hasActivity(RECHARGE_RANK))
                         .rank_conf()
                         .apm_desc(0)
                         .arcreward());
    EXPECT_EQ(promised.front().count, 490);

    back();
    const int64_t before = letters();
    // Six days on the prize has not been sent yet; after nine days in all there must be exactly
    // one more letter.
    skip(6 * 24h);
    EXPECT_EQ(letters(), before);
    skip(3 * 24h);
    EXPECT_EQ(letters(), before + 1);
    const pb::Mail& letter =
        *std::ranges::find(role().data().mail_list().mail(), 6, &pb::Mail::tempid);
    EXPECT_EQ(letter.reward_size(), std::ssize(promised));
    const pb::Item& first = letter.reward(0).item().item();
    EXPECT_EQ((ItemCount{first.id(), first.num()}), promised.front());
}

TEST_F(Rankings, TheFreeSummonEarnsATierAndTheNextOneCosts) {
    enterDuring(SCORE_RANK);
    EXPECT_EQ(dots(SCORE_RANK), 1);
    // 220 diamonds pay for one summon. The free one comes first and leaves them untouched, the
    // second takes them all, and ten at once are out of reach.
    holdDiamonds(220);
    openTab(SCORE_RANK);
    EXPECT_EQ(text("txt_self_rank"), "Unranked");
    tap("btn_ten");
    EXPECT_TRUE(shows("DiamondAffirm"));
    back();

    tap("btn_one");
    EXPECT_TRUE(lastSummon().is_free());
    watchTheSlabs();
    EXPECT_EQ(node("item_0").children().size(), 1u);
    tap("btn_replay");
    EXPECT_FALSE(lastSummon().is_free());
    watchTheSlabs();
    tap("btn_ok");
    EXPECT_EQ(player().diamond, 0);
    // Two summons make 20 points, so each brings 10.
    EXPECT_EQ(text("txt_score"), "20");
    EXPECT_EQ(text("txt_self_rank"), "9");  // behind who had as many first

    EXPECT_TRUE(shows("btn_score_reward.dot"));
    tap("btn_score_reward");
    EXPECT_FALSE(item("ActivityScoreRankReward.list", 1).get("btn_get").visible());
    claim(item("ActivityScoreRankReward.list", 0).get("btn_get"));
    // The request counts tiers from 1, while the rows of the list are counted from 0.
    EXPECT_EQ(lastAsked<pb::ActvyQiangJiFenRewardReq>("activity.scorerank.getreward").idx(), 1);
    EXPECT_FALSE(node("btn_get_all").enabled());
    EXPECT_EQ(dots(SCORE_RANK), 0);

    back();
    back();
    skipTo("00:01");
    openTab(SCORE_RANK);
    EXPECT_TRUE(shows("btn_one.free"));
    EXPECT_EQ(dots(SCORE_RANK), 1);
}

TEST_F(Rankings, TenSummonsReachThreeTiersThatAreClaimedTogether) {
    enterDuring(SCORE_RANK);
    // Ten at once cost less than ten single summons, which would take 10 * 220 = 2200.
    holdDiamonds(1980);
    openTab(SCORE_RANK);
    tap("btn_ten");
    watchTheSlabs();
    EXPECT_EQ(node("item_10").children().size(), 1u);
    back();
    const int64_t coins = player().zcoin;
    tap("btn_score_reward");
    claim("btn_get_all");
    EXPECT_EQ(player().zcoin, coins + 100'000 + 120'000 + 140'000);
}

TEST_F(Rankings, TheSlabsWaitForEachPetAndTheBackKeyForTheSlabs) {
    enterDuring(SCORE_RANK);
    // The list holds a new pet, a plain item and a pet exchanged for 30 pieces. Both pets must
    // stop the slabs for their card, the ore must not.
    auto& result =
        open(activity::ACTIVITY_SCORE_RANK_RESULT,
             {.showList = {{{NEW_PET, 1}, SummonExtra::Summon_EXTRA_PET},
                           {{ORE, 1}},
                           {{petFragment(NEW_PET), 30}, SummonExtra::Summon_EXTRA_EXCHANGE}}});
    wait(3s);
    EXPECT_TRUE(says("A new companion!"));
    // The back key must leave the result open while slabs are still to come.
    result.popSelfBySystem();
    EXPECT_FALSE(result.guideReady());
    tap("centerPanel.btn");
    wait(3s);
    const auto second = node<Controller>("SummonShowCard").arguments(summon::SUMMON_SHOW_CARD);
    // The exchanged pet is shown by its own id and not by that of its pieces.
    EXPECT_EQ(std::pair(second.id, second.exchanged), std::pair(NEW_PET, true));
    watchTheSlabs();
    EXPECT_TRUE(result.guideReady());
}

TEST_F(Rankings, TheListIsRefreshedEveryThreeSecondsAtMost) {
    enterDuring(SCORE_RANK);
    openTab(SCORE_RANK);
    tap("btn_refresh");
    tap("btn_refresh");
    EXPECT_TRUE(says("The list is still drying. Wait a moment."));
    // Opening the tab asked once and the first refresh once more; the second refresh came too
    // early and was answered on the client.
    EXPECT_EQ(timesAsked("activity.scorerank.get"), 2);
    wait(3s);
    tap("btn_refresh");
    EXPECT_EQ(timesAsked("activity.scorerank.get"), 3);
}

TEST_F(Rankings, TheLastRankingIsKeptAfterTheEndAndARefusalShowsNone) {
    enterDuring(SCORE_RANK);
    // The role has to take part before the end, or there would be no prize and no name in the last
    // ranking.
    summonOnTheServer(ScoreDraw::TEN);
    const int64_t before = letters();
    skip(7 * 24h);
    EXPECT_EQ(letters(), before + 1);
    open(activity::ACTIVITY_SCORE_RANK_LAST_RANK);
    settle();
    EXPECT_EQ(text("cell_7.name"), "Ann");
    tap("closeButton");

    refuse("activity.scorerank.getlast");
    open(activity::ACTIVITY_SCORE_RANK_LAST_RANK);
    settle();
    // A refused ranking looks like an empty one, and the text of the refusal itself must not
    // appear.
    EXPECT_TRUE(says("Nobody took part."));
    EXPECT_FALSE(says("Not now."));
}

}  // namespace
