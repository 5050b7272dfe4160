/*
 * Checks what single channels do differently from the rest: their login arguments, extra calls
 * after the login, buttons, product codes, slow payments, failed orders, logout and exit. Each
 * test signs an edition in, or plays it into the world, then makes a call on ixo.sdk or lets the
 * phone tell something, and compares the calls, forms and events that Channel has recorded. Tests
 * with a table start the game anew for each row, so calls of one edition are not counted for the
 * next. Settings in build outlast such a start and have to be made before the step that reads
 * them.
 */
#include "app/config/store/Recharge.h"
#include "app/config/table/Tables.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/manager/sdk/channels/TramelAndroid.h"
#include "app/model/RoleData.h"
#include "app/module/store/sdk/Channel.h"
#include "engine/scene/Director.h"
#include "proto/login.pb.h"

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class Channels : public Channel {
protected:
    void signInAt(const std::string& edition) {
        startAtLogin(edition);
        signIn();
    }
    /// The channel's methods that an operation calls.
    Texts calledBy(const std::function<void()>& operation) {
        // The calls made before the operation are skipped by their number, so only what the
        // operation itself causes is returned, in order and with repeats.
        const size_t before = phone->stand.calls().size();
        operation();
        Texts methods;
        for (size_t i = before; i < phone->stand.calls().size(); ++i)
            methods.push_back(phone->stand.calls()[i].method);
        return methods;
    }
};

}  // namespace

TEST_F(Channels, EachStartsAndSignsInWithItsOwnArguments) {
    const struct {
        // The arguments are compared as dumped text, so their order and types count as well: "41"
        // and 41 would differ.
        const char *edition, *method, *arguments;
    } CASES[] = {
        {"zantor_and", "init", R"({"1":"41","2":"100041","3":"lt0123456789abcdef","4":false})"},
        {"zantor_and", "login", R"({"1":0,"2":false})"},
        {"zantor_ios", "init_sdk", "{}"},
        {"ios_yaspo", "init", R"({"platform":"yaspo"})"},
        {"ios_fendra", "init", R"({"platform":"ios_fendra"})"},
        {"strov", "login", R"({"1":true})"},
        {"qirn", "login", "{}"},
    };
    for (const auto& one : CASES) {
        signInAt(one.edition);
        EXPECT_EQ(lastGiven(one.method).dump(), one.arguments) << one.edition;
    }
    // Set before the sign-in, which reads it: strov then logs in through a method without
    // arguments instead of passing true, and the account check says that debug is false.
    build.PACK_TYPE = PackType::STANDARD;
    signInAt("strov");
    EXPECT_EQ(lastCall("login").signature, "()V");
    EXPECT_EQ(checked()["debug"], false);
}

TEST_F(Channels, SomeHearOfTheAccountOrTheService) {
    signInAt("triven");
    const Json& account = ixo.sdk->account();
    // The whole record is compared, so a field too many fails as much as one missing.
    EXPECT_EQ(lastGiven("set_access_token"), (Json{{"access_token", account["access_token"]},
                                                   {"refresh_token", account["refresh_token"]},
                                                   {"expires_in", 3600},
                                                   {"open_id", account["openid"]}}));
    signInAt("zim");
    EXPECT_EQ(lastGiven("set_user_params")["user_id"], ixo.sdk->account()["user_id"]);
    signInAt("ulk");
    EXPECT_EQ(lastGiven("set_params_info")["user_id"], ixo.sdk->account()["user_id"]);
    signInAt("nebrin");
    EXPECT_EQ(lastGiven("set_params_info"), (Json{{"SDK_URL", sdkAddress("")}}));
    signInAt("idrel");
    // The uid of the account check is taken from the field that this phone's login calls ssoid.
    EXPECT_EQ(checked()["ext"]["uid"], phone->loginRecord()["ssoid"]);
}

