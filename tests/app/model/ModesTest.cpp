/*
 * Tests the rules for draws, mail, the mystery shop, the hunt and the arena on the user's records
 * alone. Much here depends on time: the tests move the clock by hand and ask again, since a draw,
 * a discount or a shop changes with the clock and not with a message. Events are counted to show
 * that a change is told once, however often the check runs. Config rows are filled in where a rule
 * takes its limits from them.
 */
#include "app/config/Const.h"
#include "app/config/arena/PVP_Rank.h"
#include "app/config/arena/PVP_Score.h"
#include "app/config/campaign/Stage.h"
#include "app/config/goods/ItemIds.h"
#include "app/events/PlayerEvents.h"
#include "app/events/SocialEvents.h"
#include "app/events/StoreEvents.h"
#include "app/model/activity/ActivityListData.h"
#include "app/model/arena/PvpData.h"
#include "app/model/challenge/HuntingData.h"
#include "app/model/goods/SummonData.h"
#include "app/model/social/MailListData.h"
#include "app/model/store/MysteryShop.h"
#include "proto/activity.pb.h"
#include "tests/app/model/Player.h"

using namespace game;
using enum SummonKind;

namespace {
// Has to match the time the player's clock starts with: several tests compare against it without
// setting the clock first.
constexpr int64_t NOW = 1'700'000'000;
}

// ---- Draws

class Draws : public Player {
protected:
    // Bound before the test body runs, so the first sync is counted too.
    const int& updates = heard(FREE_DRAWS_CHANGED);
    SummonData& summon = user.summon;
};

TEST_F(Draws, AreFreeNowAndThen) {
    EXPECT_FALSE(summon.checkFree(Summon_Diamond)) << "nothing is known yet";
    // Times that aren't given count as past, which makes Diamond and Equip free. Card isn't free
    // although its time, NOW, has come.
    summon.sync(
        {.today_orun_free_num = 2, .next_orun_time = {NOW + 100}, .next_card1_time = {NOW}});
    EXPECT_EQ(updates, 1);
    EXPECT_TRUE(summon.checkFree(Summon_Diamond));
    EXPECT_TRUE(summon.checkFree(Summon_Equip));
    EXPECT_FALSE(summon.checkFree(Summon_Card));
    EXPECT_FALSE(summon.checkFree(Summon_SPECIAL));

    EXPECT_FALSE(summon.checkFree(Summon_Orun));
    EXPECT_TRUE(summon.checkWaitFree(Summon_Orun));
    EXPECT_EQ(summon.getWaitFreeTime(Summon_Orun).seconds, NOW + 100);
    // The moment itself counts: at NOW + 100 the draw is free and no longer waited for.
    time.set({NOW + 100});
    EXPECT_TRUE(summon.checkFree(Summon_Orun));
    EXPECT_FALSE(summon.checkWaitFree(Summon_Orun));

    time.set({NOW});
    // With 5 taken today the allowance is used up. The draw is then neither free nor waited for,
    // and the time to wait for is empty.
    summon.data->today_orun_free_num = 5;
    EXPECT_FALSE(summon.checkWaitFree(Summon_Orun)) << "not today";
    EXPECT_FALSE(summon.checkFree(Summon_Orun));
    EXPECT_EQ(summon.getWaitFreeTime(Summon_Orun), LocalTime());
}

TEST_F(Draws, BecomeFreeWithTimeAndSaySoOnce) {
    // Without data there is nothing to free and nothing to tell. Otherwise the count below would
    // be 3: one update comes from the sync, one from the first round of the loop, none from the
    // second.
    summon.freeDueDraws();
    summon.sync({.next_diamond_time = {NOW + 50}, .next_card1_time = {NOW + 100}});
    time.set({NOW + 50});
    for (int i = 0; i < 2; ++i) summon.freeDueDraws();
    EXPECT_EQ(updates, 2);
    EXPECT_TRUE(summon.checkFree(Summon_Diamond));
    EXPECT_FALSE(summon.checkFree(Summon_Card));
}

