/*
 * Walks through the login windows of the publishers' editions and checks the requests, saved
 * sessions and tracking events that come of it. A player registers, logs in, comes as a guest or
 * through Facebook or Google; the publisher's reply becomes a session on the phone, and signIn
 * then takes the chosen session to the account service. Sessions outlive a restart, which is why
 * many tests call startAtLogin twice. A guest can be bound to an account and keeps the game. The
 * last tests cover the milestone tokens, the screenshot and what the log may contain.
 */
#include "app/manager/sdk/TrackingManager.h"
#include "app/manager/sdk/publishers/OrbelPlatform.h"
#include "app/model/GameSettings.h"
#include "app/model/RoleData.h"
#include "app/model/UserData.h"
#include "app/model/UserInfoCache.h"
#include "app/module/store/sdk/Channel.h"
#include "engine/base/Calendar.h"
#include "engine/base/Codecs.h"
#include "engine/files/Files.h"
#include "engine/platform/Platform.h"

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// The orbel and hk editions share these addresses; the tha editions log in at a path of their own.
constexpr const char *API = "publisher/tw/api/", *BRIDGE = "orbel_tw/";

class Publishers : public Channel {
protected:
    static void fillIn(const std::string& panel, const std::string& name,
                       const std::string& password) {
        type(field(panel, "accountText"), name);
        type(field(panel, "passwordText"), password);
    }
    // Waits for the panel first, because it need not be there in the same frame as the tap that
    // opens it.
    static engine::Node& field(const std::string& panel, const char* name) {
        until([&] { return shows(panel); });
        return node(panel).get(name);
    }
    // Needs a page with the regButton, such as the first one. Afterwards the new account is saved
    // and chosen as "(ob)mabel7".
    static void registerMabel() {
        tap("regButton");
        fillIn("regPanel", "mabel7", "lantern");
        tap("registerButton");
    }
    // The latest used session comes first. A guest's label is empty here; the windows show a word
    // for it instead.
    static Texts labels() {
        Texts all;
        for (const PublisherSession& session : sessions::all()) all.push_back(session.account);
        return all;
    }
    static std::string chosen() { return text("startPanel.listButton.accountText"); }
};

}  // namespace

TEST_F(Publishers, TheStoreHearsOfItsProductsAndWhereToTellOfPayments) {
    // The notice address depends on the publisher and the store, not on the region alone:
    // orbel_and and tha_ios share a folder, and kr_tessup has a page of its own.
    const std::pair<const char*, const char*> CASES[] = {
        {"orbel_and", "pay/orbel/google.php"}, {"hk_ios", "pay/orbel_hk/appstore.php"},
        {"tha_ios", "pay/orbel/appstore.php"}, {"kr_tessup", "pay/talvex/tessup.php"},
        {"en_and", "pay/talvex/google.php"},   {"kr_ios", "pay/talvex/appstore.php"},
    };
    for (const auto& [edition, path] : CASES) {
        start(edition);
        ixo.sdk->init_sdk();
        EXPECT_EQ(lastGiven("init")["notify"], sdkAddress(path));
        // The monthly product leads the list, and at least one more must follow it, separated by a
        // comma without blanks.
        EXPECT_THAT(textOf(lastGiven("init"), "products"),
                    testing::MatchesRegex("ixo_..._month_00179(,ixo_..._[a-z_0-9]+)+"));
    }
}

