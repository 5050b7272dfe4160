#pragma once

#include <optional>
#include <string>
#include <vector>

namespace game {

/// An identity that was used on this device.
struct PublisherSession {
    std::string source;        ///< "guest", "orbel", "facebook" or "google"
    std::string platform_uid;  ///< a guest's is the device's id
    std::string account = {};  ///< as it is shown; guests have none
    // Of a publisher account whose password was typed here. The digest opens the account as the
    // password does, so it is written nowhere but into the settings.
    std::string ob_username = {};
    std::string ob_password = {};

    bool isGuest() const { return source == "guest"; }
};

/// The identities of this device, the newest first, each "platform_uid" once. Every change is
/// written to the settings at once.
namespace sessions {

std::vector<PublisherSession> all();
std::optional<PublisherSession> has_session(const std::string& platform_uid);
/// Puts it first. One that is known keeps its label, and takes a fresh name and digest. With a
/// guest's id, it takes the place of that guest.
void add_session(const PublisherSession& session, const std::string& guestId = {});
/// False when there was none.
bool remove_session(const PublisherSession& session);

}  // namespace sessions

}  // namespace game
