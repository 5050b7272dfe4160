/*
 * Plays every edition through one whole session and compares what the channel and the account
 * service received with a row of TABLE. cases() splits the rows into one case per edition name,
 * and each case becomes a test of its own: login, new role, purchase, failed and cancelled
 * purchase, logout, second login and exit. The steps share one running game and one record of
 * calls, so their order matters; the tracking is checked last because it covers the whole session.
 * A second test holds the table against the editions that SDKHelper lists, so none can be left
 * out.
 */
#include <iterator>
#include <set>
#include <sstream>

#include "app/manager/connection/CenterNotify.h"
#include "app/manager/sdk/SDKHelper.h"
#include "app/model/RoleData.h"
#include "app/model/UserData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/store/sdk/Channel.h"
#include "app/services/login/CenterServer.h"
#include "engine/scene/Director.h"

using namespace game;
using testing::ElementsAre;

namespace {

// Who asks the player before quitting. With CHANNEL_ASKS the phone's exit method must be called at
// each press of back, with GAME_ASKS not once.
enum Exit { GAME_ASKS, CHANNEL_ASKS };

/// What a channel and the account service get. Lists are names with blanks between.
struct Expected {
    const char* editions;
    // Used twice: the game is started on this system, and the account check must report it as
    // sys_type.
    const char* system;
    const char* nativeClass;
    const char* name;  ///< "" for the edition's key
    const char*
        ext;  ///< fields of the account check's "ext"; "-" for none, "*" for the whole login
    // A value that begins with USER is compared as one string, any other as the list of the keys,
    // in order.
    const char* extinfo;  ///< fields of the ext info, or the ext string
    /// Fields of the pay record for a price of 35; null for absent, "~" stands for the service.
    const char* pay;
    // Laid over the usual order, so a row names only the fields that differ and the rest must stay
    // as they were.
    const char* minpay;   ///< those that MINPAY changes
    const char* tracked;  ///< the tracking method, and its events from the first login to the exit
    Exit exit = GAME_ASKS;
};

constexpr const char *AND = "android", *IOS = "ios", *GAME = "com.zantor.ixo.GameSDK";
// The order of the names counts, as the keys are compared one by one.
constexpr const char *STANDARD = "u p sid st b c", *WITH_PL = "u p sid st b pl c";
// 350 is ten for each unit of the price of 35. The null demands that notify be absent.
constexpr const char* CLONE = R"({"id": "ixo_and_00035", "amount": 35, "count": 350, "Yue": 0,
                                 "product": 67020001, "rolename": "Ann", "notify": null})";
constexpr const char* IOS_CLONE = R"({"id": "ixo_ios_00035", "amount": 35, "extstring": null})";
constexpr const char* EXTSTRING = R"({"id": "ixo_ios_00035", "extstring": "USER|67020001|ORDER"})";
// SAME means that MINPAY changes nothing. ONE_FOR_TEN lowers the count along with the price, from
// 350 for 35 to 10 for 1, while ONE leaves the count alone.
constexpr const char *SAME = "{}", *ONE = R"({"amount": 1})",
                     *ONE_FOR_TEN = R"({"amount": 1, "count": 10})";
// The first word is the tracking method, the others are its events in the order of the session.
constexpr const char* ORBEL_EVENTS = "tracking reg_user login create_role level_1 first_pay";
constexpr const char* KR_EVENTS = "tracking Login Char VIP1 Login";