TEST_F(Publishers, RequestsAreSignedAndCarryOnlyThePasswordsDigest) {
    startAtLogin("orbel_and");
    tap("regButton");
    fillIn("regPanel", "mabel7", "lantern");
    picture("register");
    // The time is one of the signed fields, so the clock has to stand still before the request is
    // made, or the digest below could not be a constant.
    engine::setDeviceTime(1'700'000'000);
    ixo.sdk->as<OrbelPlatform>().orbel_register_orbel({"mabel7", "lantern"});
    wait(0.5s);
    // Both by md5sum: of the password, and of the other fields, joined, with the key behind.
    const std::map<std::string, std::string> form{
        {"ob_game_code", "LANTTW"},
        {"ob_method", "user.register"},
        {"ob_password", "9e9472db74bc2dae4df2341027b049a0"},
        {"ob_sign", "b6d0c3bc0619d28e6a530a86dd57cf19"},
        {"ob_time", "1700000000"},
        {"ob_username", "mabel7"},
        {"ob_version", "1"}};
    // Compares the whole form, so a field too many, such as the plain password, would fail as
    // well.
    EXPECT_EQ(posted(API), form);
    EXPECT_EQ(chosen(), "(ob)mabel7");
    // Binding is offered to guests, and this is a full account already.
    EXPECT_FALSE(shows("bindnewButton"));
    picture("account");
    EXPECT_THAT(*ixo.sets->get("sessions", "orbel"), testing::Not(testing::HasSubstr("lantern")));
    EXPECT_EQ(given("tracking").at(0).size(), 2u) << "there is no role to tell of";

    signIn();
    EXPECT_EQ(posted(API)("ob_method"), "user.login");
    // The login sends the digest that was saved at the registration; the password is not typed
    // again.
    EXPECT_EQ(posted(API)("ob_password"), form.at("ob_password"));
    EXPECT_EQ(checked()["acc_type"], 1);
    EXPECT_FALSE(shows(login::ORBEL));
    enterGame();
    frames(2);
    // The role is reported once the player is in the game, since there is no nickname to send
    // before that.
    EXPECT_EQ(posted(BRIDGE)("type") + " " + posted(BRIDGE)("nick"), "reportrole Ann");
}

TEST_F(Publishers, NamesAndPasswordsHaveSixToTwentyBytes) {
    startAtLogin("hk_and");
    wait(2s);
    picture("first");
    tap("firstPanel.loginButton");
    picture("login");
    // The length counts in bytes: seven Chinese characters of three bytes each make 21, one too
    // many. "mabel" and "short" have five, one too few.
    const struct {
        const char *name, *password;
        TextName tip;
    } CASES[] = {{"mabel", "x", "login.account_bad_length"},
                 {"燈籠燈籠燈籠燈", "lantern", "login.account_bad_length"},
                 {"mabel7", "short", "login.password_bad_length"}};
    for (const auto& one : CASES) {
        fillIn("loginPanel", one.name, one.password);
        tap("loginPanel.loginButton");
        EXPECT_TRUE(tells(one.tip)) << one.name;
        wait(2.5s);
    }
    EXPECT_THAT(accounts.asked(API), IsEmpty());

    // The field itself stops at 20 characters, so the 21st, the final s, never gets in, and the
    // rest is a name of valid length that is sent.
    fillIn("loginPanel", "twenty-one-characters", "lantern");
    tap("loginPanel.loginButton");
    EXPECT_EQ(posted(API)("ob_username"), "twenty-one-character");
    EXPECT_TRUE(says("don't match") && tells("login.publisher_not_signed_in"));
    tap("loginPanel.backButton");
    tap("firstPanel.loginButton");
    // Opening the panel again must not bring back the password that was typed before.
    EXPECT_EQ(field("loginPanel", "passwordText").describe(), "");
}

TEST_F(Publishers, AGuestBecomesAnAccountAndKeepsTheGame) {
    startAtLogin("orbel_ios");
    signIn();
    // A guest is known to the account service by the device's id and has the type 10.
    EXPECT_EQ(checked()["acc_type"], 10);
    EXPECT_EQ(checked()["plat_acc"], engine::platform::deviceId());
    const std::string account = ixo.user->user.account;

    startAtLogin("orbel_ios");
    wait(2s);
    picture("guest");
    EXPECT_EQ(chosen(), ixo.text("login.guest_word"));
    tap("bindnewButton");
    Texts pages;
    // Catches the pages that the two links would open in a browser.
    engine::platform::setBrowser([&](const std::string& page) { pages.push_back(page); });
    tap("right1Button");
    tap("right2Button");
    EXPECT_THAT(pages, ElementsAre(testing::EndsWith("/terms"), testing::EndsWith("/privacy")));
    fillIn("regPanel", "mabel7", "lantern");
    tap("registerButton");
    EXPECT_EQ(posted(BRIDGE)("type"), "bind");
    EXPECT_THAT(labels(), ElementsAre("(ob)mabel7"));
    signIn();
    // Binding changes how the player logs in, not the game account behind it.
    EXPECT_EQ(ixo.user->user.account, account);

    // As if the phone had lost its sessions. The publisher still knows that this device's guest
    // was bound, so the quick login leads to that account. The typed name is gone from the phone,
    // and the label is made of the platform's number instead.
    ixo.sets->remove("sessions", "orbel");
    ixo.sets->save();
    startAtLogin("orbel_ios");
    tap("quickButton");
    EXPECT_TRUE(comes(ixo.text("login.phone_has_account")));
    EXPECT_EQ(chosen(), "(ob)700001");
    signIn();
    EXPECT_EQ(ixo.user->user.account, account);
}

TEST_F(Publishers, AGuestIsBoundToAnAccountOfThisDevice) {
    startAtLogin("orbel_and");
    registerMabel();
    tap("startPanel.backButton");
    tap("quickButton");
    tap("binduserButton");
    picture("bind");
    fillIn("bindPanel", "mabel7", "lantern");
    // A refused link must leave both sessions as they were, the guest in front because it came
    // last.
    accounts.answerWith(BRIDGE, {200, R"({"status": 2, "msg": "Not today."})"});
    tap("bindButton");
    EXPECT_TRUE(says("Not today.") && tells("login.publisher_not_linked"));
    EXPECT_THAT(labels(), ElementsAre("", "(ob)mabel7"));
    accounts.mend();
    tap("bindButton");
    EXPECT_EQ(posted(API)("ob_guest_id"), engine::platform::deviceId());
    // With the link made, the guest's own session is gone and the account is the chosen one.
    EXPECT_THAT(labels(), ElementsAre("(ob)mabel7"));
    EXPECT_EQ(chosen(), "(ob)mabel7");
}

TEST_F(Publishers, AnAccountHasOneGameOnBothSystemsAndNoGuestTakesItsPlace) {
    startAtLogin("tha_and");
    registerMabel();
    signIn();
    enterGame();
    const std::string account = ixo.user->user.account;
    // The saved session serves the other system's edition too, and it has to lead to the same
    // game.
    startAtLogin("tha_ios");
    signIn();
    EXPECT_EQ(ixo.user->user.account, account);

    startAtLogin("tha_and");
    tap("startPanel.backButton");
    tap("quickButton");
    tap("binduserButton");
    fillIn("bindPanel", "mabel7", "lantern");
    tap("bindButton");
    // The account has had a game since enterGame above. Binding the guest would put another in its
    // place, so it is refused and both sessions stay.
    EXPECT_TRUE(says("has a game already") && tells("login.publisher_not_linked"));
    EXPECT_THAT(labels(), ElementsAre("", "(ob)mabel7"));
}

TEST_F(Publishers, ASavedAccountGoesOnlyWhenItIsRefused) {
    expectLogged("http error");
    startAtLogin("orbel_and");
    registerMabel();
    // An error status, a foreign page and silence say nothing about the account, so the saved
    // session has to survive all three.
    for (const HttpServer::Response& reply :
         {HttpServer::Response{503, ""}, {200, "<html>"}, {.silent = true}}) {
        accounts.answerWith(API, reply);
        tap("startPanel.loginButton");
        // Waits for the tip, because with the silent reply it comes only when the request has
        // timed out.
        EXPECT_TRUE(until([] { return tells("login.publisher_not_signed_in"); }));
        EXPECT_THAT(labels(), ElementsAre("(ob)mabel7"));
        wait(3s);
    }
    // This reply can be read and is taken as a refusal, so the session goes; with none left the
    // first panel opens.
    accounts.answerWith(API, {200, R"({"status": "1"})"});
    tap("startPanel.loginButton");
    EXPECT_THAT(labels(), IsEmpty());
    EXPECT_TRUE(shows("firstPanel"));
}

TEST_F(Publishers, AReplyWithoutAnAccountSavesNothing) {
    startAtLogin("tha_and");
    // Success without an account: no data, data that is a number, a reply that is a list, and an
    // empty id. None may leave a session behind.
    for (const char* reply : {R"({"status": 1})", R"({"status": 1, "data": 5})", "[]",
                              R"({"status": 1, "data": {"platform_uid": ""}})"}) {
        accounts.answerWith("publisher/tha/api/", {200, reply});
        tap("googleButton");
        EXPECT_TRUE(tells("login.publisher_not_signed_in")) << reply;
        wait(2.5s);
    }
    // Without a device id there is nothing to know a guest by, so the login fails on the phone and
    // no request is sent.
    phone->stand.answer("getDevicesInfo", std::string("{}"));
    tap("quickButton");
    EXPECT_TRUE(tells("login.publisher_guest_not_signed_in"));
    EXPECT_THAT(accounts.asked(BRIDGE), IsEmpty());

    phone->ends("login", SdkCode::CANCEL);
    tap("facebookButton");
    EXPECT_FALSE(shows("WaitingDialog"));
    // Now the provider gives no answer at all. The dialog stays until the player goes back, which
    // returns him to the first panel.
    phone->ends("login", {});
    tap("facebookButton");
    EXPECT_TRUE(shows("WaitingDialog"));
    back();
    EXPECT_TRUE(!shows("WaitingDialog") && shows("firstPanel"));
    EXPECT_THAT(labels(), IsEmpty());
}

TEST_F(Publishers, AProviderThatNeverAnswersLeavesTheOtherWaysIn) {
    startAtLogin("en_ios");
    phone->ends("login", {});
    tap("facebookButton");
    // The wait ends between 44 and 46 seconds; both sides are checked, so a change of that limit
    // shows up here.
    wait(44s);
    EXPECT_TRUE(shows("WaitingDialog"));
    wait(2s);
    EXPECT_TRUE(!shows("WaitingDialog") && shows("firstPanel"));

    tap("quickButton");
    // Facebook's answer arrives after the player has chosen the guest login. Both sessions are
    // saved, in whichever order the replies come, hence the unordered match. The label shows the
    // first five characters of the id.
    phone->tell({{"act", "login"}, {"code", 0}, {"source", "facebook"}, {"id", "1020304"}});
    wait(2s);
    EXPECT_FALSE(shows("WaitingDialog"));
    EXPECT_THAT(labels(), testing::UnorderedElementsAre("", "(fb)10203***")) << "it still counts";
    signIn();
}

TEST_F(Publishers, FacebookAndGoogleAreKnownToOrbelByWhatTheyGive) {
    startAtLogin("orbel_and");
    wait(2s);
    const auto login = [this](Json record) {
        record.update({{"act", "login"}, {"code", 0}});
        phone->tell(record);
        wait(0.2s);
        return posted(API);
    };
    const Json facebook{{"source", "facebook"}, {"id", "1020304"}, {"token_for_business", "biz"}};
    const server::Form first = login(facebook);
    // For Facebook the unique id is the token_for_business and the plain id goes along as open id;
    // for Google the e-mail is the unique id.
    EXPECT_EQ(first("ob_unique_id") + " " + first("ob_open_id"), "biz 1020304");
    EXPECT_FALSE(first.contains("ob_email"));
    EXPECT_EQ(login({{"source", "google"}, {"id", "77"}, {"email", "m@x"}})("ob_unique_id"), "m@x");
    // The same person again makes no third session and no third reg_user event; the session just
    // moves to the front.
    login(facebook);
    EXPECT_THAT(labels(), ElementsAre("(fb)10203***", "(gg)77***"));
    EXPECT_THAT(events("tracking"), ElementsAre("reg_user", "reg_user"));

    signIn();
    EXPECT_EQ(checked()["plat_acc"], "700001");
    EXPECT_EQ(checked()["acc_type"], 1);
    // The player has signed in by now, so a late answer must not open the login window again.
    login({{"source", "google"}, {"id", "88"}});
    EXPECT_FALSE(shows(login::ORBEL)) << "it comes too late";
}

TEST_F(Publishers, SessionsKeepTheirLabelAndTakeAFreshPassword) {
    // A saved list in an older shape: the 7 is no session and is skipped, and the plain password
    // is replaced by its digest, in the store as well.
    ixo.sets->add("sessions",
                  R"json([7, {"source": "orbel", "platform_uid": "1", "account": "(ob)old",
                              "ob_username": "mabel7", "ob_password": "lantern"}])json",
                  "orbel");
    EXPECT_EQ(sessions::all().at(0).ob_password, engine::md5("lantern"));
    EXPECT_THAT(*ixo.sets->get("sessions", "orbel"), testing::Not(testing::HasSubstr("lantern")));
    sessions::add_session({"guest", "Lamp {3}"});  // ids are of any form
    // The same source and id as the saved session, so it is updated: the digest is new, but the
    // label stays "(ob)old".
    sessions::add_session({"orbel", "1", "(ob)new", "mabel7", engine::md5("harbour")});
    // No password this time, and an empty one must not wipe out the digest that is known.
    sessions::add_session({"orbel", "1", "(ob)1"});
    EXPECT_THAT(labels(), ElementsAre("(ob)old", ""));
    EXPECT_EQ(sessions::all().at(0).ob_password, engine::md5("harbour"));
    // There is a guest, but with another id. Source and id must both match before a session is
    // removed.
    EXPECT_FALSE(sessions::remove_session({"guest", "h"}));
}

