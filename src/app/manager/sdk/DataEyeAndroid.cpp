/*
 * Passes logins, logouts and role events on to static methods of a Java class. All of them go
 * through call, which does nothing outside the triven edition on Android, so callers need no check
 * of their own.
 */
#include "app/manager/sdk/DataEyeAndroid.h"

#include "app/BuildConfig.h"
#include "app/manager/sdk/NativeClass.h"
#include "app/manager/sdk/RoleInfo.h"
#include "engine/base/Json.h"

namespace game::dataeye {

namespace {

bool support_dataeye() { return build.is("triven") && isAndroid(); }

void call(const std::string& method, const ArgsBuilder& arguments) {
    if (support_dataeye()) NativeClass("com/zantor/ixo/DataEye").call(method, arguments);
}

void report(const std::string& method, SdkRecord record) {
    // The role's fields replace those of the same name in the record.
    record.update(get_role_info());
    call(method, ArgsBuilder().putObject(record));
}

}  // namespace

void init() {
    call("init", ArgsBuilder().putObject(
                     {{"appid", build.DATAEYE_APPID}, {"channel", build.PLATFORM_TYPE}}));
}

void login(const std::string& userName) { call("login", ArgsBuilder().putString(userName)); }

void logout() { call("logout", ArgsBuilder()); }

// For "login" this calls the method event_login with "event" set to "login".
void event(const std::string& name) { report("event_" + name, {{"event", name}}); }

void tracking_event(SdkRecord record) {
    if (!record.contains("event")) record["event"] = "default";
    report("tracking_event", std::move(record));
}

}  // namespace game::dataeye
