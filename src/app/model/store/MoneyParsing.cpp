/*
 * Brings the server's messages about stamina, VIP and purchases into the game's data. The stamina
 * and orun parsers return a value for the caller to store, while the VIP and recharge parsers
 * write straight into `ixo.user`, which must exist by then.
 */
#include "app/model/store/MoneyParsing.h"

#include "app/config/TimeSpans.h"
#include "app/config/store/VipRules.h"
#include "app/model/UserInfoCache.h"
#include "app/model/campaign/PveData.h"
#include "app/model/parse/Take.h"
#include "app/model/store/RechargeData.h"
#include "proto/money.pb.h"

namespace game {

PhyPower parsePhyPower(const pb::PhyPower& message) {
    PhyPower power;
    TAKE(power, message, limit, val, max_buy_times, cur_buy_times, buy_reset_time,
         last_recover_time, next_free_time);

    // Widened before subtracting, so that the difference can't overflow an int. At or above the
    // limit nothing recovers, and the countdown fields keep their defaults.
    const int64_t missing = int64_t(power.limit) - power.val;
    if (missing <= 0) return power;
    take(power.left_recover_power, missing);
    power.next_recover_time = power.last_recover_time + STAMINA_STEP;
    constexpr int64_t LONGEST_WAIT = DAY;  // it goes on being counted down
    // The upper bound keeps a clock that runs behind from showing more than one step.
    take(power.left_recover_time, std::clamp<int64_t>(power.next_recover_time - ixo.time->nowtime(),
                                                      -LONGEST_WAIT, STAMINA_STEP));
    // The next point takes what is left of its step, the others a full step each: with 97 of 100
    // and 40 seconds left, 40 + 2 * STAMINA_STEP.
    take(power.left_all_time, power.left_recover_time + (missing - 1) * STAMINA_STEP);
    return power;
}

OrunTouch parseOrunTouch(const pb::OrunTouch& message) {
    OrunTouch orun;
    TAKE(orun, message, cur_times, max_times, reset_time, next_orun, last_crit);
    return orun;
}

// Clamped while still 64 bits wide, so a huge level becomes VIP_MAX instead of wrapping in the
// cast.
int parseVipLevel(int64_t level) { return int(std::clamp<int64_t>(level, 0, VIP_MAX)); }

void parseVipInfo(const pb::VipInfo& message) {
    RoleData& role = ixo.user->role;
    // A message without this field leaves the known day as it is.
    if (message.has_perday_reward_got_dayid()) role.vip_exp_day = message.perday_reward_got_dayid();
    take(role.vip_reward_flags, message.reward_flags());
    take(role.vip_gift_flags, message.gift_flags());
    // Comes last, so whoever hears of the new level finds the flags already set.
    role.up({.vip_level = parseVipLevel(message.vip_level()), .vip_score = message.vip_score()});
}

void parseVipRsync(const pb::VipLimits& limits) {
    RoleData& role = ixo.user->role;
    take(role.phypower.max_buy_times, limits.php_max_times());
    take(role.orun.max_times, limits.orun_max_times());
    take(ixo.user->pve.ruinResetLimit, limits.relic_max_times());
}

void parseRecharge(const pb::Recharge& message) {
    RechargeData& recharge = ixo.user->recharge;
    for (const pb::Recharge::Product& sent : message.products()) {
        RechargeProduct product;
        TAKE(product, sent, product, num, total, last_time);
        // A product sent again replaces its row, so totals aren't added up twice.
        recharge.addProduct(product);
    }
    // A reconnection brings all of them again.
    if (!message.records().empty()) recharge.records.clear();
    for (const pb::Recharge::Record& sent : message.records()) {
        RechargeRecord record;
        TAKE(record, sent, product, order, amount, diamond, time, stime);
        recharge.addRecord(record);
    }
}

}  // namespace game
