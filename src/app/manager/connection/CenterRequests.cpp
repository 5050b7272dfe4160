/*
 * Asks the server for a new calling, a change of equipment, coins and stamina, and brings the
 * player's records up to date from the replies. Each request function gives nets.ask a lambda with
 * its own copies of what the reply will need, since the function's arguments may be gone by then.
 * The two ways to stamina share askPhyPower and differ in their sync options and in whether the
 * gain is shown.
 */
#include "app/manager/connection/CenterRequests.h"

#include "app/Registry.h"
#include "app/config/heroes/LeaderIds.h"
#include "app/events/EventManager.h"
#include "app/events/PlayerEvents.h"
#include "app/manager/GameManager.h"
#include "app/manager/ShowRewards.h"
#include "app/model/ResourceSync.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/goods/EquipListData.h"
#include "app/model/goods/GoodsParsing.h"
#include "app/model/heroes/HeroParsing.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/heroes/PetListData.h"
#include "app/model/store/MoneyParsing.h"
#include "app/services/goods/EquipSuitManager.h"
#include "net/Nets.h"
#include "proto/growth.pb.h"
#include "proto/heroes.pb.h"
#include "proto/money.pb.h"

namespace game::requests {

namespace {

// The two suit checks stand around all the changes, so the first sees the records before the
// exchange and the second those after it. What leaves user.equips is known only from the request,
// what comes back to it from the reply.
void dressed(const pb::EquipReq& req, const pb::EquipResp& resp) {
    UserInfoCache& user = *ixo.user;
    ixo.suit->checkCharacterSuit(req.id(), false);
    for (const int64_t guid : req.guids()) user.equips.costEquip(guid);
    for (const pb::Equip& sent : resp.old_equips())
        if (const auto equip = parseEquip(sent)) user.equips.addEquip(*equip);
    if (resp.has_leader()) syncLeader(resp.leader());
    if (resp.has_pet()) user.pets.syncPet(parsePet(resp.pet()));
    ixo.suit->checkCharacterSuit(req.id(), true);
    ixo.evt->post(RED_POINTS_STALE);
}

/// Asks for stamina; the reply's own count of it is stored without an event, since the gain that
/// follows posts one for both.
void askPhyPower(int times, const SyncOptions& options, Bought done) {
    pb::PhyPowerBuyReq req;
    req.set_type(times);
    nets.ask("buy.phypower", req, [=](const pb::PhyPowerBuyResp& resp) {
        if (resp.has_php()) ixo.user->role.phypower = parsePhyPower(resp.php());
        const ResourceSummary gains = syncGeneral(resp.rsync(), options);
        if (done) done(gains);
    });
}

}  // namespace

// The calling alone names no character: the sex comes from the leader's present id, so the result
// can change with the leader.
int64_t getJob(Job job) { return leaderId(job, sexOf(ixo.user->leader.id)); }

void changeJob(int64_t character, bool assist, std::function<void()> done) {
    pb::LeaderClassChangeReq req;
    req.set_class_id(character);
    nets.ask("change.job", req, [=](const pb::LeaderClassChangeResp& resp) {
        if (resp.has_rsync()) syncGeneral(resp.rsync());
        // Resources are synced even when no leader comes back, but then neither the event nor the
        // callback follows.
        if (!resp.has_leader()) return;
        syncLeader(resp.leader());
        ixo.evt->post(CHANGE_JOB_SUCCESS, {assist});
        if (done) done();
    });
}

void equip(const std::vector<int64_t>& guids, int64_t character,
           std::function<void(const pb::EquipResp&)> done) {
    pb::EquipReq req;
    req.mutable_guids()->Assign(guids.begin(), guids.end());
    req.set_id(character);
    nets.ask("equip.change", req, [req, done = std::move(done)](const pb::EquipResp& resp) {
        dressed(req, resp);
        if (done) done(resp);
    });
}

void buyZCoin(CoinPurchase purchase, Bought done) {
    const OrunTouch& orun = ixo.user->role.orun;
    // Spares a request that must fail: 5 of 5 stops here, 4 of 5 goes on. The size of the purchase
    // is not weighed, so TEN_TIMES with one left is for the server to decide.
    if (orun.cur_times >= orun.max_times)
        return ixo.game->showTip(ixo.text("common.no_purchases_left"));
    pb::OrunTouchReq req;
    req.set_type(int(purchase));
    nets.ask("buy.zcoin", req, [done = std::move(done)](const pb::OrunTouchResp& resp) {
        // Stored before the check for gains, so that a reply without them still corrects the
        // count.
        if (resp.has_orun()) ixo.user->role.orun = parseOrunTouch(resp.orun());
        if (!resp.has_rsync()) return ixo.game->showTip(ixo.text("common.no_purchases_left"));
        const ResourceSummary gains = syncGeneral(resp.rsync());
        if (done) done(gains);
    });
}

void buyPhyPower(int times, Bought done) {
    askPhyPower(times, {}, [done = std::move(done)](const ResourceSummary& gains) {
        showRewards(gains);
        if (done) done(gains);
    });
}

void takeFreePhyPower(Bought done) {
    constexpr int FREE = 0;
    askPhyPower(FREE, {.phy_delay = 1}, std::move(done));
}

}  // namespace game::requests
