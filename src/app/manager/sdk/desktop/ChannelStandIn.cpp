#include "app/manager/sdk/desktop/ChannelStandIn.h"

#include <algorithm>
#include <regex>
#include <set>

#include "app/BuildConfig.h"
#include "app/Registry.h"
#include "app/manager/GameManager.h"
#include "app/manager/sdk/SDKHelper.h"
#include "engine/base/Codecs.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/platform/Platform.h"

namespace game {

namespace native = engine::native;

namespace {

bool hasEdition(const std::string& system, const std::string& edition) {
    if (system != "android" && system != "ios") return false;
    return std::ranges::count(
        SDKHelper::editions(system == "ios" ? SDKHelper::IOS : SDKHelper::OTHERS), edition);
}

std::string listOf(SDKHelper::System system) {
    std::string list;
    for (const std::string& edition : SDKHelper::editions(system)) list += " " + edition;
    return list;
}

/// Tells this device's player from those of other data folders.
std::string playerId() { return engine::md5(engine::platform::deviceId()).substr(0, 12); }

/// What the methods return that answer at once.
native::Value resultOf(const std::string& method) {
    constexpr int64_t MEMORY = int64_t(1) << 30, STORE = 7;
    const std::map<std::string, native::Value> results{
        {"getDevicesInfo", engine::toText({{"device_model", "desktop"},
                                           {"resolution", "1136x640"},
                                           {"network_type", "wifi"},
                                           {"device_id", engine::platform::deviceId()}})},
        {"getCpuInfo", R"({"name": "desktop"})"},
        {"getAvailMemory", MEMORY},
        {"getShortFlag", "0"},
        {"get_pf", R"({"pf": "desktop", "pf_key": "pf-key"})"},
        {"get_tramel_channel", STORE},
        {"get_tramel_config", ""},
        {"get_tramel_func_support", true},
        {"call_tramel_func", ""},
        {"is_support_user_center", true},
        {"issupport_user_center", true},
    };
    const auto found = results.find(method);
    return found == results.end() ? native::Value() : found->second;
}

/// Whether Android would find a method for these arguments by this descriptor.
bool fitsDescriptor(const native::Call& call) {
    static constexpr const char* KINDS[] = {"-", "Z", "[SIJ]", "[FD]", "Ljava/lang/String;"};
    std::string pattern = "\\(";
    for (const native::Argument& argument : call.arguments)
        pattern += KINDS[argument.value.index()];
    return std::regex_match(call.signature, std::regex(pattern + "\\).+"));
}

/// The first of the fields that an order has: the channels name the same thing differently.
SdkRecord anyOf(const SdkRecord& order, const std::vector<const char*>& names) {
    const SdkRecord found = pick(order, names);
    return found.empty() ? SdkRecord("") : found.front();
}

SdkRecord amountOf(const SdkRecord& order) { return anyOf(order, {"amount", "cash", "6"}); }

}  // namespace

ChannelStandIn::ChannelStandIn(const std::string& edition, std::string system) {
    if (system.empty()) system = hasEdition("android", edition) ? "android" : "ios";
    if (!hasEdition(system, edition))
        throw std::invalid_argument("there is no edition \"" + edition +
                                    "\" among these\n  android:" + listOf(SDKHelper::OTHERS) +
                                    "\n  ios:" + listOf(SDKHelper::IOS));
    build.PLATFORM_TYPE = edition;
    engine::platform::setName(system);
    stand.onCall([this](const native::Call& call) { return called(call); });
}

ChannelStandIn::~ChannelStandIn() { engine::platform::setName({}); }

SdkRecord ChannelStandIn::recordOf(const native::Call& call) {
    SdkRecord record = SdkRecord::object();
    for (const native::Argument& argument : call.arguments) {
        const std::string name =
            argument.name.empty() ? std::to_string(record.size() + 1) : argument.name;
        std::visit(
            [&]<class Value>(const Value& value) {
                if constexpr (!std::is_same_v<Value, std::monostate>) record[name] = value;
            },
            argument.value);
    }
    const SdkRecord sent = record.size() == 1 ? parseRecord(textOf(record, "1")) : SdkRecord();
    return sent.is_object() ? sent : record;
}

SdkRecord ChannelStandIn::loginRecord() const {
    const std::string id = playerId();
    return {
        {"token", "token-" + id},  {"uid", "uid-" + id},       {"ssoid", "sso-" + id},
        {"openid", "open-" + id},  {"pay_token", "pay-" + id}, {"refresh_token", "refresh-" + id},
        {"username", "traveller"}, {"nickname", "Traveller"},  {"sign", "sign-" + id},
        {"channel", "harbour"},    {"channelid", "7"},         {"channelname", "Harbour"}};
}

void ChannelStandIn::check(const native::Call& call) const {
    static const std::set<std::string> AFTER_INIT{"login",  "facebook_login", "google_login", "pay",
                                                  "logout", "share",          "exit"};
    if (!inited_ && AFTER_INIT.contains(call.method))
        engine::logError("channel", call.method + " is called before the SDK is ready");
    if (engine::platform::name() == "android" && !fitsDescriptor(call))
        engine::logError("channel", call.method + " has no arguments " + call.signature);
}

native::Result ChannelStandIn::called(const native::Call& call) {
    if (call.className.ends_with("DataEye")) return {true};
    check(call);
    const std::string& method = call.method;
    const SdkRecord given = recordOf(call);
    if (method == "init" || method == "init_sdk") {
        notify_ = textOf(given, "notify");
        answer("init", {});
    } else if (method == "login") {
        SdkRecord login = loginRecord();
        if (given.contains("eplat")) login["eplat"] = given["eplat"] == 2 ? "kb" : "ka";
        answer("login", std::move(login));
    } else if (method == "facebook_login" || method == "google_login") {
        const std::string source = method.substr(0, method.find('_'));
        answer("login", {{"source", source},
                         {"id", engine::md5(source + playerId()).substr(0, 16)},
                         {"email", playerId() + "@" + source + ".example"},
                         {"token_for_business", "business-" + playerId()}});
    } else if (method == "logout" || method == "share") {
        answer(method, {});
    } else if (method == "pay") {
        pay(given);
    } else if (method == "exit") {
        decide("exit", ixo.text("sdk.stand_in_exit"), SdkCode::EXIT, [this](SdkCode code) {
            tell({{"act", "exit"}, {"code", code}});
        });
    }
    return {true, resultOf(method)};
}

void ChannelStandIn::tell(const SdkRecord& record) {
    inited_ |= holds(record, "act", "init");
    stand.tell(engine::toText(record));
}

void ChannelStandIn::answer(const std::string& act, SdkRecord record) {
    const auto code = endings_.contains(act) ? endings_[act] : SdkCode::SUCCESS;
    if (!code) return;
    if (code != SdkCode::SUCCESS) record = {};
    record["act"] = act;
    record["code"] = *code;
    tell(record);
}

void ChannelStandIn::decide(const std::string& act, const std::string& question, SdkCode confirmed,
                            std::function<void(SdkCode)> decided) {
    if (const auto set = endings_.find(act); set != endings_.end()) {
        if (set->second) decided(*set->second);
        return;
    }
    ixo.game->hideWaiting();
    ixo.game->showQes(
        ixo.text("sdk.stand_in", build.PLATFORM_TYPE), question,
        [confirmed, decided](bool yes) { decided(yes ? confirmed : SdkCode::CANCEL); });
}

void ChannelStandIn::pay(const SdkRecord& order) {
    decide("pay", ixo.text("sdk.stand_in_pay"), SdkCode::SUCCESS, [this, order](SdkCode code) {
        code == SdkCode::SUCCESS ? paid(order) : tell({{"act", "pay"}, {"code", code}});
    });
}

void ChannelStandIn::paid(const SdkRecord& order) {
    const SdkRecord result{{"act", "pay"},
                           {"code", SdkCode::SUCCESS},
                           {"orderId", anyOf(order, {"order", "billNo", "transNo", "7"})},
                           {"orderAmount", amountOf(order)},
                           {"extinfo", anyOf(order, {"extinfo", "origin", "9"})}};
    // Where a balance pays, the money only fills it up; the game itself tells the pay service.
    const bool fillsBalance = order.contains("zoneid");
    std::string address = order.contains("notify") ? textOf(order, "notify") : notify_;
    if (address.empty()) address = sdkAddress(fillsBalance ? "channel/balance" : "pay/channel/");
    web_.post(address,
              {{"data", result["extinfo"]},
               {"amount", amountOf(order)},
               {"openid", loginRecord()["openid"]}},
              [this, result](const std::string&) { tell(result); });
}

}  // namespace game
