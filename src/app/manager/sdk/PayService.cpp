#include "app/manager/sdk/PayService.h"

#include <cmath>

#include "app/BuildConfig.h"
#include "app/Registry.h"
#include "app/config/RechargeRules.h"
#include "app/config/Tables.h"
#include "app/manager/GameManager.h"
#include "app/manager/sdk/PayRecords.h"
#include "app/manager/sdk/SDKManager.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/module/sdk/Options.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/platform/Platform.h"
#include "net/Nets.h"
#include "proto/money.pb.h"

namespace game {

using engine::Json;

namespace {

/// What a publisher is told of an order: the product, and who buys it.
Json payRecord(const RechargeRow& product) {
    constexpr int64_t DIAMONDS = 502;
    constexpr int DIAMONDS_FOR_ONE = 10;
    const StoreSystem store = PayService::store();
    const std::string& third =
        store == StoreSystem::ANDROID ? product.And_Third : product.IOS_Third;
    const std::string name = ixo.string(product.Product_Name);
    Json record{
        {"product", product.RechargeID},
        {"name", name},
        {"des", ixo.string(product.Recharge_Title)},
        {"amount", product.Amount},
        {"Yue", int(product.Yue)},
        {"id", storeId(product, store)},
        {"goodsname", product.Yue ? name : ixo.string(DIAMONDS)},
        {"count", product.Yue ? 1 : std::llround(product.Amount * DIAMONDS_FOR_ONE)},
        {"currency", ixo.string(DIAMONDS)},
    };
    if (!third.empty()) record["third"] = third;
    record.update(get_role_info(build.is("ios_kembo")));
    return record;
}

/// The game server credits the purchase itself.
void innerRecharge(const RechargeRow& product) {
    constexpr int ACCEPTED = 1;
    constexpr int64_t NOT_BOUGHT = 202000;
    pb::RechargeReq req;
    req.set_user(ixo.user->role.username);
    req.set_amount(std::llround(product.Amount));
    req.set_product(product.RechargeID);
    nets.ask("inner.recharge", req, [](const pb::RechargeResp& resp) {
        if (resp.code() != ACCEPTED) ixo.game->showTip(NOT_BOUGHT);
    });
}

}  // namespace

StoreSystem PayService::store() {
    return engine::platform::name() == "android" ? StoreSystem::ANDROID : StoreSystem::IOS;
}

void PayService::pay(int64_t product) {
    const RechargeRow* row = ixo.data->find<RechargeRow>(product);
    if (!row) return engine::logWarning("pay", "rechargeid not found " + std::to_string(product));
    if (!build.PLATFORM_TYPE.starts_with("kr_")) return buy(*row);
    ixo.game->openUI(sdk::PAY_AGREE, {[this, row](bool agreed) {
                         if (agreed) buy(*row);
                     }});
}

void PayService::buy(const RechargeRow& product) {
    constexpr int64_t PLEASE_WAIT = 203, NO_ORDER = 120;
    constexpr double SHOWN = 3;
    if (!build.PAY_ENABLE) return;
    if (recharging_) return ixo.game->showTip(ixo.text("sdk.paying"));
    ixo.game->showWaiting(ixo.string(PLEASE_WAIT));
    timers_.once(SHOWN, [] { ixo.game->hideWaiting(); });

    if (!ixo.sdk->os_supports()) return innerRecharge(product);
    recharging_ = true;
    ixo.sdk->get_order([this, record = payRecord(product)](const std::string& order) mutable {
        recharging_ = false;
        if (order.empty()) return ixo.game->showTip(NO_ORDER);
        record["order"] = order;
        ixo.sdk->pay(record);
    });
}

}  // namespace game
