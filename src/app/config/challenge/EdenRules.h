#pragma once

#include <optional>

#include "app/config/challenge/Eden.h"
#include "app/config/table/Tables.h"

/// The cats behind the gates of Eden.
namespace game {

/// What the digits of a gate's id say.
CatType catOfGate(int64_t gate);
int difficultyOfGate(int64_t gate);

/// The gates of one cat, the easiest first.
std::vector<const EdenRow*> gatesOf(const Tables& tables, CatType cat);

enum class GateState { NEVER = -1, LOCKED = 0, CLEARED = 1, OPEN = 2 };
/// A gate opens one after another, and at the leader level that its stage asks for.
GateState gateState(const Tables& tables, int64_t gate, int highestCleared, int leaderLevel);

/// What the reward counter of a fight shows for a damage: coins, experience or diamonds of the last
/// step reached, or all the food of a cat run so far.
int64_t catReward(const Tables& tables, int64_t gate, int64_t damage);
/// The damage that fills a gate's counter.
int64_t fullCatDamage(const Tables& tables, int64_t gate);

/// The diamonds for new stages in the cat lab after some refreshes; nothing when today has no more.
std::optional<int> catLabRefreshPrice(const Tables& tables, int refreshes);

}  // namespace game
