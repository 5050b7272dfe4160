#include <algorithm>
#include <cmath>
#include <set>

#include "app/BuildConfig.h"
#include "app/Registry.h"
#include "app/config/store/ChannelRows.h"
#include "app/manager/GameManager.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/manager/sdk/SDKHelper.h"
#include "app/manager/sdk/StandardSDK.h"
#include "app/model/GameSettings.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/module/store/sdk/Options.h"
#include "engine/base/Json.h"

namespace game {

namespace {

constexpr int ATTEMPTS = 3;
constexpr int LOGINS = 20;  ///< at which a payment is told before it counts as refused for good
constexpr const char *SAVED_LOGIN = "MarquSDK", *UNREPORTED = "MarquUnreported", *ZONE = "1",
                     *ACCEPTED = "ok";

SdkRecord stored(const char* key) { return parseRecord(ixo.sets->get(key).value_or("")); }

/// An empty record removes the entry.
void store(const char* key, const SdkRecord& record) {
    record.empty() ? ixo.sets->remove(key) : ixo.sets->add(key, engine::toText(record));
    ixo.sets->save();
}

/// Players sign in through one of two apps, and pay from a balance of coins that the channel keeps.
/// What the balance lacks is paid in the channel's SDK; then the game's pay service is told to take
/// the price.
class MarquAndroid : public StandardSDK {
public:
    using StandardSDK::StandardSDK;

    bool try_login() override { return stored(SAVED_LOGIN).is_object(); }
    void on_init(const SdkRecord&) override {
        if (try_login()) login(holds(stored(SAVED_LOGIN), "eplat", "ka") ? 1 : 2);
    }
    void on_login(const SdkRecord&) override { reportPayments(); }

private:
    void startLogin(int way) override { native_.send("login", {{"eplat", way}}); }
    void loginAnswered(const SdkRecord& record) override;
    SdkRecord accountRecord() const override;
    void on_logout(const SdkRecord&) override { store(SAVED_LOGIN, {}); }
    void on_fault() override;
    bool isKb() const { return holds(logindata(), "eplat", "kb"); }

    void startPayment(const SdkRecord& order) override;
    void balanceChecked(const SdkRecord& order, const SdkRecord& reply);
    void confirmed(const SdkRecord& order, double due);
    void payAnswered(const SdkRecord& record) override;

    SdkRecord accountForm();
    /// Gives the service's last answer, which is empty when there was none.
    void notify_server(const SdkRecord& payment, std::function<void(const std::string&)> done,
                       int attempt = 1);
    void reportPayments();

