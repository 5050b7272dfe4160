#include "app/manager/connection/ClientReport.h"

#include "app/BuildConfig.h"
#include "app/Service.h"
#include "app/manager/sdk/SDKManager.h"
#include "app/model/TimeData.h"
#include "app/model/UserData.h"
#include "app/model/UserInfoCache.h"
#include "engine/base/Clock.h"
#include "engine/base/Errors.h"
#include "engine/platform/Platform.h"
#include "net/Nets.h"
#include "proto/login.pb.h"

namespace game {

namespace {

constexpr double PAUSE = 10;
constexpr size_t MOST_TOLD = 100;

}  // namespace

void report_log(const std::vector<std::string>& texts) {
    if (!nets.socket.isConnected()) return;
    pb::ClientReportReq req;
    for (const std::string& text : texts) req.add_msg(text);
    req.add_msg(ixo.user->user.username);
    req.add_msg(engine::platform::name());
    req.add_msg(ixo.sdk->get_devices_info().device_model);
    req.set_time(ixo.time->serverTime().seconds);
    nets.ask(
        "client.report", req, [](const pb::ClientReportResp&) {}, QUIETLY);
}

ErrorReports::ErrorReports() {
    engine::setErrorHook([this](const std::string& error) { report(error); });
}

ErrorReports::~ErrorReports() { engine::setErrorHook({}); }

void ErrorReports::report(const std::string& error) {
    const double now = engine::realNow();
    if (!build.REPORT_LOG || !nets.socket.isConnected()) return;
    if (now < next_ || told_.size() == MOST_TOLD) return;
    if (!told_.insert(error).second) return;
    next_ = now + PAUSE;
    report_log({"ERROR", error});
}

const Service errorReports{Service::of<ErrorReports>};

}  // namespace game
