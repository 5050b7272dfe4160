#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "app/manager/ShowRewards.h"
#include "app/manager/requests/Refusals.h"
#include "engine/scene/Node.h"
#include "net/Nets.h"

/// The request behind a button that costs or gives something:
///
///     sendRequest("guild.sign", req, {.button = &sign, .rewards = true,
///                                     .refusals = {{1, "guild.signed_already"}}},
///                 [self = shared(this)](const pb::GuildSignResp& resp) { self->refresh(); });
///
/// An accepted reply has its `rsync` applied; then the callback runs, then the gains are shown. A
/// refused one (a `result` other than "OK", an `errcode` other than 0) is told to the player. While
/// a request waits, another of its keyword is a double tap and is dropped.
namespace game {

struct RequestOptions {
    /// Grey while the request waits, and given back however that ends.
    engine::Node* button = nullptr;
    bool rewards = false;  ///< the gains are shown
    SyncOptions sync = {};
    Refusals refusals = {};
    /// After a refusal was told, with its `errcode`; 0 for a `result`.
    std::function<void(int64_t code)> failed = {};
};

/// What a request carries: a message, or `{}` for none.
struct RequestMessage {
    RequestMessage() = default;
    template <std::derived_from<google::protobuf::MessageLite> Message>
    RequestMessage(const Message& message) : message(&message) {}

    const google::protobuf::MessageLite* message = nullptr;
};

/// One request from its sending to its reply; see sendRequest.
class PendingRequest {
public:
    PendingRequest(std::string_view keyword, RequestOptions options);

    template <class Response, class Then>
    void accept(const Response& response, const Then& then) const {
        giveButtonBack();
        if constexpr (requires { response.errcode(); })
            if (refused(response, options_.refusals)) return fail(response.errcode());
        ResourceSummary summary;
        if constexpr (requires { response.has_rsync(); })
            if (response.has_rsync()) summary = syncGeneral(response.rsync(), options_.sync);
        if constexpr (std::is_invocable_v<Then, Response>)
            then(response);
        else
            then(response, summary);
        if (options_.rewards) showRewards(summary);
    }
    void reject(const std::string& result) const;

    /// For the type of the reply that a callback takes.
    template <class Result, class Response, class... Summary>
    static Response replyOf(std::function<Result(const Response&, Summary...)>);

private:
    void giveButtonBack() const;
    void fail(int64_t code) const;

    RequestOptions options_;
    std::weak_ptr<engine::Node> button_;
};

/// The callback takes the reply and, if it wants, the `const ResourceSummary&` of its sync. False
/// when the request was dropped.
template <class Then>
bool sendRequest(std::string_view keyword, RequestMessage request, RequestOptions options,
                 Then then) {
    using Response = decltype(PendingRequest::replyOf(std::function(then)));
    if (nets.socket.waits(keyword)) return false;
    const auto pending = std::make_shared<PendingRequest>(keyword, std::move(options));
    const auto accepted = [pending, then](const Response& resp) { pending->accept(resp, then); };
    const auto rejected = [pending](const Response& resp) { pending->reject(resp.result()); };
    if (request.message)
        nets.ask(keyword, *request.message, accepted, rejected);
    else
        nets.ask(keyword, accepted, rejected);
    return true;
}

}  // namespace game
