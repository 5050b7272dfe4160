#pragma once

#include <memory>
#include <string>

#include "app/manager/sdk/ChannelSpec.h"
#include "app/manager/sdk/NativeClass.h"
#include "app/manager/sdk/SDKManager.h"

namespace game {

/// The adapter of a channel whose SDK signs players in, takes payments and leaves the rest to the
/// game, as almost all do. What differs in data stands in the channel's row; the few that behave
/// differently override a step.
///
/// Until the SDK is ready, and before the player has signed in, what needs either does nothing.
class StandardSDK : public SDKManager {
public:
    explicit StandardSDK(const ChannelSpec& spec);
    ~StandardSDK() override;

    bool get_inited() const override { return inited_; }
    bool get_logined() const override { return logined_; }

    void init_sdk() override;
    void on_init(const SdkRecord& /*news*/) override { login(); }
    void login(int way = 0) override;
    void on_relogin(const SdkRecord& record) override;
    void on_changeacc(const SdkRecord& record) override;
    void account_verify() override;
    void on_login(const SdkRecord& account) override;
    void logout() override { run({"logout"}); }
    void reset() override;

    void pay(const SdkRecord& order) override;

    void create_float_button() override { run(spec_.floatButton.create); }
    void show_float_button(bool = false) override { run(spec_.floatButton.show); }
    void hide_float_button(bool = false) override { run(spec_.floatButton.hide); }
    void destroy_float_button() override { run(spec_.floatButton.destroy); }

    bool issupport_user_center() override;
    void enter_user_center() override { run(spec_.userCenter.enter); }
    void switch_account() override { run(spec_.userCenter.switchAccount); }
    void real_name_register() override { run(spec_.userCenter.realName); }
    void anti_addiction_query() override { run(spec_.userCenter.antiAddiction); }

    void tracking(const std::string& event) override;
    void tracking_login() override { track(spec_.tracking.login); }
    void tracking_create() override { track(spec_.tracking.create); }
    void tracking_level() override { track(spec_.tracking.level); }
    void tracking_exit() override { track(spec_.tracking.exit); }

    void exit_sdk() override;

protected:
    // ---- the steps in which channels differ ----------------------------------------------------

    virtual void startInit();
    virtual void startLogin(int way);
    /// What the account service is told of the login.
    virtual SdkRecord accountRecord() const;
    /// With the order as the row wants it.
    virtual void startPayment(const SdkRecord& order) { native_.send("pay", order); }

    void on_callback(const SdkRecord& record) override;
    virtual void loginAnswered(const SdkRecord& record);
    virtual void loggedOut(const SdkRecord& record);
    virtual void payAnswered(const SdkRecord& record);
    virtual void exitAnswered(SdkCode code);
    void on_pay(SdkRecord& record) override;

    // ---- what they have in common --------------------------------------------------------------

    bool has(Needs needs) const;
    void run(const NativeStep& step) const;
    /// Takes the record as the channel's finished login, and tells the login screen.
    void signIn(SdkRecord record);
    /// Keeps what the channel has told of the player: "token", "uid" and more.
    void set_logindata(SdkRecord record);
    const SdkRecord& logindata() const { return *logindata_; }
    /// The record, with all of that for which it has no value of its own.
    SdkRecord from_logindata(SdkRecord record) const;
    /// Gives up when the SDK doesn't answer in time; a late answer still counts.
    void awaitAnswer(std::function<void()> giveUp);
    /// The game's own question whether to leave.
    void exit_for_game() const;

    const ChannelSpec& spec_;
    const NativeClass native_;
    const std::string name_;  ///< the edition at the account service

private:
    /// For a record that the channel's adapter doesn't take: the SDK is asked who plays now.
    void startOver(const SdkRecord& record);
    /// Lets the player try again when the SDK doesn't answer "init" or "login" in time; a late
    /// answer still counts.
    void awaitAnswer();
    void track(const char* event);

    bool inited_ = false, logined_ = false;
    std::unique_ptr<SdkRecord> logindata_;
    engine::TimerSet patience_;
};

}  // namespace game
