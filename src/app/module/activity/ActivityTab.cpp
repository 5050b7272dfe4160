/*
 * Gives activity pages what they share: the countdown to the end, the refusal once it has passed,
 * and the clearing of points. It also keeps the registry through which a kind of activity finds
 * the functions that fetch its data and make its page; TabKind objects enter themselves there when
 * constructed.
 */
#include "app/module/activity/ActivityTab.h"

#include <charconv>
#include <map>

#include "app/Registry.h"
#include "app/config/goods/SummonRules.h"
#include "app/events/ActivityEvents.h"
#include "app/events/EventManager.h"
#include "app/manager/GameManager.h"
#include "app/model/UserInfoCache.h"
#include "app/model/activity/ActivityParsing.h"
#include "app/module/common/controls/Countdown.h"
#include "app/module/goods/summon/Options.h"
#include "app/services/PointUtils.h"
#include "net/Nets.h"
#include "proto/activity.pb.h"

namespace game::activity {

namespace {

std::map<int, const TabKind*>& tabKinds() {
    // Built on first use, so TabKind objects with static lifetime can register in whatever order
    // source files are initialized.
    static std::map<int, const TabKind*> kinds;
    return kinds;
}

}  // namespace

const pb::ActivityConf& confOf(const Activity& activity) {
    // Without a message the shared default instance is returned; otherwise the reference lives
    // only as long as the message.
    return activity.message ? activity.message->reward_config()
                            : pb::ActivityConf::default_instance();
}

ActivityTab::ActivityTab(const std::string& layout, const TabOptions& options)
    : View(layout, options.size), activity_(options.activity) {}

void ActivityTab::countDownToEnd(std::string_view label, TextName text, TextName over) {
    common::CountdownOptions countdown{.until = activity_.endtime, .format = common::withDays};
    if (text) countdown.text = ixo.text(text);
    if (over) countdown.over = ixo.text(over);
    common::countDown(get(label), std::move(countdown));
}

// The end itself counts as over: with endtime 100, 99 is still running and 100 is not.
bool ActivityTab::over() const { return ixo.time->nowtime() >= activity_.endtime; }

bool ActivityTab::refusedAsOver() const {
    if (!over()) return false;
    ixo.game->showTip(ixo.text("activity.is_over"));
    return true;
}

void ActivityTab::removePoint() {
    ixo.user->activity.removePointFlag(activity_.id);
    showPoints();
}

void ActivityTab::showPoints() {
    ixo.evt->post(ACTIVITY_UPDATE_POINT);
    // The frame listens only while it is in the scene and updates the flag when it exits; a tab
    // outside the scene has to do it here.
    if (!inScene()) ixo.point->updateActivityFlag(true);
}

TabKind::TabKind(int kind, Make make, Fetch fetch) : make(make), fetch(fetch) {
    // Only the address is kept, so the object must outlive its lookups.
    tabKinds()[kind] = this;
}

// A kind that was never registered makes at() throw.
const TabKind& TabKind::of(int kind) { return *tabKinds().at(kind); }

int64_t numberIn(std::string_view text) {
    int64_t number = 0;
    // Stops at the first character that isn't a digit: "12ab" gives 12, while "ab" leaves the 0.
    std::from_chars(text.data(), text.data() + text.size(), number);
    return number;
}

void showSummonPool(int kind) {
    if (const SummonRow* pool = getSummonSaleInfo(*ixo.data, kind, ixo.time->calendar()))
        ixo.game->openUI(summon::SUMMON_SALE_INFO, {pool});
}

common::ListLook sideways(std::string layout, int rows) {
    return {.layout = std::move(layout),
            .columns = rows,
            .sideways = true,
            .arrow = "View/ActivityUI/arrow_right.png"};
}

common::ListLook sidewaysToEnd(std::string layout, int rows) {
    common::ListLook look = sideways(std::move(layout), rows);
    look.pulse = 0.8;
    return look;
}

void fetchActivityInfo(int kind, std::function<void()> done) {
    pb::GetActivityReq req;
    req.add_activity_types(kind);
    nets.ask("activity.info", req, [done = std::move(done)](const pb::GetActivityResp& resp) {
        // Parsed before done runs, so that it sees the new data; done also runs when the reply
        // holds no activity.
        if (resp.has_activity()) parseActivity(resp.activity());
        done();
    });
}

}  // namespace game::activity
