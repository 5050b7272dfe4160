#pragma once

#include <string>

#include "app/manager/sdk/publishers/PublisherPlatform.h"

namespace game {

/// The editions of the publisher Orbel (TW, HK and THA), which has accounts of its own behind a
/// signed web API. The game's account service remembers which guest has become which account.
class OrbelPlatform : public PublisherPlatform {
public:
    struct Edition {
        PublisherRow::Region region;
        const char* notify;
    };
    OrbelPlatform(const ChannelSpec& spec, const Edition& edition);

    /// As the player has typed them.
    struct Credentials {
        std::string ob_username, ob_password;
    };
    void orbel_login_orbel(const Credentials& typed);
    /// With a guest's id the new account takes over that guest's game.
    void orbel_register_orbel(const Credentials& typed, const std::string& guestId = {});
    /// An account that exists takes it over.
    void orbel_bind_orbel(const Credentials& typed, const std::string& ob_guest_id);
    /// An account's saved password is checked first.
    void orbel_login(const PublisherSession& session) override;

    void openLoginPanel() { openPanel({"loginpanel"}); }
    void openRegPanel(const std::string& guestId = {}) { openPanel({"regpanel", guestId}); }
    void openBindPanel(const std::string& guestId) { openPanel({"bindpanel", guestId}); }

    const PublisherRow& publisher() const;
    void tracking_login() override;

private:
    void lookUpGuest(const PublisherSession& guest) override;
    void lookUpProvider(const PublisherSession& session, const SdkRecord& login) override;
    void orbel_check_login(const PublisherSession& session);
    void orbel_notify_bind(const std::string& guestId, const PublisherSession& account);

    /// Signs the form and posts it to the publisher.
    void request(const char* method, SdkRecord form, Texts texts,
                 std::function<bool(const SdkRecord& reply)> accepted,
                 std::function<void()> refused = {});
    /// The same for a call that finds an account: `found` gets the session with its id.
    void requestAccount(const char* method, SdkRecord form, Texts texts, PublisherSession session,
                        std::function<void(const PublisherSession&, bool isNew)> found);
    void signedIn(const PublisherSession& session, bool isNew);
    bool report(std::string_view milestone) const;

    PublisherRow::Region region_;
};

}  // namespace game
