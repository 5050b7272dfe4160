/*
 * Draws seven day cards from the shared record and sends their claims. Rewards come from the
 * configuration through `showRewards`, and the state of the days from the record through
 * `refresh`. Both `fetch` and `claim` first write the server's reply into the record and then
 * redraw, so the cards hold no state of their own.
 */
#include "app/module/activity/SevenDays.h"

#include "app/Registry.h"
#include "app/config/activity/ActivityRules.h"
#include "app/config/text/FormatText.h"
#include "app/extension/Ex.h"
#include "app/manager/requests/Request.h"
#include "app/model/UserInfoCache.h"
#include "app/model/activity/ActivityListData.h"
#include "app/model/activity/ActivityParsing.h"
#include "app/module/common/controls/Claim.h"
#include "app/module/common/goods/RewardGrid.h"
#include "engine/ui/ScrollView.h"
#include "proto/activity_claims.pb.h"

namespace game::activity {

using namespace engine;
using common::Claim;

namespace {

/// Of the way that the cards can scroll, four of them being in view.
constexpr double PERCENT_A_DAY = 34;

void parseSevenSign(const pb::ActivityState::NewCheckIn& week) {
    *editActivity().mutable_new_qian_dao() = week;
}

}  // namespace

SevenDays::SevenDays(std::function<void()> claimed)
    : View("View/ActivityUI/SevenDays.csb"), claimed_(std::move(claimed)) {
    for (int day = 1; day <= SIGN_IN_DAYS; ++day) {
        const auto made = make<View>("View/ActivityUI/SevenDaysCard.csb");
        get("day_" + std::to_string(day)).add(made);
        made->get<Sprite>("number").setPicture(formatText("View/ActivityUI/sign/day_{1}.png", day));
        made->get<Label>("txt").setText(ixo.text("activity.day_number", day));
        made->click("btn", [this, day] { claim(day); });
        // Only a plain pointer is kept: the card lives on as a child of this view. The cards go in
        // by rising day, which lets `card` find day 1 at index 0.
        cards_.push_back(made.get());
    }
}

void SevenDays::showRewards(const pb::ActivityConf& conf) {
    const auto& days = conf.new_qian_dao_conf().nqdc_desc();
    // A configuration with fewer days leaves the later cards without rewards; days beyond the last
    // card are ignored.
    for (int day = 1; day <= std::min(days.size(), SIGN_IN_DAYS); ++day)
        common::fillRewardSlots(card(day), "item_", iconsOf(parseRewards(days[day - 1])));
}

void SevenDays::refresh() {
    const ActivityListData& record = ixo.user->activity;
    std::optional<int> first;
    for (int day = 1; day <= SIGN_IN_DAYS; ++day) {
        const bool reached = day <= record.state().new_qian_dao().day_count();
        // Only a reached day can count as taken, so a day still to come shows its text and neither
        // the button nor the light.
        const bool taken = reached && record.getNewCheckInStatus(day);
        const View& shown = card(day);
        shown.get("txt").setVisible(!reached);
        shown.get("btn").setVisible(reached);
        shown.get("lit").setVisible(reached && !taken);
        shown.get("items").setTreeEffect(taken ? std::optional(Effect::Grey) : std::nullopt);
        showClaim(shown.get<Button>("btn"), taken ? Claim::TAKEN : Claim::WAITS);
        if (reached && !taken && !first) first = day;
    }
    // Day 3 scrolls to 68 percent; day 4 would give 102 and is held at 100. When no day waits, the
    // strip stays where it is.
    if (first)
        get<ScrollView>("scroll").scrollToPercent(
            {std::min(PERCENT_A_DAY * (*first - 1), 100.0), 0});
}

void SevenDays::fetch() {
    sendRequest("activity.get.newcheckin", {}, {},
                [self = shared(this)](const pb::GetNewQianDaoResp& resp) {
                    // `self` keeps the view alive until the reply arrives. A reply without data
                    // leaves the record as it was, and the cards are still drawn.
                    if (resp.has_data()) parseSevenSign(resp.data());
                    self->refresh();
                });
}

void SevenDays::claim(int day) {
    pb::QianDaoRewardReq req;
    req.set_type(int(SignIn::SEVEN_DAYS));
    req.set_param(day);
    sendRequest("activity.checkin.reward", req, {.rewards = true},
                [self = shared(this)](const pb::QianDaoRewardResp& resp) {
                    if (resp.has_new_qian_dao()) parseSevenSign(resp.new_qian_dao());
                    self->refresh();
                    // Called last, so that the owner finds both the record and the cards up to
                    // date.
                    if (self->claimed_) self->claimed_();
                });
}

}  // namespace game::activity
