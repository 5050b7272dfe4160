#pragma once

#include <cstdint>

namespace google::protobuf {
template <class Message>
class RepeatedPtrField;
template <class Value>
class RepeatedField;
}  // namespace google::protobuf

/// Lists as messages hold them.
namespace game {

template <class Message>
using Messages = google::protobuf::RepeatedPtrField<Message>;
using Numbers = google::protobuf::RepeatedField<int64_t>;

}  // namespace game