TEST_F(Publishers, AnAccountOfThisDeviceIsChosenFromAList) {
    startAtLogin("en_and");
    wait(2s);
    picture("first");
    for (const char* button : {"facebookButton", "googleButton", "quickButton"}) {
        // After a login the start panel covers the three buttons, so each further round has to go
        // back first.
        if (shows("startPanel")) tap("startPanel.backButton");
        tap(button);
    }
    EXPECT_EQ(posted("talvex_auth/")("source"), "guest");
    EXPECT_EQ(chosen(), ixo.text("login.guest_word"));
    picture("start");
    const Texts known = labels();
    ASSERT_EQ(known.size(), 3u);

    tap("listButton");
    picture("list");
    // A tap beside the list closes it without choosing.
    tapAt({40, 40});
    EXPECT_FALSE(says(known[2]));
    tap("listButton");
    // The last label belongs to the first login, the one through Facebook.
    tapAt(saying(known[2]).find()->screenRect().centre());
    EXPECT_EQ(chosen(), known[2]);
    tap("listButton");
    // Deletes one of the other two; the chosen session and its label must not change with it.
    tap("delButton");
    EXPECT_THAT(labels(), testing::AllOf(testing::SizeIs(2), testing::Contains(known[2])));
    EXPECT_EQ(chosen(), known[2]);

    back();
    EXPECT_FALSE(shows(login::KR));
    tap("sdkButton");
    signIn();
    EXPECT_EQ(checked()["acc_type"], 2) << "Facebook";
    // Signing in has moved the chosen session to the front, so it is found at 0.
    EXPECT_EQ(checked()["plat_acc"], sessions::all().at(0).platform_uid);
}

