#pragma once

namespace google::protobuf {
class Message;
}

namespace game {

/// Cuts what a message from the game server can't mean: a level of 2,000,000,000, a name as long as
/// a book. Every message goes through here before anybody reads it, so no record and no screen has
/// to ask. What can't be at all becomes the nearest that can, with a warning.
void cutToRange(google::protobuf::Message& message);

}  // namespace game
