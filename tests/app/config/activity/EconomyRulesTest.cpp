/*
 * Checks the rules that deal with spending and rewards: activities, store products, VIP rewards,
 * daily purchases and achievements. Each test puts the few rows it needs into its own Tables and
 * then asks the rule functions, passing the player's state (points, purchases, claimed IDs) as
 * plain arguments. Product lookups return pointers into those tables, so the tables must outlive
 * the results. Many cases sit on either side of a limit, because that is where the rules change
 * their answer.
 */
#include <gmock/gmock.h>

#include "app/config/activity/ActivityRules.h"
#include "app/config/activity/Activity_Cai.h"
#include "app/config/activity/Activity_PaiMing_Reward.h"
#include "app/config/store/DailyPurchases.h"
#include "app/config/store/RechargeRules.h"
#include "app/config/store/VipRules.h"
#include "app/config/town/Ach_Project.h"
#include "app/config/town/AchievementRules.h"

using namespace game;
using testing::ElementsAre;

TEST(ActivityRules, TheFortuneDrawRunsOutOfLevels) {
    Tables tables;
    tables.put<Activity_CaiRow>({{1, 88}, {2, 188}, {3, 688}});
    EXPECT_EQ(fortuneDrawPrice(tables, 1), 88);
    // A level without a row costs 0, so 0 here means that there is no draw and not that it is
    // free.
    EXPECT_EQ(fortuneDrawPrice(tables, 4), 0);
    EXPECT_EQ(fortuneDrawsLeft(tables, 0), 0);
    EXPECT_EQ(fortuneDrawsLeft(tables, 1), 3);
    EXPECT_EQ(fortuneDrawsLeft(tables, 4), 0);
}

TEST(ActivityRules, AnActivityRunsByTheServersAgeOrByTheCalendar) {
    constexpr int64_t HOUR = 3600, DAY = 24 * HOUR;
    constexpr int64_t FIRST_DAY = 1'488'326'400;  // 1 March 2017
    // The last field of the fortnightly row makes it come back: its first run starts at DAY, the
    // next one 14 days later at 15 * DAY. Between the two, at 14 * DAY, nothing runs.
    const ActivityRow once{2020001, 2, 7}, fortnightly{2020002, 2, 7, 2}, always{2010001, 1, 0},
        dated{2030023, 2017031406, 1};
    const struct {
        const ActivityRow& row;
        int64_t now;
        std::optional<int64_t> start;
    } CASES[] = {{once, DAY - 1, {}},
                 {once, DAY, DAY},
                 {once, 8 * DAY - 1, DAY},
                 {once, 8 * DAY, {}},
                 {once, 15 * DAY, {}},
                 {fortnightly, 14 * DAY, {}},
                 {fortnightly, 17 * DAY, 15 * DAY},
                 {always, 900 * DAY, 0},
                 {dated, 13 * DAY + 5 * HOUR, {}},
                 {dated, 14 * DAY + 5 * HOUR, 13 * DAY + 6 * HOUR}};
    for (const auto& [row, now, start] : CASES) {
        const auto run = activityRun(row, FIRST_DAY + 10 * HOUR, FIRST_DAY + now);
        // A missing run must stay distinct from one that starts at offset 0, as the endless
        // activity does, hence the optional on both sides.
        EXPECT_EQ(run ? std::optional(run->start - FIRST_DAY) : std::nullopt, start)
            << row.Activity_ID << " at " << now;
    }
}

TEST(RechargeRules, AnActivityListsItsOwnProducts) {
    Tables tables;
    // Type 1 marks the products that belong to activities. Two products cost 35, one of each type,
    // so a lookup by price has to respect the type.
    tables.put<RechargeRow>({{.RechargeID = 1, .Amount = 35},
                             {.RechargeID = 2, .Amount = 179, .Type = 1},
                             {.RechargeID = 3, .Amount = 35, .Type = 1, .PreRe = 1},
                             {.RechargeID = 4, .Amount = 69, .Type = 1, .Android = 2}});
    const auto row = [&](int64_t id) { return tables.find<RechargeRow>(id); };
    // ID 9 has no row and product 4 is not for Android, so both drop out silently. The cheaper
    // product comes first, whatever the order of the IDs asked for.
    EXPECT_THAT(activityProducts(tables, StoreSystem::ANDROID, {2, 9, 4, 3}),
                ElementsAre(row(3), row(2)));
    const auto ordinary = storeProducts(tables, StoreSystem::ANDROID, [](int64_t) { return 0; });
    EXPECT_EQ(productOfPrice(ordinary, 35), row(1));
    // The only product at 179 belongs to an activity, so the ordinary list has no match.
    EXPECT_EQ(productOfPrice(ordinary, 179), nullptr);
}

