/*
 * Runs the marriage hall, whose main button does whatever the marriage status calls for next: buy
 * a ring, ask for the wedding or enter the church. The click handlers are free functions that read
 * the shared record at the moment of the click, so they need no state of the controller. Changes
 * come back through MARRIAGE_STATUS, which redraws either the whole hall or only its buttons and
 * dots.
 */
#include "app/module/social/marriage/MarriageMainController.h"

#include "app/Registry.h"
#include "app/config/social/MarriageRules.h"
#include "app/events/ClockEvents.h"
#include "app/events/EventManager.h"
#include "app/events/SocialEvents.h"
#include "app/events/TownEvents.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/manager/ShowRewards.h"
#include "app/module/common/Options.h"
#include "app/module/common/rulers/Options.h"
#include "app/module/social/marriage/Letters.h"
#include "app/module/social/marriage/MarriageHelpers.h"
#include "app/module/social/marriage/Options.h"
#include "app/services/social/MarriageRequests.h"
#include "engine/text/Label.h"
#include "proto/marriage.pb.h"

namespace game::marriage {

using namespace engine;

namespace {

/// The others are told so.
bool isCouple(TextName tip = "marriage.better_for_two") {
    // Besides giving the answer, this shows the tip to a player without a partner, so callers just
    // return on false.
    if (!record().isMarriaged()) ixo.game->showTip(ixo.text(tip));
    return record().isMarriaged();
}

void takeDailyGift() {
    if (!isCouple()) return;
    // The same check lights the dot on the button, so without the dot a click ends in the tip and
    // sends no request.
    if (!record().checkRedPointSign())
        return ixo.game->showTip(ixo.text("marriage.gift_taken_today"));
    requests::marriageSign(
        [](const pb::WeddingDailyRewardResp& resp) { showRewards(syncGeneral(resp.rsync())); });
}

void divorce() {
    if (!isCouple("marriage.not_married")) return;
    // Parting takes two confirmations in a row; the request is sent only from inside the second.
    ixo.game->confirm(ixo.text("marriage.ask_part"), [] {
        ixo.game->confirm(ixo.text("marriage.ask_part_again"), [] {
            requests::marriageLihun([] { ixo.game->showTip(ixo.text("marriage.you_parted")); });
        });
    });
}

void askForWedding() {
    // The timeout is tested first, so when both conditions hold the player reads that it is too
    // late and not that the partner is getting ready.
    if (record().checkMarriageTimeout())
        return ixo.game->showTip(ixo.text("marriage.wedding_too_late"));
    if (record().checkInProposeCD())
        return ixo.game->showTip(ixo.text("marriage.partner_getting_dressed"));
    ixo.game->confirm(ixo.text("marriage.ask_start_wedding"), [] {
        requests::marriageStart([] { ixo.game->showTip(ixo.text("marriage.partner_was_told")); });
    });
}

// The status picks the step: WED enters the church and joins, ENGAGED asks the partner to begin.
// Any other status counts as free to propose, unless the waiting time after a divorce still runs.
void takeNextStep() {
    const MarriageRecord& data = record().data;
    if (data.status == MarriageRecord::WED) return enterChurch(data.roomid, true);
    if (data.status == MarriageRecord::ENGAGED) return askForWedding();
    if (record().checkInSad())
        return ixo.game->showTip(ixo.text("marriage.too_soon_after_parting"));
    ixo.game->openUI(MARRIAGE_RING_BUY);
}

}  // namespace

void MainController::viewDidLoad() {
    view().click("btn_main", takeNextStep);
    view().click("btn_sign", takeDailyGift);
    view().click("btn_divorce", divorce);
    view().click("btn_honeymoon", [] {
        if (isCouple()) ixo.game->openUI(MARRIAGE_HONEYMOON);
    });
    view().click("btn_zhufu", [] {
        if (isCouple()) ixo.game->openUI(MARRIAGE_ZHUFU);
    });
    view().click("btn_shop", [this] {
        // The hall is drawn again once the shop closes. The callback uses this, so it is bound
        // through weakly and not as a bare lambda.
        ixo.game->openUI(common::SHOP, {Shop_CurrencyRow::MARRIAGE},
                         {.closeCallBack = weakly(this, [this] { refresh(); })});
    });
    view().get("btn_divorce").setBright(false);
}

void MainController::init() {
    // The record already held is drawn at once, without waiting for the request below. Later
    // changes are drawn by the listener in onEnter.
    refresh();
    requests::marriageGet();
    record().clearFirstEnterFlag();
}

void MainController::onEnter() {
    ixo.evt->regist(this, MARRIAGE_STATUS, [this](const MarriageChange& change) {
        // A honeymoon or a daily gift changes neither the couple nor the day count, so only the
        // buttons and dots are renewed, and the event after that passes the news on. Every other
        // status redraws the whole hall.
        if (change.status != MarriageChange::HONEYMOON && change.status != MarriageChange::SIGNED)
            return refresh();
        updateButtonAndPoint();
        ixo.evt->post(UPDATEA_HALL_POINT);
    });
    // There are new gifts and blessings.
    ixo.evt->regist(this, UPDATE_GAME_DAY, [] { requests::marriageGet(); });
}

void MainController::onBtnHelpClick() { ixo.game->openUI(common::MARRIAGE_RULER); }

// Both groups of nodes are set on each call, so the hall can turn from single to married and back
// while it is open. The days and the figures are filled only for a couple, since they read the
// partner's data.
void MainController::refresh() {
    const bool married = record().isMarriaged();
    for (const char* name : {"bg_married", "married"}) view().get(name).setVisible(married);
    for (const char* name : {"bg_single", "single"}) view().get(name).setVisible(!married);
    if (married) {
        view().get<Label>("days").setText(ixo.text("marriage.days_together", record().data.days));
        showCouple(view());
    }
    updateButtonAndPoint();
}

void MainController::updateButtonAndPoint() {
    const MarriageRecord& data = record().data;
    const bool engaged = data.status == MarriageRecord::ENGAGED,
               tooLate = record().checkMarriageTimeout();
    view().get("btn_sign").get("dot").setVisible(record().checkRedPointSign());
    view().get("btn_honeymoon").get("dot").setVisible(record().checkRedPointGifts());
    // ENGAGED is tested before isMarriaged(), so an engaged couple is offered the wedding whatever
    // isMarriaged() says of it. This choice has to match the branches of takeNextStep, or the
    // button would promise another step than it takes.
    const char* step = engaged              ? "marriage.hold_wedding"
                       : data.isMarriaged() ? "marriage.to_church"
                                            : "marriage.propose";
    ex::set(view().get("btn_main"), op().str(ixo.text(step)).gray(tooLate));
    view().get("deadline").setVisible(engaged && !tooLate);
    // The text is written in every state; the visibility set above decides whether it is seen. The
    // deadline is the time of the proposal plus MARRIAGE_TIMEOUT, and it shows only for an engaged
    // couple that still has time.
    view()
        .get<Label>("deadline_words")
        .setText(ixo.text("marriage.hold_wedding_by",
                          deadlineText(data.propose_time + MARRIAGE_TIMEOUT)));
}

}  // namespace game::marriage
