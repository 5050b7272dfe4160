#pragma once

#include <future>
#include <map>
#include <mutex>
#include <string>
#include <vector>

#include "server/web/HttpServer.h"

namespace server {

class World;

/// The fields of a posted form; one that is absent is empty.
struct Form : std::map<std::string, std::string> {
    std::string operator()(const std::string& name) const { return contains(name) ? at(name) : ""; }
};

/// Stands in for the web services of the channels' editions: the game's account checks, orders and
/// pay notices, and the publisher's account API. It believes every channel's token. What it
/// remembers is part of the world, so all requests are answered on the world's thread.
class AccountService {
public:
    /// A path below the service's address, "auth/". Called on a web server's thread, which waits
    /// until the world's thread has answered.
    HttpServer::Response answer(const std::string& path, const std::string& body);
    /// On the world's thread, now and then: answers what waits.
    void serve(World& world);
    /// From now on nobody is answered, and nobody waits.
    void close();

    // ---- for tests -----------------------------------------------------------------------------

    /// The latest requests of a path, the oldest first.
    const std::vector<Form>& asked(const std::string& path) { return asked_[path]; }
    /// Requests of the path get this and change nothing, until it is mended.
    void answerWith(const std::string& path, HttpServer::Response response) {
        troubles_[path] = std::move(response);
    }
    void mend() { troubles_.clear(); }

private:
    struct Request {
        std::string path;
        Form form;
        std::promise<HttpServer::Response> reply;
    };
    std::vector<Request> takeWaiting();
    HttpServer::Response carryOut(World& world, const Request& request);

    std::mutex mutex_;  ///< for these two
    std::vector<Request> waiting_;
    bool closed_ = false;

    std::map<std::string, std::vector<Form>> asked_;
    std::map<std::string, HttpServer::Response> troubles_;
};

}  // namespace server