TEST(ActivityRules, TheScarcestPartOfAPriceDecides) {
    const auto held = [](int64_t item) { return item == 1 ? 13 : 2000; };
    // 13 / 6 and 2000 / 800 both round down to 2. With 14 needed of the first item, the 13 held
    // allow no purchase at all, however much there is of the second.
    EXPECT_EQ(timesAffordable({{1, 6}, {2, 800}}, held), 2);
    EXPECT_EQ(timesAffordable({{1, 14}, {2, 800}}, held), 0);
}

TEST(ActivityRules, ARankingPaysByTheFirstBandOfItsKind) {
    Tables tables;
    // Here the ranking is asked for by the leading three digits of the activity ID. Rank 1 lies in
    // both 205 bands and the earlier row wins; rank 5 is only in the later one.
    tables.put<Activity_PaiMing_RewardRow>(
        {{1, 2050001, 1, 1, {{7, 1}}}, {2, 2060001, 1, 3, {{8, 1}}}, {3, 2050002, 1, 5, {{9, 1}}}});
    EXPECT_THAT(rankingReward(tables, 205, 1), ElementsAre(ItemCount{7, 1}));
    EXPECT_THAT(rankingReward(tables, 205, 5), ElementsAre(ItemCount{9, 1}));
    EXPECT_THAT(rankingReward(tables, 206, 3), ElementsAre(ItemCount{8, 1}));
    EXPECT_TRUE(rankingReward(tables, 206, 4).empty());
}

TEST(AchievementRules, ARuinOpensWhenEveryConditionIsMet) {
    Tables tables;
    AchievementRow ruin{.ID = 57990001};
    ruin.Para = {{"stage", 50030004, 1}, {"rolelevel", 0, 8}};
    ruin.Note = {11, 12};
    // This row carries no conditions and is of another type, so it must not count as an open ruin.
    AchievementRow other{.ID = 57010001, .Ach_Type = AchievementType::GROWTH};
    tables.put<AchievementRow>({ruin, other});
    // Both arguments sit right at their limits. The stage has to lie beyond the one named in the
    // condition, while level 8 itself is enough.
    const auto state = [&](int64_t stage, int level) {
        const OpenConditions conditions = openConditions(tables, 57990001, stage, level);
        return std::tuple(conditions.lines[0].met, conditions.lines[1].met, conditions.open);
    };
    EXPECT_EQ(state(50030004, 8), std::tuple(false, true, false)) << "reached, not passed";
    EXPECT_EQ(state(50030005, 7), std::tuple(true, false, false));
    EXPECT_EQ(state(50030005, 8), std::tuple(true, true, true));
    EXPECT_FALSE(openConditions(tables, 57010001, 50030005, 8).open);

    // Only the conditions change places, the notes stay. Matching them by index would give the
    // first line note 11 instead of 12.
    std::swap(ruin.Para[0], ruin.Para[1]);
    tables.put<AchievementRow>({ruin});
    EXPECT_EQ(openConditions(tables, 57990001, 0, 0).lines[0].note, 12) << "by kind, not by place";
}

TEST(AchievementRules, TheBarCountsWithinALevel) {
    Tables tables;
    // The second field is a running total, not the cost of one level. 140 points at level 1 are
    // 140 - 100 = 40 out of 200 - 100 = 100. The last level has no next total, so its bar stays
    // full at the size of the step before.
    tables.put<Ach_ProjectRow>({{0, 100}, {1, 200}, {2, 0}});
    EXPECT_EQ(achievementProgress(tables, 0, 40), (LevelProgress{40, 100}));
    EXPECT_EQ(achievementProgress(tables, 1, 140), (LevelProgress{40, 100}));
    EXPECT_EQ(achievementProgress(tables, 2, 900), (LevelProgress{100, 100}));
}

