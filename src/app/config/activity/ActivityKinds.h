#pragma once

/// The kinds of activity that rules name: the first three digits of an activity's id.
namespace game::activity_kind {

constexpr int DAILY_PAY = 201;
constexpr int ALL_PAY = 202;
constexpr int ONE_PAY = 203;
constexpr int GOD_OF_WEALTH = 204;
constexpr int POWER_RANK = 205;
constexpr int RECHARGE_RANK = 206;
constexpr int POWER_GOALS = 207;
constexpr int CHECK_IN = 208;
constexpr int SEVEN_DAYS = 209;
constexpr int CONTRACTS = 210;
constexpr int CARNIVAL = 212;
constexpr int FUND = 213;
constexpr int VIP_GIFTS = 214;
constexpr int LEVEL_GOALS = 215;
constexpr int LOGIN_GOALS = 216;
constexpr int SCORE_RANK = 217;
constexpr int MASCOT_SHOP = 218;
constexpr int SPENDING_GOALS = 219;
constexpr int TASKS = 220;
constexpr int SERIAL_CHARGE = 221;
constexpr int DOUBLE_REWARD = 222;
constexpr int FESTIVAL_CARNIVAL = 225;
constexpr int MASCOT = 227;
constexpr int EQUIP_EXCHANGE = 228;
constexpr int CARD_EXCHANGE = 229;
constexpr int CASH_SHOP = 232;
constexpr int LIMITED_EXCHANGE = 233;
constexpr int MYSTERY_BOXES = 234;

constexpr bool isCarnival(int kind) { return kind == CARNIVAL || kind == FESTIVAL_CARNIVAL; }

// Those without a tab.
constexpr int FIRST_PAY = 211;
constexpr int ONLINE = 223;
constexpr int SUMMON_DISCOUNT = 224;
constexpr int MULTIPLIED_IN_ALL = 230;          ///< recharges: so many of all products together
constexpr int MULTIPLIED_EACH = 231;            ///< so many of each product
constexpr int SCORE_RANK_ACROSS_SERVERS = 235;  ///< never runs

}  // namespace game::activity_kind

/// The types of goal that rules name: rows of the table Format.
namespace game::goal_type {

constexpr int POWER = 1;
constexpr int LEVEL = 2;
constexpr int REFINED_TO = 8;
constexpr int ARENA_RANK = 10;  ///< less is better
constexpr int DIAMONDS_SPENT = 31;
constexpr int CARNIVAL_TASKS = 32;
constexpr int LOGIN_DAYS = 41;
constexpr int RECHARGE_DAYS = 44;
constexpr int DAYS_OF_AMOUNT = 45;  ///< days with a recharge of at least some amount
constexpr int FESTIVAL_TASKS = 47;

}  // namespace game::goal_type
