/*
 * Sends the client's requests to a game server held by the test and compares the client's cached
 * user data with the role that the server keeps. The fixture enters the game on construction. A
 * test then makes its requests, calls answered() to play until the socket is idle, and only
 * afterwards reads callbacks and cache.
 */
#include "app/Play.h"
#include "app/config/goods/ItemIds.h"
#include "app/events/PlayerEvents.h"
#include "app/events/StoreEvents.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/manager/connection/CenterRequests.h"
#include "app/model/ResourceSync.h"
#include "app/model/RoleData.h"
#include "app/model/campaign/PveData.h"
#include "app/model/goods/EquipListData.h"
#include "app/model/goods/ItemListData.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/heroes/PetListData.h"
#include "net/Nets.h"
#include "proto/heroes.pb.h"
#include "server/game/GameServer.h"
#include "server/game/roles/RaisedRoles.h"

using namespace game;
using testing::ElementsAre;

namespace {

class Requests : public Play {
protected:
    Requests() { enter(); }

    /// Until the server has answered all that was asked.
    void answered() {
        // A failed ASSERT leaves only this helper, so the test goes on to its own checks.
        ASSERT_TRUE(until([] { return !nets.socket.busying(); }));
    }
    pb::RoleData& kept() { return role().data(); }
    int asked(const char* keyword) const {
        // Counts what reached the server, so a request that the client itself holds back is not in
        // the number.
        return int(std::ranges::count(server.asked, keyword, &server::GameServer::Asked::keyword));
    }
    const UserInfoCache& user = *ixo.user;
};

}  // namespace

TEST_F(Requests, CoinsAndStaminaForDiamonds) {
    // Set on the server's side only. The comparison of diamonds below therefore also shows that
    // the replies bring the client's figure into line.
    kept().mutable_wealth()->set_diamond(1000);
    int64_t coins = 0, stamina = 0;
    requests::buyZCoin(requests::CoinPurchase::ONCE,
                       [&](const ResourceSummary& gains) { coins = gains.gets.zcoin; });
    requests::buyPhyPower(2, [&](const ResourceSummary& gains) { stamina = gains.gets.phypower; });
    answered();
    EXPECT_GT(coins, 0);
    EXPECT_EQ(user.role.zcoin, 5000 + coins);
    EXPECT_EQ(stamina, 240);
    // Two purchases gave 240 together, on top of the 60 that the role began with.
    EXPECT_EQ(user.role.phypower.val, 300);
    EXPECT_EQ(user.role.phypower.cur_buy_times, 2);
    EXPECT_EQ(user.role.diamond, kept().wealth().diamond());

    requests::buyZCoin(requests::CoinPurchase::TEN_TIMES);
    answered();
    EXPECT_EQ(user.role.orun.cur_times, user.role.orun.max_times);
    requests::buyZCoin(requests::CoinPurchase::ONCE);
    answered();
    // One request for the single purchase and one for the ten. The third call sends nothing, as
    // cur_times has already reached max_times.
    EXPECT_EQ(asked("buy.zcoin"), 2) << "no more today";
}

TEST_F(Requests, TheFreeStaminaIsSeenWhenItHasFlownThere) {
    std::vector<double> delays;
    ListenerSet listeners(*ixo.evt);
    listeners.add(UPDATE_PHY_POWER, [&](const PhyPowerChange& c) { delays.push_back(c.delay); });
    requests::takeFreePhyPower();
    answered();
    // The delays are gathered in a list, so a second event would fail this as well as a wrong
    // delay.
    EXPECT_THAT(delays, ElementsAre(1));
    EXPECT_EQ(user.role.phypower.val, 110);
}

TEST_F(Requests, TheLeaderTakesUpACalling) {
    std::vector<bool> changes;
    ListenerSet listeners(*ixo.evt);
    listeners.add(CHANGE_JOB_SUCCESS, [&](const JobChange& c) { changes.push_back(c.assist); });
    EXPECT_EQ(requests::getJob(Job::MAGE), 12000000);
    requests::changeJob(requests::getJob(Job::MAGE), true);
    answered();
    EXPECT_THAT(changes, ElementsAre(true));
    EXPECT_EQ(user.leader.id, 12000000);
}

TEST_F(Requests, EquipmentGoesFromTheBagToItsWearerAndBack) {
    // Both pieces share this row and so the same seat, which makes one push the other off. Only
    // their guids tell them apart.
    const EquipRow& hat = *server.tables.all<EquipRow>().first(
        [](const EquipRow& row) { return row.Seat == Seat::HEAD; });
    const int64_t pet = user.pets.list[0].id;
    // Each piece is added on both sides, because editing the server's data directly tells the
    // client nothing.
    for (const int64_t guid : {7, 8}) {
        pb::Equip& piece = *kept().add_equip_list();
        piece.set_guid(guid);
        piece.set_id(hat.ID);
        ixo.user->equips.list.add({.guid = guid, .id = hat.ID});
    }
    std::vector<int> takenOff;
    const auto done = [&](const pb::EquipResp& r) { takenOff.push_back(r.old_equips_size()); };
    requests::equip({7}, LEADER, done);
    requests::equip({8}, LEADER, done);
    answered();
    EXPECT_EQ(user.leader.equip_list[Seat::HEAD]->guid, 8);
    EXPECT_TRUE(user.equips.hasEquip(7));
    EXPECT_FALSE(user.equips.hasEquip(8));
    requests::equip({7}, pet, done);
    requests::equip({8}, LEADER, done);
    answered();
    EXPECT_EQ(ixo.user->pets.getPet(pet)->equip_list[Seat::HEAD]->guid, 7);
    EXPECT_FALSE(user.leader.equip_list[Seat::HEAD]);
    EXPECT_TRUE(user.equips.hasEquip(8));
    // Pieces taken off per request: 7 goes on a bare head (0), 8 replaces it (1), 7 goes to the
    // pet (0), and 8 is asked for again while the leader wears it, which takes it off (1).
    EXPECT_THAT(takenOff, ElementsAre(0, 1, 0, 1));
}

TEST_F(Requests, TheGameServerCreditsPurchasesWhereThereIsNoPublisher) {
    expectLogged("rechargeid not found");
    const RechargeRow& product = *server.tables.all<RechargeRow>().first(
        [](const RechargeRow& row) { return row.Amount > 0; });
    int bought = 0;
    ListenerSet listeners(*ixo.evt);
    listeners.add(RECHARGE_NOTIFY, [&] { ++bought; });
    // No product has this id, so it leads to the expected log entry and no event; bought ends at 1
    // for the two calls.
    ixo.center->payments.pay(-1);
    ixo.center->payments.pay(product.RechargeID);
    answered();
    EXPECT_EQ(bought, 1);
    EXPECT_GT(user.role.diamond, 200);
    EXPECT_GT(user.role.vip_score, 0);
}
