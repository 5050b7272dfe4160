/*
 * Shows, places and serves the notice buttons from the player's cached state. listen ties events
 * to a refresh of the top row or the left column, where lineUp decides visibility and closes the
 * gaps. Apart from that, update runs every frame and redraws the countdowns when the second
 * changes. A tap opens its screen directly, calls chosen_ first, or goes through withActivities,
 * which fetches the activity list before it opens anything. The callbacks hold a pointer to this
 * object, so it has to stay in place while they can run.
 */
#include "app/module/town/main/menu/NoticeButtons.h"

#include <algorithm>
#include <span>
#include <utility>

#include "app/Registry.h"
#include "app/config/activity/ActivityKinds.h"
#include "app/events/ActivityEvents.h"
#include "app/events/ChallengeEvents.h"
#include "app/events/LoginEvents.h"
#include "app/events/PlayerEvents.h"
#include "app/events/SocialEvents.h"
#include "app/events/StoreEvents.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/model/UserInfoCache.h"
#include "app/model/activity/ActivityListData.h"
#include "app/model/activity/ActivityParsing.h"
#include "app/model/activity/ActivityStates.h"
#include "app/model/challenge/GroupBattleData.h"
#include "app/model/social/MailListData.h"
#include "app/model/social/MarriageData.h"
#include "app/model/store/MysteryShop.h"
#include "app/module/activity/Options.h"
#include "app/module/challenge/groupbattle/Options.h"
#include "app/module/common/icons/Numbers.h"
#include "app/module/social/mail/Options.h"
#include "app/module/social/marriage/Options.h"
#include "app/module/store/mysteryshop/Options.h"
#include "app/module/store/vip/Options.h"
#include "app/module/town/main/menu/MenuRow.h"
#include "app/services/town/MainService.h"
#include "app/utils/AmountsAndTimes.h"
#include "engine/draw/Sprite.h"
#include "proto/activity.pb.h"

