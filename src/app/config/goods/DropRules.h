#pragma once

#include <functional>
#include <span>
#include <vector>

#include "app/config/goods/Weighted.h"
#include "app/config/table/Tables.h"
#include "app/config/table/Values.h"

/// How the server draws from the tables of Lottery.h. A character comes with the count 1; an id
/// without a row throws.
namespace game {

/// Gives a number from 0 up to, but without, `sides`.
using RollDice = std::function<int(int sides)>;

/// The id of one of the entries, by their weights; 0 when they have none.
int64_t pickWeighted(const std::vector<Weighted>& entries, const RollDice& dice);

/// What a lottery yields, one entry for each draw. Only a lottery that gives its pools in turn
/// cares which try of the player this is, from 1; it yields nothing after its last.
std::vector<ItemCount> drawLottery(const Tables& tables, int64_t lottery, const RollDice& dice,
                                   int nthTry = 1);
/// What several yield together, such as the `Drop` of a stage: each thing once, with its sum.
std::vector<ItemCount> drawLotteries(const Tables& tables, std::span<const int64_t> lotteries,
                                     const RollDice& dice);
ItemCount drawFromPool(const Tables& tables, int64_t pool, const RollDice& dice);

/// The lottery of a kind of summon (`Type` of Summon). Ten draws at once hold one of the best.
constexpr int64_t summonLottery(int kind, bool tenDraws = false) {
    return (tenDraws ? 2'300'800 : 2'300'700) + kind;
}
/// A new player's first five summons for diamonds, in turn.
constexpr int64_t FIRST_SUMMONS_LOTTERY = 2'300'004;

}  // namespace game
