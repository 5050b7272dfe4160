/*
 * Plays a paying player through the VIP level, reward and level-up screens and compares what they
 * show with the player's cached data and the server's role. Each test enters with a VIP score,
 * which decides the level, and with reward rows that count as claimed already. A claim goes from
 * the reward screen to the server, and its reply sets the player's flags, from which boxes, arrows
 * and buttons follow. Refused, altered and lost replies check that both sides still agree
 * afterwards.
 */
#include "app/BuildConfig.h"
#include "app/model/goods/EquipListData.h"
#include "app/model/goods/ItemListData.h"
#include "app/module/common/figures/GAFSprite.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/store/vip/LevelPieces.h"
#include "app/module/store/vip/Patron.h"
#include "engine/ui/Bar.h"
#include "proto/vip.pb.h"

namespace game::vip {
namespace {

using testing::ElementsAre;

class Levels : public Patron<Play> {
protected:
    // The arrow is an animation with a frame section named "2" for the lit look, so any frame from
    // the start of that section on counts as lit.
    static bool isLit(const std::string& arrow) {
        const auto* book = common::childOf<common::GAFSprite>(node(arrow))->getGAF();
        return book->frame() >= book->firstFrame("2");
    }
};

TEST_F(Levels, ARechargeRaisesTheLevelAndOpensItsReward) {
    enterWithScore(0);
    open(VIP_INFO);
    EXPECT_FALSE(shows("boxNode") || shows("leftButton"));
    EXPECT_EQ(text("nowText"), "VIP1:");
    tap("payButton");
    tap("priceNode_3.priceButton");
    wait(3.5s);
    tap(saying("All right"));
    EXPECT_EQ(text("VipUp.vipText"), "Candle");
    EXPECT_TRUE(says("Buy stamina 4 times a day"));
    tap("VipUp.closeButton");
    tap("VipPay.btn_close");

    EXPECT_EQ(text("vipText"), "Candle");
    EXPECT_TRUE(shows("curIcon") && shows("litBox"));
    // The page has moved on to the new level 2, while the reward of level 1 is still unclaimed.
    // That is what lights the left arrow; nothing above can be claimed yet.
    EXPECT_TRUE(isLit("leftNode") && !isLit("rightNode"));
    const int64_t coins = player().zcoin;
    tap("boxButton");
    claim("item_1.getButton");
    EXPECT_THAT(lastAsked<pb::VIPRewardReq>("vip.get.reward").reward_id(), ElementsAre(2));
    EXPECT_EQ(player().zcoin, coins + 100'000);
    EXPECT_TRUE(shows("item_1.gotButton"));
    tap("VipReward.closeButton");
    EXPECT_TRUE(shows("openBox"));
}

TEST_F(Levels, ItOpensWhereARewardWaitsAndMeasuresTheWayToTheLevelAfterThePage) {
    enterWithScore(450);
    open(VIP_INFO);
    EXPECT_EQ(text("vipText"), "Matchstick");
    // A score of 450 is past the 300 of level 2, so the page of level 1 has no way left to measure
    // and is not the current level either.
    EXPECT_FALSE(shows("expbar") || shows("curIcon"));
    EXPECT_TRUE(!isLit("leftNode") && isLit("rightNode"));
    for (int page = 1; page < 4; ++page) tap("rightButton");
    EXPECT_EQ(text("nowText"), "VIP5:");
    EXPECT_TRUE(says("1550 more points") && shows("closedBox"));
    // The page of level 4 measures the way to level 5 at 2000 points: 2000 - 450 = 1550 are
    // lacking, and 450 / 2000 is 22.5 percent, shown as 22.
    EXPECT_EQ(node<engine::Bar>("expbar").percent(), 22);

    open(VIP_INFO, {15});
    EXPECT_EQ(text("nowText"), "VIP15:");
    EXPECT_FALSE(shows("rightButton"));
}

TEST_F(Levels, EachScoreOfALevelHasItsOwnState) {
    // Gives one page all three states: row 11 is claimed, row 12 can be claimed, and the third
    // reward needs 12,500 + 1,500 = 14,000 points.
    enterWithScore(12'500, {11});
    open(VIP_REWARD, {9});
    EXPECT_TRUE(shows("item_1.gotButton") && !shows("item_1.getButton"));
    EXPECT_EQ(text("item_3.tipText"), "1500 more points to go");
    EXPECT_FALSE(shows("item_3.getButton") || shows("item_2.tipText"));

    refuse("vip.get.reward");
    tap("item_2.getButton");
    tap("Message.btn_confirm");
    EXPECT_THAT(player().vip_reward_flags, ElementsAre(11));
    mend();
    server.answerWith({{"vip.get.reward", +[](server::Role&, const pb::VIPRewardReq&) {
                            pb::VIPRewardResp resp;
                            // The reply repeats 11, which the player has, and adds 999, which was
                            // not asked for. The flags must take in both new ids without doubling
                            // 11.
                            for (const int id : {11, 12, 999}) resp.add_reward_id(id);
                            return resp;
                        }}});
    tap("item_2.getButton");
    EXPECT_THAT(player().vip_reward_flags, ElementsAre(11, 12, 999));
    EXPECT_TRUE(shows("item_2.gotButton"));
}

TEST_F(Levels, TheServerGivesNoRewardEarlyOrTwice) {
    enterWithScore(300, {1});
    // Row 2 alone could be claimed with 300 points. Paired with a claimed, an unreached or an
    // unknown row the whole request fails, so row 2 is not granted either.
    for (const int id : {1, 3, 999}) {
        pb::VIPRewardReq req;
        req.add_reward_id(2);
        req.add_reward_id(id);
        EXPECT_NE(
            server::ask<pb::VIPRewardResp>(*server.sessions.at(0), "vip.get.reward", req).result(),
            "OK");
    }
    EXPECT_THAT(role().data().vip_info().reward_flags(), ElementsAre(1));
}

TEST_F(Levels, ARewardWhoseReplyIsLostIsShownAndCountedOnce) {
    constexpr int64_t FRAGMENTS = 160050007;
    enterWithScore(2000);
    // Counted in the server's role before the claim, then compared with the client's list, which
    // must have grown by exactly one piece after connecting again.
    const size_t pieces = size_t(role().data().equip_list_size());
    open(VIP_REWARD, {5});
    tapAndLoseReply("item_1.getButton", "vip.get.reward");
    EXPECT_TRUE(shows("ShowReward"));
    EXPECT_EQ(ixo.user->items.getItemNum(FRAGMENTS), 50);
    EXPECT_EQ(ixo.user->equips.list.size(), pieces + 1);
    EXPECT_TRUE(shows("item_1.gotButton"));
}

TEST_F(Levels, TwoNewLevelsInARowAreOnePopUp) {
    enterWithScore(0);
    // 900 points already raise the level, and 900 + 1100 = 2000 reach level 5 a tenth of a second
    // later. The pop-up must show the later level and be gone after one tap.
    for (const int score : {900, 1100}) {
        server.attempt([&] { server::Trade(role()).give(ITEM_VIP_SCORE_ID, score); });
        wait(0.1s);
    }
    EXPECT_EQ(text("levelImage"), "View/NewVipUI/levelup/5.png");
    EXPECT_FALSE(shows("line_6"));
    tap("closeButton");
    EXPECT_FALSE(shows(VIP_UP));
}

TEST_F(Levels, WithoutPaymentsNothingSpeaksOfThemButRewardsAreClaimed) {
    build.PAY_ENABLE = false;
    enterWithScore(60);
    open(VIP_INFO);
    EXPECT_FALSE(shows("payButton") || shows("expbar") || shows("payText"));
    tap("boxButton");
    EXPECT_EQ(text("item_1.titleText"), "");
    claim("item_1.getButton");

    // Of the two lines that name a recharge, the one for 60 goes and the one for 300 stays.
    std::vector<std::string> lines{"a", "需要充值达到60", "需要充值达到300"};
    dropRechargeLine(lines);
    EXPECT_THAT(lines, ElementsAre("a", "需要充值达到300"));
}

}  // namespace
}  // namespace game::vip
