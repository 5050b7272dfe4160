/*
 * Sells contribution for coins or diamonds, one offer to a button. While a button is held,
 * simulate() calls itself by timer, counting purchases and showing the amount they would lead to,
 * but nothing is sent. Letting go sends the count in a single request, and a cancelled touch
 * forgets it. The real amount comes back through redraw(), when the guild's data changes or the
 * request has ended.
 */
#include "app/module/guild/donation/DonationExchangeUIController.h"

#include "app/Registry.h"
#include "app/config/goods/ItemIds.h"
#include "app/events/EventManager.h"
#include "app/events/GuildEvents.h"
#include "app/manager/GameManager.h"
#include "app/model/UserInfoCache.h"
#include "app/model/guild/GuildParsing.h"
#include "app/module/common/goods/Price.h"
#include "app/module/guild/GuildHelpers.h"
#include "app/module/guild/Requests.h"
#include "proto/guild_hall.pb.h"

namespace game::guild {

using namespace engine;

namespace {

// In the order of the offer types, which count from 1: type 2 is found at index 1.
constexpr const char* BUTTONS[] = {"btn_exchange_coin", "btn_exchange_diamond",
                                   "btn_exchange_more_diamond"};

/// Seconds until the next purchase of a hold.
double pauseAfter(int purchases) { return purchases <= 2 ? 0.5 : purchases <= 4 ? 0.2 : 0.1; }

}  // namespace

void DonationExchangeUIController::viewDidLoad() {
    view().click("btn_close", [this] { popSelf(); });
    for (int type = 1; type <= CONTRIBUTION_OFFERS; ++type) {
        const ContributionOffer offer = contributionOffer(*ixo.data, type);
        // Two labels to an offer: type 2 writes its price to lab_num_3 and its gain to lab_num_4.
        write(view(), formatText("lab_num_{1}", 2 * type - 1), offer.price.count);
        write(view(), formatText("lab_num_{1}", 2 * type), offer.gain);
        view().clicks().addTouch(
            view().get(BUTTONS[type - 1]),
            [this, type](TouchPhase phase, const Touch&) { onOfferTouch(type, phase); });
    }
}

void DonationExchangeUIController::init() { redraw(); }

void DonationExchangeUIController::onEnter() {
    ixo.evt->regist(this, GUILD_DATA_CHANGED, [this] { redraw(); });
}

void DonationExchangeUIController::onOfferTouch(int type, TouchPhase phase) {
    if (phase == TouchPhase::Began) simulate(type);
    if (phase == TouchPhase::Ended) commit(type);
    if (phase == TouchPhase::Cancelled) redraw();
}

// Checks the price of all purchases so far plus one more: at 100 apiece with 2 counted, it asks
// for 300. If that is too much, no new timer starts, but the count stays and can still be bought
// by letting go.
void DonationExchangeUIController::simulate(int type) {
    Hold& hold = holdOf(type);
    const ContributionOffer offer = contributionOffer(*ixo.data, type);
    const bool coins = offer.price.id == ITEM_COIN_ID;
    if (!common::checkPrice(
            {offer.price.id, offer.price.count * (hold.count + 1)},
            coins ? "guild.lacks_orun" : "common.lacks_diamonds_guild_equip_resets"))
        return;
    ++hold.count;
    write(view(), "lab_has", membership().contribution + int64_t(offer.gain) * hold.count);
    // Leaves one timer to an offer, or two chains would count side by side.
    stop(hold.next);
    hold.next = once(pauseAfter(hold.count), [this, type] { simulate(type); });
}

void DonationExchangeUIController::commit(int type) {
    pb::BuyContributionReq req;
    req.set_cost_type(type);
    req.set_buy_times(holdOf(type).count);
    // The count is 0 if not even one purchase could be paid. No timer is running then, so there is
    // nothing to drop.
    if (req.buy_times() < 1) return;
    // Comes after the request has taken the count, which this sets back to 0.
    dropHolds();
    sendRequest("guild.contribute.buy", req, {}, [](const pb::BuyContributionResp& resp) {
        ixo.user->role.syncGroupData(parseGroupData(resp.role_group_data(), membership()));
    });
    // The promised amount stays until the request has ended, in whatever way.
    stop(replyWatch_);
    // Watches the request itself because a failed one may bring no change of data. redraw() stops
    // the watch, so it fires once.
    replyWatch_ = perFrame([this] {
        if (!nets.socket.waits("guild.contribute.buy")) redraw();
    });
}

void DonationExchangeUIController::dropHolds() {
    // Empties the hold and stops the timer it had, which would otherwise go on counting after the
    // release.
    for (Hold& hold : holds_) stop(std::exchange(hold, {}).next);
}

void DonationExchangeUIController::redraw() {
    dropHolds();
    stop(replyWatch_);
    write(view(), "lab_has", membership().contribution);
}

}  // namespace game::guild
