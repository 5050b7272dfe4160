#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <stdexcept>
#include <string>

#include "app/config/table/Values.h"
#include "app/events/SdkEvents.h"
#include "app/manager/sdk/DeviceBridge.h"
#include "app/manager/sdk/SdkRecord.h"
#include "app/manager/sdk/WebCalls.h"
#include "engine/scene/Keys.h"
#include "engine/scene/Timers.h"

namespace game {

/// The channel or publisher that sells this edition, with its accounts and payments, and the device
/// itself (`ixo.sdk`). Each edition's adapter overrides what it has to offer (see StandardSDK.h and
/// SDKHelper.h); in the game's own edition there is none, and most of this does nothing.
///
/// Operations answer with the events of SdkEvents.h, at most one each half second:
///
///     login screen      init_sdk → SDK_INIT → on_init → SDK_LOGIN: SIGNED_IN → account_verify
///                       → SDK_LOGIN: SUCCESS → on_login
///     a payment         get_order → pay → SDK_PAY
class SDKManager : public DeviceBridge {
public:
    SDKManager();
    virtual ~SDKManager();
    SDKManager(const SDKManager&) = delete;
    SDKManager& operator=(const SDKManager&) = delete;

    /// Whether this edition has a channel with accounts and payments of its own.
    bool os_supports() const;
    /// For the screens of one channel; in another edition it throws.
    template <class Adapter>
    Adapter& as() {
        if (auto* adapter = dynamic_cast<Adapter*>(this)) return *adapter;
        throw std::logic_error("this edition has another channel than the screen is made for");
    }

    // ---- the account ---------------------------------------------------------------------------

    virtual bool get_inited() const { return false; }
    virtual bool get_logined() const { return false; }

    virtual void init_sdk() {}
    virtual void on_init(const SdkRecord& /*news*/) {}
    /// False when the player has to choose a way to sign in first.
    virtual bool try_login() { return true; }
    /// One edition has two ways to sign in, 1 and 2.
    virtual void login(int /*way*/ = 0) {}
    virtual void account_verify() {}
    virtual void on_login(const SdkRecord& /*account*/) {}
    virtual void logout() {}
    /// Forgets the channel's login.
    virtual void reset() {}
    /// The account service's answer to the last check that passed, with "plat_acc_id" and
    /// "plat_nickname"; an empty record before.
    const SdkRecord& account() const { return *account_; }

    /// The channel has sent the player back to the login, already signed in anew: what on_init
    /// would do, these do with the record. It is given once, and null when there is none.
    std::unique_ptr<SdkRecord> takeRelogin();
    std::unique_ptr<SdkRecord> takeChangeAccount();
    virtual void on_relogin(const SdkRecord& /*record*/) {}
    virtual void on_changeacc(const SdkRecord& /*record*/) {}

    // ---- payments ------------------------------------------------------------------------------

    /// The name of a new order; empty when the account service doesn't give one.
    void get_order(std::function<void(const std::string& order)> done);
    virtual void pay(const SdkRecord& /*order*/) {}

    // ---- the channel's other services ----------------------------------------------------------

    virtual void set_params_info(const SdkRecord& /*parameters*/) {}
    virtual int get_channel() const { return 0; }  ///< unused
    /// Of the edition that many shops sell: which of them has sold this one.
    virtual int get_tramel_channel() const { return 0; }

    // The channel's own button over the game. Only the aggregator looks at the flags.
    virtual void create_float_button() {}
    virtual void show_float_button(bool /*show*/ = false) {}
    virtual void hide_float_button(bool /*hide*/ = false) {}  ///< unused
    virtual void destroy_float_button() {}                    ///< unused

    virtual bool issupport_user_center() { return false; }
    virtual void enter_user_center() {}
    virtual void switch_account() {}        ///< unused
    virtual void real_name_register() {}    ///< unused
    virtual void anti_addiction_query() {}  ///< unused

    enum class ShareType { SCREENSHOT = 1, TASK = 2 };
    virtual void share(const std::string& /*picture*/, ShareType /*type*/) {}

    // What the player does, for those channels that want to know.
    virtual void tracking(const std::string& /*event*/) {}
    virtual void tracking_login() {}
    virtual void tracking_create() {}
    virtual void tracking_level() {}
    virtual void tracking_entergame() {}
    virtual void tracking_exit() {}

    // ---- toasts, a moment later; without a text the usual one ----------------------------------

    /// Unused.
    void tip_login_success(const std::string& text = {}) { tip(text, "sdk.signed_in"); }
    /// Unused.
    void tip_login_fault(const std::string& text = {}) { tip(text, "sdk.not_signed_in"); }
    void tip_pay_success(const std::string& text = {}) { tip(text, "sdk.payment_received"); }
    void tip_pay_fault(const std::string& text = {}) { tip(text, "sdk.payment_fault"); }

    // ---- the start and the end -----------------------------------------------------------------

    /// The shortcut flag as it was at the login; the town acts on it and clears it.
    int shortCut = 0;
    /// Asks the player, in the channel's own way, whether to end the game.
    virtual void exit_sdk() {}
    /// Ends the game at once.
    void exit_game();

protected:
    /// What the channel's SDK tells, save for what concerns every edition.
    virtual void on_callback(const SdkRecord& /*record*/) {}
    /// The account service has refused the login.
    virtual void on_fault() {}
    virtual void on_logout(const SdkRecord& /*record*/) {}
    /// May change the record of a finished payment before the game hears of it.
    virtual void on_pay(SdkRecord& /*record*/) {}

    // For adapters: the events that follow from a record.
    void notify_init(SdkRecord record);
    void notify_login(SdkRecord record);
    void notify_logout(SdkRecord record);
    void notify_pay(SdkRecord record);
    void notify_paying(SdkRecord record);
    void notify_pay_cancel(SdkRecord record);
    void notify_pay_fault(SdkRecord record);

    /// Asks the account service about a login, in the adapter's words; answers with SDK_LOGIN.
    void send_account_info(SdkRecord record);
    /// The login is over: no check of it, on its way or passed and queued, may let anybody in.
    void dropAccountChecks();

    WebCalls web_;
    engine::TimerSet timers_;
    ShareType shareType_ = ShareType::SCREENSHOT;  ///< of the share in progress

private:
    struct QueuedEvent {
        std::function<void()> post;
        bool passedCheck;
    };

    void onSDKCallback(const std::string& text);
    void sentBack(std::unique_ptr<SdkRecord>& kept, const SdkRecord& record);
    void shared(bool success);
    void notify(const Event<SdkNews>& event, SdkRecord record);
    void notifyPayEnd(SdkCode code, SdkRecord record);
    void accountAnswered(const std::string& body);
    void accountFault(std::string text);
    void tip(const std::string& text, TextName usual);

    WebCalls checks_;
    engine::KeyListenerId backKey_;
    std::deque<QueuedEvent> events_;
    std::unique_ptr<SdkRecord> relogin_, changeAccount_, account_;
};

}  // namespace game
