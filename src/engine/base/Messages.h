#pragma once

#include <memory>
#include <string>

namespace google::protobuf {
class Message;
}

namespace engine {

/// An empty message of the type with this full name ("pb.Result"), for code that learns only at
/// run time what it reads; null when the program has no such type.
std::unique_ptr<google::protobuf::Message> newMessage(const std::string& type);

}  // namespace engine