// An edition that runs on both systems has a row for each, as zantor does. Amounts follow the
// channel's own unit and type: for the price of 35, hosk gets the number 3500, korvan the string
// "3500", marqu "350" and renzi "35.00", and the comparison keeps these apart.
const Expected TABLE[] = {
    {"qirn", AND, "com/qirn/QirnSDK", "", "uid", STANDARD, CLONE, R"({"id": "ixo_and_00001"})", ""},
    {"sivet", AND, GAME, "", "uid", STANDARD, CLONE, ONE_FOR_TEN, ""},
    {"tamsk", AND, GAME, "", "uid username channelid channelname", STANDARD, CLONE, ONE_FOR_TEN,
     ""},
    {"dravik", AND, GAME, "", "uid", STANDARD,
     R"({"notify": "~pay/dravik/", "orderuri": "~pay/dravik/trade.php"})", ONE_FOR_TEN, "",
     CHANNEL_ASKS},
    {"olvek", AND, GAME, "", "uid", STANDARD,
     R"({"notify": "~pay/olvek/", "orderuri": "~pay/olvek/trade.php"})", ONE_FOR_TEN, "",
     CHANNEL_ASKS},
    {"wibbe", AND, GAME, "", "uid", STANDARD, R"({"notify": "~pay/wibbe/"})", SAME, "",
     CHANNEL_ASKS},
    {"lindo lindo_j", AND, GAME, "lindo", "uid", STANDARD, CLONE, SAME, "", CHANNEL_ASKS},
    {"renzi", AND, GAME, "", "-", STANDARD, R"({"amount": "35.00"})", R"({"amount": "1.00"})",
     "tracking login create levelup"},
    {"misca", AND, GAME, "", "openid sign username", STANDARD, CLONE, SAME, "tracking login create",
     CHANNEL_ASKS},
    {"zim", AND, GAME, "", "-", STANDARD,
     R"({"notify": "~pay/zim/", "orderuri": "~pay/zim/trade.php"})", SAME,
     "tracking login create levelup", CHANNEL_ASKS},
    {"triven", AND, GAME, "", "-", STANDARD, R"({"notify": "~pay/triven/", "id": null})",
     R"({"amount": 1, "count": 10, "id": 12})", ""},
    {"ulk", AND, "com/zantor/ixo/GameSDK", "", "-", STANDARD,
     R"({"notify": "~pay/ulk/", "orderurl": "~pay/ulk/trade.php"})", ONE,
     "tracking_event login create level", CHANNEL_ASKS},
    {"sarnu", AND, GAME, "", "uid", "u p sid st b c sign", CLONE, SAME,
     "tracking login create levelup exitgame", CHANNEL_ASKS},
    {"sarnu2", AND, GAME, "", "*", "u p sid st b pl c sign", CLONE, SAME,
     "tracking login create levelup exitgame", CHANNEL_ASKS},
    {"nebrin", AND, GAME, "", "*", "u p sid st b pl c sign",
     R"({"id": "ixo_and_00035", "amount": 35})", SAME, "tracking login create levelup exitgame",
     CHANNEL_ASKS},
    {"hosk", AND, "com.hosk.HoskSDK", "", "-", STANDARD,
     R"({"amount": 3500, "order": "ORDER", "id": null, "name": null})",
     R"({"amount": 100, "id": 94107})", "", CHANNEL_ASKS},
    {"idrel", AND, "idrel.IdrelSDK", "", "uid", STANDARD,
     R"({"amount": 3500, "notify": "~pay/idrel/", "order": "ORDER", "productid": 67020001})",
     R"({"amount": 100})", "trackEvent - - -", CHANNEL_ASKS},
    {"pesk", AND, "com.pesk.PeskSDK", "", "uid", "u p sid c",
     R"({"amount": 3500, "transNo": "PORDER", "accessKey": "access-ORDER", "vip": 0,
         "debug": true, "roleid": "USER"})",
     R"({"amount": 100})", "trackEvent - - -", CHANNEL_ASKS},
    {"korvan", AND, "com/korvan/KorvanSDK", "", "-", STANDARD,
     R"({"amount": "3500", "notify": "~pay/korvan/", "productid": "67020001", "uid": "USER"})",
     R"({"amount": "100"})", "trackEvent enterServer createRole levelUp", CHANNEL_ASKS},
    {"vozz vozz_j", AND, "com/vozz/VozzSDK", "vozz", "-", WITH_PL,
     R"({"amount": "3500", "notify": "~pay/vozz/", "order": "ORDER"})", R"({"amount": "100"})",
     "trackEvent enterServer createRole levelUp exitServer", CHANNEL_ASKS},
    {"strov", AND, "com/strov/StrovSDK", "", "uid", "u p sid st c",
     R"({"amount": "3500", "order": null})", R"({"amount": "100"})",
     "trackEvent enterServer createRole levelUp", CHANNEL_ASKS},
    {"tramel", AND, "com.zantor.ixo.TramelSDK", "", "uid username channel", STANDARD,
     R"({"amount": 35, "count": 350, "productid": "ixo_and_00035", "goodsname": "Diamonds",
         "servername": "Willowmere", "party": null, "id": null})",
     ONE_FOR_TEN, "tracking login create levelup", CHANNEL_ASKS},
    {"marqu", AND, "com/marqu/MarquSDK", "", "refresh_token uid", STANDARD,
     R"({"amount": "350", "order": "ORDER", "zoneid": "1"})", R"({"amount": "10"})",
     "tracking_event login create level"},
    {"zantor zantor_and zantor_and2", AND, "com/thezantor/TheZantorSDK", "zantor", "-", WITH_PL,
     R"({"1": "1", "2": "67020001", "5": 1, "6": 35, "7": "ORDER", "8": ""})", R"({"6": 1})", ""},
    {"zantor zantor_ios zantor_break", IOS, "TheZantorSDK", "zantor", "-", WITH_PL,
     R"({"areaid": 1, "productid": "ixo_ios_00035", "productcode": "67020001", "productcnt": 1,
         "billNo": "ORDER", "sign": "", "cash": 35, "userid": "USER", "gameid": "41"})",
     SAME, ""},
    {"zantor_ios_1", IOS, "TheZantorSDK", "zantor", "-", WITH_PL, R"({"gameid": "42"})", SAME, ""},
    {"zantor_ios_3", IOS, "TheZantorSDK", "zantor", "-", WITH_PL, R"({"gameid": "43"})", SAME, ""},

    {"ios_kelm ios_lomar ios_munto", IOS, "GameSDK", "", "*", WITH_PL, EXTSTRING, SAME,
     "tracking login create levelup"},
    {"ios_brevo ios_cadix ios_dorsk ios_glent ios_jusk", IOS, "GameSDK", "",
     "uid username nickname", WITH_PL, EXTSTRING, SAME, "tracking login create levelup"},
    {"ios_harto", IOS, "GameSDK", "", "uid username nickname", WITH_PL, EXTSTRING, SAME,
     "tracking login create levelup"},
    {"ios_pelno", IOS, "GameSDK", "", "uid username nickname", "USER|67020001", IOS_CLONE, ONE, ""},
    {"ios_halvor", IOS, "GameSDK", "", "uid", STANDARD, IOS_CLONE, SAME,
     "tracking login create level"},
    {"ios_kembo", IOS, "GameSDK", "", "uid username channelid", WITH_PL,
     R"({"amount": "35", "Yue": "0", "level": "1", "extstring": "USER|67020001|ORDER"})", SAME,
     "tracking 1 2 3"},
    {"ios_yaspo", IOS, "GameSDK", "", "-", WITH_PL, IOS_CLONE, ONE, ""},
    {"ios_fendra", IOS, "GameSDK", "", "-", "USER|67020001|ORDER", IOS_CLONE, ONE, ""},
    {"ios_ozz", IOS, "GameSDK", "", "uid", WITH_PL, R"({"notify": "~pay/ozz/pay_ozz.php"})", ONE,
     ""},
    {"ios_fip", IOS, "GameSDK", "", "uid", WITH_PL, IOS_CLONE, ONE, ""},

    {"orbel_and hk_and", AND, GAME, "orbel_and", "-", STANDARD, CLONE, SAME, ORBEL_EVENTS},
    {"orbel_ios hk_ios", IOS, "GameSDK", "orbel_ios", "-", STANDARD, IOS_CLONE, SAME, ORBEL_EVENTS},
    {"tha_and", AND, GAME, "", "-", STANDARD, CLONE, SAME, ORBEL_EVENTS},
    {"tha_ios", IOS, "GameSDK", "", "-", STANDARD, IOS_CLONE, SAME, ORBEL_EVENTS},
    {"kr_and kr_tessup en_and", AND, GAME, "", "-", STANDARD, CLONE, SAME, KR_EVENTS},
    {"kr_ios en_ios", IOS, "GameSDK", "", "-", STANDARD, IOS_CLONE, SAME, KR_EVENTS},
};

