/*
 * Runs the publisher's adapter, the account service, payments and tracking together, between a
 * simulated phone and a small web server. What the phone tells goes through the SDK manager and
 * comes out as events, which the fixture writes as lines into `heard` for the tests to collect.
 * Calls in the other direction end up in the phone's list of calls. Tests that need the account
 * service set `answer` before they ask, and those that need a signed-in player call signIn first.
 */
#include "app/BuildConfig.h"
#include "app/config/Language.h"
#include "app/config/RechargeRules.h"
#include "app/config/TableFiles.h"
#include "app/frame/Frame.h"
#include "app/manager/center/CenterNotify.h"
#include "app/manager/sdk/PayRecords.h"
#include "app/manager/sdk/SDKHelper.h"
#include "app/manager/sdk/StandardSDK.h"
#include "app/manager/sdk/TrackingManager.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/services/CenterServer.h"
#include "engine/base/Json.h"
#include "engine/platform/Native.h"
#include "engine/platform/Platform.h"
#include "net/Nets.h"
#include "server/web/HttpServer.h"

using namespace game;
using engine::Json;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

class Shop : public StandardSDK {
public:
    Shop() : StandardSDK("com/shop/Sdk", "shop") {}
    void sharePicture(const std::string& picture) override { call("share", {{"path", picture}}); }
};
// The edition picks the adapter, which is why the fixture sets PLATFORM_TYPE before it calls make.
const SDKHelper shop{SDKHelper::OTHERS, {"shop", "shop2"}, SDKHelper::adapter<Shop>};

/// A phone with a publisher's software, and the account service.
class Sdk : public Frame {
protected:
    Sdk() {
        engine::platform::setName("android");
        build.PLATFORM_TYPE = "shop";
        centerServer.SDK_URL = web.address() + "/";
        ixo.data = &tables;
        ixo.lan = &language;
        ixo.user = &user;
        ixo.tracking = &tracking;
        center = std::make_unique<CenterNotify>();
        ixo.center = center.get();
        sdk = SDKHelper::make();
        ixo.sdk = sdk.get();
        const auto note = [this](const Event<SdkNews>& event) {
            // A line holds name, code, message and user ID, as in "sdk.login -101 no". No blank is
            // added before the user ID.
            listeners.add(event, [this, name = event.name](const SdkNews& news) {
                heard.push_back(std::string(name) + " " + std::to_string(int(news.code)) +
                                (news.msg.empty() ? "" : " " + news.msg) + news.user_id);
            });
        };
        for (const auto* event : {&SDK_INIT, &SDK_LOGIN, &SDK_LOGOUT, &SDK_PAY}) note(*event);
    }
    // ixo.sdk is cleared before the manager goes. The build settings and the platform name are
    // shared with other tests, so they return to their defaults.
    ~Sdk() override {
        ixo.sdk = nullptr;
        center.reset();
        nets.end();
        build = {};
        engine::platform::setName({});
    }

    /// The events of the next half seconds.
    std::vector<std::string> after(int halfSeconds) {
        // News comes out at one event per half second, which is 30 frames; one frame more passes
        // the boundary.
        frames(30 * halfSeconds + 1);
        return std::exchange(heard, {});
    }
    /// The same, with the account service answering meanwhile.
    std::vector<std::string> afterAnswer() {
        // The answer comes over HTTP in real time, so frames alone don't bring it. After 500
        // rounds, a second or more, the loop gives up and the list returned is empty.
        for (int i = 0; i < 500 && heard.empty(); ++i) {
            frames(1);
            std::this_thread::sleep_for(std::chrono::milliseconds(2));
        }
        return std::exchange(heard, {});
    }
    std::vector<std::string> called() const {
        std::vector<std::string> methods;
        for (const auto& call : phone.calls()) methods.push_back(call.method);
        return methods;
    }
    // The two pieces of news need two half seconds. Their events are thrown away, so a test goes
    // on with an empty list.
    void signIn() {
        phone.tell(R"({"act": "init", "code": 0})");
        phone.tell(R"({"act": "login", "code": 0, "token": "T", "uid": 7})");
        after(2);
    }

    engine::native::Stand phone;
    // The server reads this at each request. It is declared before the server and therefore
    // outlives it.
    std::string answer;
    HttpServer web{[this](const HttpServer::Request&) {
        return HttpServer::Response{200, answer};
    }};
    Tables tables{gameTables()};
    Language language{tables};
    UserInfoCache user;
    TrackingManager tracking;
    ListenerSet listeners{events};
    std::unique_ptr<CenterNotify> center;
    std::unique_ptr<SDKManager> sdk;
    std::vector<std::string> heard;
};

}  // namespace

