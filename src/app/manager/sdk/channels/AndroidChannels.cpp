/*
 * Fits the common adapter to the Android channels by a table at the end, in which each row holds a
 * channel's settings and points to the functions and tracking specs above it. A row's shape
 * function rewrites the pay order in place into the fields that its SDK is sent. Other functions
 * pick what is passed on of the login, the account and the role. Where settings are not enough, a
 * row names a subclass of StandardSDK that overrides single steps and leaves the rest to the base;
 * one of these has the order opened over the web before it pays.
 */
#include <cmath>

#include "app/BuildConfig.h"
#include "app/Registry.h"
#include "app/config/text/FormatText.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/manager/sdk/SDKHelper.h"
#include "app/manager/sdk/StandardSDK.h"
#include "app/manager/sdk/channels/PayCode.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "engine/base/Json.h"

namespace game {

namespace {

// Rows whose amounts go through centsOf() give this as their unit too, so the two have to change
// together.
constexpr int CENTS = 100;

// ---- pay records -------------------------------------------------------------------------------

int64_t centsOf(const SdkRecord& order) {
    // Rounded, not cut off: 0.29 * 100 is slightly below 29 as a double, and a plain cast would
    // charge 28.
    return std::llround(order.at("amount").get<double>() * CENTS);
}

/// A product that the channel doesn't know goes without an id.
void setCode(SdkRecord& order, std::optional<int> code) {
    // The game's own id has to go first, or it would be sent as if it were the channel's code when
    // there is none.
    order.erase("id");
    if (code) order["id"] = *code;
}

// Serves both korvan and vozz. The new record is built beside the old one, which is read until the
// last line, and then takes its place, so fields not named here are not sent.
void korvanOrder(SdkRecord& order) {
    SdkRecord own = pick(order, {"order", "notify", "rolename", "extinfo"});
    // The account is const and can't be given a missing field by indexing, so "pid" is set only
    // when there is a "plat_acc_id".
    if (const SdkRecord& account = ixo.sdk->account(); account.contains("plat_acc_id"))
        own["pid"] = account["plat_acc_id"];
    // Goes as text, so 6.5 becomes "650"; idrelOrder() and hoskOrder() send the same value as a
    // number.
    own["amount"] = std::to_string(centsOf(order));
    own["productname"] = order["name"];
    own["productid"] = textOf(order, "product");
    own["appname"] = ixo.text("common.game_name");
    own["uid"] = order["roleid"];
    order = std::move(own);
}

void idrelOrder(SdkRecord& order) {
    SdkRecord own = pick(order, {"extinfo", "notify", "order"});
    own["amount"] = centsOf(order);
    own["productid"] = order["product"];
    own["productname"] = order["name"];
    own["productdes"] = order["des"];
    order = std::move(own);
}

void strovOrder(SdkRecord& order) {
    // The right side is complete before it is assigned, so the old fields can still be read here.
    order = {{"amount", std::to_string(centsOf(order))},
             {"productname", order["name"]},
             {"extinfo", order["extinfo"]}};
}

void hoskOrder(SdkRecord& order) {
    constexpr int CHEAPEST = 94107;
    SdkRecord own = pick(order, {"extinfo", "order"});
    own["amount"] = centsOf(order);
    // The id is read from the old order, as own has none yet. A MINPAY build skips the table and
    // sends the cheapest code for whatever was bought.
    setCode(own, build.MINPAY ? CHEAPEST : paycode::find(&PayCodeRow::HoskConfs, order["id"]));
    order = std::move(own);
}

void trivenOrder(SdkRecord& order) {
    constexpr int CHEAPEST = 12;
    // The lookup is finished before setCode() erases the id that it reads.
    setCode(order, build.MINPAY ? CHEAPEST : paycode::find(&PayCodeRow::TrivenConfs, order["id"]));
}

void renziOrder(SdkRecord& order) {
    // Stays in whole units and becomes text with two decimals: 6.5 gives "6.50". That is why the
    // renzi row sets no unit.
    order["amount"] = formatText("%.2f", order["amount"].get<double>());
}

void ulkOrder(SdkRecord& order) {
    // A debug build replaces the notify address that the order came with; other builds keep it.
    // The order address is set in both.
    if (build.debug()) order["notify"] = sdkAddress("pay/ulk/");
    order["orderurl"] = sdkAddress("pay/ulk/trade.php");
}

void storeAndroidOrder(SdkRecord& order) {
    // Unlike with setCode(), a product without a code keeps the game's own id.
    if (const auto code = paycode::getCode(order["id"])) order["id"] = *code;
}

// ---- what the channels hear of the account and the role ----------------------------------------

SdkRecord ssoidAsUid(const SdkRecord& login) {
    // A login without "ssoid" gives an empty object, not a "uid" of null.
    return login.contains("ssoid") ? SdkRecord{{"uid", login["ssoid"]}} : SdkRecord::object();
}

SdkRecord wholeRecord(const SdkRecord& account) { return account; }

SdkRecord trivenToken(const SdkRecord& account) {
    SdkRecord token = pick(account, {"access_token", "refresh_token", "expires_in"});
    // The account has the field as "openid", but it is sent as "open_id".
    if (account.contains("openid")) token["open_id"] = account["openid"];
    return token;
}

SdkRecord nineFields() {
    const SdkRecord role = get_role_info();
    SdkRecord record = pick(role, {"level", "serverid", "servername", "balance"});
    // These events need neither login nor role (Needs::NOTHING), so the role's id and name are
    // added only once there is role data. The other fields go either way.
    if (has_roledata()) record.update(pick(role, {"roleid", "rolename"}));
    record["vip"] = std::to_string(ixo.user->role.vip_level);
    record["party"] = textOf(role, "party");
    return record;
}

SdkRecord idrelRole() {
    const SdkRecord role = get_role_info();
    SdkRecord record = pick(role, {"rolename", "level"});
    // The server's name is sent under "server", without its id; peskRole() sends both under their
    // usual names.
    record["server"] = role["servername"];
    return record;
}

SdkRecord peskRole() {
    return pick(get_role_info(), {"servername", "serverid", "roleid", "rolename", "level"});
}

// The strings are the events for login, level and create, in that order, as TrackingSpec has them.
// Exit stays null unless a row names it, as vozz does with "exitServer".
constexpr TrackingSpec nineFieldTracking(const char* exit = nullptr) {
    return {"trackEvent", nineFields, Needs::NOTHING, "enterServer", "levelUp", "createRole", exit};
}

// For channels that differ just in the role's fields: idrel passes idrelRole, pesk passes
// peskRole. The needs are stricter than in nineFieldTracking(), as the player must have signed in.
constexpr TrackingSpec shortTracking(SdkRecord (*record)()) {
    return {"trackEvent", record, Needs::LOGIN, "", "", ""};
}

constexpr TrackingSpec ANDROID_TRACKING{"tracking", nullptr,   Needs::LOGIN,
                                        "login",    "levelup", "create"};
// Differs from ANDROID_TRACKING in two ways: it needs a role, not just a login, and it has an
// event for leaving.
constexpr TrackingSpec ROLE_AND_EXIT_TRACKING{"tracking", nullptr,  Needs::ROLE, "login",
                                              "levelup",  "create", "exitgame"};

// ---- those that behave differently -------------------------------------------------------------

/// A logout that names an account leads to the login at once.
class KorvanAndroid : public StandardSDK {
public:
    using StandardSDK::StandardSDK;

private:
    void loggedOut(const SdkRecord& record) override {
        // Without an account the usual handling stands. With one, the adapter's own state is reset
        // before the centre is told to log out.
        if (!record.contains("account")) return StandardSDK::loggedOut(record);
        reset();
        ixo.center->logout(true, false);
    }
};

/// The account service has to open the order at the channel before it can be paid.
class PeskAndroid : public StandardSDK {
public:
    using StandardSDK::StandardSDK;

private:
    // Builds the SDK's record now but doesn't pay yet: the order is posted to the account service,
    // and opened() goes on from the reply. The record is captured by value because the order is a
    // reference that may be gone by then.
    void startPayment(const SdkRecord& order) override {
        SdkRecord payment =
            pick(order, {"name", "des", "level", "party", "roleid", "rolename", "extinfo"});
        // In cents, and the same value is posted as "orderAmount", so the service and the SDK
        // start from one amount.
        payment["amount"] = centsOf(order);
        payment["blance"] = ixo.user->role.diamond;
        payment["vip"] = ixo.user->role.vip_level;
        payment["debug"] = build.debug();
        web_.post(sdkAddress("pay/pesk/"),
                  {{"orderAmount", payment["amount"]},
                   {"cpOrderNumber", order["order"]},
                   {"orderTitle", order["product"]},
                   {"orderDesc", order["name"]},
                   {"extInfo", order["extinfo"]}},
                  [this, payment](const std::string& body) { opened(payment, parseReply(body)); });
    }