// Splits at blanks. An empty text gives an empty list, which is what a row without tracking relies
// on.
Texts split(const std::string& list) {
    std::istringstream words(list);
    return {std::istream_iterator<std::string>(words), {}};
}

// The keys come in the order in which the record holds them, so a comparison with split() checks
// the order too.
Texts keysOf(const Json& record) {
    Texts keys;
    for (const auto& entry : record.items()) keys.push_back(entry.key());
    return keys;
}

struct Case {
    std::string edition;
    Expected expected;
};
// GoogleTest calls this by its name to print a parameter; without it a failure would show the raw
// bytes of the struct.
void PrintTo(const Case& one, std::ostream* out) { *out << one.edition; }

std::vector<Case> cases() {
    std::vector<Case> all;
    for (const Expected& row : TABLE)
        for (const std::string& edition : split(row.editions)) all.push_back({edition, row});
    return all;
}

class Edition : public Channel, public testing::WithParamInterface<Case> {
protected:
    // Both refer into the test's parameter, which outlives the fixture.
    const std::string& edition = GetParam().edition;
    const Expected& expected = GetParam().expected;

    /// With the service's address, the role and the last order in their places.
    std::string filled(std::string text) const {
        const std::pair<std::string, std::string> places[] = {
            {"~", ixo.centerServer->SDK_URL},
            {"USER", player().username},
            {"ORDER", std::to_string(2'000'000 + accounts.asked("orderid/").size())}};
        // Replaces a place until none is left, so a value must not contain its own place, or the
        // loop would not end.
        for (const auto& [place, value] : places)
            for (size_t at; (at = text.find(place)) != text.npos;)
                text.replace(at, place.size(), value);
        return text;
    }
    // Looks only at the fields that the row names; others in the order are ignored. A missing
    // field reads as null, which is how a null in the table can stand for absent.
    void expectInOrder(const Json& order, const std::string& fields) const {
        const Json wanted = Json::parse(filled(fields));
        for (const auto& field : wanted.items())
            EXPECT_EQ(order.value(field.key(), Json()), field.value()) << field.key();
    }

