/*
 * Sends short texts about this client to the server and, while an ErrorReports exists, passes the
 * engine's errors down the same path.
 */
#include "app/manager/connection/ClientReport.h"

#include "app/BuildConfig.h"
#include "app/Service.h"
#include "app/manager/sdk/SDKManager.h"
#include "app/model/TimeData.h"
#include "app/model/UserData.h"
#include "app/model/UserInfoCache.h"
#include "engine/base/Errors.h"
#include "engine/platform/Platform.h"
#include "net/Nets.h"
#include "proto/login.pb.h"

namespace game {

namespace {

// The error hook looks for a waiting report by this name, so it must be the one that report_log
// sends under.
constexpr const char* KEYWORD = "client.report";

}  // namespace

void report_log(const std::vector<std::string>& texts) {
    if (!nets.socket.isConnected()) return;
    pb::ClientReportReq req;
    for (const std::string& text : texts) req.add_msg(text);
    // These three close the list whatever came before: an error's two texts make five messages.
    req.add_msg(ixo.user->user.username);
    req.add_msg(engine::platform::name());
    req.add_msg(ixo.sdk->get_devices_info().device_model);
    req.set_time(ixo.time->serverTime().seconds);
    nets.ask(
        KEYWORD, req, [](const pb::ClientReportResp&) {}, QUIETLY);
}

ErrorReports::ErrorReports() {
    engine::setErrorHook([](const std::string& error) {
        if (build.REPORT_LOG && !nets.socket.waits(KEYWORD)) report_log({"ERROR", error});
    });
}

// An empty hook takes the place of the lambda, so later errors are no longer reported.
ErrorReports::~ErrorReports() { engine::setErrorHook({}); }

const Service errorReports{Service::of<ErrorReports>};

}  // namespace game