namespace game::town {

using namespace engine;

namespace {

constexpr int LAST_HOT_KIND = 298;

/// By the steps of `getVipProcess`.
constexpr struct {
    const char* animation;
    Screen<activity::FirstChargeOptions> screen;
} FIRST_CHARGES[] = {
    {"shouchong", activity::ACTIVITY_FIRST_A},  {"shouchong3", activity::ACTIVITY_FIRST_B},
    {"shouchong4", activity::ACTIVITY_FIRST_C}, {"shouchong5", activity::ACTIVITY_FIRST_D},
    {"esai", activity::ACTIVITY_FIRST_E},
};

/// The running ones that have pictures.
std::vector<Activity> hotActivities() {
    // Works on a copy, so the cached list keeps its entries and their order.
    std::vector<Activity> hot = ixo.user->activity.current;
    std::erase_if(hot, [](const Activity& each) { return each.message->pic_list().empty(); });
    // Puts one kind last and leaves the order otherwise alone: kinds 12, 298, 40 become 12, 40,
    // 298.
    std::stable_partition(hot.begin(), hot.end(),
                          [](const Activity& each) { return each.kind() != LAST_HOT_KIND; });
    return hot;
}

// The order of a table is the order on the screen. As shown is a plain function pointer, its
// lambdas cannot capture and read the current state at each call.
struct Notice {
    const char* item;
    bool (*shown)();
    Vec2 next;  ///< where the following one stands, from this one
};
// Items that carry a countdown take a step of 100 instead of 75, which leaves room for it.
constexpr Vec2 BESIDE{95, 0}, BELOW{0, -75}, BELOW_CLOCK{0, -100};

constexpr Notice TOP_ROW[] = {
    {"activityNode", [] { return true; }, BESIDE},
    {"daysNode", [] { return ixo.ms->checkSevenDays() != 0; }, BESIDE},
    {"vipExpNode", [] { return true; }, BESIDE},
    {"vipsNode", [] { return ixo.ms->getVipProcess().step > 0; }, BESIDE},
    {"actGuideNode", [] { return !hotActivities().empty(); }, BESIDE},
    {"vipBoxNode", [] { return ixo.ms->hasVipReward(); }, BESIDE},
    {"scoreRankNode", [] { return true; }, BESIDE},
};
constexpr Notice LEFT_COLUMN[] = {
    {"mailNode", [] { return ixo.user->mail.unread_mail_num > 0; }, BELOW},
    {"inviteNode", [] { return !ixo.user->groupbattle.inviters.empty(); }, BELOW},
    {"onlineNode", [] { return nextOnlineReward(ixo.user->activity).has_value(); }, BELOW_CLOCK},
    {"mysteryshop", [] { return ixo.user->mysteryshop.isActive(); }, BELOW_CLOCK},
    {"marriageNode", [] { return ixo.user->marriage.hasMessage(); }, BELOW},
};

// The place moves on for shown items alone. With mail and the online reward shown but no
// invitation, the reward stands 75 below the mail, and whatever is shown next stands 100 below the
// reward.
void lineUp(const View& menu, std::span<const Notice> notices) {
    Vec2 place;
    for (const Notice& notice : notices) {
        Node& item = menu.get(notice.item);
        item.setVisible(notice.shown());
        if (!item.visible()) continue;
        item.setPosition(place);
        place = place + notice.next;
    }
    // Whatever appears before the next time covers none of the others.
    for (const Notice& notice : notices)
        if (Node& item = menu.get(notice.item); !item.visible()) item.setPosition(place);
}

void setFace(Node& item, const std::string& picture) {
    // The picture "day3" becomes View/Main/main_btn_day3.png.
    item.get<Sprite>("button").setPicture("View/Main/main_btn_" + picture + ".png");
}

// The label hangs in the item's "clock" node, so hiding that node hides the countdown. The caller
// keeps the pointer to set the text later.
std::shared_ptr<common::LvLabel> clockIn(Node& item) {
    auto clock =
        make<common::LvLabel>(common::LvLabelOptions{.anchor = anchor::CENTER, .scale = 1.2});
    clock->setName("countdown");
    item.get("clock").add(clock);
    return clock;
}

void openSevenDays() {
    // Without such a tab the tap opens nothing.
    if (const auto tab = ixo.user->activity.tabOf(activity_kind::SEVEN_DAYS))
        ixo.game->openUI(activity::ACTIVITY_FRAME, {.index = tab});
}

void openHotActivities() {
    // Computed again at the tap, because withActivities has just refreshed the list and may have
    // emptied it; a tip then takes the place of the screen.
    std::vector<Activity> hot = hotActivities();
    if (hot.empty()) return ixo.game->showTip(ixo.text("activity.is_over"));
    ixo.game->openUI(activity::ACTIVITY_TOP, {.list = std::move(hot)});
}

void openFirstCharge() {
    // Read at the tap, as the step may have changed since the button was drawn. Step 2 opens the
    // screen of entry 1, and step 0 opens nothing.
    const auto process = ixo.ms->getVipProcess();
    if (process.step > 0)
        ixo.game->openUI(FIRST_CHARGES[process.step - 1].screen, {.id = process.reward});
}

}  // namespace

// Looks up the menu's nodes at once, so the view must be loaded before this is built.
NoticeButtons::NoticeButtons(View& menu, std::function<void()> chosen)
    : menu_(menu),
      chosen_(std::move(chosen)),
      onlineTime_(clockIn(menu.get("onlineNode"))),
      shopTime_(clockIn(menu.get("mysteryshop"))) {
    playMenuEffect(menu.get("activityNode").get("effect"), "activity", true);
    playMenuEffect(menu.get("vipExpNode").get("effect2"), "guibin_Add");
    playMenuEffect(menu.get("actGuideNode").get("effect"), "rexiao", true);
    playMenuEffect(menu.get("mailNode").get("effect"), "mail", true);
    playMenuEffect(menu.get("onlineNode").get("effect2"), "lingqujiangli_Add");

    // The first helper returns a handler for later, while the second acts when called and runs
    // chosen_ before the screen opens. Handlers copy these helpers, since both are locals that are
    // gone by the time of a tap.
    const auto opens = [](ScreenName screen) { return [screen] { ixo.game->openUI(screen); }; };
    const auto choose = [this](ScreenName screen) {
        chosen_();
        ixo.game->openUI(screen);
    };
    tap("activityNode", [this, opens] { withActivities(opens(activity::ACTIVITY_FRAME)); });
    tap("daysNode", [this] { withActivities(openSevenDays); });
    tap("vipExpNode", opens(activity::ACTIVITY_VIP_EXP));
    tap("vipsNode", openFirstCharge);
    tap("actGuideNode", [this] { withActivities(openHotActivities); });
    tap("vipBoxNode", opens(vip::VIP_INFO));
    tap("scoreRankNode", opens(activity::ACTIVITY_SCORE_RANK_LAST_RANK));
    tap("mailNode", [choose] { choose(mail::MAIL); });
    tap("inviteNode", [choose] { choose(groupbattle::GROUP_BATTLE_INVITE_LIST); });
    tap("onlineNode", opens(activity::ACTIVITY_TIME_ONLINE));
    tap("mysteryshop", opens(mysteryshop::MYSTERY_SHOP));
    tap("marriageNode", opens(marriage::MARRIAGE_NOTIFY));

    // Runs each frame rather than each second, so a countdown reset by updateLeftButtons is
    // redrawn without a visible wait.
    menu.perFrame([this] { update(); });
    menu.every(1, [] { ixo.user->marriage.updateMessageLifecycle(); });
}

void NoticeButtons::tap(const char* item, std::function<void()> tapped) {
    menu_.clicks().setClick(menu_.get(item).get("button"), std::move(tapped));
}

void NoticeButtons::withActivities(std::function<void()> open) {
    // Bound to the menu through weakly, because the answer may arrive after the menu has gone.
    auto then = weakly(&menu_, [this, open = std::move(open)] {
        updateActivityState();
        chosen_();
        open();
    });
    sendRequest("activity.get.list", {}, {},
                [then = std::function<void()>(then)](const pb::ActivityListResp& resp) {
                    // The list is parsed before the rest runs, so that both the button's
                    // visibility and the screen reflect the answer. The screen is opened from
                    // here, not at the tap itself.
                    parseActivityList(resp.activity_list());
                    then();
                });
}

// Registers everything under the menu, not under this object, which is no node of its own.
void NoticeButtons::listen() {
    const auto top = [this] { updateTopButtons(); };
    const auto left = [this] { updateLeftButtons(); };
    for (const Event<>& event :
         {UPDATA_NEWCHECKIN, UPDATE_VIP, UPDATE_VIP_REWARD, UPDATE_FIRST_REWARD})
        ixo.evt->regist(&menu_, event, top);
    ixo.evt->regist(&menu_, UPDATE_MAIN_MENU_ACTIVITY, [this] { updateActivityState(); });
    for (const Event<>& event : {GROUPBATTLE_INVITE_LIST_CHANGE, UPDATE_ONLINE_REWARD,
                                 MYSTERYSHOP_ACTIVE_CHANGE, REFRESH_ACTIVITY})
        ixo.evt->regist(&menu_, event, left);
    ixo.evt->regist(&menu_, UPDATE_MAIL, left);
    ixo.evt->regist(&menu_, MARRIAGE_MESSAGE, left);
    ixo.evt->regist(&menu_, MARRIAGE_STATUS, [left](const MarriageChange& change) {
        // Other changes of status leave the column as it is.
        if (change.status == MarriageChange::LOADED) left();
    });
    const auto both = [top, left] {
        top();
        left();
    };
    ixo.evt->regist(&menu_, LOGIN_SUCCESS, both);
    // Events report later changes, so the present state is drawn once here.
    both();
}

void NoticeButtons::updateTopButtons() {
    // Zero means that there is no day to show; the face then stays as it was, and lineUp hides the
    // button.
    if (const int day = ixo.ms->checkSevenDays())
        setFace(menu_.get("daysNode"), "day" + std::to_string(day));
    // The test keeps step 0 from indexing before the table, whose five entries serve steps 1 to 5.
    // Repeated events with the same step do not restart the animation, because playMenuEffect
    // compares names.
    if (const int step = ixo.ms->getVipProcess().step)
        playMenuEffect(menu_.get("vipsNode").get("effect"), FIRST_CHARGES[step - 1].animation,
                       true);
    lineUp(menu_, TOP_ROW);
}

void NoticeButtons::updateActivityState() {
    // Changes the visibility without lining up the row. A button that was hidden at the last
    // lineUp appears at the free place it was given there.
    menu_.get("actGuideNode").setVisible(!hotActivities().empty());
}

void NoticeButtons::updateLeftButtons() {
    lineUp(menu_, LEFT_COLUMN);
    // Forces a redraw in the next frame, even within the same second, as a button that has just
    // appeared may hold an old countdown.
    counted_.reset();
}

void NoticeButtons::update() {
    MysteryShop& shop = ixo.user->mysteryshop;
    // Stands above the early return, so the shop is checked in every frame.
    shop.checkEvent();
    const LocalTime now = ixo.time->nowtime();
    // Stores the new second and compares it with the old in one step. After a reset the empty
    // value equals no time, so the drawing goes ahead.
    if (std::exchange(counted_, now) == now) return;
    if (const auto next = nextOnlineReward(ixo.user->activity))
        showOnlineReward(std::max<int64_t>(next->remaining, 0));
    if (shop.isActive())
        shopTime_->setNum(toCountTime3(double(ixo.time->toLocal(shop.data.stop_time) - now)));
}

void NoticeButtons::showOnlineReward(int64_t remaining) {
    Node& item = menu_.get("onlineNode");
    // At 90 seconds the clock and the face "online_1" show; at 0 the clock gives way to the effect
    // and "online_2".
    const bool ready = remaining == 0;
    setFace(item, ready ? "online_2" : "online_1");
    item.get("effect2").setVisible(ready);
    item.get("clock").setVisible(!ready);
    onlineTime_->setNum(toCountTime(double(remaining)));
}

}  // namespace game::town
