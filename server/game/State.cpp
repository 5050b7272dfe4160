/*
 * Keeps at most one message of each type, filed under the address of the type's default instance.
 * Writing creates a missing message and notes it in the journal first; reading creates nothing.
 */
#include "server/game/State.h"

#include <google/protobuf/message.h>

#include <stdexcept>

namespace server {

namespace protobuf = google::protobuf;

State::State(Journal& journal) : journal_(journal) {}

State::~State() = default;

State::Message& State::write(const Message& type) {
    std::unique_ptr<Message>& message = messages_[&type];
    if (!message) message.reset(type.New());
    // Must come before the reference is handed out, while the message is still unchanged.
    journal_.note(*this, *message);
    return *message;
}

const State::Message& State::read(const Message& type) const {
    const auto found = messages_.find(&type);
    // A type never written reads as its default instance, so all its fields have their defaults.
    return found == messages_.end() ? type : *found->second;
}

void State::loadState(const StateRow& row) {
    const auto* type = protobuf::DescriptorPool::generated_pool()->FindMessageTypeByName(row.type);
    if (!type) return;
    // The prototype is the same object as `default_instance()` of the generated class, so
    // `state<T>()` finds the loaded message under this key.
    const Message& kind = *protobuf::MessageFactory::generated_factory()->GetPrototype(type);
    std::unique_ptr<Message>& message = messages_[&kind];
    message.reset(kind.New());
    if (!message->ParseFromString(row.bytes)) throw std::runtime_error(row.type + " can't be read");
}

void State::clearState() { messages_.clear(); }

}  // namespace server