TEST_F(Sdk, ABurstOfNewsComesOneByOne) {
    expectLogged("unreadable");
    phone.tell(R"({"act": "init", "code": 0})");
    // The repeated init brings no second event.
    phone.tell(R"({"act": "init", "code": 0})");
    phone.tell(R"({"act": "login", "code": 0, "token": "T"})");
    phone.tell(R"({"act": "login", "code": -101, "msg": "no"})");
    phone.tell("{ broken");
    EXPECT_THAT(after(1), ElementsAre("sdk.init 0"));
    // A login that the publisher accepts is told as 9999. Code 0 follows once the account service
    // has agreed, as the next test shows.
    EXPECT_THAT(after(1), ElementsAre("sdk.login 9999"));
    EXPECT_THAT(after(2), ElementsAre("sdk.login -101 no"));
}

TEST_F(Sdk, TheAccountServiceHasTheLastWord) {
    expectLogged("unreadable");
    ixo.sdk->login();
    EXPECT_THAT(called(), IsEmpty()) << "the publisher's software isn't ready";
    signIn();
    // The JSON is found behind the leading word, and the blank in the user ID survives: it is the
    // space before ann in the expected line.
    answer = R"(warning {"code": 0, "data": {"user_id": " ann", "plat_acc_id": 5}})";
    ixo.sdk->account_verify();
    EXPECT_THAT(afterAnswer(), ElementsAre("sdk.login 0 ann"));
    const auto asked = web.requests().back();
    EXPECT_THAT(asked.target, HasSubstr("/auth/"));
    // In percent-encoding this is "plat_acc":"T", so the token of the publisher's login is what
    // the service gets to verify.
    EXPECT_THAT(asked.body, HasSubstr("plat_acc%22%3A%22T%22"));

    answer = "nothing to read";
    ixo.sdk->account_verify();
    // An unreadable answer is told with the game's own text 110, a readable refusal with the
    // service's message.
    EXPECT_THAT(afterAnswer(), ElementsAre("sdk.login -9999 " + ixo.string(110)));
    answer = R"({"code": 3, "msg": "blocked"})";
    ixo.sdk->account_verify();
    EXPECT_THAT(afterAnswer(), ElementsAre("sdk.login -9999 blocked"));
    ixo.sdk->login();
    EXPECT_THAT(called(), ElementsAre("login")) << "the refused login is forgotten";
}

TEST_F(Sdk, PaymentsGoToTheStoreAndTheirEndToTheGame) {
    const Json order{{"product", 3}, {"amount", 6}, {"order", "o1"}};
    ixo.sdk->pay(order);
    EXPECT_THAT(called(), IsEmpty());
    signIn();
    ixo.sdk->pay(order);
    ASSERT_THAT(called(), ElementsAre("pay"));
    const auto& sent = phone.calls().back();
    // JNI notation for a method that takes one String and returns nothing: the payment travels as
    // JSON text.
    EXPECT_EQ(sent.signature, "(Ljava/lang/String;)V");
    const Json record = Json::parse(std::get<std::string>(sent.arguments[0].value));
    EXPECT_EQ(record["amount"], 6);
    // extinfo is JSON text inside the JSON record, so it takes a second parse.
    EXPECT_EQ(Json::parse(record["extinfo"].get<std::string>())["b"], "o1");
    for (const char* code : {"0", "-102", "-105"})
        phone.tell(std::string(R"({"act": "pay", "code": )") + code + "}");
    // -105 reaches the game as -101, while 0 and -102 pass unchanged.
    EXPECT_THAT(after(4), ElementsAre("sdk.pay 0", "sdk.pay -102", "sdk.pay -101"));
}

TEST_F(Sdk, APurchaseBeginsWithAnOrder) {
    expectLogged("no screen is called WaitingDialog");
    signIn();
    // Sets the order that the service will give, asks for the product and returns the record that
    // the phone received. A web request comes in between, so the loop waits for the list of calls
    // to grow; if it hasn't after 100 rounds, the result is null.
    const auto buy = [&](const RechargeRow& product, const std::string& order) {
        answer = order;
        const size_t before = phone.calls().size();
        center->payments.pay(product.RechargeID);
        for (int i = 0; i < 100 && phone.calls().size() == before; ++i) {
            frames(1);
            std::this_thread::sleep_for(std::chrono::milliseconds(2));
        }
        return phone.calls().size() == before
                   ? Json()
                   : Json::parse(std::get<std::string>(phone.calls().back().arguments[0].value));
    };
    user.role.nickname = "Ann";
    const auto& products = tables.all<RechargeRow>();
    const RechargeRow& diamonds = *products.first([](const auto& row) { return !row.Yue; });
    const RechargeRow& card = *cardProduct(tables, RechargeRow::MONTH, StoreSystem::ANDROID);
    const Json order = buy(diamonds, "o7");
    EXPECT_EQ(order["order"], "o7");
    EXPECT_EQ(order["id"], diamonds.And_Product);
    // Diamonds count ten for each unit of Amount, while the card below counts as 1.
    EXPECT_EQ(order["count"], diamonds.Amount * 10);
    EXPECT_EQ(order["rolename"], "Ann");
    EXPECT_EQ(buy(card, "o8")["count"], 1);
    EXPECT_TRUE(buy(card, "").is_null()) << "no order, no payment";
    build.PAY_ENABLE = false;
    EXPECT_TRUE(buy(card, "o9").is_null());
}

