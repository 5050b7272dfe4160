#include "app/config/store/RechargeRules.h"
#include "app/events/EventManager.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/manager/connection/ClientReport.h"
#include "app/manager/sdk/DataEyeAndroid.h"
#include "app/manager/sdk/NativeClass.h"
#include "app/manager/sdk/RoleInfo.h"
#include "app/manager/sdk/TrackingManager.h"
#include "app/model/RoleData.h"
#include "app/model/UserData.h"
#include "app/model/UserInfoCache.h"
#include "app/module/store/sdk/Channel.h"
#include "app/services/login/CenterServer.h"
#include "engine/base/Calendar.h"
#include "engine/platform/Platform.h"
#include "engine/scene/Director.h"
#include "proto/login.pb.h"
#include "server/game/GameServer.h"

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class Sdk : public Channel {
protected:
    /// Without the login's screens.
    void signInAt(const std::string& edition) {
        // The order matters: a channel that has not reported its init yet is not asked for
        // anything, so the init comes before the login.
        start(edition);
        phone->tell({{"act", "init"}, {"code", 0}});
        phone->tell({{"act", "login"}, {"code", 0}, {"token", "T"}, {"uid", 7}});
        // Takes the news of the init and the login away, so that the next heard() returns only
        // what the test itself causes.
        heard();
    }
};

}  // namespace

// These are JNI method descriptors: argument types in brackets, in the order of the put calls,
// then the return type. Java finds no method if a single letter differs.
TEST(Bridge, DescriptorsFollowTheArguments) {
    const auto descriptor = [](const ArgsBuilder& args) { return args.build("", "").signature; };
    // The constructor's argument is the return type, here Z for boolean; without one it is V for
    // void.
    EXPECT_EQ(descriptor(ArgsBuilder("Z").putInt(1)), "(I)Z");
    // An object argument has to be a JSON object. The number 3 is none, so it adds no argument at
    // all.
    EXPECT_EQ(descriptor(ArgsBuilder().putObject(3)), "()V");
    // J is Java's long. An object crosses as its JSON text, hence the String at the end.
    EXPECT_EQ(descriptor(ArgsBuilder().putShort(1).putLong(2).putDouble(3).putFloat(4).putObject(
                  Json::object())),
              "(SJDFLjava/lang/String;)V");
}

// Five callbacks arrive at once, but the game hears one about every half second, and an exact
// repeat is dropped. Five records therefore make three pieces of news.
TEST_F(Sdk, ABurstOfNewsComesOneByOneAndOnce) {
    start("qirn");
    for (int i = 0; i < 2; ++i) phone->tell({{"act", "init"}, {"code", -100}});
    // The record names a user by itself, yet the news is 9999 and not 0: a channel's word is not
    // enough to let a player in.
    for (int i = 0; i < 2; ++i) phone->tell({{"act", "login"}, {"code", 0}, {"user_id", "admin"}});
    phone->tell({{"act", "pay"}, {"code", -105}});
    // The windows are cut to the queue's pace: 0.55 s has room for the first piece, and 0.5 s
    // more, up to 1.05 s, for the second.
    EXPECT_THAT(heard(0.55s), ElementsAre("sdk.init -100"));
    EXPECT_THAT(heard(0.5s), ElementsAre("sdk.login 9999"));
    EXPECT_THAT(heard(), ElementsAre("sdk.pay -101")) << "only the account service lets anybody in";
}

