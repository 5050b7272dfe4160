/*
 * Signs players of the KR and EN editions in through the game's own account service and turns
 * milestones into attribution events. Guests and Facebook or Google players take the same route:
 * the service is asked about the id, an id it doesn't know is reported as a registration, and the
 * session is kept, which opens the start panel. Screenshots are asked for by an SDK callback,
 * saved to a file and handed on to the phone. The channel rows at the end tie the edition keys to
 * this adapter and to a payment address.
 */
#include <map>

#include "app/Registry.h"
#include "app/manager/sdk/SDKHelper.h"
#include "app/manager/sdk/TrackingManager.h"
#include "app/manager/sdk/publishers/PublisherPlatform.h"
#include "app/services/login/CenterServer.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/draw/Snapshot.h"

namespace game {

namespace {

/// The KR and EN editions have no publisher's accounts: the game's own service knows their guests,
/// and Facebook's and Google's players by the provider's id.
class KrPlatform : public PublisherPlatform {
public:
    KrPlatform(const ChannelSpec& spec, const char* notify)
        : PublisherPlatform(spec, {.screen = login::KR,
                                   .name = "kr",
                                   .notify = notify,
                                   .tokens = &TrackingTokenRow::KR_EN,
                                   .facebookType = 2}) {
        // The handler holds a bare pointer to this object; the base class's destructor unregisters
        // it.
        ixo.tracking->regist(std::bind_front(&KrPlatform::report, this));
        ixo.tracking->set_pay_list({});
    }

private:
    void lookUpGuest(const PublisherSession& guest) override { lookUp(guest, LOOKING_UP); }
    void lookUpProvider(const PublisherSession& session, const SdkRecord&) override {
        lookUp(session, SIGNING_IN);
    }
    void lookUp(const PublisherSession& session, Texts texts);
    bool report(std::string_view milestone, const SdkRecord& record) const;

    // Only the screenshot request is taken out here; other callbacks must still reach the standard
    // handling.
    void on_callback(const SdkRecord& record) override {
        holds(record, "act", "screenshot") ? screen_shot() : StandardSDK::on_callback(record);
    }
    void screen_shot();
    void startImageWrite(const std::string& path) const;
};

void KrPlatform::lookUp(const PublisherSession& session, Texts texts) {
    ask(sdkAddress("talvex_auth/"),
        {{"type", "getuser"},
         {"guest_id", session.platform_uid},
         {"platform", ixo.centerServer->CENTER_PLATFORM},
         {"source", session.source}},
        texts, [this, session](const SdkRecord& reply) {
            // Reported before the session is kept. The result is true either way, so a reply with
            // status 1 never ends in the failure toast here.
            if (holds(reply, "notexist", true)) ixo.tracking->tell_reg_user();
            keep(session);
            return true;
        });
}

bool KrPlatform::report(std::string_view milestone, const SdkRecord& record) const {
    static const std::map<std::string_view, const char*> EVENTS{
        {"account", "Login"},   {"entergame", "Server"},   {"createrole", "New"},
        {"login", "Char"},      {"wing_selected", "tuto"}, {"grade5", "Level5"},
        {"grade10", "Level10"}, {"grade15", "Level15"},
    };
    // Counts as handled even when the map has no event for it: "wing_selected" is sent as "tuto",
    // another "_selected" is just logged.
    const bool selected = milestone.ends_with("_selected");
    if (selected) engine::logInfo("sdk", "=====>tracking " + std::string(milestone));
    // Level 3 becomes the event "VIP3". The result is still false, because "vip" is not in the
    // map.
    if (milestone == "vip") tracking_event("VIP" + textOf(record, "vip"), false);
    const auto found = EVENTS.find(milestone);
    if (found != EVENTS.end()) tracking_event(found->second, false);
    return selected || found != EVENTS.end();  // the log hears of VIP levels as well
}

void KrPlatform::screen_shot() {
    // Captures nothing and looks the adapter up again, since saving may finish after this one is
    // gone or replaced.
    const auto done = [](bool saved, const std::string& path) {
        engine::logInfo("sdk", saved ? "screenshot success:" + path : "screenshot failed");
        // The game may have ended since the last frame.
        if (const auto* self = dynamic_cast<KrPlatform*>(ixo.sdk); self && saved)
            self->startImageWrite(path);
    };
    const auto picture = engine::snapshot::ofScreen();
    // Without a picture there is nothing to save, so the failure is reported directly.
    picture ? engine::snapshot::save(*picture, "screenshot.jpg", done) : done(false, "");
}

void KrPlatform::startImageWrite(const std::string& path) const {
    if (!get_inited()) return;
    // iOS takes the path as a named field, the other platform as a positional argument.
    if (isIOS()) return native_.send("startImageWrite", {{"uri", path}});
    native_.call("startImageWrite", ArgsBuilder().putString(path));
}

ChannelSpec row(std::vector<const char*> editions, const char* notify) {
    return {.editions = std::move(editions),
            .adapter =
                [notify](const ChannelSpec& spec) {
                    return std::make_unique<KrPlatform>(spec, notify);
                },
            .ext = nullptr,
            .floatButton = {.show = {"show_float_button", Needs::INIT},
                            .hide = {"hide_float_button", Needs::INIT}}};
}

// The two rows differ just in their keys and in the address that is told of payments.
const SDKHelper krAndroid{SDKHelper::OTHERS,
                          {row({"kr_and", "en_and"}, "pay/talvex/google.php"),
                           row({"kr_tessup"}, "pay/talvex/tessup.php")}};
const SDKHelper krIos{SDKHelper::IOS, {row({"kr_ios", "en_ios"}, "pay/talvex/appstore.php")}};

}  // namespace

}  // namespace game