    SdkRecord pf_ = SdkRecord::object();  ///< the last that the SDK gave
    std::string extinfo_, payer_;         ///< of the last payment in the SDK
    std::set<std::string> reporting_;     ///< ext infos whose notices are on their way
};

// ---- the account -------------------------------------------------------------------------------

void MarquAndroid::loginAnswered(const SdkRecord& record) {
    if (codeOf(record) == SdkCode::SUCCESS && !get_logined()) {
        store(SAVED_LOGIN, record);
        pf_ = pick(record, {"pf", "pf_key"});
    }
    StandardSDK::loginAnswered(record);
}

SdkRecord MarquAndroid::accountRecord() const {
    SdkRecord record = StandardSDK::accountRecord();
    record["acc_type"] = isKb() ? 3 : 4;
    record["ext"]["uid"] = textOf(logindata(), "openid");
    return record;
}

void MarquAndroid::on_fault() {
    reset();
    store(SAVED_LOGIN, {});
}

// ---- a purchase --------------------------------------------------------------------------------

void MarquAndroid::startPayment(const SdkRecord& order) {
    SdkRecord form = accountForm();
    form["uid"] = order["roleid"];
    web_.post(sdkAddress("pay/marqu/check.php"), form,
              [this, order](const std::string& body) { balanceChecked(order, parseRecord(body)); });
}

void MarquAndroid::balanceChecked(const SdkRecord& order, const SdkRecord& reply) {
    if (!has(Needs::LOGIN) || !isBuyerHere(order)) return;
    if (!holds(reply, "status", 1)) {
        ixo.center->payments.endPayment();
        return ixo.game->showTip(ixo.text("sdk.balance_unreadable"));
    }
    ixo.game->hideWaiting();
    ixo.game->openUI(sdk::MARQU_PAY,
                     {.order = textOf(order, "order"),
                      .name = textOf(order, "name"),
                      .amount = order["amount"],
                      .money = std::max(numberOf(reply, "balance").value_or(0), 0.0),
                      .pay_callback = [this, order](double due) { confirmed(order, due); }});
}

void MarquAndroid::confirmed(const SdkRecord& order, double due) {
    if (due <= 0)
        return notify_server({{"amt", order["amount"]}, {"data", textOf(order, "extinfo")}},
                             [](const std::string&) {
                                 ixo.center->payments.endPayment();
                                 PayService::checkLine();
                             });
    extinfo_ = textOf(order, "extinfo");
    payer_ = textOf(logindata(), "openid");
    const double coins = build.MINPAY ? MARQU_COINS : std::round(due * MARQU_COINS * 100) / 100;
    native_.send("pay", {{"extinfo", order["extinfo"]},
                         {"amount", plainText(coins)},
                         {"order", order["order"]},
                         {"zoneid", ZONE}});
}

/// The channel has taken the money, and only the game's notice brings the goods: so the payment is
/// kept in the settings until the pay service has accepted it, and told again after the next
/// logins.
void MarquAndroid::payAnswered(const SdkRecord& record) {
    StandardSDK::payAnswered(record);
    std::string extinfo = textOf(record, "extinfo");
    if (extinfo.empty()) extinfo = extinfo_;
    if (codeOf(record) != SdkCode::SUCCESS || extinfo.empty()) return;
    SdkRecord payment{{"openid", payer_.empty() ? textOf(logindata(), "openid") : payer_}};
    if (const auto coins = numberOf(record, "orderAmount")) payment["amt"] = *coins / MARQU_COINS;
    SdkRecord unreported = stored(UNREPORTED);
    unreported[extinfo] = std::move(payment);
    store(UNREPORTED, unreported);
    reportPayments();
}

// ---- the pay service ---------------------------------------------------------------------------

SdkRecord MarquAndroid::accountForm() {
    if (const SdkRecord fresh = native_.askRecord("get_pf"); fresh.is_object())
        pf_ = pick(fresh, {"pf", "pf_key"});
    SdkRecord form = pick(logindata(), {"openid", "pay_token"});
    form["openkey"] = textOf(logindata(), "token");
    form.update(pf_);
    form["zoneid"] = ZONE;
    form["acc_type"] = isKb() ? "kb" : "ka";
    return form;
}

void MarquAndroid::notify_server(const SdkRecord& payment,
                                 std::function<void(const std::string&)> done, int attempt) {
    SdkRecord form = accountForm();
    form.update(payment);
    web_.post(sdkAddress("pay/marqu/"), form,
              [this, payment, done, attempt, payer = logindata()](const std::string& body) {
                  const bool again = body != ACCEPTED && attempt < ATTEMPTS && payer == logindata();
                  again ? notify_server(payment, done, attempt + 1) : done(body);
              });
}

void MarquAndroid::reportPayments() {
    if (!has(Needs::LOGIN)) return;
    const SdkRecord unreported = stored(UNREPORTED);
    for (const auto& entry : unreported.items()) {
        const std::string extinfo = entry.key(), payer = textOf(entry.value(), "openid");
        if (!payer.empty() && payer != textOf(logindata(), "openid")) continue;
        if (!reporting_.insert(extinfo).second) continue;
        SdkRecord payment = pick(entry.value(), {"amt"});
        payment["data"] = extinfo;
        notify_server(payment, [this, extinfo](const std::string& answer) {
            reporting_.erase(extinfo);
            SdkRecord left = stored(UNREPORTED);
            // A service that can't be reached hasn't refused anything.
            const double refusals =
                numberOf(left[extinfo], "refusals").value_or(0) + !answer.empty();
            left[extinfo]["refusals"] = refusals;
            if (answer == ACCEPTED || refusals >= LOGINS) left.erase(extinfo);
            store(UNREPORTED, left);
        });
    }
}

const SDKHelper marquAndroid{
    SDKHelper::OTHERS,
    {{.editions = {"marqu"},
      .adapter = SDKHelper::adapter<MarquAndroid>,
      .nativeClass = "com/marqu/MarquSDK",
      .ext = fields({"refresh_token"}),
      .pay = {.form = PaySpec::OBJECT, .unit = MARQU_COINS},
      .tracking = {
          .method = "tracking_event", .login = "login", .level = "level", .create = "create"}}}};

}  // namespace

}  // namespace game
