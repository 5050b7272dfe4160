#include "app/manager/sdk/StandardSDK.h"

#include "app/BuildConfig.h"
#include "app/Registry.h"
#include "app/manager/GameManager.h"
#include "app/manager/sdk/PayRecords.h"
#include "engine/base/Json.h"

namespace game {

namespace {

constexpr int64_t LEAVE = 301, LEAVE_ASKED = 302;

}  // namespace

StandardSDK::StandardSDK(std::string className, std::string edition)
    : className_(std::move(className)), edition_(std::move(edition)) {}

StandardSDK::~StandardSDK() = default;

void StandardSDK::init_sdk() {
    inited_ ? notify_init({{"code", int(SdkCode::SUCCESS)}, {"platform", edition_}}) : call("init");
}

void StandardSDK::on_init(const SdkRecord&) { login(); }

void StandardSDK::login(int) {
    if (!inited_) return;
    if (!signedIn()) return call("login");
    notify_login({{"code", int(SdkCode::SIGNED_IN)}, {"platform", edition_}});
    account_verify();
}

void StandardSDK::account_verify() {
    if (!signedIn()) return;
    send_account_info({{"plat_acc", textOf(loginData(), "token")},
                       {"acc_type", 1},
                       {"plat_name", edition_},
                       {"ext", {{"uid", loginData().value("uid", SdkRecord())}}}});
}

void StandardSDK::logout() {
    if (signedIn()) call("logout");
}

void StandardSDK::reset() { login_.reset(); }

void StandardSDK::pay(const SdkRecord& order) {
    if (!build.PAY_ENABLE || !signedIn()) return;
    SdkRecord record = order;
    if (build.MINPAY) record["id"] = "ixo_and_00001";
    record["extinfo"] = engine::toText(get_ext_info(order));
    call("pay", record);
}

void StandardSDK::exit_sdk() {
    if (!inited_) return;
    ixo.game->showQes(ixo.string(LEAVE), ixo.string(LEAVE_ASKED), [](bool confirmed) {
        if (confirmed) ixo.sdk->exit_game();
    });
}

void StandardSDK::signIn(SdkRecord record) {
    if (inited_ && !signedIn() && codeOf(record) == SdkCode::SUCCESS) {
        login_ = std::make_unique<SdkRecord>(record);
        record["code"] = int(SdkCode::SIGNED_IN);
    }
    notify_login(std::move(record));
}

void StandardSDK::on_callback(const SdkRecord& record) {
    const std::string act = textOf(record, "act");
    const auto code = codeOf(record);
    if (act == "init" && !inited_) {
        inited_ = true;
        notify_init(record);
    } else if (act == "login") {
        signIn(record);
    } else if (act == "logout") {
        reset();
        notify_logout(record);
    } else if (act == "pay") {
        code == SdkCode::SUCCESS  ? notify_pay(record)
        : code == SdkCode::CANCEL ? notify_pay_cancel(record)
                                  : notify_pay_fault(record);
    } else if (act == "exit" && code == SdkCode::EXIT) {
        exit_game();
    }
}

}  // namespace game
