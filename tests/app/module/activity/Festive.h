#pragma once

#include "app/Play.h"
#include "app/Registry.h"
#include "app/config/activity/ActivityKinds.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/model/UserInfoCache.h"
#include "app/model/activity/ActivityParsing.h"
#include "app/module/activity/Options.h"
#include "proto/activity.pb.h"
#include "proto/server_activity.pb.h"
#include "server/game/Deeds.h"
#include "server/game/GameServer.h"
#include "server/game/Role.h"
#include "server/game/store/Recharge.h"

/// Lets the client know of a first recharge, which has no tab, and of doubled rewards for a day.
inline void runDoubleRewards(const std::vector<int64_t>& doubled) {
    pb::ActivityList list;
    list.add_activity_list()->set_id(2110001);
    pb::Activity& activity = *list.add_activity_list();
    activity.set_id(2220001);
    activity.set_end_time(ixo.time->serverTime().seconds + 86'400);
    for (const int64_t kind : doubled)
        activity.mutable_reward_config()->mutable_double_reward_conf()->add_double_types(kind);
    game::parseActivityList(list);
}

/// Products, by their prices; each is worth twice as many diamonds.
constexpr int64_t PRICE_35 = 67020002, PRICE_179 = 67040002, PRICE_279 = 67050002;

/// The verbs of the activities, for tests and shots.
template <class Base>
class Festive : public Base {
protected:
    /// The table Activity says on which day of the server's life each activity runs.
    void enterOnDay(int day, int level = 30) {
        this->server.template state<saved::ActivityCalendar>().set_opened(this->server.now() -
                                                                          (day - 1) * server::DAY);
        this->enterAt(level);
        ixo.center->inGame = ixo.center->checkAutoConnect = true;  // as in the town
    }
    void openTab(int kind) {
        this->open(game::activity::ACTIVITY_FRAME,
                   {.index = ixo.user->activity.tabOf(kind).value()});
        this->settle();
        this->wait(0.2s);
    }
    /// Of the open frame, whose list is scrolled there.
    engine::Node& tab(int kind) {
        return this->item("tabListView", ixo.user->activity.tabOf(kind).value() - 1);
    }
    /// The thanks, and the screen of a new VIP level, are closed again.
    void recharge(int64_t product) {
        this->server.attempt([&] { server::deliverRecharge(this->role(), product); });
        this->wait(0.5s);
        this->settle();
        this->tap(this->saying("All right"));
        dismiss("VipUp");
    }
    /// Taps a claim button, and closes the display of what it gave.
    void claim(const Hands::Target& button) {
        this->tap(button);
        this->settle();
        ASSERT_TRUE(dismiss("ShowReward"));
    }
    static int dots(int kind) { return ixo.user->activity.getPointCount(kind); }

private:
    bool dismiss(const char* screen) {
        this->wait(1s);
        if (!this->shows(screen)) return false;
        this->back();
        this->settle();
        return true;
    }
};
