#include "app/manager/connection/CenterTick.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/TimeSpans.h"
#include "app/config/arena/CupRules.h"
#include "app/config/store/CoinPurchaseRules.h"
#include "app/events/ActivityEvents.h"
#include "app/events/CampaignEvents.h"
#include "app/events/ClockEvents.h"
#include "app/events/EventManager.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/activity/ActivityListData.h"
#include "app/model/activity/ActivityParsing.h"
#include "app/model/arena/ArenaParsing.h"
#include "app/model/arena/PvpData.h"
#include "app/model/campaign/CampaignParsing.h"
#include "app/model/campaign/PveData.h"
#include "app/model/goods/SummonData.h"
#include "app/model/parse/HeartBeat.h"
#include "app/model/parse/Take.h"
#include "app/services/PointUtils.h"
#include "app/services/influence/InfluenceData.h"
#include "app/services/social/ChatManager.h"
#include "app/services/social/FriendManager.h"
#include "engine/base/Calendar.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "net/Nets.h"
#include "proto/activity.pb.h"
#include "proto/login.pb.h"
#include "proto/pve.pb.h"
#include "proto/pvp.pb.h"

namespace game {

namespace {

// All in seconds.
constexpr int HEART_INTERVAL = 300, CUP_INTERVAL = 1800, TERRITORY_INTERVAL = 200;

/// Whether a time that the server has named is here; then it is forgotten.
template <class Stamp>
bool isDue(Stamp& time, Stamp now) {
    const bool due = time && now >= time;
    if (due) time = {};
    return due;
}

/// The last midnight or five in the morning: the day's news is due then.
LocalTime lastRefresh(LocalTime now) {
    const LocalTime midnight = now - now.seconds % DAY, dawn = midnight + 5 * HOUR;
    return now < dawn ? midnight : dawn;
}

double deviceAhead() { return engine::deviceTime() - engine::realNow(); }

void renewPurchases() {
    RoleData& role = ixo.user->role;
    if (isDue(role.phypower.buy_reset_time, ixo.time->nowtime())) role.phypower.cur_buy_times = 0;
    if (!isDue(role.orun.reset_time, ixo.time->serverTime())) return;
    role.orun.cur_times = 0;
    role.orun.next_orun = leastCoins(*ixo.data, role.vip_level, 0);
}

}  // namespace

CenterTick::CenterTick()
    : heartInterval_(HEART_INTERVAL),
      untilHeartbeat_(HEART_INTERVAL),
      untilCup_(0),
      untilTerritories_(TERRITORY_INTERVAL),
      deviceAhead_(deviceAhead()) {
    timers_.realEvery(1, [this] { second(); });
}

void CenterTick::second() {
    if (!ixo.center->loggedIn()) return;
    if (--untilHeartbeat_ <= 0) {
        restart();
        heartBeat();
    }
    if (hasSlept()) heartBeat();  // over a lost line, too: so the player learns of it
    recoverStamina();
    ixo.user->summon.freeDueDraws();
    if (!ixo.center->inGame) return void(lastSecond_ = {});
    renewPurchases();
    followDay();
    refreshCup();
    checkTerritories();
}

/// The steady clock stands still while the machine sleeps, and the game's with it.
bool CenterTick::hasSlept() {
    constexpr int LONGEST_NAP = 5;  // seconds
    const double before = std::exchange(deviceAhead_, deviceAhead());
    return deviceAhead_ - before > LONGEST_NAP;
}

void CenterTick::heartBeat() {
    const auto heard = [](const pb::HeartBeatResp& resp) { parseDataRsyncInfo(resp.rsync()); };
    nets.ask("heart.beat", heard, QUIETLY);
}

/// The server counts the points: each one that is due is asked for until it comes. Over a lost line
/// nothing is asked, since every try would tell the player of it again.
void CenterTick::recoverStamina() {
    PhyPower& power = ixo.user->role.phypower;
    take(power.left_recover_power, std::max<int64_t>(0, int64_t(power.limit) - power.val));
    if (power.left_recover_power == 0) return;
    --power.left_recover_time;
    --power.left_all_time;
    if (power.left_recover_time <= 0 && nets.socket.isConnected()) heartBeat();
}

/// Since the last second, hours may have passed: the machine sleeps at night.
void CenterTick::followDay() {
    const LocalTime now = ixo.time->nowtime(), due = lastRefresh(now);
    const LocalTime before = std::exchange(lastSecond_, now);
    if (before && TimeData::dayId(before) != TimeData::dayId(now)) beginDay();
    // Who comes into the world learns of what the last hour has brought, too.
    const LocalTime since = before ? before : now - HOUR;
    if (due > since && std::exchange(refreshed_, due) != due) refreshDay();
}

void CenterTick::skipRefresh() {
    refreshed_ = std::max(refreshed_, lastRefresh(ixo.time->nowtime() - HOUR));
}

/// What else can be done a few times a day begins anew at midnight. The server says so only with
/// its next replies.
void CenterTick::beginDay() {
    ixo.chat->setChatTimes(0);
    ixo.friends->beginDay();
    if (auto draws = ixo.user->summon.data) {
        draws->today_orun_free_num = 0;
        ixo.user->summon.sync(*draws);
    }
}

/// Not all players in one moment.
void CenterTick::refreshDay() {
    constexpr int SOONEST = 1000, LATEST = 5000;  // milliseconds
    timers_.once(double(engine::random(SOONEST, LATEST)) / 1000, [this] {
        if (!ixo.center->inGame) return;
        refreshRuins();
        ixo.evt->post(UPDATE_GAME_DAY);
        force_refresh_activity();
    });
}

/// Their stages can be fought anew, and nobody should pay for that who stands before them.
void CenterTick::refreshRuins() {
    if (ixo.user->pve.ruins.empty()) return;
    const auto fetched = [](const pb::PVERelicListResp& resp) {
        if (!resp.has_relic_list()) return;
        parseRelicListData(resp.relic_list());
        ixo.evt->post(PVE_RUINS_SYNCED);
    };
    nets.ask("pve.ruins.get", fetched, QUIETLY);
}

void CenterTick::force_refresh_activity() {
    nets.ask("activity.get.list", [](const pb::ActivityListResp& list) {
        parseActivityList(list.activity_list());
        pb::GetActivityReq req;
        for (const int kind : ixo.user->activity.kinds()) req.add_activity_types(kind);
        nets.ask("activity.info", req, [](const pb::GetActivityResp& resp) {
            if (resp.has_activity()) parseActivity(resp.activity());
            ixo.evt->post(REFRESH_ACTIVITY);
        });
    });
}

/// The cup is fought in the daytime.
void CenterTick::refreshCup() {
    constexpr int BEGINS = 9;
    if (ixo.time->calendar().hour < BEGINS || --untilCup_ > 0) return;
    untilCup_ = CUP_INTERVAL;
    pb::ArenaPageReq req;
    req.set_page(int(CupPart::OWN_FIGHTS));
    nets.ask("pvp.getCupData", req, [](const pb::ArenaPageResp& resp) {
        parseCupData(resp);
        ixo.point->updatePvpFlag();
    });
}

void CenterTick::checkTerritories() {
    if (--untilTerritories_ > 0) return;
    untilTerritories_ = TERRITORY_INTERVAL;
    InfluenceData* war = ixo.influence;
    if (!war->inCompetition()) return;
    if (war->checkOpenUI()) war->updateMineData(InfluenceData::MINES);
    if (war->freeOpenBox()) war->updateMineData(InfluenceData::BOXES);
}

}  // namespace game