TEST_F(Channels, ButtonsAndUserCentresAreWhatEachHas) {
    const struct {
        const char* edition;
        // The native methods expected from the eight calls below, in order. An empty list means
        // that the edition must call nothing at all.
        Texts methods;
        // Told apart from the methods because the two need not agree: ios_kembo calls
        // enter_user_center and still reports no support for a user centre.
        bool offersCentre;
    } CASES[] = {
        {"korvan", {"showFloatButton", "hideFloatButton"}, false},
        {"olvek", {"show_float_button", "hide_float_button"}, false},
        {"lindo", {"create_float_button", "show_float_button", "hide_float_button"}, false},
        {"misca", {"enter_user_center"}, true},
        {"zim", {"enter_user_center"}, true},
        {"ios_pelno", {"enter_user_center"}, true},
        {"ios_kembo",
         {"show_float_button", "hide_float_button", "enter_user_center", "switch_account",
          "real_name_register", "anti_addiction_query"},
         false},
        {"en_ios", {"show_float_button", "hide_float_button"}, false},
        {"tramel", {}, false},
        {"orbel_and", {}, false},
    };
    for (const auto& one : CASES) {
        signInAt(one.edition);
        // All eight operations run for every edition, so one that a channel lacks must pass
        // without a native call or an error.
        const Texts called = calledBy([] {
            ixo.sdk->create_float_button();
            ixo.sdk->show_float_button();
            ixo.sdk->hide_float_button();
            ixo.sdk->destroy_float_button();
            ixo.sdk->enter_user_center();
            ixo.sdk->switch_account();
            ixo.sdk->real_name_register();
            ixo.sdk->anti_addiction_query();
        });
        EXPECT_EQ(called, one.methods) << one.edition;
        EXPECT_EQ(ixo.sdk->issupport_user_center(), one.offersCentre) << one.edition;
    }
}

TEST_F(Channels, ProductsGoByTheChannelsOwnCodes) {
    const struct {
        const char *edition, *product;
        // Json rather than text because the type matters: triven gets the number 11, ios_harto the
        // string "10", and sarnu2 the product's name unchanged.
        Json id;
    } CASES[] = {
        {"triven", "ixo_and_year_00168", 11},
        {"hosk", "ixo_and_00006", 93076},
        {"nebrin", "ixo_and_100648", 19},
        {"nebrin", "ixo_and_month_00025", 1},
        {"sarnu2", "ixo_and_00006", "ixo_and_00006"},
        {"ios_harto", "ixo_ios_00025", "10"},
        {"ios_jusk", "ixo_ios_00025", "ixo_ios_00025"},
        {"ios_kembo", "", "无"},
    };
    for (const auto& one : CASES) {
        signInAt(one.edition);
        phone->ends("pay", {});
        ixo.sdk->pay({{"product", 3}, {"id", one.product}, {"amount", 6}, {"order", "o1"}});
        EXPECT_EQ(lastGiven("pay")["id"], one.id) << one.edition;
    }
}

TEST_F(Channels, TheMakersOwnTellsOfSlowPaymentsOnAndroidOnly) {
    play("zantor_and");
    // A payment still under way raises -105 and is no end to it, so the waiting dialog has to
    // stay.
    phone->ends("pay", SdkCode::ING);
    buy();
    EXPECT_THAT(heard(0s), ElementsAre("sdk.pay -105"));
    EXPECT_TRUE(shows("WaitingDialog"));
    ixo.sdk->tracking_entergame();
    EXPECT_THAT(events("tracking"), ElementsAre("entergame"));

    // The iOS edition gets the same code by way of a message from the phone, but must report it as
    // a failure, -101, and show the text that came with it. The exit code sent after it must not
    // quit the game.
    signInAt("zantor_ios");
    phone->tell({{"act", "pay"}, {"code", -105}, {"msg", "Ask your bank."}});
    phone->tell({{"act", "exit"}, {"code", -110}});
    EXPECT_TRUE(comes("Ask your bank."));
    EXPECT_THAT(heard(), ElementsAre("sdk.pay -101"));
    EXPECT_FALSE(engine::director().quitting());
}

