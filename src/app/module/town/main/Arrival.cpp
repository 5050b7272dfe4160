/*
 * Goes through what awaits a player on arrival in town, in a fixed order: a new guild artifact, a
 * shortcut, the influence data, the mystery shop, the activity welcome and equipment left from a
 * divorce. The shortcut and the shop open something only while isPlayerFree holds.
 */
#include "app/module/town/main/Arrival.h"

#include <utility>

#include "app/Registry.h"
#include "app/manager/GameManager.h"
#include "app/manager/sdk/SDKManager.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/activity/ActivityParsing.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/social/MarriageData.h"
#include "app/model/store/MysteryShop.h"
#include "app/module/activity/Options.h"
#include "app/module/guild/Options.h"
#include "app/module/social/chat/Options.h"
#include "app/module/store/mysteryshop/Options.h"
#include "app/module/town/main/Options.h"
#include "app/services/PointUtils.h"
#include "app/services/influence/InfluenceData.h"
#include "app/services/social/MarriageRequests.h"
#include "app/services/town/MainService.h"
#include "net/Nets.h"
#include "proto/activity.pb.h"

namespace game::town {

namespace {

void checkShortCut() {
    constexpr int ACTIVITIES = 1, CHAT = 2;
    // Taken and set to 0 before the check below, so a shortcut works once at most and is dropped,
    // not kept for later, if the player isn't free.
    const int shortCut = std::exchange(ixo.sdk->shortCut, 0);
    if (!ixo.ms->isPlayerFree()) return;
    if (shortCut == CHAT) ixo.game->openUI(chat::CHAT);
    if (shortCut != ACTIVITIES) return;
    nets.ask("activity.get.list", [](const pb::ActivityListResp& resp) {
        parseActivityList(resp.activity_list());
        // The player may have left the main scene while the request was under way.
        if (ixo.game->inScene(MAIN)) ixo.game->openUI(activity::ACTIVITY_FRAME);
    });
}

/// Once after each login, but not after a role's first.
void showActivity() {
    UserInfoCache& user = *ixo.user;
    // Returns before the flag is set, so an active event only puts the welcome off until a later
    // arrival.
    if (ixo.ms->hasActiveEvent() || user.role.ext_info.login_times <= 1) return;
    if (!std::exchange(user.leader.activityShowed, true))
        ixo.game->openUI(activity::ACTIVITY_WELCOME);
}

}  // namespace

void attendToArrival() {
    UserInfoCache& user = *ixo.user;
    if (const GuildArtifact* artifact = user.role.checkNewArtifact())
        ixo.game->openUI(guild::GUILD_ARTIFACT_RECEIVE, {.artifact = artifact->guid});
    checkShortCut();
    ixo.influence->getInfo([] { ixo.point->updatePvpFlag(); }, true);
    // takeShow is reached only if the player is free, as && stops at the first false.
    if (ixo.ms->isPlayerFree() && user.mysteryshop.takeShow())
        ixo.game->openUI(mysteryshop::MYSTERY_SHOP);
    showActivity();
    if (!user.marriage.data.divorce_equips.empty()) requests::marriageLihunClear();
}

}  // namespace game::town