TEST_F(Draws, HaveTheirPricesAndNames) {
    tables.put(std::vector<Const>{{.JIFEN_SHOP_CARD_COST_ITEM = 77}});
    EXPECT_EQ(getPrice(Summon_Orun).currency, ITEM_COIN_ID);
    EXPECT_EQ(getPrice(Summon_Equip).count, (OneOrTen<int>{80, 750}));
    EXPECT_EQ(getChouId(Summon_Equip, true), 9);
    EXPECT_EQ(getChouId(Summon_Equip, false), 10);
    EXPECT_FALSE(getScoreShop(*ixo.data, Summon_Orun));
    EXPECT_EQ(getScoreShop(*ixo.data, Summon_Card)->type, 3);

    EXPECT_FALSE(summon.getSpecialTimes(Summon_Diamond));
    // Paid and free draws count together: 7 + 2 = 9 leaves 0 to go, and 10 begins a new round with
    // 9, as 9 - n % 10 gives.
    summon.sync({.diamond1_num = 7, .diamond1_free_num = 2, .card1_num = 10});
    EXPECT_EQ(summon.getSpecialTimes(Summon_Diamond), 0);
    EXPECT_EQ(summon.getSpecialTimes(Summon_Card), 9);
    EXPECT_FALSE(summon.getSpecialTimes(Summon_Equip));
}

TEST_F(Draws, AreCheaperDuringAnActivity) {
    const auto message = std::make_shared<pb::Activity>();
    // The type decides which price is lowered: 4 is the single draw at 80 percent, 1 the ten at
    // 90. Orun has no cell and keeps its price.
    for (const auto& [type, percent] : {std::pair(4, 80), std::pair(1, 90)}) {
        auto* cell = message->mutable_reward_config()->mutable_discount_conf()->add_discountcells();
        cell->set_type(type);
        cell->set_discount(percent);
    }
    user.activity.current = {{.id = 2240001, .endtime = {NOW + 9}, .message = message}};
    EXPECT_EQ(summon.getDiscount(Summon_Diamond), (OneOrTen<std::optional<int>>{80, 90}));
    EXPECT_EQ(summon.getDiscount(Summon_Orun), OneOrTen<std::optional<int>>());
    // The end is no longer part of the activity, so at NOW + 9 the discount is gone.
    time.set({NOW + 9});
    EXPECT_EQ(summon.getDiscount(Summon_Diamond), OneOrTen<std::optional<int>>());
}

// ---- Mail, and a shop that comes and goes

using Visits = Player;

TEST_F(Visits, MailWantsAttentionUntilItsGiftIsTaken) {
    std::vector<int> counts;
    events.listen(UPDATE_MAIL, [&](const UnreadMail& mail) { counts.push_back(mail.num); });
    MailListData& mail = user.mail;
    mail.addMail({.guid = 1, .reward = {ItemData{.id = 5}}});
    mail.addMail({.guid = 2});
    mail.readMail(1);
    mail.readMail(2);
    // The red point is already off, although the letter with the untaken gift still counts as one.
    EXPECT_FALSE(mail.checkRedPoint());
    mail.deleteMail(9);
    mail.getMailReward(1);
    // Two letters arrive (1, 2). Reading the one with a gift changes nothing (2), reading the
    // other does (1). Deleting an unknown letter still tells the count (1), and taking the gift
    // brings it to 0.
    EXPECT_THAT(counts, testing::ElementsAre(1, 2, 2, 1, 1, 0));
}

TEST_F(Visits, TheMysteryShopOpensOnceByItself) {
    const int& changes = heard(MYSTERYSHOP_ACTIVE_CHANGE);
    MysteryShop& shop = user.mysteryshop;
    EXPECT_FALSE(shop.takeShow());
    shop.data.item_list = {{.get = true}, {}};
    shop.setEndTime({NOW + 60});
    EXPECT_EQ(changes, 1);
    EXPECT_TRUE(shop.takeShow());
    EXPECT_FALSE(shop.takeShow());

    shop.data.item_list[1].get = true;
    // With everything taken the shop closes before its time. The second check finds it closed and
    // stays silent.
    shop.checkEvent();
    shop.checkEvent();
    EXPECT_EQ(changes, 2) << "everything is taken";
    // An empty list doesn't count as everything taken. The shop is active again and may show
    // itself once more.
    shop.data.item_list.clear();
    shop.checkEvent();
    EXPECT_TRUE(shop.takeShow());
}

