/*
 * Checks what giving and taking do to a role's data, to the lists that tell the client of it, and
 * to the pushes and deeds that follow. Trading joins a Trade to Ann and to a ResourceSync, in
 * which gains and costs gather over a whole test unless it is cleared. Some tests work on the
 * Trade directly, while others go through world.attempt(), requests, hooks or mails around it.
 */
#include "Served.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/goods/equip/Card.h"
#include "app/config/heroes/JobRules.h"
#include "app/config/heroes/growth/ExpRules.h"
#include "app/config/social/MailTemp.h"
#include "app/config/store/VIP.h"
#include "server/game/Deeds.h"
#include "server/game/Hooks.h"
#include "server/game/Trade.h"
#include "server/game/heroes/Heroes.h"
#include "server/game/roles/RaisedRoles.h"
#include "server/game/social/Mail.h"

namespace server {
namespace {

using namespace game;
using testing::Contains;
using testing::ElementsAre;

// Three ways of keeping things: FISH is a number in item_list, every HAT is an entry of its own in
// equip_list, and CAT is a pet.
constexpr int64_t FISH = 164010001, HAT = 171000001, CAT = 10050001;

class Trading : public Served {
protected:
    // Declared before trade, which is built with it.
    pb::ResourceSync sync;
    Trade trade{ann, sync};
    const int64_t card = world.tables.all<CardRow>()[0].ID;
};

TEST_F(Trading, ChangesTheRoleAndTellsTheClient) {
    trade.give({{ITEM_COIN_ID, 100}, {FISH, 3}, {HAT, 2}, {card, 1}, {CAT, 2}, {ITEM_COIN_ID, 1}});
    const pb::RoleData& data = ann.data();
    EXPECT_EQ(data.wealth().z(), 5101);
    ASSERT_EQ(data.equip_list_size(), 2);
    EXPECT_NE(data.equip_list(0).guid(), data.equip_list(1).guid());
    EXPECT_EQ(trade.has(card), 1);
    EXPECT_GT(petOf(ann, CAT).power(), 0);
    // The second CAT turns into fragments, as many as her row says.
    EXPECT_EQ(trade.has(petFragment(CAT)), world.tables.find<CharacterRow>(CAT)->REWARD_PIECE)
        << "nobody comes twice";
    ASSERT_EQ(sync.get_list_size(), 7) << "the coins are one entry";
    // 100 and 1 coins were given at both ends of the list, yet they make one entry of 101. It
    // comes last and shows the total: 5000 + 101.
    EXPECT_EQ(sync.get_list(6).item().item().num(), 101);
    EXPECT_EQ(sync.get_list(6).item().cur_value(), 5101);

    EXPECT_THROW(trade.take(FISH, 4), Refused);
    // A negative count is refused in both directions, as taking -1 would otherwise be a way of
    // giving.
    EXPECT_THROW(trade.take(FISH, -1), Refused);
    EXPECT_THROW(trade.give(FISH, -1), Refused);
}

TEST_F(Trading, TheClientsBagComesOutRightInAnyOrderOfTakingAndGiving) {
    const std::vector<std::vector<int64_t>> cases = {
        {-2, 5}, {5, -2}, {5, -7}, {-3, 4, -4}, {1, 1, -5}};
    for (const auto& steps : cases) {
        ann.data().clear_item_list();
        // This Trade has no sync, so the three fish to begin with aren't reported.
        Trade(ann).give(FISH, 3);
        sync.Clear();
        for (const int64_t step : steps)
            step < 0 ? trade.take(FISH, -step) : trade.give(FISH, step);

        // Plays the client, which applies all costs before all gains: a cost sets the bag to its
        // cur_value, a gain adds to it. With {-2, 5} the cost leaves 1 and the gain makes it 6.
        // With {5, -7} only 1 remains, so a gain still listed as 5 would be too much, however low
        // the cost went.
        int64_t bag = 3;
        for (const auto& cost : sync.cost_list())
            bag = std::max<int64_t>(0, cost.item().cur_value());
        for (const auto& gain : sync.get_list()) bag += gain.item().item().num();
        EXPECT_EQ(bag, trade.has(FISH)) << testing::PrintToString(steps);
    }
}

TEST_F(Trading, PiecesThatWereImprovedGoOnlyByTheirGuid) {
    trade.give({{HAT, 2}, {card, 1}});
    pb::Equip& improved = *ann.data().mutable_equip_list(0);
    pb::Card& inlaid = *ann.data().mutable_card_list(0);
    // Kept as a value, because improved refers into a list that the calls below change.
    const int64_t guid = improved.guid();
    improved.mutable_data()->add_card_uids(inlaid.guid());
    inlaid.set_used(1);

    EXPECT_EQ(trade.has(card), 0);
    // There are two hats, but the one with a card in it doesn't count for a taking by id, so only
    // one can be had this way.
    EXPECT_THROW(trade.take(HAT, 2), Refused);
    trade.take(HAT, 1);
    EXPECT_EQ(trade.takeEquip(guid).id(), HAT);
    EXPECT_THROW(trade.takeEquip(guid), Refused);
    // The card was in use and counted as 0 above. Taking its hat has set it free, so now it can go
    // by its id.
    trade.take(card, 1);
    EXPECT_EQ(sync.cost_list_size(), 3);
    EXPECT_EQ(ann.data().equip_list_size() + ann.data().card_list_size(), 0);
}

TEST_F(Trading, ExperienceRaisesTheLevelWithItsStaminaAndPush) {
    const int64_t power = ann.data().leader().power();
    // Both gifts fall into one attempt, and the client hears of the two levels in a single push.
    world.attempt([&] {
        trade.give(ITEM_EXP_ID, getPlayerUpExp(world.tables, 1).NEXT_LEVEL);
        // The first gift is just what level 1 needs. This one is what level 2 needs and one more,
        // which leaves level 3 with 1 point.
        trade.give(ROLE_EXP_ID, getPlayerUpExp(world.tables, 2).NEXT_LEVEL + 1);
    });
    EXPECT_THAT(pushed(session), Contains("leader.lvlup.notify").Times(1));
    const auto notify = push<pb::LeaderLevelUpNotify>("leader.lvlup.notify");
    EXPECT_EQ(notify.before_level(), 1);
    EXPECT_EQ(notify.level(), 3);
    EXPECT_EQ(notify.exp(), 1);
    // The 60 she had, and 18 for each of the two levels.
    EXPECT_EQ(notify.php(), 60 + 18 + 18);
    EXPECT_EQ(ann.data().php().limit(), getTpData(world.tables, 3).TOTAL);
    // Experience given under ITEM_EXP_ID is reported under ROLE_EXP_ID as well.
    EXPECT_EQ(sync.get_list(0).item().item().id(), ROLE_EXP_ID);
    EXPECT_EQ(sync.get_list(0).item().cur_value(), 1);
    EXPECT_GT(ann.data().leader().power(), power);
    EXPECT_THAT(pushed(session), Contains("zhengxing.power.notify"));
}

TEST_F(Trading, ExperienceEndsAtTheTopAndGoesOnAfterARebirth) {
    trade.give(ROLE_EXP_ID, 100'000'000);
    EXPECT_EQ(ann.level(), 100);
    const int64_t full = ann.data().leader().exp();
    // At level 100 experience stops one point short of what the next level would need, and further
    // gifts change nothing.
    EXPECT_EQ(full, getPlayerUpExp(world.tables, 100).NEXT_LEVEL - 1);
    sync.Clear();
    trade.give(ROLE_EXP_ID, 12);
    EXPECT_EQ(ann.data().leader().exp(), full);
    EXPECT_EQ(sync.get_list_size(), 0) << "nobody is told of what he doesn't get";
    // Past 100 the push counts from 1 again: 101 with its full experience becomes 102, which is
    // sent as level 2 with rebirth 2. The leader's own level stays at 100.
    setLevel(ann, 101);
    trade.give(ROLE_EXP_ID, getPlayerUpExp(world.tables, 101).NEXT_LEVEL);
    const auto notify = push<pb::LeaderLevelUpNotify>("leader.lvlup.notify");
    EXPECT_EQ(notify.level(), 2);
    EXPECT_THAT(notify.reincarnat_lev(), ElementsAre(2));
    EXPECT_EQ(ann.data().leader().level(), 100);
}

TEST_F(Trading, VipPointsRaiseTheLevelAndItsLimits) {
    const VIPRow& third = *world.tables.find<VIPRow>(3);
    // Enough points for the third level at once, so a single push has to carry that level and its
    // limits.
    trade.give(ITEM_VIP_SCORE_ID, third.RECHARGE.front());
    const auto notify = push<pb::VIPLevelUpNotify>("vip.levelup.notify");
    EXPECT_EQ(notify.levels(), 3);
    EXPECT_EQ(notify.rsync().php_max_times(), third.STA_TIMES);
    EXPECT_EQ(notify.rsync().relic_max_times(), third.YIJI_TIMES);
}

TEST_F(Trading, SomeIdsStandForOthers) {
    raise(ann, 30, Job::MAGE);
    trade.give(ITEM_COIN_ID_PERCENT, 100);
    // At level 30 a gift of 100 under this id brings 3000 coins on top of her 5000.
    EXPECT_EQ(ann.data().wealth().z(), 5000 + 3000);
    const Job_baoxiangRow& chest = world.tables.all<Job_baoxiangRow>()[0];
    // The chest is never kept: it turns at once into the content for the job that raise() gave
    // her.
    trade.give(chest.ID);
    EXPECT_EQ(trade.has(chest.ID), 0);
    EXPECT_EQ(trade.has(chest.Mofashi.at(0).id), chest.Mofashi[0].count);
}

TEST_F(Trading, AFeatureMayKeepACurrencyOfItsOwn) {
    int64_t kept = 10;
    // The first function tells the balance and the second changes it. Taking 4 calls the second
    // with -4, and the cost then reports 6, read from the first.
    const Hooks hooks{Currency{FISH, [&](const Role&) { return kept; },
                               [&](Role&, int64_t more) { kept += more; }}};
    trade.take(FISH, 4);
    EXPECT_EQ(kept, 6);
    EXPECT_EQ(sync.cost_list(0).item().cur_value(), 6);
}

TEST_F(Trading, DeedsOfRealPlayersAreHeard) {
    using Heard = std::tuple<Deed::Kind, int64_t, int64_t>;
    std::vector<Heard> heard;
    const Hooks hooks{OnDeed{[&](Role&, const Deed& deed) {
        // POWER is left out so that changes of strength don't mix with the deeds listed below.
        if (deed.kind != Deed::POWER) heard.emplace_back(deed.kind, deed.target, deed.count);
    }}};
    trade.take(ITEM_DIAMOND_ID, 20);
    trade.give({{FISH, 3}, {CAT, 1}});
    ask<pb::TaskShareResp>(session, "task.share", pb::TaskShareReq());
    // Cyd is made up by the world and not played by anyone, so this fish must not appear among the
    // deeds.
    Trade(world.addPlayer("Cyd", 50)).give(FISH);
    EXPECT_THAT(heard,
                ElementsAre(Heard{Deed::SPENT, ITEM_DIAMOND_ID, 20}, Heard{Deed::GAINED, FISH, 3},
                            Heard{Deed::PET_JOINED, CAT, 1}, Heard{Deed::SHARE, 0, 1}));
}

TEST_F(Trading, AMailKeepsItsRewardUntilItIsHandedOut) {
    sendMail(ann, {.title = "Sorry", .reward = {{FISH, 3}, {HAT, 2}, {CAT, 1}}});
    EXPECT_EQ(trade.has(FISH), 0);
    const pb::Mail mail = push<pb::MailNotify>("mail.nodify").mail(0);
    EXPECT_EQ(mail.reward_flag(), 0);
    // Sending the mail gave nothing. The test hands the reward out itself, with the very entries
    // that the mail carries.
    for (const auto& gift : mail.reward()) trade.give(gift);
    EXPECT_EQ(trade.has(FISH), 3);
    EXPECT_EQ(trade.has(HAT), 2);
    EXPECT_TRUE(findPet(ann, CAT));

    // This mail comes while she is away, so she finds it in the data sent when she selects her
    // role.
    session.leave();
    const MailTempRow& row = world.tables.all<MailTempRow>()[0];
    sendMail(ann, {.tempid = row.ID, .params = {3, "Bob"}});
    const pb::RoleData data = select(session).role_data();
    ASSERT_EQ(data.mail_list().mail_size(), 2);
    const pb::Mail& second = data.mail_list().mail(1);
    EXPECT_NE(second.ins_id(), mail.ins_id());
    // The mail named no sender, so this one comes from the template.
    EXPECT_NE(second.sender(), "");
    EXPECT_EQ(second.content_params(1).strvalue1(), "Bob");
    EXPECT_EQ(data.other_data().unread_mail_num(), 2);
}

}  // namespace
}  // namespace server
