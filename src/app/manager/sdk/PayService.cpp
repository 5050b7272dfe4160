/*
 * Takes a purchase from the product's id to its outcome. pay finds the row and, in the kr edition,
 * first asks for consent; buy then lets one purchase through at a time. Without a publisher's SDK
 * the game server may be asked directly; otherwise an order number is fetched, added to the pay
 * record and handed to the SDK. The outcome returns as SDK_PAY, which ends the payment and tells
 * the player, while RECHARGE_NOTIFY or the player's leaving ends it too. The timer payment_ is the
 * shared mark of a payment under way.
 */
#include "app/manager/sdk/PayService.h"

#include <cmath>

#include "app/BuildConfig.h"
#include "app/Registry.h"
#include "app/config/store/RechargeRules.h"
#include "app/config/table/Tables.h"
#include "app/config/text/FormatText.h"
#include "app/events/LoginEvents.h"
#include "app/events/StoreEvents.h"
#include "app/manager/GameManager.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/manager/sdk/NativeClass.h"
#include "app/manager/sdk/RoleInfo.h"
#include "app/manager/sdk/SDKManager.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/module/store/sdk/Options.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "net/Nets.h"
#include "proto/activity.pb.h"
#include "proto/money.pb.h"

namespace game {

using engine::Json;

namespace {

/// What a publisher is told of an order: the product, and who buys it.
Json payRecord(const RechargeRow& product) {
    // Applies to products without Yue: an amount of 4.99 gives 49.9, rounded to a count of 50.
    // With Yue the count is 1, whatever the amount.
    constexpr int DIAMONDS_FOR_ONE = 10;
    const StoreSystem store = PayService::store();
    const std::string& third = thirdId(product, store);
    const std::string name = ixo.string(product.Product_Name);
    Json record{
        {"product", product.RechargeID},
        {"name", name},
        {"des", ixo.string(product.Recharge_Title)},
        {"amount", product.Amount},
        {"Yue", int(product.Yue)},
        {"id", storeId(product, store)},
        {"goodsname", product.Yue ? name : ixo.text("sdk.diamonds_word")},
        {"count", product.Yue ? 1 : std::llround(product.Amount * DIAMONDS_FOR_ONE)},
        {"currency", ixo.text("sdk.diamonds_word")},
    };
    // The key is left out rather than sent empty.
    if (!third.empty()) record["third"] = third;
    // Comes last, so a role field replaces a product field of the same name.
    record.update(get_role_info(build.is("ios_kembo")));
    return record;
}

/// The game server credits the purchase itself.
void innerRecharge(const RechargeRow& product) {
    constexpr int ACCEPTED = 1;
    pb::RechargeReq req;
    req.set_user(ixo.user->role.username);
    // The request takes whole units, so 4.99 is sent as 5.
    req.set_amount(std::llround(product.Amount));
    req.set_product(product.RechargeID);
    nets.ask("inner.recharge", req, [](const pb::RechargeResp& resp) {
        if (resp.code() != ACCEPTED) ixo.game->showTip(ixo.text("sdk.purchase_refused"));
    });
}

void showResult(const SdkNews& news) {
    if (news.code == SdkCode::CANCEL) return ixo.game->showTip(ixo.text("sdk.payment_cancelled"));
    if (news.code == SdkCode::ING) return ixo.game->showTip(ixo.text("sdk.payment_under_way"));
    // CANCEL and ING have returned by now, so whatever isn't SUCCESS is a failure, told in the
    // publisher's words if there are any.
    if (news.code != SdkCode::SUCCESS)
        return ixo.sdk->tip_pay_fault(news.msg.empty() ? ixo.text("sdk.payment_failed") : news.msg);
    const std::string order = textOf(news.data, "orderId");
    const std::string amount = textOf(news.data, "orderAmount");
    // The receipt needs both order and amount; when either is missing, the success is told with
    // empty text.
    ixo.sdk->tip_pay_success(
        order.empty() || amount.empty() ? "" : ixo.text("sdk.payment_receipt", order, amount));
}

}  // namespace

PayService::PayService() : listeners_(*ixo.evt) {
    listeners_.add(SDK_PAY, [this](const SdkNews& news) {
        // ING is no outcome yet: the payment stays marked, and a second purchase is still held
        // off.
        if (news.code != SdkCode::ING) endPayment();
        showResult(news);
        if (news.code == SdkCode::SUCCESS || news.code == SdkCode::ING) checkLine();
    });
    // The goods can arrive without any word from the publisher, and that settles the payment just
    // as well.
    listeners_.add(RECHARGE_NOTIFY, [this] { endPayment(); });
    listeners_.add(PLAYER_LEFT, [this] { endPayment(); });
}

void PayService::endPayment() { timers_.stop(payment_); }

/// Any request will do but a heartbeat, which is dropped when nobody answers it.
void PayService::checkLine() {
    if (!ixo.center->inGame) return;
    const auto answered = [](const pb::ActivityListResp&) {};
    nets.ask("activity.get.list", answered, QUIETLY);
}

StoreSystem PayService::store() { return isAndroid() ? StoreSystem::ANDROID : StoreSystem::IOS; }

void PayService::pay(int64_t product) {
    const RechargeRow* row = ixo.data->find<RechargeRow>(product);
    if (!row) return engine::logWarning("pay", "rechargeid not found " + std::to_string(product));
    if (!build.isOneOf("kr")) return buy(*row);
    // The dialog answers later and holds only a pointer to the row, so the row must stay where it
    // is until then.
    ixo.game->openUI(sdk::PAY_AGREE, {[this, row](bool agreed) {
                         if (agreed) buy(*row);
                     }});
}

void PayService::buy(const RechargeRow& product) {
    constexpr double SHOWN = 3, LONGEST_PAYMENT = 60;
    if (!build.PAY_ENABLE) return;
    // Two marks for two ways: the timer runs for a publisher's payment, the waiting keyword stands
    // for one at the game server.
    if (engine::timers::running(payment_) || nets.socket.waits("inner.recharge"))
        return ixo.game->showTip(ixo.text("sdk.paying"));
    ixo.game->showWaiting(ixo.text("sdk.payment_under_way"));
    // The waiting display goes after 3 seconds whatever has happened; the payment itself may go on
    // behind it.
    timers_.once(SHOWN, [] { ixo.game->hideWaiting(); });

    if (!ixo.sdk->os_supports()) {
        // A channel's package that goes to players must not give away what the channel sells.
        if (build.is("ixo") || build.debug()) innerRecharge(product);
        return;
    }
    // The timer does nothing when it ends; that it runs is what counts. If no outcome comes within
    // 60 seconds, the player can buy again.
    payment_ = timers_.once(LONGEST_PAYMENT, [] {});
    // The record is made now, with the role that buys, and not when the order arrives. The lambda
    // is mutable because the order is still to be added.
    ixo.sdk->get_order([this, record = payRecord(product)](const std::string& order) mutable {
        // Returns without endPayment: PLAYER_LEFT has its own listener for that, and a later
        // payment may be using the mark.
        if (!isBuyerHere(record)) return;
        if (order.empty()) {
            // Without an order no outcome will follow, so the mark is removed here and the player
            // can try again at once.
            endPayment();
            return ixo.game->showTip(ixo.text("sdk.no_order"));
        }
        record["order"] = order;
        ixo.sdk->pay(record);
    });
}

}  // namespace game
