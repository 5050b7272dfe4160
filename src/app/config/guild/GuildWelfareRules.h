#pragma once

#include "app/config/table/Tables.h"

/// What the guild's kitchen gives to its members after they have defended the gates.
namespace game {

/// How the day's defence stands for a member: `group_fight_flag`.
enum WelfareState { WELFARE_PENDING, WELFARE_MISSED, WELFARE_WHOLE, WELFARE_REDUCED };
/// The diamonds of so many members together; `reduced` after the gates have fallen.
int64_t guildWelfare(const Tables& tables, int welfareLevel, int members, bool reduced);

}  // namespace game
