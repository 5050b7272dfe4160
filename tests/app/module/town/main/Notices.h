#pragma once

#include "app/Registry.h"
#include "app/events/ActivityEvents.h"
#include "app/events/EventManager.h"
#include "app/events/PlayerEvents.h"
#include "app/model/UserInfoCache.h"
#include "app/model/activity/ActivityListData.h"
#include "app/model/activity/ActivityParsing.h"
#include "app/model/challenge/GroupBattleData.h"
#include "app/model/social/MailListData.h"
#include "app/model/social/MarriageData.h"
#include "app/model/store/MysteryShop.h"
#include "proto/activity.pb.h"

/// Activities of these kinds, each with a picture.
inline pb::ActivityList featured(std::initializer_list<int> kinds) {
    pb::ActivityList list;
    for (const int64_t kind : kinds) {
        pb::Activity& activity = *list.add_activity_list();
        activity.set_id(kind * 1'000'000 + 1);
        activity.add_pic_list()->add_params("1");
    }
    return list;
}

/// Gives the records a reason for every notice of the menu: the online reward is 90 seconds away,
/// the mystery shop stays for 26 hours, and the marriage letter is new.
inline void raiseAllNotices() {
    using namespace game;
    UserInfoCache& user = *ixo.user;
    const LocalTime now = ixo.time->nowtime();
    const int64_t serverNow = now - ixo.time->toLocal(ServerTime{1}) + 1;

    pb::ActivityList list = featured({209, 220});
    pb::Activity& online = *list.mutable_activity_list(1);
    online.mutable_reward_config()->mutable_online_reward_conf()->add_onlinerewardcells()->set_time(
        120);
    parseActivityList(list);
    pb::ActivityState state;
    state.mutable_new_qian_dao();
    state.mutable_online_reward()->set_activity_id(online.id());
    state.mutable_online_reward()->set_total_time(30);
    state.mutable_online_reward()->set_last_check_time(serverNow);
    parseActivity(state);

    user.mail.unread_mail_num = 1;
    user.groupbattle.inviters.emplace_back();
    user.marriage.data.messages.emplace_back().timestamp = now;
    user.mysteryshop.setEndTime(ServerTime{serverNow + 26 * 3600});
    ixo.evt->post(UPDATE_VIP);
    ixo.evt->post(UPDATE_ONLINE_REWARD);
}