    void checkLogin() {
        const Json check = checked();
        // Several editions may log in under one name: lindo_j must be reported as lindo, while
        // qirn, whose name is empty, goes by its key.
        EXPECT_EQ(check["plat_name"], *expected.name ? expected.name : edition);
        EXPECT_EQ(check["sys_type"], expected.system);
        // With "*" the keys must be those of the phone's login record in any order; a list of
        // names is compared in order.
        const std::string ext = expected.ext;
        if (ext == "-")
            EXPECT_FALSE(check.contains("ext"));
        else if (ext == "*")
            EXPECT_THAT(keysOf(check["ext"]),
                        testing::UnorderedElementsAreArray(keysOf(phone->loginRecord())));
        else
            EXPECT_EQ(keysOf(check["ext"]), split(ext));
    }

    void checkPurchase() {
        const int64_t before = player().diamond;
        buy();
        // Exactly one event is allowed, so a payment reported twice fails here.
        EXPECT_THAT(heard(1s), ElementsAre("sdk.pay 0"));
        EXPECT_EQ(numberOf(lastNews, "orderAmount"), 35);
        // The 35 buy 70 diamonds and 70 more on top, which makes 140.
        EXPECT_EQ(player().diamond, before + 140);
        EXPECT_EQ(lastCall("pay").className, expected.nativeClass);
        const Json order = lastGiven("pay");
        expectInOrder(order, expected.pay);
        // Channels carry this under different keys, so whichever of the three the order holds is
        // taken.
        const Json extinfo = pick(order, {"extinfo", "origin", "9"}).front();
        // ulk and marqu alone pass an object; for all others it has to be a string.
        EXPECT_EQ(extinfo.is_object(), edition == "ulk" || edition == "marqu");
        if (std::string(expected.extinfo).starts_with("USER"))
            EXPECT_EQ(extinfo, filled(expected.extinfo));
        else
            EXPECT_EQ(keysOf(Json::parse(plainText(extinfo))), split(expected.extinfo));
    }

    // Runs after checkPurchase and leaves MINPAY and the cancelling phone set, so no later step
    // may expect a normal purchase.
    void checkPurchasesThatEndBadly() {
        const int64_t before = player().diamond;
        phone->ends("pay", SdkCode::FAIL);
        buy();
        EXPECT_TRUE(comes(ixo.text("sdk.payment_failed")));
        // Kept before MINPAY is set, as the order against which the cheap one is measured.
        const Json usual = lastGiven("pay");

        phone->ends("pay", SdkCode::CANCEL);
        build.MINPAY = true;
        buy();
        // Both purchases are judged together: the failure gives -101 and the cancellation -102,
        // except with strov, which reports a cancellation as a failure.
        EXPECT_THAT(heard(0s), ElementsAre("sdk.pay -101",
                                           edition == "strov" ? "sdk.pay -101" : "sdk.pay -102"));
        // Neither purchase may add diamonds or leave the waiting dialog open.
        EXPECT_EQ(player().diamond, before);
        EXPECT_FALSE(shows("WaitingDialog"));
        // For sivet the usual amount of 35 and count of 350 are overwritten with 1 and 10, while
        // the id stays. The check thus also proves that MINPAY changes nothing else among these
        // five fields.
        Json cheapest = pick(usual, {"id", "amount", "count", "cash", "6"});
        cheapest.update(Json::parse(expected.minpay));
        expectInOrder(lastGiven("pay"), cheapest.dump());
    }

