/*
 * Checks what the store offers and what it costs: products by activity, system and chain, VIP
 * rewards, and daily purchases of coins and stamina. Lists of products hold pointers to the rows
 * of the table, so the tests can compare them by identity or read the ids. How often something was
 * bought comes in through a callback or as a number, so the rules themselves need no player state.
 */
#include <gmock/gmock.h>

#include "app/config/store/CoinPurchaseRules.h"
#include "app/config/store/RechargeRules.h"
#include "app/config/store/StaminaPurchaseRules.h"
#include "app/config/store/VipRules.h"

using namespace game;
using testing::ElementsAre;

TEST(RechargeRules, AnActivityListsItsOwnProducts) {
    Tables tables;
    tables.put<RechargeRow>({{.RechargeID = 1, .Amount = 35},
                             {.RechargeID = 2, .Amount = 179, .Type = 1},
                             {.RechargeID = 3, .Amount = 35, .Type = 1, .PreRe = 1},
                             {.RechargeID = 4, .Amount = 69, .Type = 1, .Android = 2}});
    const auto row = [&](int64_t id) { return tables.find<RechargeRow>(id); };
    // Product 9 does not exist and 4 is for the other system, so both drop out. The rest is
    // ordered by Amount, not as asked: 35 before 179. Product 3 is listed although it follows
    // another in a chain.
    EXPECT_THAT(activityProducts(tables, StoreSystem::ANDROID, {2, 9, 4, 3}),
                ElementsAre(row(3), row(2)));
    const auto ordinary = storeProducts(tables, StoreSystem::ANDROID, [](int64_t) { return 0; });
    // Product 3 costs 35 as well, but as an activity product it is absent from the ordinary list;
    // for the same reason nothing is found for 179.
    EXPECT_EQ(productOfPrice(ordinary, 35), row(1));
    EXPECT_EQ(productOfPrice(ordinary, 179), nullptr);
}

TEST(VipRules, ARewardWaitsUntilItIsClaimed) {
    Tables tables;
    tables.put<VIPRow>({{0, 0, {0}}, {1, 0, {60}}, {2, 0, {300, 500}}});
    tables.put<VIP_rewardRow>({{1, 60}, {2, 300}, {3, 500}});
    using enum VipRewardState;
    // The amount 0 of level 0 has no reward row, so nothing is left to claim.
    EXPECT_EQ(vipRewardState(tables, 0, 0, {}), CLAIMED);
    EXPECT_EQ(vipRewardState(tables, 2, 299, {}), AHEAD);
    EXPECT_EQ(vipRewardState(tables, 2, 300, {}), WAITING);
    // The claimed set holds reward ids, not amounts. With reward 2 claimed the next is 3 at 500,
    // which 499 does not reach.
    EXPECT_EQ(vipRewardState(tables, 2, 499, {2}), AHEAD);
    EXPECT_EQ(vipRewardState(tables, 2, 500, {2, 3}), CLAIMED);
}

TEST(DailyPurchases, GetDearer) {
    Tables tables;
    tables.put<Buy_MoneyRow>({{1, 10}, {2, 20}});
    tables.put<Buy_StaminaRow>({{1, 50, 120}, {2, 100, 120}});
    EXPECT_EQ(coinPurchase(tables, 0).Cost, 10);
    EXPECT_EQ(coinPurchase(tables, 9).Cost, 20);
    // The third purchase has no row and adds nothing, so the sum is 10 + 20, even though a single
    // purchase past the end takes the last row.
    EXPECT_EQ(coinPurchasePrice(tables, 0, 3), 30) << "only listed purchases count";
    EXPECT_EQ(staminaPurchase(tables, 1, 2), (StaminaPurchase{200, 240}));

    // These rows replace the earlier ones and leave gaps: a row holds until the next begins, and
    // the last holds for good. After four purchases the next three are the fifth at 100 and two at
    // 200, with 120 + 60 + 60 stamina.
    tables.put<Buy_StaminaRow>({{1, 50, 120}, {3, 100, 120}, {6, 200, 60}});
    EXPECT_EQ(staminaPurchase(tables, 0, 3), (StaminaPurchase{50 + 50 + 100, 360}));
    EXPECT_EQ(staminaPurchase(tables, 4, 3), (StaminaPurchase{100 + 200 + 200, 240}));
}

TEST(RechargeRules, TheStoreShowsTheCurrentMemberOfEachChain) {
    Tables tables;
    const RechargeRow once{.RechargeID = 1, .Amount = 69, .Scale = 2, .Limit = 1, .NextRe = 2};
    const RechargeRow always{.RechargeID = 2, .Amount = 69, .Scale = 2, .PreRe = 1};
    const RechargeRow phone{.RechargeID = 3, .Amount = 35, .Android = int(StoreSystem::IOS)};
    const RechargeRow offer{.RechargeID = 4, .Amount = 5, .Type = 1};
    const RechargeRow card{.RechargeID = 5, .Amount = 1, .Yue = RechargeRow::MONTH};
    // Points to itself as the next product. Once bought out it must vanish, and following the
    // chain must not run in circles.
    const RechargeRow loop{.RechargeID = 6, .Amount = 99, .Limit = 1, .NextRe = 6};
    tables.put<RechargeRow>({once, always, phone, offer, card, loop});
    const auto ids = [&](StoreSystem system, int bought) {
        std::vector<int64_t> result;
        for (const auto* row : storeProducts(tables, system, [&](int64_t) { return bought; }))
            result.push_back(row->RechargeID);
        return result;
    };
    // Before any purchase the chain shows product 1; once its limit is used up, product 2 takes
    // its place. The offer and the monthly card stay out, and the card is found through
    // cardProduct instead. Both lists run by Amount.
    EXPECT_THAT(ids(StoreSystem::ANDROID, 0), ElementsAre(1, 6));
    EXPECT_THAT(ids(StoreSystem::IOS, 1), ElementsAre(3, 2));
    EXPECT_EQ(cardProduct(tables, RechargeRow::MONTH, StoreSystem::IOS)->RechargeID, 5);
    EXPECT_EQ(diamondsOf(once), 138);
}
