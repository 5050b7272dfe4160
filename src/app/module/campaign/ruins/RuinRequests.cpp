/*
 * Sends the requests that list, enter and reset ruins, and stores the replies in the player's
 * records. The first two then post PVE_RUINS_SYNCED, on which open screens redraw, and call back
 * last, so the caller finds the records already updated.
 */
#include "app/module/campaign/ruins/RuinRequests.h"

#include "app/Registry.h"
#include "app/events/CampaignEvents.h"
#include "app/events/EventManager.h"
#include "app/manager/requests/Request.h"
#include "app/model/UserInfoCache.h"
#include "app/model/campaign/CampaignParsing.h"
#include "app/model/campaign/PveData.h"
#include "proto/pve.pb.h"

namespace game::campaign {

void fetchRuins(std::function<void()> done) {
    sendRequest("pve.ruins.get", {}, {}, [done](const pb::PVERelicListResp& resp) {
        if (resp.has_relic_list()) parseRelicListData(resp.relic_list());
        ixo.evt->post(PVE_RUINS_SYNCED);
        done();
    });
}

void enterRuin(int64_t ruin, RuinStep step, std::function<void()> done) {
    pb::PVERelicEnterReq req;
    req.set_relic_id(ruin);
    req.set_step(step);
    sendRequest("pve.ruins.enter", req, {}, [done](const pb::PVERelicEnterResp& resp) {
        const bool known = ixo.user->pve.syncRuin(parseRelic(resp.relic()));
        // The event is posted only if syncRuin returns true, but the callback runs either way.
        if (known) ixo.evt->post(PVE_RUINS_SYNCED);
        done();
    });
}

void resetRuinStage(int64_t stage) {
    pb::PVERelicResetReq req;
    req.set_stage_id(stage);
    sendRequest("pve.ruins.reset", req, {}, [](const pb::PVERelicResetResp& resp) {
        // A reply without a stage leaves the records as they are.
        if (resp.has_stage()) ixo.user->pve.syncStage(parseStage(resp.stage()));
    });
}

}  // namespace game::campaign
