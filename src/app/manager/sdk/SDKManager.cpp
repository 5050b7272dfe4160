#include "app/manager/sdk/SDKManager.h"

#include "app/BuildConfig.h"
#include "app/Registry.h"
#include "app/events/EventManager.h"
#include "app/manager/GameManager.h"
#include "app/manager/center/CenterNotify.h"
#include "app/manager/sdk/TrackingManager.h"
#include "app/model/GameSettings.h"
#include "app/model/TimeData.h"
#include "app/services/CenterServer.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/net/Http.h"
#include "engine/platform/Native.h"
#include "engine/platform/Platform.h"
#include "engine/scene/Director.h"
#include "net/Nets.h"
#include "proto/task.pb.h"

namespace game {

using engine::Json;

namespace {

constexpr double DISPATCH_EVERY = 0.5, HTTP_TIMEOUT = 5;
constexpr int64_t NO_ACCOUNT_SERVICE = 110, SHARED = 500045;

bool onAndroid() { return engine::platform::name() == "android"; }
bool onIos() { return engine::platform::name() == "ios"; }

engine::native::Value nativeValue(const Json& value) {
    if (value.is_boolean()) return value.get<bool>();
    if (value.is_number_integer()) return value.get<int64_t>();
    if (value.is_number()) return value.get<double>();
    return value.is_string() ? value.get<std::string>() : engine::toText(value);
}

/// What the app's own class on the phone knows about the device; null when there is none.
Json askDevice(const char* method) {
    engine::native::Call call{onIos() ? "IXO" : "com/zantor/ixo/IXO", method};
    if (onAndroid()) call.signature = "()Ljava/lang/String;";
    const auto [made, value] = engine::native::call(std::move(call));
    const auto* answer = std::get_if<std::string>(&value);
    return made && answer ? engine::parseJson(*answer, method).value_or(Json()) : Json();
}

/// What the publisher and the account service tell may hold keys, and is never logged.
Json parseQuietly(const std::string& text, const char* source) {
    Json json = Json::parse(text, nullptr, false);
    if (json.is_object()) return json;
    engine::logWarning("sdk", std::string("unreadable: ") + source);
    return {};
}

std::string savedGameKey() { return engine::platform::name() + "__" + build.PLATFORM_TYPE; }

}  // namespace

SDKManager::SDKManager() {
    engine::native::onText([this](const std::string& text) { onSDKCallback(text); });
    timers_.every(DISPATCH_EVERY, [this] {
        if (events_.empty()) return;
        const auto post = std::move(events_.front());
        events_.pop_front();
        post();
    });
}

SDKManager::~SDKManager() { engine::native::onText({}); }

bool SDKManager::os_supports() const { return !build.is("ixo"); }

std::string SDKManager::textOf(const Json& record, const char* field) {
    const auto found = record.find(field);
    if (found == record.end() || found->is_null()) return {};
    return found->is_string() ? found->get<std::string>() : engine::toText(*found);
}

SdkCode SDKManager::codeOf(const Json& record) {
    const auto found = record.find("code");
    return found != record.end() && found->is_number() ? SdkCode(found->get<int>())
                                                       : SdkCode::ERROR;
}

// ---- what the phone tells ----------------------------------------------------------------------

void SDKManager::onSDKCallback(const std::string& text) {
    const Json record = parseQuietly(text, "a callback");
    if (record.is_null()) return;
    const std::string act = textOf(record, "act");
    if (act == "relogin") return sentBack(relogin_, record);
    if (act == "changeacc") return sentBack(changeAccount_, record);
    if (act == "timeout") return ixo.center->logout(true, true);
    if (act == "save_game_data") return save_game_data(record);
    if (act == "get_game_data") return get_game_data();
    if (act == "share") return shared(codeOf(record) == SdkCode::SUCCESS);
    on_callback(record);
}

void SDKManager::sentBack(std::unique_ptr<SdkRecord>& kept, const SdkRecord& record) {
    const bool signedIn = codeOf(record) == SdkCode::SUCCESS;
    kept = signedIn ? std::make_unique<SdkRecord>(record) : nullptr;
    ixo.center->logout(true, !signedIn);
}

std::unique_ptr<SdkRecord> SDKManager::takeRelogin() { return std::move(relogin_); }
std::unique_ptr<SdkRecord> SDKManager::takeChangeAccount() { return std::move(changeAccount_); }

void SDKManager::callStaticMethod(const std::string& className, const std::string& method) {
    engine::native::call({className, method});
}

void SDKManager::callStaticMethod(const std::string& className, const std::string& method,
                                  const SdkRecord& record) {
    engine::native::Call call{className, method};
    if (onIos())
        for (const auto& [name, value] : record.items())
            call.arguments.push_back({nativeValue(value), name});
    else
        call.arguments.push_back({engine::toText(record)});
    engine::native::call(std::move(call));
}

// ---- what the game hears of it -----------------------------------------------------------------

void SDKManager::notify(const Event<SdkNews>& event, SdkRecord record) {
    events_.push_back([&event, record = std::move(record)] {
        ixo.evt->post(event,
                      {codeOf(record), textOf(record, "msg"), textOf(record, "user_id"), record});
    });
}

void SDKManager::notify_init(SdkRecord record) { notify(SDK_INIT, std::move(record)); }
void SDKManager::notify_login(SdkRecord record) { notify(SDK_LOGIN, std::move(record)); }
void SDKManager::notify_logout(SdkRecord record) { notify(SDK_LOGOUT, std::move(record)); }

void SDKManager::notifyPayEnd(SdkCode code, SdkRecord record) {
    ixo.game->hideWaiting();
    record["code"] = int(code);
    if (code == SdkCode::SUCCESS) on_pay(record);
    notify(SDK_PAY, std::move(record));
}

void SDKManager::notify_pay(SdkRecord record) { notifyPayEnd(SdkCode::SUCCESS, std::move(record)); }
void SDKManager::notify_pay_cancel(SdkRecord record) {
    notifyPayEnd(SdkCode::CANCEL, std::move(record));
}
void SDKManager::notify_pay_fault(SdkRecord record) {
    notifyPayEnd(SdkCode::FAIL, std::move(record));
}
void SDKManager::notify_paying(SdkRecord record) {
    record["code"] = int(SdkCode::ING);
    notify(SDK_PAY, std::move(record));
}

// ---- the account service -----------------------------------------------------------------------

void SDKManager::send_account_info(SdkRecord record) {
    record["domain"] = 0;
    record["game"] = "ixo";
    record["debug"] = build.PACK_TYPE == PackType::INNER;
    record["platform"] = ixo.centerServer->CENTER_PLATFORM;
    record["ver"] = ixo.centerServer->LOCAL_VERSION_CODE;
    record["sys_type"] = onAndroid() || onIos() ? engine::platform::name() : "unknown";
    record["device_code"] = engine::platform::deviceId();
    const engine::http::Pairs fields{{"id", std::to_string(ixo.time->nowtime().seconds)},
                                     {"sign", ""},
                                     {"data", engine::toText(record)}};
    engine::http::post(ixo.centerServer->SDK_URL + "auth/",
                       {.fields = fields, .timeout = HTTP_TIMEOUT},
                       [](const engine::http::Reply& reply) {
                           if (!ixo.sdk) return;
                           if (reply.ok() && !reply.body.empty())
                               return ixo.sdk->accountAnswered(reply.body);
                           engine::logWarning("sdk", "http error: " + std::to_string(reply.status) +
                                                         " " + reply.message);
                           ixo.sdk->accountFault(ixo.string(NO_ACCOUNT_SERVICE));
                       });
}

void SDKManager::accountAnswered(const std::string& body) {
    const size_t begin = body.find('{');
    const Json reply = parseQuietly(begin == body.npos ? body : body.substr(begin),
                                    "the account service's answer");
    if (reply.is_null()) {
        on_fault();
        return accountFault(ixo.string(NO_ACCOUNT_SERVICE));
    }
    if (codeOf(reply) != SdkCode::SUCCESS) {
        reset();
        on_fault();
        return accountFault(textOf(reply, "msg"));
    }
    if (ixo.tracking) ixo.tracking->tell_account();
    const auto data = reply.find("data");
    account_ =
        std::make_unique<Json>(data != reply.end() && data->is_object() ? *data : Json::object());
    Json news = *account_;
    news["code"] = int(SdkCode::SUCCESS);
    notify_login(std::move(news));
}

void SDKManager::accountFault(std::string text) {
    notify_login({{"code", int(SdkCode::ACCOUNT_FAULT)}, {"msg", std::move(text)}});
}

void SDKManager::get_order(std::function<void(const std::string&)> done) {
    engine::http::get(ixo.centerServer->SDK_URL + "orderid/", {.timeout = HTTP_TIMEOUT},
                      [done = std::move(done)](const engine::http::Reply& reply) {
                          done(reply.ok() ? reply.body : "");
                      });
}

// ---- sharing -----------------------------------------------------------------------------------

void SDKManager::share(const std::string& picture, ShareType type) {
    shareType_ = type;
    sharePicture(picture);
}

void SDKManager::shared(bool success) {
    if (shareType_ == ShareType::SCREENSHOT) ixo.evt->post(CLOSE_SHARE_UI);
    if (shareType_ == ShareType::TASK && success)
        nets.ask("task.share", [](const pb::TaskShareResp&) { ixo.game->showTip(SHARED); });
}

// ---- the device --------------------------------------------------------------------------------

DeviceInfo SDKManager::get_devices_info() const {
    const Json info = askDevice("getDevicesInfo");
    if (!info.is_object()) return {};
    return {textOf(info, "device_model"), textOf(info, "resolution"), textOf(info, "carrier"),
            textOf(info, "network_type"), textOf(info, "mcc")};
}

int SDKManager::get_short_flag() const {
    const Json flag = onIos() ? askDevice("getShortFlag") : Json();
    return flag.is_number_integer() ? flag.get<int>() : 0;
}

void SDKManager::exit_game() {
    if (onAndroid()) tracking_exit();
    engine::director().quit();
}

void SDKManager::save_game_data(const SdkRecord& record) {
    if (!onAndroid()) return;
    ixo.sets->add(savedGameKey(), engine::toText(record));
    ixo.sets->save();
}

void SDKManager::get_game_data() {
    if (!onAndroid()) return;
    engine::native::call(
        {"com/zantor/ixo/IXO", "save_game_data", {{ixo.sets->get(savedGameKey()).value_or("{}")}}});
}

}  // namespace game