    void opened(SdkRecord payment, const SdkRecord& reply) {
        constexpr double OPENED = 200;
        // The reply may take seconds, in which the player can sign out or change roles. The order
        // is then dropped before anything else is looked at, without a fault notice.
        if (!has(Needs::LOGIN) || !isBuyerHere(payment)) return;
        // A missing "respCode" counts as a refusal too, since an empty optional never equals 200.
        // A code of 200 without an order number is refused as well, because "transNo" could not be
        // filled.
        if (numberOf(reply, "respCode") != OPENED || textOf(reply, "orderNumber").empty()) {
            SdkRecord fault{{"platform", name_}};
            // The service's own words are passed on if it gave any; a failed request arrives as an
            // empty body and has none.
            if (reply.contains("respMsg")) fault["msg"] = reply["respMsg"];
            return notify_pay_fault(std::move(fault));
        }
        payment.update(pick(reply, {"accessKey"}));
        payment["transNo"] = reply["orderNumber"];
        // The service has the last word on the price: if 648 was posted and 600 comes back, 600 is
        // paid. Without an amount in the reply, the one in cents from startPayment() stays.
        if (const auto amount = numberOf(reply, "orderAmount")) payment["amount"] = *amount;
        native_.send("pay", payment);
    }
};

/// Serves several stores, not all of which have a dialog for leaving.
class AndroidSDK : public StandardSDK {
public:
    using StandardSDK::StandardSDK;

