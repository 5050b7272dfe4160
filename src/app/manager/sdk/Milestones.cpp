/*
 * Turns game events into reports for three receivers: the tracking manager, the publisher's SDK
 * and DataEye. The constructor starts DataEye and then registers the listeners, so that no event
 * is reported before its init. The tracking manager hears of everything on every system, while the
 * SDK is told only where os_supports holds.
 */
#include "app/manager/sdk/Milestones.h"

#include "app/Service.h"
#include "app/config/store/RechargeRules.h"
#include "app/events/LoginEvents.h"
#include "app/events/PlayerEvents.h"
#include "app/events/StoreEvents.h"
#include "app/manager/sdk/DataEyeAndroid.h"
#include "app/manager/sdk/PayService.h"
#include "app/manager/sdk/SDKManager.h"
#include "app/manager/sdk/TrackingManager.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/store/RechargeData.h"

namespace game {

namespace {

void loggedIn() {
    ixo.sdk->shortCut = ixo.sdk->get_short_flag();
    ixo.tracking->tell_login();
    if (!ixo.sdk->os_supports()) return;
    ixo.sdk->tracking_login();
    dataeye::login(ixo.user->role.username);
    dataeye::event("login");
    // The role counts as new up to its first login: with login_times 1 the create reports follow
    // the login reports, with 2 they are left out.
    if (ixo.user->role.ext_info.login_times > 1) return;
    ixo.sdk->tracking_create();
    dataeye::event("create");
}

void levelReached() {
    ixo.tracking->tell_levelup(ixo.user->leader.level);
    if (ixo.sdk->os_supports()) ixo.sdk->tracking_level();
    // Needs no os_supports, since DataEye checks edition and system itself.
    dataeye::event("levelup");
}

void paid(const RechargeRow& product) {
    ixo.tracking->tell_pay({.product = product.RechargeID,
                            .amount = product.Amount,
                            .id = storeId(product, PayService::store())});
    // The number of records decides: one sends the first-pay report, two the second, three or more
    // neither.
    const size_t payments = ixo.user->recharge.records.size();
    if (payments == 1) ixo.tracking->tell_first_pay();
    if (payments == 2) ixo.tracking->tell_second_pay();
}

}  // namespace

Milestones::Milestones() : listeners_(*ixo.evt) {
    dataeye::init();
    listeners_.add(LOGIN_SELECT_SUCCESS, loggedIn);
    listeners_.add(PLAYER_LEFT, dataeye::logout);
    listeners_.add(LEADER_LEVEL_NOTIFY, levelReached);
    listeners_.add(VIP_LEVEL_NOTIFY, [] { ixo.tracking->tell_vip(); });
    listeners_.add(RECHARGE_NOTIFY, [](const RechargeResult& result) {
        // A result without a product row is no payment to report.
        if (result.recharge) paid(*result.recharge);
    });
}

const Service milestones{Service::of<Milestones>};

}  // namespace game