    void checkLogout() {
        ixo.sdk->logout();
        EXPECT_THAT(heard(0.6s), testing::Contains("sdk.logout 0"));
        EXPECT_FALSE(ixo.center->loggedIn());
        EXPECT_FALSE(ixo.sdk->get_logined());
        signIn();
        // Two logins have taken place by now, but the SDK may be initialised only once per start.
        // Editions use one of the two method names, hence the sum.
        EXPECT_EQ(given("init").size() + given("init_sdk").size(), 1u);
    }

    void checkExit() {
        back();
        tap("Alert.btn_cancel");
        // These two ask a second time when the channel's own question is declined, and that alert
        // must be closed before back is pressed again.
        if (edition == "sarnu2" || edition == "nebrin") tap("Alert.btn_cancel");  // the game's own
        EXPECT_FALSE(engine::director().quitting());
        back();
        tap("Alert.btn_confirm");
        EXPECT_TRUE(engine::director().quitting());
        // Back was pressed twice, once to cancel and once to confirm, and each press goes to the
        // channel if it is the one that asks.
        EXPECT_EQ(given("exit").size(), expected.exit == CHANNEL_ASKS ? 2u : 0u);
    }

    // Rebuilds the row's text from the calls: the method's name, then its events, with "-" for a
    // call that has no event field. Three such calls to trackEvent give "trackEvent - - -".
    // Methods never called add nothing, so an edition without tracking yields an empty list.
    void checkTracking() {
        Texts told;
        for (const char* method : {"tracking", "tracking_event", "trackEvent"}) {
            if (!given(method).empty()) told.push_back(method);
            for (const std::string& event : events(method))
                told.push_back(event.empty() ? "-" : event);
        }
        EXPECT_EQ(told, split(expected.tracked));
    }
};

}  // namespace

TEST_P(Edition, IsPlayedFromTheStartToTheExit) {
    // marqu's payment asks this page of the service, so the answer is set before any purchase.
    if (edition == "marqu") accounts.answerWith("pay/marqu/check.php", {200, R"({"status": 1})"});
    startAtLogin(edition, expected.system);
    signIn();
    checkLogin();
    // Kept to show that the login after the logout brings back the same account and not a new
    // guest.
    const std::string account = ixo.user->user.account;
    enterGame();
    // Raises the level event by hand, as the session itself gains no level; the tables expect it
    // after the creation of the role.
    ixo.sdk->tracking_level();
    checkPurchase();
    checkPurchasesThatEndBadly();
    checkLogout();
    EXPECT_EQ(ixo.user->user.account, account);
    // The exit follows a logout, and an edition such as sarnu reports no exit without a role,
    // though its row expects exitgame.
    ixo.user->leader.id = 1;  // as if a role played again
    checkExit();
    checkTracking();
}

// The system is part of the name because zantor appears on both, and GoogleTest requires names to
// be unique.
INSTANTIATE_TEST_SUITE_P(Every, Edition, testing::ValuesIn(cases()), [](const auto& one) {
    return one.param.edition + "_on_" + one.param.expected.system;
});

// Fails when SDKHelper lists an edition that has no row, or a row names one that it doesn't list.
// The sets are sorted and the comparison keeps the order, so editions() has to return its names
// sorted and without repeats.
TEST(Editions, TheTableHasThemAll) {
    std::map<std::string, std::set<std::string>> tested;
    for (const Case& one : cases()) tested[one.expected.system].insert(one.edition);
    EXPECT_THAT(SDKHelper::editions(SDKHelper::IOS), testing::ElementsAreArray(tested[IOS]));
    EXPECT_THAT(SDKHelper::editions(SDKHelper::OTHERS), testing::ElementsAreArray(tested[AND]));
}
