#pragma once

#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

#include "server/web/HttpServer.h"

namespace saved {
class Accounts;
}

namespace server {

class World;

/// The fields of a posted form; one that is absent is empty.
struct Form : std::map<std::string, std::string> {
    std::string operator()(const std::string& name) const { return contains(name) ? at(name) : ""; }
};

/// Stands in for the web services of the channels' editions: the game's account checks, orders and
/// pay notices, and the publisher's account API. It believes every channel's token.
class AccountService {
public:
    AccountService();
    ~AccountService();

    /// A path below the service's address, "auth/". Called on the web server's thread.
    HttpServer::Response answer(const std::string& path, const std::string& body);
    /// On the world's thread, now and then: delivers what has been paid for, and keeps the accounts
    /// in the world's state, from which the first call takes them. Until then nothing is answered.
    void settle(World& world);

    // ---- for tests -----------------------------------------------------------------------------

    /// The latest requests of a path, the oldest first.
    std::vector<Form> asked(const std::string& path) const;
    /// Requests of the path get this and change nothing, until it is mended.
    void answerWith(const std::string& path, HttpServer::Response response);
    void mend();

private:
    mutable std::mutex mutex_;
    std::unique_ptr<saved::Accounts> state_;
    bool loaded_ = false, changed_ = false;
    std::map<std::string, std::vector<Form>> asked_;
    std::map<std::string, HttpServer::Response> troubles_;
};

}  // namespace server