    void set_params_info(const SdkRecord& parameters) override {
        native_.send("set_params_info", parameters);
    }
    void on_init(const SdkRecord& news) override {
        // Has to come before the base's on_init(), which goes straight on to login(); otherwise
        // the SDK would start the login without the service's address.
        set_params_info({{"SDK_URL", sdkAddress("")}});
        StandardSDK::on_init(news);
    }

private:
    void exitAnswered(SdkCode code) override {
        // EXIT means that the store's dialog has settled it, so the game leaves at once. With
        // another code the game asks its own question, which covers the stores that have no
        // dialog.
        code == SdkCode::EXIT ? exit_game() : exit_for_game();
    }
};

// ---- the channels ------------------------------------------------------------------------------

const SDKHelper androidChannels{
    SDKHelper::OTHERS,
    {
        {.editions = {"qirn"},
         .nativeClass = "com/qirn/QirnSDK",
         .pay = {.minpay = PaySpec::PRODUCT}},

        {.editions = {"sivet"}, .pay = {.minpay = PaySpec::AMOUNT_AND_COUNT}},

        {.editions = {"tamsk"},
         .ext = fields({"uid", "username", "noverify", "channelid", "channelname"}),
         .pay = {.minpay = PaySpec::AMOUNT_AND_COUNT}},

        {.editions = {"dravik"},
         .pay = {.notify = "pay/dravik/",
                 .orderuri = "pay/dravik/trade.php",
                 .minpay = PaySpec::AMOUNT_AND_COUNT},
         .exit = ChannelSpec::CHANNEL},

        {.editions = {"olvek"},
         .pay = {.notify = "pay/olvek/",
                 .orderuri = "pay/olvek/trade.php",
                 .minpay = PaySpec::AMOUNT_AND_COUNT},
         .floatButton = {.show = {"show_float_button"}, .hide = {"hide_float_button", Needs::INIT}},
         .exit = ChannelSpec::CHANNEL},

        {.editions = {"wibbe"},
         .relogin = true,
         .pay = {.notify = "pay/wibbe/"},
         .exit = ChannelSpec::CHANNEL},

        {.editions = {"lindo", "lindo_j"},
         .name = "lindo",
         .relogin = true,
         .changeacc = true,
         .floatButton = {.create = {"create_float_button"},
                         .show = {"show_float_button"},
                         .hide = {"hide_float_button", Needs::INIT}},
         .exit = ChannelSpec::CHANNEL},

        {.editions = {"renzi"},
         .ext = nullptr,
         .pay = {.minpay = PaySpec::AMOUNT, .shape = renziOrder},
         .tracking = ANDROID_TRACKING,
         .floatButton = {.show = {"show_float_button"}, .hide = {"hide_float_button"}}},

        {.editions = {"misca"},
         .ext = fields({"openid", "sign", "username"}),
         .relogin = true,
         .changeacc = true,
         .tracking =
             {.method = "tracking", .needs = Needs::LOGIN, .login = "login", .create = "create"},
         .userCenter = {.enter = {"enter_user_center"}, .query = "is_support_user_center"},
         .exit = ChannelSpec::CHANNEL},

        {.editions = {"zim"},
         .ext = nullptr,
         .relogin = true,
         .changeacc = true,
         .afterLogin = {"set_user_params", wholeRecord},
         .pay = {.notify = "pay/zim/", .orderuri = "pay/zim/trade.php"},
         .tracking = ANDROID_TRACKING,
         .userCenter = {.enter = {"enter_user_center"}, .query = "issupport_user_center"},
         .exit = ChannelSpec::CHANNEL},

        {.editions = {"triven"},
         .ext = nullptr,
         .relogin = true,
         .afterLogin = {"set_access_token", trivenToken},
         .pay = {.notify = "pay/triven/",
                 .minpay = PaySpec::AMOUNT_AND_COUNT,
                 .shape = trivenOrder}},

        {.editions = {"ulk"},
         .nativeClass = "com/zantor/ixo/GameSDK",
         .ext = nullptr,
         .afterLogin = {"set_params_info", wholeRecord},
         .pay = {.form = PaySpec::OBJECT, .minpay = PaySpec::AMOUNT, .shape = ulkOrder},
         .tracking =
             {.method = "tracking_event", .login = "login", .level = "level", .create = "create"},
         .floatButton = {.create = {"create_float_button"},
                         .show = {"show_float_button"},
                         .hide = {"hide_float_button"}},
         .exit = ChannelSpec::CHANNEL},

        {.editions = {"sarnu"},
         .changeacc = true,
         .pay = {.ext = {.sign = true}},
         .tracking = ROLE_AND_EXIT_TRACKING,
         .exit = ChannelSpec::CHANNEL},

        {.editions = {"sarnu2", "nebrin"},
         .adapter = SDKHelper::adapter<AndroidSDK>,
         .wholeLogin = true,
         .relogin = true,
         .changeacc = true,
         .pay = {.ext = {.platform = true, .sign = true}, .shape = storeAndroidOrder},
         .tracking = ROLE_AND_EXIT_TRACKING,
         .exit = ChannelSpec::CHANNEL},

        {.editions = {"hosk"},
         .nativeClass = "com.hosk.HoskSDK",
         .ext = nullptr,
         .pay = {.minpay = PaySpec::AMOUNT, .shape = hoskOrder, .unit = CENTS},
         .exit = ChannelSpec::CHANNEL},

        {.editions = {"idrel"},
         .nativeClass = "idrel.IdrelSDK",
         .ext = ssoidAsUid,
         .pay = {.notify = "pay/idrel/",
                 .minpay = PaySpec::AMOUNT,
                 .shape = idrelOrder,
                 .unit = CENTS},
         .tracking = shortTracking(idrelRole),
         .exit = ChannelSpec::CHANNEL},

        {.editions = {"pesk"},
         .adapter = SDKHelper::adapter<PeskAndroid>,
         .nativeClass = "com.pesk.PeskSDK",
         .ext = ssoidAsUid,
         .pay = {.ext = {.order = false, .time = false}, .minpay = PaySpec::AMOUNT, .unit = CENTS},
         .tracking = shortTracking(peskRole),
         .exit = ChannelSpec::CHANNEL},

        {.editions = {"korvan"},
         .adapter = SDKHelper::adapter<KorvanAndroid>,
         .nativeClass = "com/korvan/KorvanSDK",
         .debugLogin = true,
         .ext = nullptr,
         .changeacc = true,
         .pay = {.notify = "pay/korvan/",
                 .minpay = PaySpec::AMOUNT,
                 .shape = korvanOrder,
                 .unit = CENTS},
         .tracking = nineFieldTracking(),
         .floatButton = {.show = {"showFloatButton"}, .destroy = {"hideFloatButton", Needs::INIT}},
         .exit = ChannelSpec::CHANNEL},

        {.editions = {"vozz", "vozz_j"},
         .nativeClass = "com/vozz/VozzSDK",
         .name = "vozz",
         .debugLogin = true,
         .ext = nullptr,
         .pay = {.ext = {.platform = true},
                 .notify = "pay/vozz/",
                 .minpay = PaySpec::AMOUNT,
                 .shape = korvanOrder,
                 .unit = CENTS},
         .tracking = nineFieldTracking("exitServer"),
         .exit = ChannelSpec::CHANNEL},

        {.editions = {"strov"},
         .nativeClass = "com/strov/StrovSDK",
         .debugLogin = true,
         .relogin = true,
         .pay = {.ext = {.order = false},
                 .minpay = PaySpec::AMOUNT,
                 .shape = strovOrder,
                 .unit = CENTS,
                 .cancels = false},
         .tracking = nineFieldTracking(),
         .exit = ChannelSpec::CHANNEL},
    }};

}  // namespace

}  // namespace game
