/*
 * Checks that rewards which were earned but not claimed arrive as mail. Each test earns something
 * first, through a recharge, a summon, a chat or a ladder score, and then lets days pass.
 * Afterwards it reads Ann's mail list through letters and compares the number of letters or their
 * gifts with the reward tables. What was claimed in time must not come again, and nothing may come
 * twice.
 */
#include "app/config/activity/ActivityRewards.h"
#include "app/config/arena/PVP_Score.h"
#include "app/config/goods/ItemIds.h"
#include "proto/activity_claims.pb.h"
#include "proto/activity_offers.pb.h"
#include "proto/server_activity.pb.h"
#include "server/Served.h"
#include "server/game/Deeds.h"
#include "server/game/Trade.h"
#include "server/game/roles/RaisedRoles.h"
#include "server/game/store/Recharge.h"
#include "server/game/town/Tasks.h"

namespace server {
namespace {

/// What was earned and waits for a tap when its day or event ends.
class Unclaimed : public Served {
protected:
    /// What came under a title, letter by letter.
    std::vector<std::vector<game::ItemCount>> letters(const std::string& title,
                                                      const std::string& sender = {}) const {
        // Title and sender must both match exactly. Each letter gives one inner list, even if it
        // has no gifts, so the size of the result is the number of letters.
        std::vector<std::vector<game::ItemCount>> found;
        for (const pb::Mail& mail : ann.data().mail_list().mail()) {
            if (mail.title() != title || mail.sender() != sender) continue;
            std::vector<game::ItemCount>& gifts = found.emplace_back();
            for (const auto& gift : mail.reward())
                gifts.push_back({gift.item().item().id(), gift.item().item().num()});
        }
        return found;
    }
};

TEST_F(Unclaimed, OfAnActivityItComesByMailOnce) {
    constexpr int64_t PRICE_179 = 67040002;
    // Opened seven days ago, which makes this the eighth day.
    world.state<saved::ActivityCalendar>().set_opened(world.now() - 7 * DAY);
    Trade(ann).give(game::ITEM_DIAMOND_ID, 1980);
    deliverRecharge(ann, PRICE_179);
    pb::ActvyQiangJiFenSummonReq ten;
    ten.set_type(2);
    ask<pb::ActvyQiangJiFenSummonResp>(session, "activity.scorerank.summon", ten);
    pb::ActivityChongzhiRewardReq first;
    first.set_id(1);
    // Claims the step of 60 by hand and leaves the higher ones of the same day to the mail.
    first.set_condition(60);
    ASSERT_EQ(ask<pb::Result>(session, "activity.get.payreward", first).result(), "OK");

    // Eight days pass one by one, with a look at the activities on each. The staying reward must
    // then have come eight times, but each of the three events just once.
    for (int day = 1; day <= 8; ++day) {
        pass(DAY);
        ask<pb::Result>(session, "activity.info", pb::GetActivityReq());
    }
    for (const char* event : {"Single Recharge", "Total Recharge", "Star Summon"})
        EXPECT_EQ(letters("You left something", event).size(), 1u) << event;
    EXPECT_EQ(letters("You left something").size(), 8u) << "for staying a while, each day";
    // The first row above the claimed limit of 60. ElementsAre with one element demands exactly
    // one letter with exactly this reward, so a letter for the claimed step would fail the test.
    const auto* second = world.tables.all<game::Con_ChongRow>().first(
        [](const game::Con_ChongRow& row) { return row.ACTIVITY_ID == 2010001 && row.LIMIT > 60; });
    EXPECT_THAT(letters("You left something", "Daily Recharge"),
                testing::ElementsAre(second->REWARD));
}

TEST_F(Unclaimed, OfTheLadderAndOfTheDaysTasksToo) {
    raise(ann, 30);
    // The day's tasks have to be there before the chat is reported, or it would have nothing to
    // count for.
    openTasks(ann);
    report(ann, {Deed::CHAT});
    ann.data().mutable_pvp()->set_score(2);
    // Two midnights go by, yet one letter from the ladder and one for the tasks are expected: the
    // second midnight must not pay the same thing again.
    pass(2 * DAY);
    EXPECT_THAT(letters("Your points from the ladder", "The Arena"),
                testing::ElementsAre(world.tables.all<game::PVP_ScoreRow>()[0].Reward));
    EXPECT_THAT(letters("For yesterday's tasks"),
                testing::ElementsAre(world.tables.get<game::TaskRow>(552000007).REWARD));
}

}  // namespace
}  // namespace server
