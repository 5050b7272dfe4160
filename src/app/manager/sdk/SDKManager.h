#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <nlohmann/json_fwd.hpp>
#include <string>
#include <string_view>

#include "app/events/SdkEvents.h"
#include "engine/scene/Timers.h"

namespace game {

/// What the game and a publisher's software tell each other.
using SdkRecord = nlohmann::ordered_json;

/// The device as the login tells of it; what it doesn't know stays empty.
struct DeviceInfo {
    std::string device_model;
    std::string resolution;
    std::string carrier;
    std::string network_type;
    std::string mcc;
};

class PublisherAccounts;

/// The publisher that sells this edition, with its accounts and payments, and the device itself
/// (`ixo.sdk`). Each publisher's adapter overrides what it has to offer (see StandardSDK.h and
/// SDKHelper.h); in the game's own edition there is none, and most of this does nothing.
///
/// Operations answer with the events of SdkEvents.h, at most one each half second:
///
///     login screen      init_sdk → SDK_INIT → on_init → SDK_LOGIN: SIGNED_IN → account_verify
///                       → SDK_LOGIN: SUCCESS → on_login
///     a payment         get_order → pay → SDK_PAY
class SDKManager {
public:
    SDKManager();
    virtual ~SDKManager();
    SDKManager(const SDKManager&) = delete;
    SDKManager& operator=(const SDKManager&) = delete;

    /// Whether this edition has a publisher with accounts and payments of its own.
    bool os_supports() const;

    // ---- the account ---------------------------------------------------------------------------

    virtual void init_sdk() {}
    virtual void on_init(const SdkRecord& /*news*/) {}
    /// False when the player has to choose a way to sign in first.
    virtual bool try_login() { return true; }
    /// Some editions have two ways to sign in, 1 and 2.
    virtual void login(int /*way*/ = 0) {}
    virtual void account_verify() {}
    virtual void on_login(const SdkRecord& /*account*/) {}
    virtual void logout() {}
    /// Forgets the publisher's login.
    virtual void reset() {}

    /// The publisher has sent the player back to the login, already signed in anew: what on_init
    /// would do, these do with the record. It is given once, and null when there is none.
    std::unique_ptr<SdkRecord> takeRelogin();
    std::unique_ptr<SdkRecord> takeChangeAccount();
    virtual void on_relogin(const SdkRecord& /*record*/) {}
    virtual void on_changeacc(const SdkRecord& /*record*/) {}

    /// Null for publishers without accounts of their own.
    virtual PublisherAccounts* accounts() { return nullptr; }

    // ---- its other services --------------------------------------------------------------------

    /// The name of a new order; empty when the account service doesn't give one.
    void get_order(std::function<void(const std::string& order)> done);
    virtual void pay(const SdkRecord& /*order*/) {}

    /// Of the edition that many shops sell: which of them has sold this one.
    virtual int get_tramel_channel() const { return 0; }

    virtual void create_float_button() {}
    virtual void show_float_button() {}
    virtual void hide_float_button() {}
    virtual void destroy_float_button() {}
    virtual bool issupport_user_center() { return false; }
    virtual void enter_user_center() {}

    enum class ShareType { SCREENSHOT = 1, TASK = 2 };
    void share(const std::string& picture, ShareType type);

    // What the player does, for those publishers that want to know.
    virtual void tracking_login() {}
    virtual void tracking_create() {}
    virtual void tracking_level() {}
    virtual void tracking_entergame() {}
    virtual void tracking_exit() {}

    // ---- the device ----------------------------------------------------------------------------

    DeviceInfo get_devices_info() const;
    /// What the player has started the game for, by a shortcut: 1 activities, 2 the chat.
    int get_short_flag() const;
    /// Ends the game at once.
    void exit_game();
    /// Asks the player, in the publisher's own way, whether to end the game.
    virtual void exit_sdk() {}

protected:
    /// What the publisher's software tells, save for what concerns every edition.
    virtual void on_callback(const SdkRecord& /*record*/) {}
    /// The account check has failed.
    virtual void on_fault() {}
    virtual void on_pay(const SdkRecord& /*record*/) {}
    virtual void sharePicture(const std::string& /*picture*/) {}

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
    /// The service's answer to the last check that passed, or null.
    const SdkRecord* account() const { return account_.get(); }

    /// A field of any kind as a text, and the code; a record without one tells of a fault.
    static std::string textOf(const SdkRecord& record, const char* field);
    static SdkCode codeOf(const SdkRecord& record);

    /// Calls a method of a class on the phone, with a record or without.
    static void callStaticMethod(const std::string& className, const std::string& method);
    static void callStaticMethod(const std::string& className, const std::string& method,
                                 const SdkRecord& record);

private:
    void onSDKCallback(const std::string& text);
    void sentBack(std::unique_ptr<SdkRecord>& kept, const SdkRecord& record);
    void shared(bool success);
    void save_game_data(const SdkRecord& record);
    void get_game_data();
    void notify(const Event<SdkNews>& event, SdkRecord record);
    void notifyPayEnd(SdkCode code, SdkRecord record);
    void accountAnswered(const std::string& body);
    void accountFault(std::string text);

    std::deque<std::function<void()>> events_;
    engine::TimerSet timers_;
    std::unique_ptr<SdkRecord> relogin_, changeAccount_, account_;
    ShareType shareType_ = ShareType::SCREENSHOT;
};

}  // namespace game
