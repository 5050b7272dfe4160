/*
 * Copies what a heartbeat carries into the shared player and clock; each part is tested first, so
 * one that isn't sent leaves its record alone.
 */
#include "app/model/parse/HeartBeat.h"

#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/parse/Take.h"
#include "app/model/store/MoneyParsing.h"
#include "app/model/store/MysteryShop.h"
#include "proto/login.pb.h"

namespace game {

void parseDataRsyncInfo(const pb::HeartBeatSync& sync) {
    RoleData& role = ixo.user->role;
    if (sync.has_server_time()) {
        ServerTime now;
        take(now, sync.server_time());
        ixo.time->set(now);
    }
    if (sync.has_wealth())
        role.up({.zcoin = sync.wealth().z(), .diamond = sync.wealth().diamond()});
    if (sync.has_vip_info()) {
        role.vip_level = parseVipLevel(sync.vip_info().vip_level());
        role.vip_score = sync.vip_info().vip_score();
    }
    if (sync.has_php()) role.upPhypower(parsePhyPower(sync.php()));
    if (sync.has_spshop()) {
        ServerTime end;
        // Here spshop is a bare time, not the message that a login brings, so only the end is
        // passed on; take keeps it between 0 and the year 9999.
        take(end, sync.spshop());
        ixo.user->mysteryshop.setEndTime(end);
    }
}

}  // namespace game
