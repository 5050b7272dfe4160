#pragma once

namespace google::protobuf {
class Message;
}

namespace game {

/// Cuts what would hang the client or eat its memory, such as a level of 2,000,000,000 or a name as
/// long as a book, with a warning. Every message from the game server goes through here before
/// anybody reads it. Whatever else may look odd means something to somebody and stays as sent.
void cutToRange(google::protobuf::Message& message);

}  // namespace game
