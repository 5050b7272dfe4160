/*
 * Turns the phone's texts and the account service's replies into the SDK events that the game
 * hears. onSDKCallback() handles some acts itself and leaves the others to the adapter's
 * on_callback(). The adapter answers through the notify functions, which fill one queue that a
 * timer empties one event at a time. A login goes out through send_account_info(), and
 * accountAnswered() turns the reply into SDK_LOGIN. Whoever ends a login must also call
 * dropAccountChecks(), or a late reply could still let the player in.
 */
#include "app/manager/sdk/SDKManager.h"

#include "app/BuildConfig.h"
#include "app/Registry.h"
#include "app/events/EventManager.h"
#include "app/extension/ui/Markup.h"
#include "app/manager/GameManager.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/manager/sdk/NativeClass.h"
#include "app/manager/sdk/TrackingManager.h"
#include "app/model/TimeData.h"
#include "app/services/login/CenterServer.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/platform/Native.h"
#include "engine/platform/Platform.h"
#include "engine/scene/Director.h"
#include "net/Nets.h"
#include "proto/task.pb.h"

namespace game {

namespace {

constexpr int AFTER_THE_GAME = 2;  ///< hears the back key when BackKey has left it
constexpr double DISPATCH_EVERY = 0.5, TIP_AFTER = 0.1;

/// Whatever the account service says is the order's name. The page of a network that wants a
/// sign-in first is none.
bool namesOrder(const std::string& body) {
    // Looks at the first character that isn't blank: "A100" passes, while "<html>" and a body of
    // blanks don't.
    const size_t start = body.find_first_not_of(" \t\r\n");
    return start != body.npos && body[start] != '<' && canBeId(body);
}

}  // namespace

// account_ starts as an empty object, so account() has something to refer to before the first
// check passes.
SDKManager::SDKManager() : account_(std::make_unique<SdkRecord>(SdkRecord::object())) {
    engine::native::onText([this](const std::string& text) { onSDKCallback(text); });
    timers_.every(DISPATCH_EVERY, [this] {
        if (events_.empty()) return;
        // Taken out of the queue before it runs, because a listener may change events_ itself, for
        // instance through dropAccountChecks().
        const auto post = std::move(events_.front().post);
        events_.pop_front();
        post();
    });
    const auto offerExit = [this](engine::Key key) {
        // Returning false tells that the key was not used here, as in an edition without a
        // channel.
        if (key != engine::Key::Back || !os_supports()) return false;
        exit_sdk();
        return true;
    };
    backKey_ = engine::keys::listen(offerExit, AFTER_THE_GAME);
}

// Both callbacks hold this, so they are withdrawn before the members go.
SDKManager::~SDKManager() {
    engine::keys::ignore(backKey_);
    engine::native::onText({});
}

bool SDKManager::os_supports() const { return build.SDK_ENABLE && !build.is("ixo"); }

// ---- what the phone tells ----------------------------------------------------------------------

void SDKManager::onSDKCallback(const std::string& text) {
    const SdkRecord record = parseRecord(text);
    if (record.is_null())
        return engine::logWarning(
            "sdk", "SDKManager:onSDKCallback=>error==>" + std::to_string(text.size()) + " bytes");
    const std::string act = textOf(record, "act");
    if (act == "relogin") return sentBack(relogin_, record);
    if (act == "changeacc") return sentBack(changeAccount_, record);
    if (act == "timeout") return ixo.center->logout(true, true);
    if (act == "save_game_data") return save_game_data(record);
    if (act == "get_game_data") return get_game_data();
    if (act == "share") return shared(codeOf(record) == SdkCode::SUCCESS);
    on_callback(record);
}

// A successful record is kept for takeRelogin() or takeChangeAccount(); a failed one clears what
// an earlier call left. Checks of the former login are dropped before the logout, so that none of
// them signs the player in again.
void SDKManager::sentBack(std::unique_ptr<SdkRecord>& kept, const SdkRecord& record) {
    const bool signedIn = codeOf(record) == SdkCode::SUCCESS;
    kept = signedIn ? std::make_unique<SdkRecord>(record) : nullptr;
    dropAccountChecks();
    ixo.center->logout(true, !signedIn);
}

std::unique_ptr<SdkRecord> SDKManager::takeRelogin() { return std::move(relogin_); }
std::unique_ptr<SdkRecord> SDKManager::takeChangeAccount() { return std::move(changeAccount_); }

// The screenshot panel closes whether or not the share succeeded, but a task is reported only
// after a success and while logged in.
void SDKManager::shared(bool success) {
    if (shareType_ == ShareType::SCREENSHOT) ixo.evt->post(CLOSE_SHARE_UI);
    if (shareType_ == ShareType::TASK && success && ixo.center->loggedIn())
        nets.ask("task.share", [](const pb::TaskShareResp&) {
            ixo.game->showTip(ixo.text("share.thanks_for_sharing"));
        });
}

// ---- what the game hears of it -----------------------------------------------------------------

void SDKManager::notify(const Event<SdkNews>& event, SdkRecord record) {
    // Read before the record is moved into the closure. The closure holds the event by reference,
    // so the event must outlive its place in the queue.
    const SdkCode code = codeOf(record);
    auto post = [&event, code, record = std::move(record)] {
        ixo.evt->post(event, {code, messageOf(record), textOf(record, "user_id"), record});
    };
    // Events are told apart by their address. The mark lets dropAccountChecks() find a passed
    // login that is still queued.
    events_.push_back({std::move(post), &event == &SDK_LOGIN && code == SdkCode::SUCCESS});
}

void SDKManager::notify_init(SdkRecord record) { notify(SDK_INIT, std::move(record)); }
void SDKManager::notify_login(SdkRecord record) { notify(SDK_LOGIN, std::move(record)); }
// The adapter's on_logout() runs at once, while the game hears of it when the queue gets there.
void SDKManager::notify_logout(SdkRecord record) {
    on_logout(record);
    notify(SDK_LOGOUT, std::move(record));
}

// The given code replaces the channel's own. on_pay() runs before the record is queued, so
// listeners get its changes.
void SDKManager::notifyPayEnd(SdkCode code, SdkRecord record) {
    ixo.game->hideWaiting();
    record["code"] = code;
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
// Doesn't hide the waiting notice, unlike notifyPayEnd(), since the payment is still in progress.
void SDKManager::notify_paying(SdkRecord record) {
    record["code"] = SdkCode::ING;
    notify(SDK_PAY, std::move(record));
}

void SDKManager::tip(const std::string& text, TextName usual) {
    // The text is captured by value because the caller's string may be gone when the timer fires.
    timers_.once(TIP_AFTER, [text, usual] {
        ixo.game->showTip(text.empty() ? ixo.text(usual) : ex::plain(text));
    });
}

// ---- the account service -----------------------------------------------------------------------

void SDKManager::send_account_info(SdkRecord record) {
    // These fields replace any of the same name in the adapter's record.
    record["domain"] = 0;
    record["game"] = "ixo";
    record["debug"] = build.debug();
    record["platform"] = ixo.centerServer->CENTER_PLATFORM;
    record["ver"] = ixo.centerServer->LOCAL_VERSION_CODE;
    record["sys_type"] = isAndroid() || isIOS() ? engine::platform::name() : "unknown";
    record["device_code"] = engine::platform::deviceId();
    // Sent through checks_ and not web_, so that dropping the checks leaves a request for an order
    // alone.
    checks_.post(sdkAddress("auth/"),
                 {{"id", ixo.time->serverTime().seconds}, {"sign", ""}, {"data", record}},
                 [this](const std::string& body) { accountAnswered(body); });
}

void SDKManager::dropAccountChecks() {
    checks_ = {};
    // Other queued events, such as payments or failed logins, stay in their order.
    std::erase_if(events_, [](const QueuedEvent& event) { return event.passedCheck; });
}

// A reply has three outcomes: a code other than SUCCESS resets the channel's login and reports a
// fault; a reply without a code, or without a usable user_id, reports a fault but keeps the login;
// the rest is a passed check.
void SDKManager::accountAnswered(const std::string& body) {
    const SdkRecord reply = parseReply(body);
    // Only a refusal ends the channel's login: anything else may come from a network in between.
    const bool answered = reply.contains("code");
    if (answered && codeOf(reply) != SdkCode::SUCCESS) {
        reset();
        on_fault();
        return accountFault(messageOf(reply));
    }
    // "data" may have any shape: a list or a plain text has no user_id and ends in the fault
    // below.
    const auto data = reply.find("data");
    if (!answered || data == reply.end() || idOf(*data, "user_id").empty()) {
        if (!body.empty()) engine::logWarning("sdk", "decode resp error");
        return accountFault(ixo.text("sdk.no_account_service"));
    }
    ixo.tracking->tell_account();
    *account_ = *data;
    // The code stands beside "data" in the reply, so the copy needs one of its own; with SUCCESS,
    // notify() marks the event as a passed check.
    SdkRecord news = *data;
    news["code"] = SdkCode::SUCCESS;
    notify_login(std::move(news));
}

// This event isn't marked as a passed check, so dropAccountChecks() leaves it in the queue.
void SDKManager::accountFault(std::string text) {
    notify_login({{"code", SdkCode::ACCOUNT_FAULT}, {"msg", std::move(text)}});
}

// done also hears of a failure, as an empty text, so a caller must test for that before paying.
void SDKManager::get_order(std::function<void(const std::string&)> done) {
    web_.get(sdkAddress("orderid/"), [done = std::move(done)](const std::string& body) {
        done(namesOrder(body) ? body : "");
    });
}

// ---- the end -----------------------------------------------------------------------------------

void SDKManager::exit_game() {
    if (isAndroid()) tracking_exit();
    engine::director().quit();
}

}  // namespace game
