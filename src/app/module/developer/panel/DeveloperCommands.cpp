/*
 * Sends the developer panel's wishes to the server and takes the replies into the local data.
 * Levelling up is no request of its own: it works out the missing experience and sends it through
 * gm_cmd() as a chat command.
 */
#include "app/module/developer/panel/DeveloperCommands.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/heroes/growth/ExpRules.h"
#include "app/model/ResourceSync.h"
#include "app/model/UserInfoCache.h"
#include "app/model/campaign/CampaignParsing.h"
#include "app/model/campaign/PveData.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/story/EventParsing.h"
#include "engine/base/Log.h"
#include "net/Nets.h"
#include "proto/social.pb.h"
#include "proto/story.pb.h"

namespace game::developer {

void gm_cmd(const std::string& text) {
    pb::ChatReq req;
    req.mutable_chat()->set_msg(text);
    nets.ask("send.chat", req, [](const pb::ChatResp& resp) { syncGeneral(resp.rsync()); });
}

void gm_levelUp(int levels) {
    const LeaderData& leader = ixo.user->leader;
    // At the last level of a life the total is a multiple of the maximum, and there is nothing to
    // add.
    if (leader.totalLv() % CHARACTER_MAX_LEVEL == 0) return;
    // The total for a level stands in the row before it, in a table of its own after a rebirth; a
    // missing row counts as 0.
    const auto expToReach = [&](int level) {
        const ExpRow* before = leader.rebornLv() ? ixo.data->find<Zhuan_ExpRow>(level - 1)
                                                 : ixo.data->find<Player_ExpRow>(level - 1);
        return before ? before->TOTAL : 0;
    };
    const int target = std::min(leader.showLv() + levels, CHARACTER_MAX_LEVEL);
    // Experience already gained within the level is taken off: with totals of 5000 and 2000 and
    // 300 gained, 2700 is sent.
    gm_cmd("//addexp=" +
           std::to_string(expToReach(target) - expToReach(leader.showLv()) - leader.exp));
}

void gm_skipToStage(int64_t stage, int64_t event) {
    pb::PVEStageToReq req;
    req.set_stage_id(stage);
    if (event) req.set_event_id(event);
    nets.ask("gm.skip.stage", req, [stage](const pb::PVEStageToResp& resp) {
        // A reply without chapters leaves the known ones as they are.
        if (resp.pve().chapter_list_size())
            ixo.user->pve.chapters = parseChapterList(resp.pve().chapter_list());
        parseEventList(resp.event_list());
        engine::logInfo("TRIGGER===TriggerService",
                        "skip to stage success=>" + std::to_string(stage));
    });
}

}  // namespace game::developer
