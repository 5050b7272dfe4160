/*
 * Looks a name up among the message types compiled into the program and makes a fresh message from
 * that type's prototype, which the caller then owns.
 */
#include "engine/base/Messages.h"

#include <google/protobuf/message.h>

namespace engine {

using namespace google::protobuf;

std::unique_ptr<Message> newMessage(const std::string& type) {
    const Descriptor* found = DescriptorPool::generated_pool()->FindMessageTypeByName(type);
    if (!found) return nullptr;
    return std::unique_ptr<Message>(
        MessageFactory::generated_factory()->GetPrototype(found)->New());
}

}  // namespace engine
