#pragma once

#include <string>

#include "app/manager/sdk/SDKManager.h"

namespace game {

/// The adapter of a publisher whose software signs players in, takes payments and leaves the rest
/// to the game, as almost all do. Others differ in an operation or two:
///
///     class UlkAndroid : public StandardSDK {
///     public:
///         UlkAndroid() : StandardSDK("com/zantor/ixo/GameSDK", "ulk") {}
///         void show_float_button() override { if (signedIn()) call("show_float_button"); }
///     };
///
/// Until the publisher's software is ready, and before the player has signed in, what needs either
/// does nothing.
class StandardSDK : public SDKManager {
public:
    /// The publisher's class on the phone, and the edition's name for the account service.
    StandardSDK(std::string className, std::string edition);
    ~StandardSDK() override;

    void init_sdk() override;
    void on_init(const SdkRecord& news) override;
    void login(int way = 0) override;
    void account_verify() override;
    void logout() override;
    void reset() override;
    void pay(const SdkRecord& order) override;
    void exit_sdk() override;

protected:
    void on_callback(const SdkRecord& record) override;

    bool inited() const { return inited_; }
    bool signedIn() const { return login_ != nullptr; }
    /// What the publisher has told of the player at the login: "token", "uid" and more.
    const SdkRecord& loginData() const { return *login_; }
    const std::string& edition() const { return edition_; }

    /// The publisher's own method, with a record or without.
    void call(const std::string& method) const { callStaticMethod(className_, method); }
    void call(const std::string& method, const SdkRecord& record) const {
        callStaticMethod(className_, method, record);
    }

private:
    void signIn(SdkRecord record);

    std::string className_, edition_;
    bool inited_ = false;
    std::unique_ptr<SdkRecord> login_;
};

}  // namespace game