TEST_F(Publishers, MilestonesWithATokenReachTheAttributionService) {
    const auto reach = [this](const char* edition, const char* product) {
        start(edition);
        // Level 5 is told twice, here and after the init, but each edition is expected to send it
        // once.
        ixo.tracking->tell_levelup(5);  // before the SDK is ready
        ixo.sdk->init_sdk();
        frames(2);
        // Milestones without a token are not sent: level 20, "other" and VIP 2 appear in none of
        // the lists below.
        for (int level : {5, 10, 20}) ixo.tracking->tell_levelup(level);
        for (const char* id : {product, "other"}) ixo.tracking->tell_pay({.id = id});
        for (int vip : {2, 3}) {
            player().vip_level = vip;
            ixo.tracking->tell_vip();
        }
        ixo.tracking->tell_entergame();
        ixo.tracking->tell_createrole();
        ixo.tracking->tell_hat_selected();
        ixo.tracking->tell_wing_selected();
        return events("tracking");
    };
    EXPECT_THAT(reach("orbel_and", "ixr_talvex_and_month00150"), ElementsAre("level_5", "pay_3"));
    EXPECT_EQ(given("online_action").size(), 1u);
    const Json inTaiwan = lastGiven("tracking");
    EXPECT_TRUE(inTaiwan.contains("roleid"));
    EXPECT_THAT(reach("hk_ios", "ixr_talvex_hk_ios_00150"), ElementsAre("level_5", "pay_3"));
    EXPECT_THAT(given("online_action"), IsEmpty());
    // The event names are the same in both editions, but each has its own token for them, so a
    // mixed-up table would show here.
    EXPECT_NE(lastGiven("tracking")["eventtoken"], inTaiwan["eventtoken"]);
    EXPECT_THAT(reach("tha_and", "com.orbel.ixr.th.and_annual_card"),
                ElementsAre("level_5", "pay_8"));
    // The Korean edition has a different set: levels 5 and 10, VIP 3, entering the game, a new
    // role and one event for the two costume steps. Payments are not among them.
    EXPECT_THAT(reach("kr_ios", "any"),
                ElementsAre("Level5", "Level10", "VIP3", "Server", "New", "tuto"));
    EXPECT_EQ(lastGiven("tracking").size(), 2u);
}