TEST(VipRules, ARewardWaitsUntilItIsClaimed) {
    Tables tables;
    // A VIP level can have several thresholds, and each leads to a reward row with the same number
    // of points: 300 belongs to reward 2 and 500 to reward 3. The claimed list holds the reward
    // IDs.
    tables.put<VIPRow>({{0, 0, {0}}, {1, 0, {60}}, {2, 0, {300, 500}}});
    tables.put<VIP_rewardRow>({{1, 60}, {2, 300}, {3, 500}});
    using enum VipRewardState;
    EXPECT_EQ(vipRewardState(tables, 0, 0, {}), CLAIMED);
    EXPECT_EQ(vipRewardState(tables, 2, 299, {}), AHEAD);
    EXPECT_EQ(vipRewardState(tables, 2, 300, {}), WAITING);
    // Reward 2 is claimed and reward 3 still needs a point, so the level goes back from waiting to
    // being ahead.
    EXPECT_EQ(vipRewardState(tables, 2, 499, {2}), AHEAD);
    EXPECT_EQ(vipRewardState(tables, 2, 500, {2, 3}), CLAIMED);
}

TEST(VipRules, PurchasesOfADayGetDearerUpToTheLastPrice) {
    Tables tables;
    tables.put<Buy_MoneyRow>({{1, 10}, {2, 20}});
    tables.put<Buy_StaminaRow>({{1, 50, 120}, {2, 100, 120}});
    EXPECT_EQ(coinPurchasePrice(tables, 0), 10);
    EXPECT_EQ(coinPurchasePrice(tables, 9), 20);
    // Three purchases from the start cost 10 + 20 + 20 = 50, the last price being repeated once
    // the rows run out.
    EXPECT_EQ(coinPurchasePrice(tables, 0, 3), 50);
    // One purchase is already made, so both new ones cost 100 and bring 120 each.
    EXPECT_EQ(staminaPurchase(tables, 1, 2), (StaminaPurchase{200, 240}));
    Shop_CurrencyRow shop{.Refresh_Consume = {20, 40}};
    EXPECT_EQ(shopRefreshPrice(shop, 0), 20);
    EXPECT_EQ(shopRefreshPrice(shop, 5), 40);
    // A shop without any refresh prices answers with no price, which differs from a price of 0.
    EXPECT_EQ(shopRefreshPrice({}, 0), std::nullopt);
}

TEST(RechargeRules, TheStoreShowsTheCurrentMemberOfEachChain) {
    Tables tables;
    // A product with a limit gives way to its NextRe once it is bought that often, and one with a
    // PreRe stays hidden until then. No limit means that it can be bought again and again.
    const RechargeRow once{.RechargeID = 1, .Amount = 69, .Scale = 2, .Limit = 1, .NextRe = 2};
    const RechargeRow always{.RechargeID = 2, .Amount = 69, .Scale = 2, .PreRe = 1};
    const RechargeRow phone{.RechargeID = 3, .Amount = 35, .Android = int(StoreSystem::IOS)};
    const RechargeRow offer{.RechargeID = 4, .Amount = 5, .Type = 1};
    const RechargeRow card{.RechargeID = 5, .Amount = 1, .Yue = RechargeRow::MONTH};
    // This product names itself as its successor. Following the chain has to end there rather than
    // go round forever.
    const RechargeRow loop{.RechargeID = 6, .Amount = 99, .Limit = 1, .NextRe = 6};
    tables.put<RechargeRow>({once, always, phone, offer, card, loop});
    const auto ids = [&](StoreSystem system, int bought) {
        std::vector<int64_t> result;
        for (const auto* row : storeProducts(tables, system, [&](int64_t) { return bought; }))
            result.push_back(row->RechargeID);
        return result;
    };
    // On Android with nothing bought, 2 waits behind 1, 3 is for the other system, 4 belongs to an
    // activity and 5 is a card.
    EXPECT_THAT(ids(StoreSystem::ANDROID, 0), ElementsAre(1, 6));
    // After one purchase each, 1 has passed to 2 and the loop has nothing left to show. The 35
    // product stands before the 69 one.
    EXPECT_THAT(ids(StoreSystem::IOS, 1), ElementsAre(3, 2));
    EXPECT_EQ(cardProduct(tables, RechargeRow::MONTH, StoreSystem::IOS)->RechargeID, 5);
    // The amount times the scale: 69 * 2.
    EXPECT_EQ(diamondsOf(once), 138);
}
