#include "server/game/State.h"

#include <stdexcept>

#include "proto/server_world.pb.h"

namespace server {

namespace protobuf = google::protobuf;

State::State(Journal& journal) : journal_(journal) {}

State::~State() = default;

State::Message& State::write(const Message& type) {
    std::unique_ptr<Message>& message = messages_[&type];
    if (!message) message.reset(type.New());
    journal_.note(*message);
    return *message;
}

const State::Message& State::read(const Message& type) const {
    const auto found = messages_.find(&type);
    return found == messages_.end() ? type : *found->second;
}

void State::saveState(saved::World_State& saved) const {
    auto& messages = *saved.mutable_messages();
    messages.insert(unknown_.begin(), unknown_.end());
    for (const auto& [type, message] : messages_)
        if (std::string bytes = message->SerializeAsString(); !bytes.empty())
            messages[type->GetTypeName()] = std::move(bytes);
}

void State::loadState(const saved::World_State& saved) {
    for (const auto& [name, bytes] : saved.messages()) {
        const auto* type = protobuf::DescriptorPool::generated_pool()->FindMessageTypeByName(name);
        if (!type) {
            unknown_[name] = bytes;
            continue;
        }
        Message& message =
            write(*protobuf::MessageFactory::generated_factory()->GetPrototype(type));
        if (!message.ParseFromString(bytes)) throw std::runtime_error(name + " can't be read");
    }
}

void State::clearState() {
    messages_.clear();
    unknown_.clear();
}

}  // namespace server
