#include "app/manager/sdk/DataEyeAndroid.h"

#include "app/BuildConfig.h"
#include "app/manager/sdk/PayRecords.h"
#include "engine/base/Json.h"
#include "engine/platform/Native.h"
#include "engine/platform/Platform.h"

namespace game::dataeye {

namespace {

void call(const std::string& method, std::vector<engine::native::Argument> arguments) {
    if (build.is("triven") && engine::platform::name() == "android")
        engine::native::call({"com/zantor/ixo/DataEye", method, std::move(arguments)});
}

}  // namespace

void init() {
    call("init",
         {{engine::toText({{"appid", build.DATAEYE_APPID}, {"channel", build.PLATFORM_TYPE}})}});
}

void login(const std::string& userName) { call("login", {{userName}}); }

void logout() { call("logout", {}); }

void event(const std::string& name) {
    engine::Json record = get_role_info();
    record["event"] = name;
    call("event_" + name, {{engine::toText(record)}});
}

}  // namespace game::dataeye
