#pragma once

#include <string>
#include <vector>

namespace game {

/// An account that was used on this device.
struct PublisherSession {
    std::string source;  ///< "guest", "orbel", "facebook" or "google"
    std::string platform_uid;
    std::string account;  ///< as it is shown; guests have none
    bool isGuest() const { return source == "guest"; }
};

/// A publisher whose players sign in as guests, or with accounts of several kinds. What comes of it
/// is told as SDK_LOGIN, or leads to the next panel of the screen that asked.
class PublisherAccounts {
public:
    virtual ~PublisherAccounts() = default;

    /// The newest first.
    virtual std::vector<PublisherSession> sessions() const = 0;
    /// Puts it first.
    virtual void add_session(const PublisherSession& session) = 0;
    virtual void remove_session(const PublisherSession& session) = 0;

    virtual void orbel_login(const PublisherSession& session) = 0;
    virtual void orbel_login_quick(const std::string& device_code) = 0;
    virtual void facebook_login() = 0;
    virtual void google_login() = 0;
};

}  // namespace game
