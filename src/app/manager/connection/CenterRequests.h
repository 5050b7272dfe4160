#pragma once

#include <cstdint>
#include <functional>
#include <vector>

#include "app/config/heroes/Units.h"

namespace pb {
class EquipResp;
}

/// Requests that many screens make. The reply goes into the player's records before the callback
/// runs; a refusal is shown to the player and calls nothing.
namespace game {

struct ResourceSummary;

namespace requests {

/// The leader's character in a calling; the two ids after it are its higher forms.
int64_t getJob(Job job);
/// The leader becomes another character. Posts CHANGE_JOB_SUCCESS.
void changeJob(int64_t character, bool assist = false, std::function<void()> done = {});

/// Puts pieces from the bag on a character, or takes off those that the character wears.
void equip(const std::vector<int64_t>& guids, int64_t character,
           std::function<void(const pb::EquipResp&)> done = {});

using Bought = std::function<void(const ResourceSummary& gains)>;
/// Coins for diamonds, if the player may still buy some today.
enum class CoinPurchase { ONCE = 0, TEN_TIMES = 10 };
void buyZCoin(CoinPurchase purchase, Bought done = {});
/// Stamina for diamonds, and shows it.
void buyPhyPower(int times, Bought done = {});
/// The stamina that the town gives now and then. It is seen a little later: something flies there.
void takeFreePhyPower(Bought done = {});

}  // namespace requests

}  // namespace game