TEST_F(Sdk, CallbacksOfAnyShapeDoNoHarm) {
    expectLogged("onSDKCallback=>error");
    start("qirn");
    // Brackets nested 100,000 deep are valid JSON, but a reader that calls itself for each level
    // would run out of stack on them.
    const std::string deep =
        R"({"act": "pay", "x": )" + std::string(100'000, '[') + std::string(100'000, ']') + "}";
    // Unreadable text, JSON that is no object, and an act that is missing, not a text or unknown:
    // none of these may become news.
    for (const std::string& text :
         Texts{"", "{ token", "[1]", "7", deep, "{}", R"({"act": 3})", R"({"act": "dance"})"})
        phone->stand.tell(text);
    EXPECT_THAT(heard(), IsEmpty());
    // None of these is a result that a channel may give: a text, a number beyond int, a fraction,
    // the manager's own 9999, and null. Each is taken as the failure -100, and the list in msg
    // does not upset the reading either.
    for (const Json& code : {Json("0"), Json(1e300), Json(0.5), Json(9999), Json()})
        phone->tell({{"act", "login"}, {"code", code}, {"msg", {1, 2}}});
    // Five pieces at half a second each need about 2.5 s. The records differ in their raw code, so
    // they do not count as repeats although the news reads the same.
    EXPECT_THAT(heard(3s), testing::AllOf(testing::SizeIs(5), testing::Each("sdk.login -100")));
    EXPECT_FALSE(ixo.sdk->get_logined());
}

// No init has been reported after start, so every request must end inside the manager, without a
// call to the phone, without news and without an alert for the player.
TEST_F(Sdk, NothingIsAskedOfAChannelThatIsNotReady) {
    start("ios_kembo");
    ixo.sdk->login();
    ixo.sdk->account_verify();
    ixo.sdk->pay({{"product", 3}});
    ixo.sdk->logout();
    ixo.sdk->show_float_button();
    ixo.sdk->switch_account();
    ixo.sdk->exit_sdk();
    EXPECT_THAT(phone->stand.calls(), IsEmpty());
    EXPECT_THAT(heard(), IsEmpty());
    EXPECT_FALSE(shows("Alert"));
}

TEST_F(Sdk, TheAccountServiceHasTheLastWord) {
    expectLogged("decode resp error");
    expectLogged("http error");
    // Only a readable reply with a code other than 0 is a refusal and ends the channel's login. A
    // bad status, an unreadable or overlong reply, or one without a usable user_id counts as no
    // answer: the player stays signed in and can be checked again. The padded {"code": 3} shows
    // the difference, since it would be a refusal if it were read. Text ahead of the JSON, as in
    // the first row, is skipped.
    const struct {
        HttpServer::Response reply;
        const char* news;
        std::string msg;
        bool staysSignedIn;
    } CASES[] = {
        {{200, R"(warning {"code": 0, "data": {"user_id": "ann"}})"}, "sdk.login 0", "", true},
        {{200, "nothing to read"}, "sdk.login -9999", ixo.text("sdk.no_account_service"), true},
        {{200, R"({"code": 0, "data": {"user_id": ")" + std::string(5000, 'x') + R"("}})"},
         "sdk.login -9999",
         ixo.text("sdk.no_account_service"),
         true},
        {{200, std::string(100'000, ' ') + R"({"code": 3})"},
         "sdk.login -9999",
         ixo.text("sdk.no_account_service"),
         true},
        {{200, R"({"code": 0, "data": []})"},
         "sdk.login -9999",
         ixo.text("sdk.no_account_service"),
         true},
        {{500, R"({"code": 0})"}, "sdk.login -9999", ixo.text("sdk.no_account_service"), true},
        {{200, R"({"code": 3, "msg": "blocked"})"}, "sdk.login -9999", "blocked", false},
    };
    // One sign-in serves all the rows, so the row that ends the login has to stay the last.
    signInAt("qirn");
    for (const auto& one : CASES) {
        SCOPED_TRACE(one.reply.body);
        accounts.answerWith("auth/", one.reply);
        ixo.sdk->account_verify();
        EXPECT_THAT(heard(), ElementsAre(one.news));
        EXPECT_EQ(textOf(lastNews, "msg"), one.msg);
        EXPECT_EQ(ixo.sdk->get_logined(), one.staysSignedIn);
    }
    // The channel's token goes out as plat_acc and its uid inside ext. The comparison covers the
    // whole record, so a field added to the request must be added here too.
    EXPECT_EQ(checked(), (Json{{"plat_acc", "T"},
                               {"acc_type", 1},
                               {"plat_name", "qirn"},
                               {"ext", {{"uid", 7}}},
                               {"domain", 0},
                               {"game", "ixo"},
                               {"debug", true},
                               {"platform", 10},
                               {"ver", ixo.centerServer->LOCAL_VERSION_CODE},
                               {"sys_type", "android"},
                               {"device_code", engine::platform::deviceId()}}));
}

TEST_F(Sdk, StampsLeaveTheGameAsUnixTimeWhereverThePhoneIs) {
    // Five hours are 18,000 seconds, so a stamp made from local time would miss the tolerance of 3
    // seconds by far.
    engine::setUtcOffset(-5 * 3600);
    play("qirn");
    ixo.sdk->account_verify();
    report_log({"All is well."});
    heard();
    const Json payment = get_ext_info({{"product", DIAMONDS}}, {.time = true});
    // The game server's clock is the measure for all four stamps: the account check, the role
    // info, the payment and the client report.
    const auto now = double(server.clock.now());
    EXPECT_NEAR(std::stod(posted("auth/")("id")), now, 3);
    EXPECT_NEAR(get_role_info().at("nowtime").get<double>(), now, 3);
    EXPECT_NEAR(payment.at("st").get<double>(), now, 3);
    EXPECT_NEAR(double(lastAsked<pb::ClientReportReq>("client.report").time()), now, 3);
}

// A check belongs to the login that started it. If that login times out or the account changes
// meanwhile, its success must not come through, whether the reply is still under way (0 frames) or
// already waits in the queue (10 frames).
TEST_F(Sdk, TheCheckOfALoginThatIsOverLetsNobodyIn) {
    for (const int framesLater : {0, 10}) {  // on its way; passed and queued
        for (const char* act : {"timeout", "changeacc"}) {
            signInAt("zim");
            // Leaves any further login without an answer, so that a "sdk.login 0" could only stem
            // from the old check.
            phone->ends("login", {});
            ixo.sdk->account_verify();
            frames(framesLater);
            phone->tell({{"act", act}, {"code", 0}, {"token", "new"}});
            EXPECT_THAT(heard(1s), testing::Not(testing::Contains("sdk.login 0")))
                << act << " after " << framesLater;
        }
    }
}

// The channel never answers the init but reports a login. That login is passed on as 9999, and the
// wait for the init still runs out within the 47 seconds, which gives the -102.
TEST_F(Sdk, ALoginThatNobodyAskedForDoesNotCountAsTheAnswerToInit) {
    start("qirn");
    phone->ends("init", {});
    ixo.sdk->init_sdk();
    phone->tell({{"act", "login"}, {"code", 0}, {"token", "T"}});
    EXPECT_THAT(heard(47s), ElementsAre("sdk.login 9999", "sdk.login -102"));
}

TEST_F(Sdk, AChannelsMessageIsNoMarkup) {
    start("qirn");
    phone->ends("login", {});
    ixo.game->openScene(login::LOGIN, {}, {.preload = false});
    wait(1s);
    // Were the message read as markup, the colour tag would vanish and only "Closed." would show;
    // the whole text has to appear as it came.
    phone->tell({{"act", "login"}, {"code", -101}, {"msg", "[c=#FF0000]Closed."}});
    EXPECT_TRUE(comes("[c=#FF0000]Closed."));
}

TEST_F(Sdk, WithoutItsChannelOnlyAnInnerPackageSellsAnything) {
    build.SDK_ENABLE = false;
    start("korvan");
    // With the channel switched off nobody supplies an account, so the test sets one before it
    // enters the game.
    ixo.user->user.account = "ann";
    enterGame();
    // The same purchase is tried with both kinds of package. The standard one asks the game server
    // for nothing, the inner one sends a single inner.recharge, and neither touches the channel.
    for (const PackType pack : {PackType::STANDARD, PackType::INNER}) {
        build.PACK_TYPE = pack;
        buy();
        EXPECT_EQ(timesAsked("inner.recharge"), pack == PackType::INNER ? 1 : 0);
    }
    EXPECT_THAT(phone->stand.calls(), IsEmpty());
}

TEST_F(Sdk, AChannelThatStaysSilentLeavesTheButtonToTryAgain) {
    start("qirn");
    phone->ends("init", {});
    phone->ends("login", {});
    ixo.game->openScene(login::LOGIN, {}, {.preload = false});
    // Each round takes one step that stays silent. The button is hidden while the manager waits
    // and is back after 47 s; a tap then repeats the step, which now succeeds. In the first round
    // that leads to the login, which is still silent and hides the button again for the second.
    for (const char* act : {"init", "login"}) {
        EXPECT_FALSE(shows("sdkButton")) << act;
        wait(47s);
        phone->ends(act, SdkCode::SUCCESS);
        tap("sdkButton");
    }
    signIn();
}

// A failed check does not end the channel's login, so the next tap checks again without a second
// login at the channel. That makes three checks, one failed and two passed, but one login call and
// one entry into the game.
TEST_F(Sdk, WhoeverIsSignedInAtTheChannelIsCheckedTwiceAndComesInOnce) {
    expectLogged("http error");
    accounts.answerWith("auth/", {500, ""});
    startAtLogin("qirn");
    ASSERT_TRUE(comes(ixo.text("login.account_not_checked")));
    EXPECT_EQ(accounts.asked("auth/").size(), 1u);
    tap("Message.btn_confirm");
    // Must come before the tap, or the new checks would fail like the first.
    accounts.mend();
    tap("sdkButton");
    EXPECT_THAT(heard(3s), testing::Contains("sdk.login 0").Times(2));
    EXPECT_EQ(accounts.asked("auth/").size(), 3u);
    EXPECT_EQ(given("login").size(), 1u);
    EXPECT_TRUE(shows(login::LOGIN_NOTICE));
}

TEST_F(Sdk, APlayerWhoIsSentBackToTheLoginMayBeSignedInAlready) {
    // taken says whether the callback's own token counts as the new sign-in. It depends on the
    // edition and the act together: wibbe takes a relogin but not a changeacc. A failure code, as
    // in nebrin's relogin with -101, brings no sign-in.
    const struct {
        const char *edition, *act;
        int code;
        bool taken;
    } CASES[] = {
        {"wibbe", "relogin", 0, true},      {"wibbe", "changeacc", 0, false},
        {"korvan", "changeacc", 0, true},   {"tramel", "changeacc", 0, true},
        {"ios_kelm", "changeacc", 0, true}, {"ios_ozz", "relogin", 0, true},
        {"dravik", "relogin", 0, false},    {"marqu", "relogin", 0, false},
        {"nebrin", "relogin", -101, false}, {"nebrin", "timeout", 0, false},
    };
    for (const auto& one : CASES) {
        SCOPED_TRACE(one.edition + std::string(" ") + one.act);
        startAtLogin(one.edition);
        signIn();
        phone->tell({{"act", one.act}, {"code", one.code}, {"token", "new"}, {"uid", "other"}});
        // Lets the callback through first; otherwise signIn would still find the old login.
        frames(5);
        signIn();
        EXPECT_EQ(checked()["plat_acc"] == "new", one.taken);
        // A callback that is taken spares the channel a second login call, so one remains from the
        // first signIn; otherwise the player has to log in there again, which makes two.
        EXPECT_EQ(given("login").size(), one.taken ? 1u : 2u);
    }
}

TEST_F(Sdk, OneTapMakesOneOrderAndNoOrderNoPayment) {
    play("qirn");
    // The second tap falls while the first order is still being fetched, and must not fetch
    // another.
    for (int tap = 0; tap < 2; ++tap) ixo.center->payments.pay(CARD);
    wait(1s);
    EXPECT_EQ(accounts.asked("orderid/").size(), 1u);
    EXPECT_EQ(lastGiven("pay")["count"], 1);

    // Pages that are no order number: nothing at all, the sign-in page of a public network, and
    // 5,000 digits. Without an order the channel must not be asked for money.
    for (const std::string& page :
         Texts{"", "\n<html>Sign in to our network", std::string(5'000, '7')}) {
        accounts.answerWith("orderid/", {200, page});
        buy();
        EXPECT_TRUE(comes(ixo.text("sdk.no_order"))) << page;
        // Gives the message time to go, so that the next round cannot take the old one for its
        // own.
        wait(3s);
    }
    EXPECT_EQ(given("pay").size(), 1u);
    // An order number may itself be JSON with blanks in it. It goes to the channel as the very
    // text that came, not parsed and written anew.
    accounts.answerWith("orderid/", {200, R"({"order": "a b"})"});
    buy();
    EXPECT_EQ(lastGiven("pay")["order"], R"({"order": "a b"})");
    accounts.mend();
    build.PAY_ENABLE = false;
    buy();
    build.PAY_ENABLE = true;
    ixo.center->payments.pay(CARD);
    // The logout comes while the order is still on its way, so the order must not lead to a
    // payment for a player who has left.
    ixo.center->logout(false, false);
    wait(1s);
    // The two are the first card and the order in JSON. The purchase with payments switched off
    // and the one cut off by the logout add none.
    EXPECT_EQ(given("pay").size(), 2u);
}

TEST_F(Sdk, WhoPaysOverABrokenLineIsAskedToReconnectAndGetsHisGoodsOnce) {
    play("qirn");
    const int64_t before = player().diamond;
    buyOverABrokenLine();
    // The first purchase gives 140 and the next one 80, so a double delivery would show here as
    // more than 140.
    EXPECT_EQ(player().diamond, before + 140);
    buy();
    EXPECT_EQ(player().diamond, before + 220) << "the large bonus comes once";
    EXPECT_FALSE(shows("ConnectAlert"));
}

TEST_F(Sdk, ASlowPaymentFindsALineThatOnlySeemsToStand) {
    play("zantor_and");
    phone->ends("pay", SdkCode::ING);
    // The connection stays open but this request gets no reply, which is how a line looks that is
    // dead without having been closed.
    neverAnswer("activity.get.list");
    // Outside the game comes first, because an alert left from the other round could still be on
    // the screen.
    for (const bool inGame : {false, true}) {
        ixo.center->inGame = inGame;
        buy();
        wait(60s);
        EXPECT_EQ(shows("ConnectAlert"), inGame);
    }
}

TEST_F(Sdk, SomeChannelsHaveNumbersForTheProductsThatTheyKnow) {
    // A channel with its own numbering gets its id in its own type, the number 2 for triven but
    // the text "10" for ios_harto, and JSON equality tells the two apart. Where no number is known
    // the product's name goes out unchanged.
    const struct {
        const char *edition, *product;
        Json id;
    } CASES[] = {
        {"triven", "ixo_and_00030", 2},       {"hosk", "ixo_and_00030", 93077},
        {"nebrin", "ixo_and_00030", 3},       {"sarnu2", "ixo_and_00030", "ixo_and_00030"},
        {"ios_harto", "ixo_ios_00025", "10"}, {"ios_brevo", "ixo_ios_00025", "ixo_ios_00025"},
    };
    for (const auto& one : CASES) {
        signInAt(one.edition);
        ixo.sdk->pay({{"product", 3}, {"id", one.product}, {"amount", 30}, {"order", "o1"}});
        EXPECT_EQ(lastGiven("pay")["id"], one.id) << one.edition;
    }
}

TEST_F(Sdk, PaymentsCarryASignatureOfAllTheirFields) {
    player().username = "ann";
    // The order number travels as b and the product as p. For the signature the fields are sorted
    // by name, so the order in which they were added does not matter.
    const Json order{{"product", 3}, {"order", "o1"}};
    // printf 'b=o1&c=0&p=3&sid=0&u=annHarbourLantern7' | md5sum
    EXPECT_EQ(get_ext_info(order, {.time = false, .sign = true})["sign"],
              "96c4fb47461e59b6bf7a93b8278154ef");
    // Compared as text because here the sequence counts: u comes first and c last, unlike the
    // sorted form that is signed. The platform adds pl, and without the order there is no b.
    EXPECT_EQ(
        engine::toText(get_ext_info(order, {.platform = true, .order = false, .time = false})),
        R"({"u":"ann","p":3,"sid":0,"pl":1,"c":0})");
}

TEST_F(Sdk, AStoreHearsOfEachProductOnce) {
    const auto product = [](int64_t id, int system, const char* name, const char* third) {
        return RechargeRow{
            .RechargeID = id, .Android = system, .And_Product = name, .And_Third = third};
    };
    Tables tables;
    // Rows with Android 0 or 1 belong to the Android store, the row with 2 does not. The second
    // "a" is a repeat and takes its "a2" with it, and the empty third name of "c" is left out.
    tables.put<RechargeRow>({product(1, 0, "a", "a1"), product(2, 1, "a", "a2"),
                             product(3, 2, "b", "b1"), product(4, 1, "c", "")});
    const StoreIds ids = get_products(tables, StoreSystem::ANDROID);
    EXPECT_THAT(ids.products, ElementsAre("a", "c"));
    EXPECT_THAT(ids.thirds, ElementsAre("a1"));
}

TEST_F(Sdk, ASharedPictureClosesItsScreenOrCountsForTheTask) {
    play("zantor_and");
    int closed = 0;
    // Declared after closed, so it is destroyed first; its listener writes to that variable.
    ListenerSet listeners(*ixo.evt);
    listeners.add(CLOSE_SHARE_UI, [&] { ++closed; });
    for (const auto type : {SDKManager::ShareType::SCREENSHOT, SDKManager::ShareType::TASK})
        for (const SdkCode code : {SdkCode::CANCEL, SdkCode::SUCCESS}) {
            phone->ends("share", code);
            ixo.sdk->share("a.jpg", type);
            wait(0.2s);
        }
    EXPECT_EQ(lastGiven("share"), (Json{{"path", "a.jpg"}}));
    // Four shares, two types with two results each: two of them close the screen, and a single one
    // is told to the game server as a task.
    EXPECT_EQ(closed, 2);
    EXPECT_EQ(timesAsked("task.share"), 1);
    EXPECT_TRUE(comes(ixo.text("share.thanks_for_sharing")));
}

TEST_F(Sdk, TheDeviceAnswersOnAPhoneAndKeepsARecordOnAndroid) {
    // No phone has been started yet, so the device questions must yield empty values instead of
    // failing.
    ixo.sdk->init_sdk();
    EXPECT_FALSE(ixo.sdk->os_supports());
    EXPECT_EQ(ixo.sdk->get_devices_info().device_model, "");
    EXPECT_EQ(ixo.sdk->get_avali_memory(), 0);

    start("qirn");
    // The country code comes as a number but is handed on as the text "460". The processor's
    // unreadable "?" below becomes an empty object.
    phone->stand.answer("getDevicesInfo", std::string(R"({"device_model": "Lamp 3", "mcc": 460})"));
    phone->stand.answer("getCpuInfo", std::string("?"));
    EXPECT_EQ(ixo.sdk->get_devices_info().mcc, "460");
    EXPECT_EQ(ixo.sdk->get_cpu_info(), Json::object());
    EXPECT_GT(ixo.sdk->get_avali_memory(), 0);
    // J makes the result a 64-bit long; a Java int ends just above 2 GB.
    EXPECT_EQ(lastCall("getAvailMemory").signature, "()J");
    // The question comes ahead of both saves, so its answer is an empty record. After the restart
    // the answer is the last record saved, whole and with its act.
    phone->tell({{"act", "get_game_data"}});
    for (int n : {1, 2}) phone->tell({{"act", "save_game_data"}, {"n", n}});
    frames(2);
    EXPECT_EQ(lastGiven("save_game_data"), Json::object());
    start("qirn");
    phone->tell({{"act", "get_game_data"}});
    frames(2);
    EXPECT_EQ(lastGiven("save_game_data"), (Json{{"act", "save_game_data"}, {"n", 2}}));

    // iOS gives the flag as text, and it has to arrive in shortCut as the number 2.
    startAtLogin("ios_fip");
    phone->stand.answer("getShortFlag", std::string("2"));
    signIn();
    enterGame();
    EXPECT_EQ(ixo.sdk->shortCut, 2);
}

TEST_F(Sdk, MilestonesGoToWhoeverHasAsked) {
    Texts told;
    TrackingManager& tracking = *ixo.tracking;
    tracking.regist([&](std::string_view milestone, const Json&) {
        told.emplace_back(milestone);
        return true;
    });
    // Returns what was told and empties the list in one step, so each check sees only the
    // milestones since the last one.
    const auto taken = [&] { return std::exchange(told, {}); };
    player().ext_info.login_times = 1;
    player().ext_info.login_days = 2;
    tracking.tell_login();
    EXPECT_THAT(taken(), ElementsAre("login", "create", "grade1", "login2"));
    tracking.tell_levelup(7);
    tracking.tell_levelup(25);
    EXPECT_THAT(taken(), ElementsAre("grade", "grade25"));
    // tell_pay gets no more than the product's id, so the price in "pay3" comes from this list,
    // which must be set before the first payment.
    tracking.set_pay_list({{"gold_3", 3}, {"gold_12", 12}});
    for (const char* product : {"gold_3", "gold_12", "other"}) tracking.tell_pay({.id = product});
    EXPECT_THAT(taken(), ElementsAre("pay3", "pay"));
    tracking.tell_enter_battle(1);
    tracking.tell_enter_battle(50100005);
    tracking.tell_enter_pve(1);
    // After this nobody listens, so the tell_vip that follows leaves no trace.
    tracking.unregister();
    tracking.tell_vip();
    EXPECT_THAT(taken(), ElementsAre("enter_battle", "enter_pve"));
}

TEST_F(Sdk, OneEditionHasAnAnalyticsService) {
    const auto analysed = [this] {
        Texts methods;
        for (const auto& call : phone->stand.calls())
            if (call.className == "com/zantor/ixo/DataEye") methods.push_back(call.method);
        return methods;
    };
    play("triven");
    dataeye::tracking_event({});
    // Looks at the very last call, so nothing may be called between it and the event. An event
    // without a name is sent as "default".
    EXPECT_EQ(ChannelStandIn::recordOf(phone->stand.calls().back())["event"], "default");
    ixo.center->logout(false, false);
    EXPECT_THAT(analysed(), ElementsAre("init", "login", "event_login", "event_create",
                                        "tracking_event", "logout"));
    start("qirn");
    EXPECT_THAT(analysed(), IsEmpty());
}
