/*
 * Checks the login through a publisher's SDK, which ScriptedSdk replaces. The test plays the
 * publisher: tell() posts his answers as SDK_LOGIN events, and what the game asks of him is
 * collected in order in asked. begin() sets the edition and the SDK before it opens the scene,
 * since both decide which buttons and windows come up.
 */
#include "app/BuildConfig.h"
#include "app/Play.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/manager/sdk/SDKManager.h"
#include "app/model/UserData.h"
#include "app/module/login/Options.h"
#include "engine/base/Json.h"
#include "engine/debug/Fingers.h"

using namespace game;
using testing::ElementsAre;

namespace {

/// A publisher that does what the test says, and notes what he is asked.
class ScriptedSdk : public SDKManager {
public:
    std::vector<std::string> asked;
    // When true, try_login() declines and the player has to pick one of the logins herself.
    bool chooses = false;

    void tell(SdkCode code, const std::string& user = {}, const std::string& msg = {}) {
        ixo.evt->post(SDK_LOGIN, {code, msg, user, record_});
    }

    bool get_inited() const override { return true; }
    // Reports success at once, so the scene gets to on_init() without the test's help.
    void init_sdk() override { ixo.evt->post(SDK_INIT, {SdkCode::SUCCESS, "", "", record_}); }
    void on_init(const SdkRecord&) override { asked.push_back("on_init"); }
    bool try_login() override { return !chooses; }
    void login(int way) override { asked.push_back("login " + std::to_string(way)); }
    void account_verify() override { asked.push_back("verify"); }
    void on_login(const SdkRecord&) override { asked.push_back("in"); }
    // Notes the call and posts no event, so the login stays valid and the start button still works
    // afterwards.
    void logout() override { asked.push_back("logout"); }
    bool issupport_user_center() override { return true; }
    void enter_user_center() override { asked.push_back("centre"); }
    void tracking_entergame() override { asked.push_back("tracked"); }

private:
    SdkRecord record_ = SdkRecord::object();
};

class Publisher : public Play {
protected:
    // The SDK is a member of this fixture, so the global pointer to it is cleared before the
    // member is destroyed.
    ~Publisher() override { ixo.sdk = nullptr; }
    void begin(const std::string& edition) {
        build.PLATFORM_TYPE = edition;
        ixo.sdk = &sdk;
        ixo.game->openScene(login::LOGIN, {}, {.preload = false});
        frames(20);
    }
    ScriptedSdk sdk;
};

}  // namespace

TEST_F(Publisher, HisLoginIsCheckedAndLeadsToTheGame) {
    begin("qirn");
    EXPECT_FALSE(shows("usernameTxt"));
    sdk.tell(SdkCode::SIGNED_IN);
    EXPECT_EQ(text("msgText"), ixo.text("login.checking_account"));
    sdk.tell(SdkCode::ACCOUNT_FAULT, "", "secret");
    frames(20);
    EXPECT_TRUE(tells("login.account_not_checked"));
    // The publisher's own words are kept from the player, who gets the game's message instead.
    EXPECT_FALSE(says("secret"));
    tap("Message.btn_confirm");
    sdk.tell(SdkCode::FAIL);
    EXPECT_FALSE(shows("Message"));
    tap("sdkButton");
    // A publisher may report the same success twice; both reach on_login(), and the notice must
    // still come up.
    for (int i = 0; i < 2; ++i) sdk.tell(SdkCode::SUCCESS, "q77");
    ASSERT_TRUE(until([] { return shows("LoginNotice"); }));
    EXPECT_EQ(ixo.user->user.account, "q77");
    tap("okButton");
    tap("centerButton");
    tap("accButton");
    tap("startButton");
    ASSERT_TRUE(until([] { return ixo.center->loggedIn(); }));
    EXPECT_THAT(sdk.asked, ElementsAre("on_init", "verify", "login 0", "in", "in", "centre",
                                       "logout", "tracked"));
    tap("SelectRole.backButton");
    EXPECT_TRUE(until([this] { return sdk.asked.back() == "on_init"; })) << "the login begins anew";
}

TEST_F(Publisher, OneOfThemHasTwoLogins) {
    // Has to be set before begin(), because the scene asks try_login() while it opens.
    sdk.chooses = true;
    begin("marqu");
    EXPECT_FALSE(shows("sdkButton"));
    tap("sdk2Button");
    EXPECT_THAT(sdk.asked, ElementsAre("on_init", "login 2"));
}

TEST_F(Publisher, KoreanPlayersAgreeOnceToBothTexts) {
    begin("kr_and");
    EXPECT_FALSE(shows("LoginAccount"));
    tap("leftPanel.linkButton");  // an address that is no page would be logged
    tap("rightPanel.linkButton");
    tap("leftPanel.hotButton");
    // One text is accepted so far, so the window must stay; it goes once the second box is ticked
    // too.
    tap("okButton");
    EXPECT_TRUE(shows("LoginAgree"));
    tap("rightPanel.checkBox");
    tap("okButton");
    EXPECT_TRUE(until([] { return shows("LoginAccount"); }));
    // The consent is remembered, so a second start goes straight to the account window.
    begin("kr_and");
    EXPECT_TRUE(shows("LoginAccount"));
}
