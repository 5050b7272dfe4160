#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "net/Nets.h"

namespace game {

/// Requests of which only one is pending at a time (`ixo.requests`). A second one is dropped and
/// clears the guard, so that a lost reply blocks nothing for good. Unused: `sendRequest`
/// (Request.h) guards each keyword by itself.
class ViewRequests {
public:
    template <class OnOk>
    void request(std::string_view keyword, const google::protobuf::MessageLite& message,
                 OnOk onOk) {
        if (begin(keyword)) send(keyword, message, std::function(std::move(onOk)));
    }

    /// The keyword of the request that waits; empty when none does.
    const std::string& getCurRequest() const { return current_; }
    /// The player has left, and no reply comes any more.
    void clear() { current_.clear(); }

private:
    template <class Response>
    void send(std::string_view keyword, const google::protobuf::MessageLite& message,
              std::function<void(const Response&)> onOk) {
        nets.ask(
            keyword, message,
            [this, keyword = std::string(keyword), onOk](const Response& response) {
                finish(keyword);
                onOk(response);
            },
            [this, keyword = std::string(keyword)](const Response& response) {
                refused(finish(keyword), keyword, response.result());
            });
    }
    bool begin(std::string_view keyword);
    /// Whether it was still the one that waits.
    bool finish(const std::string& keyword);
    static void refused(bool waited, const std::string& keyword, const std::string& result);

    std::string current_;
};

}  // namespace game