// ---- The hunt and the arena

using Rivals = Player;

TEST_F(Rivals, TheHuntCanBeShortened) {
    tables.put(std::vector<Stage_LeyuanRow>(12));
    HuntingData& hunt = user.hunt;
    EXPECT_EQ(hunt.getCurLevel(), 1);
    EXPECT_FALSE(hunt.getSweepData());
    // There are 12 rows, so a current level of 13 is held at 12.
    hunt.data = {.cur_level = 13, .today_cur_level_calngtms = 10};
    EXPECT_EQ(hunt.getCurLevel(), 12);
    EXPECT_TRUE(hunt.isChallengeMax());

    struct Case {
        int best, current, last;
    };
    // A sweep reaches up to five below the best level and has to go beyond the current one, where
    // 0 reads as level 1. Best 7 at level 1 gives 2, and best 10 at 4 gives 5. Best 6 gives 1 and
    // best 10 at 5 gives 5, neither of which leads any further.
    for (const auto& [best, current, last] : {Case{6, 0, 0}, {7, 1, 2}, {10, 4, 5}, {10, 5, 0}}) {
        hunt.data = {.cur_level = current, .history_max_level = best};
        const auto sweep = hunt.getSweepData();
        EXPECT_EQ(sweep ? sweep->last : 0, last) << best << ", " << current;
    }
}

TEST_F(Rivals, TheLadderRemembersFightsAndRewards) {
    tables.put(std::vector<PVP_ScoreRow>{{.Score = 6}, {.Score = 8}, {.Score = 10}});
    tables.put(std::vector<PVP_RankRow>{{.RANK = 20000}, {.RANK = 200}, {.RANK = 100}});
    const int& moves = heard(PVP_UPDATE_RANK);
    PvpData& pvp = user.pvp;
    pvp.ladderData.score_reward = {6};
    // A score of 9 reaches 6 and 8. As 6 is taken, 8 is waiting; after that, 10 is still out of
    // reach.
    pvp.updateLadderScore(9);
    EXPECT_TRUE(pvp.checkScoreReward());
    pvp.updateScoreReward(8);
    EXPECT_FALSE(pvp.checkScoreReward());

    EXPECT_FALSE(pvp.checkRankReward()) << "never ranked";
    pvp.updateLadderRank(150);
    // A rank of 0 doesn't wipe out the best one: top_rank is still 150 further down, even after
    // new ladder data without it.
    pvp.updateLadderRank(0);
    pvp.updateRankReward(2);
    EXPECT_TRUE(pvp.checkRankReward());
    pvp.updateRankReward(1);
    EXPECT_FALSE(pvp.checkRankReward());

    pvp.setLadderData({.last_stamp = {NOW + 50}, .fight_num = 3});
    EXPECT_EQ(pvp.ladderData.last_stamp.seconds, NOW) << "the server's clock may be ahead";
    EXPECT_EQ(pvp.ladderData.top_rank, 150);
    pvp.ladderData.last_stamp = {};
    // The two calls differ: this one sets no stamp, the next one does. Both count in total_times,
    // but fight_num rises by just one, from 3 to 4.
    pvp.addFight(true);
    EXPECT_FALSE(pvp.ladderData.last_stamp);
    pvp.addFight(false);
    EXPECT_EQ(pvp.ladderData.last_stamp.seconds, NOW);
    EXPECT_EQ(pvp.ladderData.fight_num, 4);
    EXPECT_EQ(pvp.ladderData.total_times, 2);
    pvp.updateRankIndex(140);
    EXPECT_EQ(moves, 1);

    // A cup reward waits where there is a win and no flag yet. None of these three has both; the
    // one added below does.
    pvp.cupData = {{.reward_flag = true}, {.is_win = true, .reward_flag = true}, {}};
    EXPECT_FALSE(pvp.checkCupRewards());
    pvp.cupData.push_back({.is_win = true});
    EXPECT_TRUE(pvp.checkCupRewards());
}
