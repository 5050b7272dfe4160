/*
 * Draws rewards through three linked tables: a lottery names pools, a pool picks an item or a box
 * by weight, and a box yields its item by percent. The fixture fills the tables anew for each
 * test, and loaded dice steer every draw, so the expectations sit on both sides of a boundary.
 * Single pools come first, then single lotteries, then several added up.
 */
#include <gmock/gmock.h>

#include "app/config/goods/DropRules.h"
#include "app/config/goods/Lottery.h"

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

constexpr int64_t PET = 10050001, ORE = 162010029, COINS = 161020008;
enum : int64_t { ORE_BOX = 1, COIN_BOX, MIXED_POOL = 11, COIN_POOL, PET_POOL };
enum : int64_t { ONE = 21, EACH, TURNS, RETIRED };

class Lotteries : public testing::Test {
protected:
    Lotteries() {
        tables.put<DropRow>({{ORE_BOX, ORE, 0, {70, 30}}, {COIN_BOX, COINS, 500, {100}}});
        tables.put<Lottery_PoolRow>({{MIXED_POOL, 0, {{PET, 1}, {ORE_BOX, 9}}},
                                     {COIN_POOL, 0, {{COIN_BOX, 1}}},
                                     {PET_POOL, 0, {{PET, 1}}}});
        // ONE_OF and EACH_OF lists go in threes of pool, draws and chance. IN_TURN goes in pairs
        // of pool and turn, so TURNS gives coins at turn 1 and the pet at turn 2.
        tables.put<LotteryRow>(
            {{ONE, LotteryRow::ONE_OF, 2, {PET_POOL, 1, 25, COIN_POOL, 1, 75}},
             {EACH, LotteryRow::EACH_OF, 2, {COIN_POOL, 2, 100, PET_POOL, 1, 40}},
             {TURNS, LotteryRow::IN_TURN, 2, {0, 0, PET_POOL, 2, COIN_POOL, 1}},
             {RETIRED}});
    }
    /// Dice that always show one number, or their highest.
    static RollDice always(int number) {
        // The cap keeps a roll below the number of sides: 69 becomes 9 on the ten sides of
        // MIXED_POOL and picks the ore box, whose own roll still sees 69, below the 70 for one
        // ore.
        return [number](int sides) { return std::min(number, sides - 1); };
    }
    Tables tables;
    const ItemCount pet{PET, 1}, coins{COINS, 500};
};

}  // namespace

TEST_F(Lotteries, APoolGoesByWeightAndABoxByPercent) {
    EXPECT_EQ(drawFromPool(tables, MIXED_POOL, always(0)), pet);
    EXPECT_EQ(drawFromPool(tables, MIXED_POOL, always(1)), (ItemCount{ORE, 1}));
    EXPECT_EQ(drawFromPool(tables, MIXED_POOL, always(69)), (ItemCount{ORE, 1}));
    EXPECT_EQ(drawFromPool(tables, MIXED_POOL, always(70)), (ItemCount{ORE, 2}));
}

TEST_F(Lotteries, EachKindReadsItsListInItsOwnWay) {
    EXPECT_THAT(drawLottery(tables, ONE, always(24)), ElementsAre(pet));
    EXPECT_THAT(drawLottery(tables, ONE, always(25)), ElementsAre(coins));
    EXPECT_THAT(drawLottery(tables, EACH, always(39)), ElementsAre(coins, coins, pet));
    EXPECT_THAT(drawLottery(tables, EACH, always(40)), ElementsAre(coins, coins));
    EXPECT_THAT(drawLottery(tables, TURNS, always(0), 1), ElementsAre(coins));
    EXPECT_THAT(drawLottery(tables, TURNS, always(0), 2), ElementsAre(pet));
    EXPECT_THAT(drawLottery(tables, TURNS, always(0), 3), IsEmpty());
    EXPECT_THAT(drawLottery(tables, RETIRED, always(0)), IsEmpty());
    EXPECT_THROW(drawLottery(tables, 99, always(0)), std::out_of_range);
}

TEST_F(Lotteries, SeveralAreSummed) {
    // At 30, EACH gives 2 * 500 coins and the pet (30 < 40), and ONE gives 500 more coins (30 >=
    // 25).
    EXPECT_THAT(drawLotteries(tables, std::vector<int64_t>{EACH, ONE}, always(30)),
                ElementsAre(ItemCount{COINS, 1500}, pet));
}
