#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "app/config/Const.h"
#include "app/config/activity/Activity.h"
#include "app/config/table/Tables.h"
#include "app/config/table/Values.h"

/// Prices, limits and places of the activities.
namespace game {

/// Where the mascot is fought.
inline constexpr int64_t MASCOT_STAGE = 50910017;
/// The days of a new player's sign-in.
inline constexpr int SIGN_IN_DAYS = 7;
/// Which recharges a claim is for, as its request numbers them.
enum class PayReward { DAILY_SUM = 1, WHOLE_SUM, SINGLE };
/// The same for the sign-ins.
enum class SignIn { MONTHLY = 1, SEVEN_DAYS };

/// The draws of the summon for a score, as its request numbers them.
enum class ScoreDraw { ONE = 1, TEN };
/// In diamonds.
constexpr int scoreDrawPrice(ScoreDraw draw) { return draw == ScoreDraw::ONE ? 220 : 1980; }

/// The kind of an activity is the first three digits of its id: 2120001 is a carnival.
int activityKind(int64_t activity);

/// The run of an activity that goes on now, if any. Both times, and the result, are seconds on the
/// server's wall clock (server time plus its zone's offset); `opened` lies in its first day.
std::optional<Period> activityRun(const ActivityRow& activity, int64_t opened, int64_t now);

/// The fortune draw, by the level that the player has reached. 0 diamonds: there is no draw.
int fortuneDrawPrice(const Tables& tables, int level);
int fortuneDrawsLeft(const Tables& tables, int level);

/// How many times a price can be paid from what the player holds.
int64_t timesAffordable(const std::vector<ItemCount>& price, const Holdings& held);

/// The tab that lists a task of a carnival, 0 for an unknown task.
int carnivalTab(const Tables& tables, int kind, int task);

/// What a place earns in the ranking of an activity; empty when it earns nothing.
std::vector<ItemCount> rankingReward(const Tables& tables, int64_t activity, int place);

}  // namespace game
