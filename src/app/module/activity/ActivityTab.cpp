#include "app/module/activity/ActivityTab.h"

#include <map>

#include "app/Registry.h"
#include "app/events/ActivityEvents.h"
#include "app/events/EventManager.h"
#include "app/manager/GameManager.h"
#include "app/model/UserInfoCache.h"
#include "app/model/parse/Activities.h"
#include "app/module/common/controls/Countdown.h"
#include "app/services/PointUtils.h"
#include "net/Nets.h"
#include "proto/activity.pb.h"

namespace game::activity {

namespace {

std::map<int, const TabKind*>& tabKinds() {
    static std::map<int, const TabKind*> kinds;
    return kinds;
}

}  // namespace

ActivityTab::ActivityTab(const std::string& layout, const TabOptions& options)
    : View(layout), activity_(options.activity) {}

const pb::ActivityConf& ActivityTab::conf() const { return activity_.message->reward_config(); }

void ActivityTab::countDownToEnd(std::string_view label, int64_t text,
                                 std::optional<int64_t> over) {
    common::CountdownOptions countdown{
        .until = activity_.endtime, .text = ixo.string(text), .format = common::withDays};
    if (over) countdown.over = ixo.string(*over);
    common::countDown(get(label), std::move(countdown));
}

bool ActivityTab::refusedAsOver() const {
    if (ixo.time->nowtime() < activity_.endtime) return false;
    ixo.game->showTip(IS_OVER);
    return true;
}

void ActivityTab::removePoint() {
    ixo.user->activity.removePointFlag(activity_.id);
    showPoints();
}

void ActivityTab::showPoints() {
    ixo.evt->post(ACTIVITY_UPDATE_POINT);
    if (!inScene()) ixo.point->updateActivityFlag(true);
}

TabKind::TabKind(int kind, Make make, Fetch fetch) : make(make), fetch(fetch) {
    tabKinds()[kind] = this;
}

const TabKind* TabKind::of(int kind) {
    const auto found = tabKinds().find(kind);
    return found == tabKinds().end() ? nullptr : found->second;
}

void fetchActivityInfo(int kind, std::function<void()> done) {
    pb::GetActivityReq req;
    req.add_activity_types(kind);
    nets.ask("activity.info", req, [done = std::move(done)](const pb::GetActivityResp& resp) {
        if (resp.has_activity()) parseActivity(resp.activity());
        done();
    });
}

}  // namespace game::activity
