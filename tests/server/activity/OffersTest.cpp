/*
 * Checks what the activity offers grant, refuse and pay on a given day of the server's calendar.
 * The tests set the opening date through onDay, send requests written as protobuf text through
 * granted, or deliver a recharge directly, and then compare diamonds, drops or a ranking. Time
 * doesn't pass here: a test jumps to another day by moving the opening date, so onDay has to come
 * before the calls that depend on it.
 */
#include <google/protobuf/text_format.h>

#include "app/config/activity/ActivityKinds.h"
#include "app/config/activity/ActivityRules.h"
#include "app/config/arena/RankingType.h"
#include "app/config/goods/ItemIds.h"
#include "proto/activity_offers.pb.h"
#include "proto/rank.pb.h"
#include "proto/server_activity.pb.h"
#include "proto/server_offers.pb.h"
#include "server/Served.h"
#include "server/game/Trade.h"
#include "server/game/activity/Offers.h"
#include "server/game/store/Recharge.h"

using namespace server;

namespace {

class Offers : public Served {
protected:
    // Moves the opening date and not the clock. The opening day itself is day 1, so day 8 puts the
    // opening seven days before now.
    void onDay(int day) {
        world.state<saved::ActivityCalendar>().set_opened(world.now() - (day - 1) * DAY);
    }
    int64_t diamonds() const { return ann.data().wealth().diamond(); }

    // The fields are given in protobuf's text format. A text that doesn't parse fails the test but
    // doesn't stop it, and the request is still sent. Of the answer only the result is looked at.
    template <class Request>
    bool granted(const char* keyword, const std::string& fields) {
        Request req;
        EXPECT_TRUE(google::protobuf::TextFormat::ParseFromString(fields, &req));
        return ask<pb::Result>(session, keyword, req).result() == "OK";
    }
};

TEST_F(Offers, WhatTheScreensWouldNotAskIsRefused) {
    // A large stock, so that the refusals below don't come from a lack of diamonds.
    Trade(ann).give({{game::ITEM_DIAMOND_ID, 100'000}, {164010031, 1000}});
    onDay(8);
    EXPECT_TRUE(granted<pb::ActvyVipGiftBuyReq>("activity.vipgift.buy", "idx: 1"));
    EXPECT_TRUE(
        granted<pb::ActvyQiangJiFenSummonReq>("activity.scorerank.summon", "type: 1 is_free: 1"));
    // Taken after the two granted requests. The comparison at the end of the test then shows that
    // the refused ones cost nothing.
    const int64_t before = diamonds();

    // The very request that was granted a moment ago: it is good for one time.
    EXPECT_FALSE(granted<pb::ActvyVipGiftBuyReq>("activity.vipgift.buy", "idx: 1"));
    EXPECT_FALSE(granted<pb::ActvyVipGiftBuyReq>("activity.vipgift.buy", "idx: 2"));
    EXPECT_FALSE(
        granted<pb::ActvyQiangJiFenSummonReq>("activity.scorerank.summon", "type: 1 is_free: 1"));
    EXPECT_FALSE(granted<pb::ActvyQiangJiFenRewardReq>("activity.scorerank.getreward", "idx: 2"));
    EXPECT_FALSE(granted<pb::ActvyCatHandRewardReq>("activity.cathand.reward", "idx: 1"));
    for (const char* keyword :
         {"activity.cathand.buy", "activity.contract.reward", "activity.contract.reward.year"})
        EXPECT_NE(ask<pb::Result>(session, keyword).result(), "OK") << keyword;

    // Refused on day 8 even for a single piece. On day 29 the counts 11 and -1 are refused as
    // well.
    EXPECT_FALSE(granted<pb::ActTimeLimitExchgReq>("activity.limitex", "id: 164010032 count: 1"));
    onDay(29);
    EXPECT_FALSE(granted<pb::ActTimeLimitExchgReq>("activity.limitex", "id: 164010032 count: 11"));
    EXPECT_FALSE(granted<pb::ActTimeLimitExchgReq>("activity.limitex", "id: 164010032 count: -1"));
    EXPECT_EQ(diamonds(), before);
}

TEST_F(Offers, StagesDropTokensWhileTheMascotsShopIsOpen) {
    // The shop's first day is 15. There 6 brings one token and 12 brings two.
    onDay(14);
    EXPECT_TRUE(tokenDrops(world, 6).empty());
    onDay(15);
    EXPECT_EQ(tokenDrops(world, 6).at(0), (game::ItemCount{164010069, 1}));
    EXPECT_EQ(tokenDrops(world, 12).at(0), (game::ItemCount{164010069, 2}));
}

TEST_F(Offers, ARankingThatGoesOnUnderAnotherIdKeepsItsRecharges) {
    constexpr int64_t PRICE_3300 = 67110002, FORMER_ID = 2060001;
    constexpr int KIND = game::activity_kind::RECHARGE_RANK;
    // Eight recharges, so that the ranking has to show 8 * 6600 = 52,800.
    for (int times = 0; times < 8; ++times)
        world.attempt([&] { deliverRecharge(ann, PRICE_3300); });
    (*world.state<saved::ActivityBoards>().mutable_running())[KIND].set_id(FORMER_ID);
    for (auto& run : *ann.state<saved::ActivityRuns>().mutable_runs())
        if (game::activityKind(run.id()) == KIND) run.set_id(FORMER_ID);

    pb::RankReq req;
    req.set_type(int(game::RankingType::ACTIVITY_RECHARGES));
    const auto ranking = ask<pb::RankResp>(session, "get.rank.list", req).recharge_actvy();
    EXPECT_EQ(ranking.rank(), 1);
    EXPECT_EQ(ranking.recharge_count(), 8 * 6600);
}

TEST_F(Offers, BoxesThatArePaidAfterTheirSaleGiveDiamonds) {
    constexpr int64_t FIVE_BOXES = 67180001;
    onDay(36);
    // Taken just before the recharge, so that the difference of 358 is what this one payment gave.
    const int64_t before = diamonds();
    world.attempt([&] { deliverRecharge(ann, FIVE_BOXES); });
    EXPECT_EQ(diamonds(), before + 358);
}

}  // namespace