TEST_F(Sdk, APlayerWhoIsSentBackToTheLoginMayBeSignedInAlready) {
    expectLogged("no screen is called Login");
    allowLogged("http error");
    signIn();
    phone.tell(R"({"act": "relogin", "code": 0, "token": "new"})");
    frames(2);
    // Taking the record also clears it, so the second call gives null.
    const auto record = ixo.sdk->takeRelogin();
    ASSERT_NE(record, nullptr);
    EXPECT_EQ((*record)["token"], "new");
    EXPECT_EQ(ixo.sdk->takeRelogin(), nullptr);
    ixo.sdk->login();
    EXPECT_THAT(called(), IsEmpty()) << "the login stands";

    // The failed change of account leaves no record to take, yet it ends the login, so login()
    // goes to the publisher again.
    phone.tell(R"({"act": "changeacc", "code": -101})");
    frames(2);
    EXPECT_EQ(ixo.sdk->takeChangeAccount(), nullptr);
    ixo.sdk->login();
    EXPECT_THAT(called(), ElementsAre("login"));
}

TEST_F(Sdk, AnEditionWithoutAPublisherHasADeviceAllTheSame) {
    build.PLATFORM_TYPE = "ixo";
    // Cleared first, so that ixo doesn't point at the old manager while it is replaced.
    ixo.sdk = nullptr;
    sdk = SDKHelper::make();
    ixo.sdk = sdk.get();
    EXPECT_FALSE(sdk->os_supports());
    sdk->init_sdk();
    sdk->exit_sdk();
    EXPECT_THAT(called(), IsEmpty());
    // Without an answer from the phone the fields are empty. That result isn't kept, so the next
    // call sees the answer given below, with the number 460 read as text.
    EXPECT_EQ(sdk->get_devices_info().device_model, "");
    phone.answer("getDevicesInfo", std::string(R"({"device_model": "Lamp 3", "mcc": 460})"));
    EXPECT_EQ(sdk->get_devices_info().device_model, "Lamp 3");
    EXPECT_EQ(sdk->get_devices_info().mcc, "460");
}

TEST_F(Sdk, PaymentsCarryASignatureOfAllTheirFields) {
    user.role.username = "ann";
    const Json info = get_ext_info({{"product", 3}, {"order", "o1"}},
                                   {.platform = true, .order = false, .time = false});
    // The whole text is compared, so the sequence of fields counts. Order o1 is passed in but left
    // out, because .order is false.
    EXPECT_EQ(engine::toText(info), R"({"u":"ann","p":3,"sid":0,"pl":0,"c":0})");
    EXPECT_EQ(get_ext_info({{"product", 3}}, {.sign = true})["sign"].get<std::string>().size(),
              32u);
    EXPECT_EQ(get_ext_string({{"product", 3}, {"order", "o1"}}), "ann|3|o1");
    EXPECT_EQ(get_ext_string({{"product", 3}}, false), "ann|3");
}

TEST_F(Sdk, MilestonesGoToWhoeverHasAsked) {
    std::vector<std::string> told;
    tracking.regist([&](std::string_view milestone, const Json&) { told.emplace_back(milestone); });
    // Empties the list, so that each check sees what came since the one before.
    const auto taken = [&] { return std::exchange(told, {}); };
    user.role.ext_info.login_times = 1;
    user.role.ext_info.login_days = 2;
    tracking.tell_login();
    EXPECT_THAT(taken(), ElementsAre("login", "create", "grade1", "login2"));
    tracking.tell_levelup(7);
    tracking.tell_levelup(25);
    EXPECT_THAT(taken(), ElementsAre("grade", "grade25"));
    // gold_3 is listed with 3 and yields pay3. The three payments bring two milestones in all.
    tracking.set_pay_list({{"gold_3", 3}, {"gold_12", 12}});
    for (const char* product : {"gold_3", "gold_12", "other"}) tracking.tell_pay({.id = product});
    EXPECT_THAT(taken(), ElementsAre("pay3", "pay"));
    tracking.tell_enter_battle(1);
    tracking.tell_enter_battle(50100005);
    tracking.tell_enter_pve(1);
    EXPECT_THAT(taken(), ElementsAre("enter_battle", "enter_pve"));
}
