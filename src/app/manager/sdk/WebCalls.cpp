/*
 * Sends GET and POST requests under one limit of time and size, and turns each outcome into a call
 * of the caller's function: the body on success, an empty string after a failure. Both kinds share
 * replyTo(), which holds the check on the owner and the logging.
 */
#include "app/manager/sdk/WebCalls.h"

#include "app/Registry.h"
#include "app/services/login/CenterServer.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/net/Http.h"

namespace game {

namespace http = engine::http;

namespace {

constexpr double TIMEOUT = 5;
constexpr size_t LONGEST_REPLY = 64 << 10;

http::Done replyTo(std::weak_ptr<void> owner, const std::string& address, WebCalls::Done done) {
    return [owner = std::move(owner), address, done = std::move(done)](const http::Reply& reply) {
        // The pointer watches alive_, which goes with the WebCalls object. It is checked first
        // because done may hold a pointer to that owner.
        if (owner.expired()) return;
        if (reply.ok()) return done(reply.body);
        // Status 0 means that there is no HTTP status to show, so the message is logged instead.
        const std::string why = reply.status ? std::to_string(reply.status) : reply.message;
        engine::logWarning("sdk", "http error: " + address + " " + why);
        done("");
    };
}

}  // namespace

void WebCalls::get(const std::string& address, Done done) const {
    http::get(address, {.timeout = TIMEOUT, .longest = LONGEST_REPLY},
              replyTo(alive_, address, std::move(done)));
}

void WebCalls::post(const std::string& address, const SdkRecord& form, Done done) const {
    http::Options options{.timeout = TIMEOUT, .longest = LONGEST_REPLY};
    for (const auto& [name, value] : form.items())
        options.fields.emplace_back(name, plainText(value));
    http::post(address, options, replyTo(alive_, address, std::move(done)));
}

std::string sdkAddress(const std::string& path) {
    // A bare path would be taken for the name of a host.
    const std::string& service = ixo.centerServer->SDK_URL;
    return service.empty() ? "" : service + path;
}

}  // namespace game
