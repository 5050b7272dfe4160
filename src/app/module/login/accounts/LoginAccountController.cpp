/*
 * Gets an account name from the text field or from the publisher's SDK, then asks the centre
 * server for servers and notice before moving to the notice screen. On SDK editions onEnter
 * registers for the events and starts the SDK; its news then drives onSdkInit and onSdkLogin,
 * which show a message, offer the buttons or accept the account. Both ways store the name in the
 * user data and meet in goNotice, which lets the journey start once.
 */
#include "app/module/login/accounts/LoginAccountController.h"

#include "app/BuildConfig.h"
#include "app/Registry.h"
#include "app/events/EventManager.h"
#include "app/extension/ui/Markup.h"
#include "app/manager/GameManager.h"
#include "app/manager/IxoAudio.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/manager/sdk/SDKManager.h"
#include "app/model/GameSettings.h"
#include "app/model/UserData.h"
#include "app/model/UserInfoCache.h"
#include "app/module/login/Options.h"
#include "app/services/login/CenterServer.h"
#include "engine/base/Json.h"
#include "engine/text/Label.h"
#include "engine/ui/TextField.h"

namespace game::login {

namespace {

constexpr double NOTICE_AFTER = 1;

/// Accounts don't know capital letters.
std::string lower(std::string name) {
    // Changes the letters A to Z and leaves all other bytes as they are, so "Anna7" becomes
    // "anna7".
    for (char& c : name)
        if (c >= 'A' && c <= 'Z') c = char(c - 'A' + 'a');
    return name;
}

}  // namespace

void LoginAccountController::viewDidLoad() {
    view().get("standardPanel").setVisible(!ixo.sdk->os_supports());
    view().get("platformPanel").setVisible(ixo.sdk->os_supports());
    if (const auto name = ixo.sets->get("username", "userinfo"))
        view().get<engine::TextField>("usernameTxt").setText(*name);
    view().click("loginButton", [this] { typedLogin(); });
    view().click("sdkButton", [this] { sdkLogin(0); });
    view().click("sdk1Button", [this] { sdkLogin(1); });
    view().click("sdk2Button", [this] { sdkLogin(2); });
    ixo.audio->playLoginMusic();
}

void LoginAccountController::onEnter() {
    // Without a publisher's SDK there is nothing to wait for, and the typed name leads on.
    if (!ixo.sdk->os_supports()) return;
    say("login.please_sign_in");
    // Both handlers are registered before init_sdk, so news posted during that call is not missed.
    ixo.evt->regist(this, SDK_INIT, [this](const SdkNews& news) { onSdkInit(news); });
    ixo.evt->regist(this, SDK_LOGIN, [this](const SdkNews& news) { onSdkLogin(news); });
    ixo.sdk->init_sdk();
}

void LoginAccountController::typedLogin() {
    const std::string name = lower(view().get<engine::TextField>("usernameTxt").text());
    // An empty name is ignored and the screen stays as it is.
    if (name.empty()) return;
    ixo.user->user.account = name;
    ixo.sets->add("username", name, "userinfo");
    ixo.sets->save();
    goNotice();
}

// ---- the publisher's login ---------------------------------------------------------------------

void LoginAccountController::say(TextName text) {
    view().get<engine::Label>("msgText").setText(ixo.text(text));
    view().get("msgNode").setVisible(true);
    // Hides the login buttons while a message stands, so a second login can't be started from
    // them. offerLogin brings back those of the edition.
    for (const char* button : {"sdkButton", "sdk1Button", "sdk2Button"})
        view().get(button).setVisible(false);
}

void LoginAccountController::offerLogin() {
    const bool twoLogins = build.is("marqu");
    view().get("msgNode").setVisible(false);
    view().get("sdkButton").setVisible(!twoLogins);
    view().get("sdk1Button").setVisible(twoLogins);
    view().get("sdk2Button").setVisible(twoLogins);
}

void LoginAccountController::sdkLogin(int platform) {
    say("login.signing_in");
    // Before the SDK is ready a press starts its init instead, and onSdkInit carries on from
    // there.
    ixo.sdk->get_inited() ? ixo.sdk->login(platform) : ixo.sdk->init_sdk();
}

void LoginAccountController::onSdkInit(const SdkNews& news) {
    // A waiting relogin goes before a waiting change of account. Either one ends the handling
    // here, so on_init and try_login are skipped.
    if (const auto record = ixo.sdk->takeRelogin()) return ixo.sdk->on_relogin(*record);
    if (const auto record = ixo.sdk->takeChangeAccount()) return ixo.sdk->on_changeacc(*record);
    ixo.sdk->on_init(news.data);
    if (!ixo.sdk->try_login() && build.is("marqu")) offerLogin();
}

void LoginAccountController::onSdkLogin(const SdkNews& news) {
    switch (news.code) {
        // Signed in with the publisher is not the end: the account is still to be verified, and
        // SUCCESS is the code that lets the player on.
        case SdkCode::SIGNED_IN:
            say("login.checking_account");
            ixo.sdk->account_verify();
            return ixo.sdk->create_float_button();
        case SdkCode::SUCCESS:
            return accepted(news);
        default:
            return failed(news);
    }
}

void LoginAccountController::accepted(const SdkNews& news) {
    // Set before goNotice runs, because askCentre sends this account as the uid.
    ixo.user->user.account = news.user_id;
    say("login.signed_in_welcome");
    ixo.sdk->on_login(news.data);
    // Leaves the welcome readable for one second.
    once(NOTICE_AFTER, [this] { goNotice(); });
}

void LoginAccountController::failed(const SdkNews& news) {
    // A reason that is empty after its markup is removed shows no message box, but the buttons
    // come back all the same.
    const std::string why = news.code == SdkCode::ACCOUNT_FAULT
                                ? ixo.text("login.account_not_checked")
                                : ex::plain(news.msg);
    if (!why.empty()) ixo.game->showMsg("", why);
    offerLogin();
}

// ---- what the centre server has for the account ------------------------------------------------

void LoginAccountController::goNotice() {
    ixo.game->hideMsg();
    ixo.game->hideQes();
    // The exchange returns the old value: the first call gets false and goes on, later ones get
    // true and stop. A second login event therefore can't ask the centre twice.
    if (std::exchange(going_, true)) return;
    if (ixo.sdk->os_supports()) ixo.sdk->show_float_button();
    askCentre();
}

void LoginAccountController::askCentre() {
    const auto goOn = [this] {
        ixo.centerServer->setServers();
        goTo(LOGIN_NOTICE);
    };
    // With the centre server switched off, the servers are set and the notice opened without
    // asking.
    if (!ixo.centerServer->CENTER_SERVER_FLAG) return goOn();
    ixo.center->showLoading();
    // The callback holds its own copy of goOn, as the answer may come after this function has
    // returned.
    ixo.centerServer->ask({.servers = true, .notice = true, .uid = ixo.user->user.account},
                          engine::weakly(this, [this, goOn](bool answered) {
                              // A request without an answer is repeated on the next frame, with no
                              // limit on the tries.
                              if (!answered) return nextFrame("centre", [this] { askCentre(); });
                              ixo.center->hideLoading();
                              // An empty answer gets one offline entry, so the list handed to
                              // setServers is never empty here.
                              if (ixo.centerServer->SERVER_LIST.empty())
                                  ixo.centerServer->SERVER_LIST = {
                                      {.name = ixo.text("login.no_server"), .status = "offline"}};
                              goOn();
                          }));
}

}  // namespace game::login
