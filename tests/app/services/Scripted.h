#pragma once

#include <google/protobuf/text_format.h>

#include "app/Play.h"
#include "app/events/EventManager.h"
#include "server/game/Answers.h"
#include "server/game/GameServer.h"

/// A game whose server says what the test has written down.
class Scripted : public Play {
protected:
    template <class Message>
    static Message message(const std::string& text) {
        Message parsed;
        EXPECT_TRUE(google::protobuf::TextFormat::ParseFromString(text, &parsed)) << text;
        return parsed;
    }
    template <class Message>
    void tell(const std::string& keyword, const std::string& text) {
        push(keyword, message<Message>(text));
    }
    /// The reply to this keyword from now on.
    template <class Response, class... Request>
    void reply(const char* keyword, const std::string& text) {
        server.answerWith({{keyword, [resp = message<Response>(text)](
                                         server::Session&, const Request&...) { return resp; }}});
    }

    /// Notes each posting of these events in `heard`.
    template <class... Events>
    void hear(const Events&... events) {
        (listeners.add(events, [this, &events] { heard.emplace_back(events.name); }), ...);
    }
    std::vector<std::string> heard;
    game::ListenerSet listeners{*ixo.evt};
};
