#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <unordered_map>

#include "net/SocketClient.h"

namespace google::protobuf {
class Message;
class MessageLite;
}  // namespace google::protobuf

namespace game {

/// A request was refused, and has no handler for that: the player is shown the server's text.
struct Refusal {
    std::string text;
};
inline constexpr Event<Refusal> REQUEST_REFUSED{"request.refused", "nets"};

/// What else to do with a refused request: say nothing.
struct Quietly {};
inline constexpr Quietly QUIETLY;

/// All talk with the game server goes through here, by keyword:
///
///     nets.ask("pet.lvlup", req, [self = shared(this)](const pb::PetLevelUpResp& resp) { … });
///
/// The reply reaches the request that it answers. When its `result` isn't "OK", the player is told,
/// unless a fourth argument takes the refused reply or says QUIETLY. A request or a handler whose
/// message isn't the one in the protocol table throws.
///
/// A screen uses `sendRequest` (app/manager/requests/Request.h) for whatever a tap costs, gives
/// or changes: that also applies the gains, tells each `errcode` and drops a double tap. It asks
/// here for what it only reads, and where a refusal leads somewhere else.
class Nets {
    struct Tell {};  ///< the player, as usual

public:
    Nets();

    /// Forgets the connection, what waits for replies and all handlers: the game ends or starts
    /// anew.
    void end();

    template <class OnOk, class OnRefused = Tell>
    void ask(std::string_view keyword, const google::protobuf::MessageLite& request, OnOk onOk,
             OnRefused onRefused = {}) {
        send(keyword, &request, answer(keyword, std::move(onOk), std::move(onRefused)));
    }
    /// For requests that carry nothing.
    template <class OnOk, class OnRefused = Tell>
    requires(!std::is_convertible_v<OnOk, const google::protobuf::MessageLite&>) void ask(
        std::string_view keyword, OnOk onOk, OnRefused onRefused = {}) {
        send(keyword, nullptr, answer(keyword, std::move(onOk), std::move(onRefused)));
    }

    /// Sends a request whose reply goes to the keyword's own handler.
    void request(std::string_view keyword) { send(keyword, nullptr, nullptr); }
    void request(std::string_view keyword, const google::protobuf::MessageLite& message) {
        send(keyword, &message, nullptr);
    }

    /// Installs the handler for pushes under a keyword, whatever its `result`. The last one
    /// installed counts, and it stays.
    template <class Call>
    void addHandle(std::string_view keyword, Call call) {
        handlers_[std::string(keyword)] = reader<Argument<Call>>(keyword, std::move(call));
    }
    void removeHandle(std::string_view keyword) { handlers_.erase(std::string(keyword)); }

    SocketClient socket;

private:
    template <class Call>
    struct Signature;
    template <class Response>
    struct Signature<std::function<void(const Response&)>> {
        using Type = Response;
    };
    template <class Call>
    using Argument = typename Signature<decltype(std::function(std::declval<Call>()))>::Type;

    /// Turns a payload into the message that a handler takes, and checks that it is the right one.
    template <class Response, class Call>
    SocketClient::Reply reader(std::string_view keyword, Call call) {
        checkMessage(keyword, Response::descriptor()->name());
        return
            [call = std::move(call)](const Protocol& protocol, std::string_view payload) mutable {
                Response response;
                if (read(response, protocol, payload)) call(response);
            };
    }

    template <class OnOk, class OnRefused>
    SocketClient::Reply answer(std::string_view keyword, OnOk onOk, OnRefused onRefused) {
        using Response = Argument<OnOk>;
        return reader<Response>(keyword, [=](const Response& response) mutable {
            if (response.result() == "OK")
                onOk(response);
            else if constexpr (std::is_same_v<OnRefused, Tell>)
                refuse(response.result());
            else if constexpr (!std::is_same_v<OnRefused, Quietly>)
                onRefused(response);
        });
    }

    static void checkMessage(std::string_view keyword, std::string_view message);
    /// Cuts what is out of range; false when there is nothing to read.
    static bool read(google::protobuf::Message& response, const Protocol& protocol,
                     std::string_view payload);
    static void refuse(const std::string& text);
    void send(std::string_view keyword, const google::protobuf::MessageLite* message,
              SocketClient::Reply reply);

    std::unordered_map<std::string, SocketClient::Reply> handlers_;
};

}  // namespace game

inline game::Nets nets;
