/*
 * Leads a player from the game's own login panels to a signed-in identity, and sends events to the
 * attribution service. A guest id or a provider's answer goes to the derived class, which asks its
 * services through ask and ends with keep; that saves the session and opens the start panel.
 * Choosing a session there leads to orbel_login, which notes the kind of account before it signs
 * in. Replies may arrive late, so panels and provider answers are dropped once the player is
 * logged in.
 */
#include "app/manager/sdk/publishers/PublisherPlatform.h"

#include "app/Registry.h"
#include "app/config/store/RechargeRules.h"
#include "app/extension/ui/Markup.h"
#include "app/manager/GameManager.h"
#include "app/manager/sdk/PayService.h"
#include "app/manager/sdk/TrackingManager.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Utf8.h"

namespace game {

namespace {

/// "(fb)10203***"
std::string labelOf(const std::string& source, const std::string& id) {
    constexpr size_t SHOWN = 5;
    auto characters = engine::utf8Characters(id);
    // Resizing also pads: an id of three characters gains two empty ones, so "abc" gives
    // "(fb)abc***". Whole characters are counted, not bytes, so none is cut in two.
    characters.resize(SHOWN);
    std::string label = source == "facebook" ? "(fb)" : "(gg)";
    for (const std::string& character : characters) label += character;
    return label + "***";
}

}  // namespace

PublisherPlatform::PublisherPlatform(const ChannelSpec& spec, Platform platform)
    : StandardSDK(spec), platform_(platform) {}

// Derived classes register handlers that point to this object, so they must go when it does.
PublisherPlatform::~PublisherPlatform() { ixo.tracking->unregister(); }

void PublisherPlatform::startInit() {
    std::string products;
    // Joined by commas without one at either end, as in "a,b".
    for (const std::string& id : get_products(*ixo.data, PayService::store()).products)
        products += (products.empty() ? "" : ",") + id;
    native_.send("init", {{"products", products}, {"notify", sdkAddress(platform_.notify)}});
}

// ---- the panels --------------------------------------------------------------------------------

void PublisherPlatform::login(int) {
    if (!get_inited()) return;
    reset();
    sessions::all().empty() ? openFirstPanel() : openStartPanel();
}

void PublisherPlatform::openPanel(login::PublisherOptions options) {
    // A late reply doesn't call back a player who has gone on meanwhile.
    if (!get_logined()) ixo.game->loadUI(platform_.screen, std::move(options));
}

void PublisherPlatform::closeGameUI() const { ixo.game->closeUI(platform_.screen); }

// ---- finding an identity -----------------------------------------------------------------------

void PublisherPlatform::orbel_login_quick(const std::string& device_code) {
    // All devices without an id would share one guest.
    if (device_code.empty()) return ixo.game->showTip(ixo.text(LOOKING_UP.failure));
    // The device's id serves as the guest's platform_uid.
    lookUpGuest({"guest", device_code});
}

void PublisherPlatform::providerLogin(const char* method) {
    if (!get_inited()) return;
    ixo.game->showWaiting(ixo.text(SIGNING_IN.waiting), "top");
    // Set up before the call, so that an answer can't come before there is something to receive
    // it.
    awaitAnswer([] { ixo.game->hideWaiting(); });
    native_.call(method);
}

void PublisherPlatform::loginAnswered(const SdkRecord& record) {
    if (get_logined()) return;
    // Hidden before the answer is judged, so that a failed or cancelled login doesn't leave the
    // dialog standing.
    ixo.game->hideWaiting();
    const std::string source = textOf(record, "source"), id = idOf(record, "id");
    // These cases end silently; only a success without an id is toasted.
    if (codeOf(record) != SdkCode::SUCCESS || (source != "facebook" && source != "google")) return;
    if (id.empty()) return ixo.game->showTip(ixo.text(SIGNING_IN.failure));
    lookUpProvider({source, id, labelOf(source, id)}, record);
}

void PublisherPlatform::ask(const std::string& address, const SdkRecord& form, Texts texts,
                            std::function<bool(const SdkRecord&)> accepted,
                            std::function<void()> refused) {
    ixo.game->showWaiting(ixo.text(texts.waiting), "top");
    web_.post(address, form, [texts, accepted, refused](const std::string& body) {
        ixo.game->hideWaiting();
        const SdkRecord reply = parseRecord(body);
        const bool agreed = holds(reply, "status", 1);
        // The callback runs only for status 1, and by returning false it can still turn the call
        // into a failure.
        if (agreed && accepted(reply)) return;
        if (const std::string why = messageOf(reply); !why.empty())
            ixo.game->showTip(ex::plain(why));
        ixo.game->showTip(ixo.text(texts.failure));
        // A reply with status 0 runs this. An unreadable body has no status and doesn't, nor does
        // a status of 1 that `accepted` turned down.
        if (refused && !agreed && reply.contains("status")) refused();
    });
}

void PublisherPlatform::keep(const PublisherSession& session, const std::string& guestId) {
    // Saved first, because the start panel shows the saved sessions.
    sessions::add_session(session, guestId);
    openStartPanel();
}

// ---- into the game -----------------------------------------------------------------------------

void PublisherPlatform::orbel_login(const PublisherSession& session) {
    constexpr int GUEST = 10, OTHER = 1;
    closeGameUI();
    // Must be set before signIn, as accountRecord reads it. Facebook gives 2 in the KR and EN
    // editions and 1 in Orbel's, where it is the same as any other account.
    source_ = session.isGuest()              ? GUEST
              : session.source == "facebook" ? platform_.facebookType
                                             : OTHER;
    signIn({{"platform", platform_.name}, {"token", session.platform_uid}});
}

SdkRecord PublisherPlatform::accountRecord() const {
    SdkRecord record = StandardSDK::accountRecord();
    record["acc_type"] = source_;
    return record;
}

void PublisherPlatform::tracking_event(const std::string& event, bool with_role) const {
    if (!get_inited()) return;
    // A row whose token is empty for this edition is passed over, so a later row for the same
    // event can still match. Without a match the event is only logged.
    const auto* row = ixo.data->all<TrackingTokenRow>().first([&](const TrackingTokenRow& each) {
        return each.Event == event && !(each.*platform_.tokens).empty();
    });
    if (!row) return engine::logInfo("sdk", "======tracking " + event + " token not found");
    SdkRecord record = with_role ? get_role_info() : SdkRecord::object();
    record["event"] = event;
    record["eventtoken"] = row->*platform_.tokens;
    native_.send("tracking", record);
}

}  // namespace game
