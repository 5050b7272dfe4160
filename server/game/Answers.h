#pragma once

#include <functional>
#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

namespace server {

class Session;

/// Thrown to refuse a request; the player reads the text.
struct Refused {
    std::string text;
};

/// What the server answers to the requests of one feature, one function for each keyword. Made
/// once, in a source file of the feature's own under server/game/answers:
///
///     const Answers mail{
///         {"mail.read", [](Session& session, const pb::MailReadReq& req) {
///              pb::MailReadResp resp;
///              …
///              return resp;
///          }},
///     };
///
/// A reply without a `result` gets "OK". Requests without a message take the session only.
class Answers {
public:
    using Answer = std::function<std::string(Session&, std::string_view payload)>;
    struct Entry {
        template <class Call>
        Entry(const char* keyword, Call call)
            : keyword(keyword), answer(wrap(std::function(std::move(call)))) {}

        const char* keyword;
        Answer answer;
    };
    Answers(std::initializer_list<Entry> entries);

    /// Null when no feature answers this keyword.
    static const Answer* find(std::string_view keyword);

private:
    template <class Response, class Make>
    static std::string reply(Make make) {
        Response response;
        try {
            response = make();
            if (!response.has_result()) response.set_result("OK");
        } catch (const Refused& refused) {
            response.Clear();
            response.set_result(refused.text);
        }
        return response.SerializeAsString();
    }
    template <class Response, class Request>
    static Answer wrap(std::function<Response(Session&, const Request&)> call) {
        return [call = std::move(call)](Session& session, std::string_view payload) {
            return reply<Response>([&] {
                Request request;
                if (!request.ParseFromArray(payload.data(), int(payload.size())))
                    throw Refused{"the request can't be read"};
                return call(session, request);
            });
        };
    }
    template <class Response>
    static Answer wrap(std::function<Response(Session&)> call) {
        return [call = std::move(call)](Session& session, std::string_view) {
            return reply<Response>([&] { return call(session); });
        };
    }
};

}  // namespace server
