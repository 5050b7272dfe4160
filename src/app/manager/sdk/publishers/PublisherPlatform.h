#pragma once

#include <functional>
#include <string>

#include "app/config/store/ChannelRows.h"
#include "app/config/table/Values.h"
#include "app/manager/sdk/StandardSDK.h"
#include "app/manager/sdk/publishers/Sessions.h"
#include "app/module/login/Options.h"

namespace game {

/// The adapter of the editions for other countries. Players choose an identity on a screen of the
/// game's own; the phone's SDK only has the store, Facebook, Google and the attribution service.
///
///     login → first panel → a web call → start panel → orbel_login → SDK_LOGIN: SIGNED_IN
class PublisherPlatform : public StandardSDK {
public:
    ~PublisherPlatform() override;

    /// Opens the start panel, or the first one on a device without sessions.
    void login(int way = 0) override;
    void facebook_login() { providerLogin("facebook_login"); }
    void google_login() { providerLogin("google_login"); }
    void orbel_login_quick(const std::string& device_code);
    /// Goes into the game as this identity.
    virtual void orbel_login(const PublisherSession& session);

    void openFirstPanel() { openPanel({"firstpanel"}); }
    void openStartPanel() { openPanel({"startpanel"}); }

    /// To the attribution service, if the edition has a token for it.
    void tracking_event(const std::string& event, bool with_role) const;

protected:
    struct Platform {
        Screen<login::PublisherOptions> screen;
        const char* name;    ///< in the login result
        const char* notify;  ///< where the store tells of payments, at the account service
        std::string TrackingTokenRow::*tokens;
        int facebookType;  ///< "acc_type" of a Facebook identity
    };
    PublisherPlatform(const ChannelSpec& spec, Platform platform);

    /// A web call behind the waiting dialog, which says one text meanwhile; the other is toasted
    /// when it fails.
    struct Texts {
        TextName waiting, failure;
    };
    static constexpr Texts SIGNING_IN{"login.publisher_signing_in",
                                      "login.publisher_not_signed_in"},
        REGISTERING{"login.publisher_registering", "login.publisher_not_registered"},
        BINDING{"login.publisher_linking", "login.publisher_not_linked"},
        LOOKING_UP{"login.publisher_guest_signing_in", "login.publisher_guest_not_signed_in"};
    /// `accepted` gets a reply whose status is 1, and says whether it holds what is needed.
    /// `refused` is called when the service has said no, not when it has said nothing readable.
    void ask(const std::string& address, const SdkRecord& form, Texts texts,
             std::function<bool(const SdkRecord& reply)> accepted,
             std::function<void()> refused = {});

    /// Finds out from the services whom a guest or a provider's login stands for, and keeps it.
    virtual void lookUpGuest(const PublisherSession& guest) = 0;
    virtual void lookUpProvider(const PublisherSession& session, const SdkRecord& login) = 0;
    /// Saves the session and shows it on the start panel.
    void keep(const PublisherSession& session, const std::string& guestId = {});
    void openPanel(login::PublisherOptions options);

private:
    void startInit() override;
    SdkRecord accountRecord() const override;
    void loginAnswered(const SdkRecord& record) override;
    void providerLogin(const char* method);
    void closeGameUI() const;

    const Platform platform_;
    int source_ = 1;  ///< "acc_type" of the identity that plays
};

}  // namespace game