TEST_F(Publishers, TheKoreanSdkGetsThePictureThatItAsksFor) {
    openWindow(1136);
    // The two editions expect the path under different names, "1" and "uri".
    for (const auto& [edition, field] : {std::pair("kr_and", "1"), {"en_ios", "uri"}}) {
        start(edition);
        ixo.sdk->init_sdk();
        phone->tell({{"act", "screenshot"}});
        // The picture has to be drawn and written before its path is handed over, which takes a
        // few frames.
        frames(5);
        EXPECT_THAT(textOf(lastGiven("startImageWrite"), field),
                    testing::EndsWith("screenshot.jpg"));
        EXPECT_TRUE(engine::files::exists("screenshot.jpg"));
    }
}

TEST_F(Publishers, NoSecretReachesTheLog) {
    expectLogged("http error");
    expectLogged("onSDKCallback");
    // Capturing starts before play, so that the logins are covered as well as the failures that
    // follow.
    testing::internal::CaptureStdout();
    testing::internal::CaptureStderr();
    play("marqu");
    accounts.answerWith("pay/marqu/", {500, ""});
    buy(CARD);
    // Cut off in the middle of the token: an unreadable callback is logged as an error, and its
    // raw text must not go along.
    phone->stand.tell(R"({"act": "login", "token": "token-cut)");
    frames(2);
    startAtLogin("orbel_and");
    registerMabel();
    signIn();
    const std::string log =
        testing::internal::GetCapturedStdout() + testing::internal::GetCapturedStderr();
    // Shows that the capture works and that events are logged at all; without it an empty log
    // would pass the checks below.
    EXPECT_THAT(log, testing::HasSubstr("default.tracking.login"));
    EXPECT_THAT(log, testing::Not(testing::HasSubstr("default.tracking.reg_user")));
    for (const std::string& secret :
         Texts{"token-", "refresh-", "pf-key", "lantern", engine::md5("lantern"),
               build.publisherSignKey, build.paySignSalt})
        EXPECT_THAT(log, testing::Not(testing::HasSubstr(secret)));
}
