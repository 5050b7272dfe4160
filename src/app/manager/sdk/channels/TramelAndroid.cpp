#include "app/manager/sdk/channels/TramelAndroid.h"

#include "app/manager/sdk/SDKHelper.h"
#include "engine/base/Json.h"

namespace game {

namespace {

SdkRecord buyerOf(const SdkRecord& role) {
    return pick(
        role, {"serverid", "servername", "rolename", "roleid", "vip", "level", "party", "balance"});
}

void tramelOrder(SdkRecord& order) {
    SdkRecord own = buyerOf(order);
    own.update(pick(order, {"extinfo", "amount", "count", "order", "goodsname"}));
    if (order["Yue"] > 0) own["count"] = 1;
    own["productid"] = order["id"];
    own["productname"] = order["name"];
    own["productdes"] = order["des"];
    order = std::move(own);
}

SdkRecord tramelRole() {
    const SdkRecord role = get_role_info();
    SdkRecord record = buyerOf(role);
    record["createtime"] = role["createtime"];
    return record;
}

const SDKHelper tramelAndroid{
    SDKHelper::OTHERS,
    {{.editions = {"tramel"},
      .adapter = SDKHelper::adapter<TramelAndroid>,
      .nativeClass = "com.zantor.ixo.TramelSDK",
      .ext = fields({"uid", "username", "channel"}),
      .changeacc = true,
      .pay = {.minpay = PaySpec::AMOUNT_AND_COUNT, .shape = tramelOrder},
      .tracking = {"tracking", tramelRole, Needs::LOGIN, "login", "levelup", "create"},
      .exit = ChannelSpec::CHANNEL}}};

}  // namespace

int TramelAndroid::get_tramel_channel() const {
    if (!get_inited()) return 0;
    return int(native_.ask<int64_t>("get_tramel_channel", ArgsBuilder("I")).value_or(0));
}

std::optional<std::string> TramelAndroid::get_tramel_config(const std::string& key) const {
    if (!get_inited()) return {};
    return native_.ask<std::string>("get_tramel_config",
                                    ArgsBuilder(ArgsBuilder::STRING).putString(key));
}

bool TramelAndroid::get_tramel_func_support(Function function) const {
    return get_inited() &&
           native_.ask<bool>("get_tramel_func_support", ArgsBuilder("Z").putInt(function))
               .value_or(false);
}

void TramelAndroid::call_tramel_func(Function function) const {
    if (get_tramel_func_support(function))
        native_.call("call_tramel_func", ArgsBuilder(ArgsBuilder::STRING).putInt(function));
}

void TramelAndroid::show_float_button(bool show) {
    if (show && has(Needs::LOGIN)) call_tramel_func(SHOW_TOOLBAR);
}

void TramelAndroid::hide_float_button(bool hide) {
    if (hide) call_tramel_func(HIDE_TOOLBAR);
}

}  // namespace game
