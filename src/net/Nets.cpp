/*
 * Joins keywords, protobuf messages and the socket. A request is checked against the protocol
 * table, serialized and handed to the socket with its reply callback; a payload on its way back is
 * parsed and cut to range before a handler sees it. Mismatched message types throw, while unknown
 * keywords and unreadable payloads are only logged.
 */
#include "net/Nets.h"

#include <google/protobuf/message.h>

#include <stdexcept>

#include "app/Registry.h"
#include "app/events/EventManager.h"
#include "engine/base/Log.h"
#include "net/Ranges.h"

namespace game {

namespace {

void checkRequest(const Protocol& protocol, const google::protobuf::MessageLite& message) {
    const std::string type = message.GetTypeName();
    // Drops the package: "a.b.Name" gives "Name". Without a dot, rfind gives npos, which plus 1 is
    // 0, so the whole name stays.
    const std::string name = type.substr(type.rfind('.') + 1);
    if (!protocol.requestMessage || name != protocol.requestMessage)
        throw std::logic_error(std::string(protocol.keyword) + " is asked with " +
                               (protocol.requestMessage ? protocol.requestMessage : "no message") +
                               ", not with " + name);
}

}  // namespace

Nets::Nets()
    : socket([this](const Protocol& protocol, std::string_view payload) {
          const auto handler = handlers_.find(protocol.keyword);
          if (handler == handlers_.end()) return;
          // Values that a mutable handler captured by copy start anew with each packet, as only
          // this copy changes them.
          const SocketClient::Reply kept = handler->second;  // it may replace itself
          kept(protocol, payload);
      }) {}

void Nets::end() {
    socket.end();
    handlers_.clear();
}

void Nets::send(std::string_view keyword, const google::protobuf::MessageLite* message,
                SocketClient::Reply reply) {
    const Protocol* protocol = findProtocol(keyword);
    // Also stops keywords that only the server sends, whose request id is 0. The reply callback is
    // dropped without a call.
    if (!protocol || protocol->request == 0) {
        engine::logError("nets", "keyword=>" + std::string(keyword) + " protocol not found");
        return;
    }
    if (message) checkRequest(*protocol, *message);
    socket.send(*protocol, message ? message->SerializeAsString() : std::string(),
                std::move(reply));
}

void Nets::refuse(const std::string& text) { ixo.evt->post(REQUEST_REFUSED, {text}); }

// Runs while a handler is being built, so a wrong type throws before the request is sent and not
// when its reply arrives.
void Nets::checkMessage(std::string_view keyword, std::string_view message) {
    const Protocol* protocol = findProtocol(keyword);
    if (protocol && protocol->responseMessage && message != protocol->responseMessage)
        throw std::logic_error(std::string(keyword) + " is answered with " +
                               protocol->responseMessage + ", not with " + std::string(message));
}

bool Nets::read(google::protobuf::Message& response, const Protocol& protocol,
                std::string_view payload) {
    if (!response.ParseFromArray(payload.data(), int(payload.size()))) {
        engine::logError("nets", std::string("resp call hanlder =>") + protocol.keyword +
                                     "==error=>the message can't be read");
        // The reader then calls no handler at all, neither for success nor for refusal.
        return false;
    }
    cutToRange(response);
    return true;
}

}  // namespace game
