/*
 * Runs the TW, HK and THA editions, whose accounts live at the publisher while the game's own
 * service knows which guest belongs to which account. Typed credentials and provider logins become
 * a signed form for the publisher; its reply supplies the account's id, and the session is then
 * kept and shown on the start panel. Tying a guest to an account takes two calls in a fixed order,
 * first the publisher and then the game's service. Choosing a saved account that has a password
 * digest checks it with the publisher before the game is entered. The region chosen at
 * construction decides the host, the token column and the payment slots.
 */
#include "app/manager/sdk/publishers/OrbelPlatform.h"

#include "app/BuildConfig.h"
#include "app/Registry.h"
#include "app/config/table/Tables.h"
#include "app/manager/GameManager.h"
#include "app/manager/sdk/SDKHelper.h"
#include "app/manager/sdk/TrackingManager.h"
#include "app/services/login/CenterServer.h"
#include "engine/base/Calendar.h"
#include "engine/base/Codecs.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"

namespace game {

namespace {

constexpr const char* BRIDGE = "orbel_tw/";

/// Which of the events "pay_1" to "pay_11" a product has.
std::map<std::string, int> paySlots(PublisherRow::Region region) {
    // Products without a slot in the region's column are left out. TW and HK share one column, and
    // if a product occurs twice the later row wins.
    std::map<std::string, int> slots;
    for (const PayCodeRow& row : ixo.data->all<PayCodeRow>())
        if (const auto slot = region == PublisherRow::THA ? row.THA : row.TW_HK)
            slots[row.Product] = *slot;
    return slots;
}

// Gives the column, not a token: tracking_event applies it to whichever row matches the event.
std::string TrackingTokenRow::*tokensOf(PublisherRow::Region region) {
    if (region == PublisherRow::TW) return &TrackingTokenRow::TW;
    return region == PublisherRow::HK ? &TrackingTokenRow::HK : &TrackingTokenRow::THA;
}

/// The attribution event of a milestone; empty for those that have none.
std::string eventOf(std::string_view milestone) {
    static const std::map<std::string_view, const char*> EVENTS{
        {"reg_user", "reg_user"},     {"create", "create_role"}, {"login", "login"},
        {"login2", "login_2"},        {"grade1", "level_1"},     {"grade5", "level_5"},
        {"grade10", "level_10"},      {"grade15", "level_15"},   {"first_pay", "first_pay"},
        {"second_pay", "second_pay"},
    };
    // "pay3" becomes "pay_3". A bare "pay" falls through to the map, which lacks it, and so has no
    // event; "first_pay" doesn't begin with "pay" and is found there.
    if (milestone.starts_with("pay") && milestone != "pay")
        return "pay_" + std::string(milestone.substr(3));
    const auto found = EVENTS.find(milestone);
    return found == EVENTS.end() ? "" : found->second;
}

/// The clear password goes no further than this.
PublisherSession sessionOf(const OrbelPlatform::Credentials& typed) {
    // The id stays empty until the publisher's reply fills it in; requestAccount does that on a
    // copy.
    return {.source = "orbel",
            .platform_uid = "",
            .account = "(ob)" + typed.ob_username,
            .ob_username = typed.ob_username,
            .ob_password = engine::md5(typed.ob_password)};
}

SdkRecord formOf(const PublisherSession& session) {
    return {{"ob_username", session.ob_username}, {"ob_password", session.ob_password}};
}

// Takes the form by value, so the caller's fields stay as they are while the two common ones are
// added.
SdkRecord bridgeForm(const char* type, SdkRecord form) {
    form["type"] = type;
    form["platform"] = ixo.centerServer->CENTER_PLATFORM;
    return form;
}

/// HK goes by TW's names at the account service.
ChannelSpec row(const char* key, const char* name, OrbelPlatform::Edition edition) {
    return {.editions = {key},
            .adapter =
                [edition](const ChannelSpec& spec) {
                    return std::make_unique<OrbelPlatform>(spec, edition);
                },
            .name = name,
            .ext = nullptr};
}

constexpr auto TW = PublisherRow::TW, HK = PublisherRow::HK, THA = PublisherRow::THA;

const SDKHelper orbelAndroid{SDKHelper::OTHERS,
                             {row("orbel_and", "orbel_and", {TW, "pay/orbel/google.php"}),
                              row("hk_and", "orbel_and", {HK, "pay/orbel_hk/google.php"}),
                              row("tha_and", "tha_and", {THA, "pay/orbel/google.php"})}};

const SDKHelper orbelIos{SDKHelper::IOS,
                         {row("orbel_ios", "orbel_ios", {TW, "pay/orbel/appstore.php"}),
                          row("hk_ios", "orbel_ios", {HK, "pay/orbel_hk/appstore.php"}),
                          row("tha_ios", "tha_ios", {THA, "pay/orbel/appstore.php"})}};

}  // namespace

// The base class is built before region_, so its settings are taken from the edition itself.
OrbelPlatform::OrbelPlatform(const ChannelSpec& spec, const Edition& edition)
    : PublisherPlatform(spec, {.screen = login::ORBEL,
                               .name = "orbel",
                               .notify = edition.notify,
                               .tokens = tokensOf(edition.region),
                               .facebookType = 1}),
      region_(edition.region) {
    // Drops the record, because the events here depend on the milestone's name alone. The handler
    // is unregistered by the base class's destructor.
    ixo.tracking->regist(
        [this](std::string_view milestone, const SdkRecord&) { return report(milestone); });
    ixo.tracking->set_pay_list(paySlots(region_));
}

// The publisher table must have a row for the region of every edition listed above.
const PublisherRow& OrbelPlatform::publisher() const {
    return *ixo.data->find<PublisherRow>(region_);
}

// ---- the publisher's account API ---------------------------------------------------------------

void OrbelPlatform::request(const char* method, SdkRecord form, Texts texts,
                            std::function<bool(const SdkRecord&)> accepted,
                            std::function<void()> refused) {
    form["ob_game_code"] = publisher().GameCode;
    form["ob_method"] = method;
    form["ob_version"] = "1";
    form["ob_time"] = int64_t(engine::deviceTime());
    // The signature is made from the form as it stands here. Fields must therefore be set before
    // this line, and the signature itself is added only afterwards.
    const std::string signature = sign(form, build.publisherSignKey);
    form["ob_sign"] = signature;
    const std::string& host = build.debug() ? publisher().TestHost : publisher().Host;
    // A host with a scheme is used as it is; one without is taken as a path below the SDK address.
    ask(host.find("://") == host.npos ? sdkAddress(host) : host, form, texts, std::move(accepted),
        std::move(refused));
}

void OrbelPlatform::requestAccount(const char* method, SdkRecord form, Texts texts,
                                   PublisherSession session,
                                   std::function<void(const PublisherSession&, bool)> found) {
    // Works on a copy of the session, since the reply arrives after the caller has returned.
    request(method, std::move(form), texts, [session, found](const SdkRecord& reply) {
        const SdkRecord data = reply.value("data", SdkRecord());
        PublisherSession account = session;
        account.platform_uid = idOf(data, "platform_uid");
        // A reply without a usable id counts as failed although its status was 1: the player sees
        // the failure text and nothing is kept.
        if (account.platform_uid.empty()) return false;
        // Only an explicit true in "existThisGame" makes the account an old one; otherwise it is
        // passed on as new.
        found(account, !holds(data, "existThisGame", true));
        return true;
    });
}

// Shared by the typed login, the provider login and the guest look-up, so that a new player is
// reported the same way in all three.
void OrbelPlatform::signedIn(const PublisherSession& session, bool isNew) {
    if (isNew) ixo.tracking->tell_reg_user();
    keep(session);
}

void OrbelPlatform::orbel_login_orbel(const Credentials& typed) {
    const PublisherSession session = sessionOf(typed);
    requestAccount("user.login", formOf(session), SIGNING_IN, session,
                   std::bind_front(&OrbelPlatform::signedIn, this));
}

void OrbelPlatform::orbel_register_orbel(const Credentials& typed, const std::string& guestId) {
    const PublisherSession session = sessionOf(typed);
    // The flag for a new player is ignored, because a successful registration is reported in any
    // case. With a guest's id the session is not kept yet: orbel_notify_bind does so once the
    // game's service has agreed.
    requestAccount("user.register", formOf(session), REGISTERING, session,
                   [this, guestId](const PublisherSession& account, bool) {
                       ixo.tracking->tell_reg_user();
                       guestId.empty() ? keep(account) : orbel_notify_bind(guestId, account);
                   });
}

void OrbelPlatform::orbel_bind_orbel(const Credentials& typed, const std::string& ob_guest_id) {
    const PublisherSession session = sessionOf(typed);
    SdkRecord form = formOf(session);
    form["ob_guest_id"] = ob_guest_id;
    // Unlike registering, this reports no new player. If the second call fails, the guest's
    // session stays in the list and the account's is not added.
    requestAccount("user.account_bind", std::move(form), BINDING, session,
                   [this, ob_guest_id](const PublisherSession& account, bool) {
                       orbel_notify_bind(ob_guest_id, account);
                   });
}

void OrbelPlatform::lookUpProvider(const PublisherSession& session, const SdkRecord& login) {
    SdkRecord form{{"ob_source", session.source}, {"ob_open_id", session.platform_uid}};
    // Fields the provider left empty are omitted from the form rather than sent as empty text.
    const auto add = [&](const char* field, const char* from) {
        if (const std::string value = textOf(login, from); !value.empty()) form[field] = value;
    };
    // Facebook players are matched by their business token. For Google the email serves as the
    // unique id and so goes out in two fields.
    add("ob_unique_id", session.source == "facebook" ? "token_for_business" : "email");
    add("ob_email", "email");
    requestAccount("user.third", std::move(form), SIGNING_IN, session,
                   std::bind_front(&OrbelPlatform::signedIn, this));
}

void OrbelPlatform::orbel_login(const PublisherSession& session) {
    // An account that was found through its guest has no password here to be checked.
    session.ob_password.empty() ? PublisherPlatform::orbel_login(session)
                                : orbel_check_login(session);
}

// Sends the stored digest, not a password, exactly as the first login did. Nothing is saved on
// success, since the session is already in the list.
void OrbelPlatform::orbel_check_login(const PublisherSession& session) {
    request(
        "user.login", formOf(session), SIGNING_IN,
        [this, session](const SdkRecord&) {
            // The player may have got into the game while the check was running. The call names
            // the base class on purpose: the virtual one would come back here and check again
            // without end.
            if (!get_logined()) PublisherPlatform::orbel_login(session);
            return true;
        },
        [this, session] {
            // Runs only when the publisher has answered with a refusal. A lost connection leaves
            // the session in place for another try.
            sessions::remove_session(session);
            openFirstPanel();
        });
}

// ---- the game's account service ----------------------------------------------------------------

void OrbelPlatform::lookUpGuest(const PublisherSession& guest) {
    // The reply has three good outcomes: the guest is unknown, is known under its own id, or has
    // become an account with another id.
    ask(sdkAddress(BRIDGE), bridgeForm("getuser", {{"guest_id", guest.platform_uid}}), LOOKING_UP,
        [this, guest](const SdkRecord& reply) {
            const std::string bound = textOf(reply, "platform_uid");
            // An id that can't be used is treated as a failed call, so it never reaches the saved
            // sessions.
            if (!bound.empty() && !canBeId(bound)) return false;
            if (bound.empty() || bound == guest.platform_uid) {
                signedIn(guest, holds(reply, "notexist", true));
            } else {
                ixo.game->showTip(ixo.text("login.phone_has_account"));
                // The account takes the first place in the list, without a name or digest, so
                // orbel_login later lets it in without a password check.
                keep({"orbel", bound, "(ob)" + bound});
            }
            return true;
        });
}

void OrbelPlatform::orbel_notify_bind(const std::string& guestId, const PublisherSession& account) {
    ask(sdkAddress(BRIDGE),
        bridgeForm("bind", {{"plat_acc_id", account.platform_uid}, {"guest_id", guestId}}), BINDING,
        [this, guestId, account](const SdkRecord&) {
            // Passing the guest's id makes the account replace the guest in the saved list instead
            // of standing beside it.
            keep(account, guestId);
            return true;
        });
}

void OrbelPlatform::tracking_login() {
    const SdkRecord role = get_role_info();
    // Posted directly and not through ask, so the player sees neither a waiting dialog nor a
    // toast; the outcome only goes to the log.
    web_.post(sdkAddress(BRIDGE),
              bridgeForm("reportrole", {{"userid", role["roleid"]}, {"nick", role["rolename"]}}),
              [](const std::string& body) {
                  engine::logInfo("sdk", body.empty() ? "report roleinfo failed" : body);
              });
}

// ---- the attribution service -------------------------------------------------------------------

bool OrbelPlatform::report(std::string_view milestone) const {
    const std::string event = eventOf(milestone);
    // False tells the caller that this milestone has no event here.
    if (event.empty()) return false;
    // "reg_user" goes out without role data, as it is reported while an identity is still being
    // looked up.
    tracking_event(event, event != "reg_user");
    // Sent besides the event, in the TW edition alone.
    if (event == "level_5" && region_ == TW) run({"online_action", Needs::INIT});
    return true;
}

}  // namespace game
