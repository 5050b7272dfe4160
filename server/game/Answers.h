#pragma once

#include <functional>
#include <initializer_list>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <unordered_map>
#include <vector>

#include "server/game/Refused.h"
#include "server/game/Session.h"

namespace server {

/// The function that answers one keyword: `Response (Role&, const Request&)`. It takes a
/// `const Role&` if it only reads, a `Session&` if it needs no role, and no request where the
/// keyword has none. A reply without a `result` gets "OK".
class Answer {
public:
    template <class Call>
    Answer(const char* keyword, Call call) : keyword(keyword) {
        wrap(std::function(std::move(call)));
    }

    /// Answers a serialised request as one transaction, and gives the serialised reply. Where that
    /// has changed anything, `remember` may note the reply in the same transaction.
    std::string operator()(Session& session, std::string_view payload,
                           const std::function<void(const std::string&)>& remember = {}) const;
    /// Where its messages differ from those of the protocol table; empty when they don't.
    std::string fault() const;

    const char* keyword;

private:
    using Message = google::protobuf::Message;

    template <class Response, class Asker, class... Request>
    void wrap(std::function<Response(Asker&, const Request&...)> call) {
        response_ = typeOf<Response>;
        ((request_ = typeOf<Request>), ...);
        run_ = [call = std::move(call)](Session& session, [[maybe_unused]] std::string_view bytes) {
            Response response = call(asker<Asker>(session), parse<Request>(bytes)...);
            if (!response.has_result()) response.set_result("OK");
            return response.SerializeAsString();
        };
    }
    template <class Asker>
    static Asker& asker(Session& session) {
        if constexpr (std::is_same_v<Asker, Session>)
            return session;
        else
            return session.role();
    }
    template <class Request>
    static Request parse(std::string_view bytes) {
        Request request;
        require(request.ParseFromArray(bytes.data(), int(bytes.size())), "The request is garbled.");
        return request;
    }
    template <class Type>
    static const Message& typeOf() {
        return Type::default_instance();
    }

    std::function<std::string(Session&, std::string_view)> run_;
    const Message& (*request_)() = nullptr;
    const Message& (*response_)() = nullptr;
};

/// What the server answers to the requests of one feature. Made once, in a source file of the
/// feature's own, named after it: GardenAnswers.cpp.
///
///     pb::HarvestResp harvest(Role& role, const pb::HarvestReq& req) {
///         saved::Garden& garden = role.state<saved::Garden>();
///         require(garden.ripe_at() <= role.now(), "Nothing is ripe yet.");
///         garden.set_ripe_at(role.now() + 4 * HOUR);
///         pb::HarvestResp resp;
///         Trade(role, resp).give(APPLE, 3);
///         return resp;
///     }
///     const Answers gardenAnswers{{"garden.harvest", harvest}};
///
/// An answer may refuse at any point, also after it has taken, given or pushed something.
class Answers {
public:
    /// Throws when another feature answers one of the keywords.
    Answers(std::initializer_list<Answer> answers);

    /// Null when no feature answers this keyword.
    static const Answer* find(std::string_view keyword);

    using ByKeyword = std::unordered_map<std::string_view, Answer>;
    static ByKeyword& all();
};

/// Asks without a client or a socket: for a test of an answer, or one with a second player.
///
///     Session bob(server);
///     bob.play(server.addPlayer("Bob", 30));
///     ask<pb::ChatResp>(bob, "send.chat", req);
template <class Response, class... Request>
Response ask(Session& session, std::string_view keyword, const Request&... request) {
    const Answer* answer = Answers::find(keyword);
    if (!answer) throw std::logic_error("no answer to " + std::string(keyword));
    Response response;
    response.ParseFromString(
        (*answer)(session, (request.SerializeAsString() + ... + std::string())));
    return response;
}

}  // namespace server
