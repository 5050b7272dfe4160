// The rewards of the VIP levels, and the VIPs' daily gift.
#include <algorithm>

#include "app/config/goods/ItemIds.h"
#include "app/config/store/VipRules.h"
#include "proto/money.pb.h"
#include "proto/vip.pb.h"
#include "server/game/Answers.h"
#include "server/game/Trade.h"

namespace server {

namespace {

// Each id is checked and flagged before the next is looked at, so an id that comes twice in one
// request is refused the second time. An unknown id fails like an unearned one.
pb::VIPRewardResp claimRewards(Role& role, const pb::VIPRewardReq& req) {
    pb::VipInfo& vip = *role.data().mutable_vip_info();
    pb::VIPRewardResp resp;
    Trade trade(role, resp);
    for (const int64_t id : req.reward_id()) {
        const auto* reward = role.tables().find<game::VIP_rewardRow>(id);
        require(reward && reward->RECHARGE <= vip.vip_score(), "This reward isn't earned yet.");
        require(!std::ranges::count(vip.reward_flags(), id), "You have taken this reward already.");
        vip.add_reward_flags(id);
        resp.add_reward_id(id);
        trade.give(reward->REWARDLIST);
    }
    return resp;
}

pb::VIPPerdayRewardResp claimDailyGift(Role& role) {
    pb::VipInfo& vip = *role.data().mutable_vip_info();
    const int64_t today = role.world.clock.dayId();
    // The days are counted from the old claim day, so this has to come before the claim day is set
    // to today. After that a second claim on the same day starts from today.
    const int64_t days = game::vipGiftDays(vip.perday_reward_got_dayid(), today);
    require(vip.vip_level() >= game::VIP_GIFT_LEVEL, "This gift begins at a higher VIP level.");
    require(days > 0, "Today's gift is yours already.");
    vip.set_perday_reward_got_dayid(today);

    pb::VIPPerdayRewardResp resp;
    // The size of the gift follows from the days counted above. The VIP info is copied afterwards
    // and so carries the new claim day to the client.
    Trade(role, resp).give(game::vipGift(days));
    *resp.mutable_vip_info() = vip;
    return resp;
}

const Answers vipAnswers{
    {"vip.get.reward", claimRewards},
    {"activity.vip.exp", claimDailyGift},
};

}  // namespace

}  // namespace server