TEST_F(Channels, TheAggregatorKnowsItsStoreAndWhatItOffers) {
    // Before the login there is no channel and no config yet, and asking for them must still give
    // an answer.
    start("tramel");
    EXPECT_EQ(ixo.sdk->get_tramel_channel(), 0);
    EXPECT_FALSE(ixo.sdk->as<TramelAndroid>().get_tramel_config("key"));
    play("tramel");
    EXPECT_EQ(lastAsked<pb::LoginReq>("login").platform(), 39'0007);
    // Each call is preceded by the question whether the store supports it. Both are expected at
    // first; once the answer is false, the question must be the only call.
    EXPECT_THAT(calledBy([] { ixo.sdk->show_float_button(true); }),
                ElementsAre("get_tramel_func_support", "call_tramel_func"));
    EXPECT_EQ(lastCall("call_tramel_func").signature, "(I)Ljava/lang/String;");
    EXPECT_EQ(lastGiven("call_tramel_func")["1"], 103);
    phone->stand.answer("get_tramel_func_support", false);
    EXPECT_THAT(calledBy([] { ixo.sdk->hide_float_button(true); }),
                ElementsAre("get_tramel_func_support"));
    // The card costs 179 otherwise. With MINPAY it goes out as 1, and its count is 1 as well,
    // while diamonds keep ten for one.
    build.MINPAY = true;
    buy(CARD);
    EXPECT_EQ(pick(lastGiven("pay"), {"amount", "count"}), (Json{{"amount", 1}, {"count", 1}}));
}

TEST_F(Channels, AnOrderThatPeskDoesNotOpenIsAFailedPayment) {
    // Announced ahead of the replies because the 404 among them is logged as an error.
    expectLogged("http error");
    play("pesk");
    // A refusal with a message, a success without an order, a page that is no JSON and an HTTP
    // error. All end in -101; only the first has a message to pass on, the others leave it empty.
    const std::pair<HttpServer::Response, std::string> CASES[] = {
        {{200, R"({"respCode": 500, "respMsg": "Closed today."})"}, "Closed today."},
        {{200, R"({"respCode": 200})"}, ""},
        {{200, "<html>"}, ""},
        {{404, ""}, ""},
    };
    for (const auto& [reply, msg] : CASES) {
        accounts.answerWith("pay/pesk/", reply);
        buy();
        EXPECT_THAT(heard(0s), ElementsAre("sdk.pay -101")) << reply.body;
        EXPECT_EQ(textOf(lastNews, "msg"), msg);
        EXPECT_EQ(lastNews["platform"], "pesk");
    }
    // Without an order from the service the channel's own payment must never open, so its pay
    // method has not been called in any of the four cases.
    EXPECT_THAT(given("pay"), IsEmpty());
    // This reply must be accepted although an exclamation mark stands before the JSON and the
    // numbers come as strings: "200" counts as success and "3150" becomes the number 3150.
    accounts.answerWith(
        "pay/pesk/", {200, R"(!{"respCode": "200", "orderNumber": "n", "orderAmount": "3150"})"});
    // Read before the purchase, because the channel is told the balance from before the new
    // diamonds arrive.
    const int64_t diamonds = player().diamond;
    buy();
    EXPECT_EQ(lastGiven("pay")["blance"], diamonds);
    EXPECT_EQ(lastGiven("pay")["amount"], 3150) << "the pay service names the price";
    EXPECT_EQ(posted("pay/pesk/")("orderTitle"), "67020001");
}

TEST_F(Channels, KorvansLogoutOfAnAccountNeedsNoEvent) {
    play("korvan");
    buy();
    EXPECT_EQ(lastGiven("pay")["pid"], ixo.sdk->account()["plat_acc_id"]);
    // Takes away the events of the purchase, so that the check below sees only what follows the
    // logout.
    heard();
    // The logout names an account. It must end the session, yet raise no sdk.logout event, unlike
    // a logout asked for by the game.
    phone->tell({{"act", "logout"}, {"code", 0}, {"account", "x"}});
    frames(3);
    EXPECT_FALSE(ixo.center->loggedIn());
    EXPECT_THAT(heard(), testing::Not(testing::Contains("sdk.logout 0")));
}

TEST_F(Channels, OnlyVozzHearsOfAnExitWithoutARole) {
    // With a role sarnu does report its exit; without one it has to stay silent.
    signInAt("sarnu");
    ixo.sdk->exit_game();
    EXPECT_THAT(given("tracking"), IsEmpty());
    signInAt("vozz");
    ixo.sdk->exit_game();
    // The expected record has neither roleid nor rolename, so both must be absent, while balance
    // and vip are sent as the string "0".
    EXPECT_EQ(pick(lastGiven("trackEvent"), {"event", "roleid", "rolename", "balance", "vip"}),
              (Json{{"event", "exitServer"}, {"balance", "0"}, {"vip", "0"}}));
}
