/*
 * Shows the honeymoon gifts side by side, one cell a day, and claims them. Each day's state comes
 * from the marriage record and its rewards from the config rows for the kind of wedding; days()
 * joins the two by position. A claim alters the record only when the reply arrives, then posts
 * MARRIAGE_STATUS, on which the open screen rebuilds its days.
 */
#include "app/module/social/marriage/HoneymoonController.h"

#include "app/Registry.h"
#include "app/config/social/MarriageRules.h"
#include "app/config/text/FormatText.h"
#include "app/events/EventManager.h"
#include "app/events/SocialEvents.h"
#include "app/manager/requests/Request.h"
#include "app/module/common/controls/Claim.h"
#include "app/module/common/goods/RewardGrid.h"
#include "app/module/common/lists/PageStrip.h"
#include "app/module/social/marriage/MarriageHelpers.h"
#include "engine/text/Label.h"
#include "proto/marriage.pb.h"

namespace game::marriage {

using namespace engine;
using common::Claim;

namespace {

void claim(int day) {
    pb::WeddingSevenRewardReq req;
    req.set_day(day);
    sendRequest("marriage.honeymoon", req, {.rewards = true},
                [day](const pb::WeddingSevenRewardResp&) {
                    auto& gifts = record().data.gifts;
                    // Days count from 1 and gifts from 0, so day 3 marks gifts[2]. The record may
                    // have changed while the request was under way, so a day beyond its end is
                    // skipped.
                    if (day <= std::ssize(gifts)) gifts[size_t(day) - 1] = MarriageRecord::TAKEN;
                    ixo.evt->post(MARRIAGE_STATUS, {MarriageChange::HONEYMOON});
                });
}

}  // namespace

void HoneymoonController::viewDidLoad() {
    list_ = &common::listIn<Day>(
        view().get("list"),
        {.layout = "View/Marriage/HoneymoonCell.csb", .gap = 10, .sideways = true});
    list_->fill = showDay;
    common::beginAtPage(*list_);
}

void HoneymoonController::init() { list_->show(days()); }

void HoneymoonController::onEnter() {
    ixo.evt->regist(this, MARRIAGE_STATUS, [this](const MarriageChange& change) {
        if (change.status == MarriageChange::DIVORCED) close();
        // A claim and a reloaded record can both change the states, so either one rebuilds the
        // cells.
        if (change.status == MarriageChange::HONEYMOON || change.status == MarriageChange::LOADED)
            list_->update(days());
    });
}

std::vector<HoneymoonController::Day> HoneymoonController::days() {
    const auto rows = honeymoon(*ixo.data, record().data.marry_type);
    std::vector<Day> days;
    for (const MarriageRecord::Gift state : record().data.gifts) {
        // The size before the push is the index of the day, 0 for the first gift. Where the table
        // has fewer rows than the record has gifts, the extra days get no rewards instead of a
        // read past the end.
        const size_t day = days.size();
        days.push_back({state, day < rows.size() ? rows[day]->Rewards : std::vector<ItemCount>()});
    }
    return days;
}

void HoneymoonController::showDay(View& cell, const Day& day, int index) {
    const bool waits = day.state == MarriageRecord::WAITS;
    cell.get<Label>("day").setText(ixo.text("marriage.honeymoon_day", index + 1));
    cell.get("today").setVisible(waits);
    common::rewardsIn(cell.get("rewards"), iconsOf(day.rewards),
                      {.columns = 2, .scale = 0.83, .gap = 6, .least = 4});
    // Any state other than WAITS and TAKEN is shown as not reached yet.
    common::showClaim(cell.get<Button>("btn_claim"),
                      waits                                ? Claim::WAITS
                      : day.state == MarriageRecord::TAKEN ? Claim::TAKEN
                                                           : Claim::UNREACHED,
                      {.waits = "marriage.claim_day", .taken = "marriage.day_claimed"});
    // Cell 0 claims day 1.
    cell.click("btn_claim", [index] { claim(index + 1); });
}

}  // namespace game::marriage
