/*
 * Runs a channel from its ChannelSpec: start, login, payments, tracking and exit. Requests go to
 * the native class, and its answers come back through on_callback(), which moves the inited_ and
 * logined_ state that has() tests. A login the channel accepts is kept in logindata_ and announced
 * as SIGNED_IN; account_verify() then sends it to the account service, whose answer decides. One
 * patience timer guards against an init or login that is never answered.
 */
#include "app/manager/sdk/StandardSDK.h"

#include "app/BuildConfig.h"
#include "app/Registry.h"
#include "app/manager/GameManager.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"

namespace game {

namespace {

// How long an init or a login may stay unanswered before awaitAnswer() gives up.
constexpr double PATIENCE = 45;

// Only null counts as not given; an empty text is kept.
std::string given(const char* value, const std::string& otherwise) {
    return value ? value : otherwise;
}

// Any form besides the three named here gives the text without the order's name.
SdkRecord extinfoOf(const SdkRecord& order, const PaySpec& spec) {
    if (spec.form == PaySpec::OBJECT) return get_ext_info(order, spec.ext);
    if (spec.form == PaySpec::JSON_TEXT) return engine::toText(get_ext_info(order, spec.ext));
    return get_ext_string(order, spec.form == PaySpec::STRING);
}

// pay() calls this after building extinfo, which therefore still describes the order as it was
// placed.
void makeCheapest(SdkRecord& order, PaySpec::MinPay rule) {
    if (rule == PaySpec::PRODUCT) order["id"] = "ixo_and_00001";
    if (rule == PaySpec::AMOUNT || rule == PaySpec::AMOUNT_AND_COUNT) order["amount"] = 1;
    if (rule == PaySpec::AMOUNT_AND_COUNT) order["count"] = 10;
}

}  // namespace

// The names are moved into the closure, but as bare pointers, so they should be literals.
// fields({"token"}) turns {"token":"a","code":0} into {"token":"a"}.
Selection fields(std::vector<const char*> names) {
    return [names = std::move(names)](const SdkRecord& from) { return pick(from, names); };
}

StandardSDK::StandardSDK(const ChannelSpec& spec)
    : spec_(spec),
      native_(given(spec.nativeClass, isIOS() ? "GameSDK" : "com.zantor.ixo.GameSDK")),
      name_(given(spec.name, build.PLATFORM_TYPE)),
      logindata_(std::make_unique<SdkRecord>(SdkRecord::object())) {}

StandardSDK::~StandardSDK() = default;

// Relies on the order of Needs, where each level includes the lower ones: LOGIN asks for inited_
// and logined_, ROLE for a chosen role as well.
bool StandardSDK::has(Needs needs) const {
    return (needs < Needs::INIT || inited_) && (needs < Needs::LOGIN || logined_) &&
           (needs < Needs::ROLE || has_roledata());
}

// A step without a method, or whose needs aren't met, is skipped silently.
void StandardSDK::run(const NativeStep& step) const {
    if (step.method && has(step.needs)) native_.call(step.method);
}

void StandardSDK::on_callback(const SdkRecord& record) {
    const std::string act = textOf(record, "act");
    if (act == "init") {
        // A repeated init answer is dropped, so that it can't stop the timer of a login that is
        // under way.
        if (std::exchange(inited_, true)) return;
        patience_.stopAll();
        notify_init(record);
    } else if (act == "login") {
        // Before the init has been answered, the timer belongs to the init and must go on.
        if (inited_) patience_.stopAll();
        loginAnswered(record);
    } else if (act == "logout") {
        loggedOut(record);
    } else if (act == "pay") {
        payAnswered(record);
    } else if (act == "exit") {
        exitAnswered(codeOf(record));
    } else {
        engine::logInfo("sdk", "unknown act: " + act);
    }
}

// ---- the account -------------------------------------------------------------------------------

void StandardSDK::init_sdk() {
    // A channel that has started is not started again; the answer is made up here.
    if (inited_) return notify_init({{"code", SdkCode::SUCCESS}, {"platform", name_}});
    // The wait begins before the call, so that an answer arriving during the call finds the timer
    // to stop.
    awaitAnswer();
    startInit();
}

void StandardSDK::startInit() {
    if (!isIOS()) return void(native_.call("init"));
    native_.send("init", {{"platform", given(spec_.initWord, build.PLATFORM_TYPE)}});
}

void StandardSDK::login(int way) {
    if (!inited_) return;
    if (logined_) {
        // The login screen asks for a check as well, and goes on with the first that passes.
        notify_login({{"code", SdkCode::SIGNED_IN}, {"platform", name_}});
        return account_verify();
    }
    awaitAnswer();
    startLogin(way);
}

// The way is ignored here. The native method gets an argument only in a debug build of a channel
// with debugLogin.
void StandardSDK::startLogin(int) {
    ArgsBuilder arguments;
    if (spec_.debugLogin && build.debug()) arguments.putBoolean(true);
    native_.call("login", arguments);
}

void StandardSDK::awaitAnswer() {
    // An unanswered init also ends as a cancelled login, since both waits use this.
    awaitAnswer([this] { notify_login({{"code", SdkCode::CANCEL}}); });
}

// One wait at a time: a new one replaces the old.
void StandardSDK::awaitAnswer(std::function<void()> giveUp) {
    patience_.stopAll();
    patience_.once(PATIENCE, std::move(giveUp));
}

void StandardSDK::loginAnswered(const SdkRecord& record) {
    // Only the account service lets a player in, so neither SUCCESS nor SIGNED_IN is passed on.
    const SdkCode code = codeOf(record);
    if (code == SdkCode::SUCCESS) {
        // A second success while signed in is ignored, because signIn() would drop the check
        // already on its way.
        if (!logined_) signIn(record);
        return;
    }
    SdkRecord failure = record;
    // A SIGNED_IN sent by the channel would look like one from signIn() although no login data was
    // kept.
    if (code == SdkCode::SIGNED_IN) failure["code"] = SdkCode::ERROR;
    notify_login(std::move(failure));
}

void StandardSDK::on_relogin(const SdkRecord& record) {
    spec_.relogin ? signIn(record) : startOver(record);
}

void StandardSDK::on_changeacc(const SdkRecord& record) {
    spec_.changeacc ? signIn(record) : startOver(record);
}

// The old login is forgotten first, so that on_init() and try_login() don't find it. When
// try_login() leaves the choice to the player, CANCEL is sent.
void StandardSDK::startOver(const SdkRecord& record) {
    reset();
    on_init(record);
    if (!try_login()) notify_login({{"code", SdkCode::CANCEL}});
}

// Checks of an earlier login are dropped first, so that their answer can't pass for this one. The
// login data is stored before the event goes out, because account_verify() reads it.
void StandardSDK::signIn(SdkRecord record) {
    if (inited_) patience_.stopAll();
    dropAccountChecks();
    logined_ = true;
    set_logindata(record);
    record["act"] = "login";
    record["code"] = SdkCode::SIGNED_IN;
    notify_login(std::move(record));
}

// These fields describe the message and not the account, so they are kept out of what
// from_logindata() adds.
void StandardSDK::set_logindata(SdkRecord record) {
    for (const char* field : {"plat", "code", "msg", "act"}) record.erase(field);
    *logindata_ = std::move(record);
}

// The record's own fields win: {"a":1} with login data {"a":2,"b":3} gives {"a":1,"b":3}. A null
// record becomes an object with the first field added.
SdkRecord StandardSDK::from_logindata(SdkRecord record) const {
    for (const auto& [name, value] : logindata().items())
        if (!record.contains(name)) record[name] = value;
    return record;
}

SdkRecord StandardSDK::accountRecord() const {
    SdkRecord record{
        {"plat_acc", textOf(logindata(), "token")}, {"acc_type", 1}, {"plat_name", name_}};
    if (spec_.ext) record["ext"] = spec_.ext(logindata());
    // Without spec_.ext, "ext" is null here and is filled from the login data alone.
    if (spec_.wholeLogin) record["ext"] = from_logindata(record["ext"]);
    return record;
}

// Without a login nothing is sent, and no event follows.
void StandardSDK::account_verify() {
    if (has(Needs::LOGIN)) send_account_info(accountRecord());
}

void StandardSDK::on_login(const SdkRecord& account) {
    if (spec_.afterLogin.method)
        native_.send(spec_.afterLogin.method, spec_.afterLogin.record(account));
}

// inited_ stays, so the next login needs no new start of the channel.
void StandardSDK::reset() {
    dropAccountChecks();
    logined_ = false;
    set_logindata(SdkRecord::object());
}

// Reset comes first, so that on_logout() and the listeners already find the player signed out.
void StandardSDK::loggedOut(const SdkRecord& record) {
    reset();
    notify_logout(record);
}

// ---- payments ----------------------------------------------------------------------------------

void StandardSDK::pay(const SdkRecord& order) {
    // Returns without any SDK_PAY event.
    if (!build.PAY_ENABLE || !has(Needs::LOGIN)) return;
    const PaySpec& spec = spec_.pay;
    SdkRecord record = order;
    record["extinfo"] = extinfoOf(order, spec);
    if (spec.extstring) record["extstring"] = get_ext_string(order);
    if (spec.notify) record["notify"] = sdkAddress(spec.notify);
    if (spec.orderuri) record["orderuri"] = sdkAddress(spec.orderuri);
    if (build.MINPAY) makeCheapest(record, spec.minpay);
    // Shapes last, so the channel's own rules see the final addresses and amounts.
    if (spec.shape) spec.shape(record);
    startPayment(record);
}

// CANCEL and ING count only for channels whose spec says that they send them; otherwise they are
// reported as a fault, like any unknown code.
void StandardSDK::payAnswered(const SdkRecord& record) {
    const SdkCode code = codeOf(record);
    if (code == SdkCode::SUCCESS) return notify_pay(record);
    if (code == SdkCode::CANCEL && spec_.pay.cancels) return notify_pay_cancel(record);
    if (code == SdkCode::ING && spec_.pay.pending) return notify_paying(record);
    notify_pay_fault(record);
}

// An orderAmount of "600" with a unit of 100 becomes the number 6. With a unit of 1, or without a
// readable amount, the field stays as it came.
void StandardSDK::on_pay(SdkRecord& record) {
    const auto amount = numberOf(record, "orderAmount");
    if (amount && spec_.pay.unit != 1) record["orderAmount"] = *amount / spec_.pay.unit;
}

// ---- the channel's other services --------------------------------------------------------------

bool StandardSDK::issupport_user_center() {
    // Without a query the spec's fixed answer holds, even before a login. With one, a call that
    // gives no value counts as no.
    const char* query = spec_.userCenter.query;
    if (!query) return spec_.userCenter.offered;
    return has(Needs::LOGIN) && native_.ask<bool>(query, ArgsBuilder("Z")).value_or(false);
}

void StandardSDK::track(const char* event) {
    if (event) tracking(event);
}

void StandardSDK::tracking(const std::string& event) {
    const TrackingSpec& spec = spec_.tracking;
    if (!spec.method || !has(spec.needs)) return;
    // A channel without a record of its own gets the role's. An empty event adds no field.
    SdkRecord record = spec.record ? spec.record() : get_role_info();
    if (!event.empty()) record["event"] = event;
    native_.send(spec.method, record);
}

// ---- the end -----------------------------------------------------------------------------------

void StandardSDK::exit_sdk() {
    // The channel's dialog answers later with the act "exit", which ends in exitAnswered(); the
    // game's own dialog needs no such answer.
    spec_.exit == ChannelSpec::CHANNEL ? run({"exit", Needs::INIT}) : exit_for_game();
}

void StandardSDK::exit_for_game() const {
    if (!inited_) return;
    ixo.game->confirm(
        "common.one_question", ixo.text("menu.ask_leave_game"), [] { ixo.sdk->exit_game(); },
        Asker::NOBODY);
}

// With ONLY_GAME the channel's word is ignored; otherwise EXIT ends the game and other codes leave
// it running.
void StandardSDK::exitAnswered(SdkCode code) {
    if (code == SdkCode::EXIT && spec_.exit != ChannelSpec::ONLY_GAME) exit_game();
}

}  // namespace game
