/*
 * Remembers how messages looked before a transaction, and how to undo its other changes, so that
 * the whole can be kept or reversed.
 */
#include "server/game/Journal.h"

#include <google/protobuf/message.h>

#include <algorithm>

namespace server {

// Only the first note of a message stores its bytes; a later one would capture changes already
// made.
void Journal::note(google::protobuf::Message& message) {
    if (!open_)
        unsaved = true;
    else if (const auto [entry, first] = before_.try_emplace(&message); first)
        message.SerializeToString(&entry->second);
}

void Journal::onRollBack(std::function<void()> undo) {
    if (open_) undo_.push_back(std::move(undo));
}

void Journal::commit() {
    // A message taken for writing but left as it was has equal bytes, and calls for no save.
    unsaved = unsaved || std::ranges::any_of(before_, [](const auto& entry) {
                  return entry.first->SerializeAsString() != entry.second;
              });
    close();
}

void Journal::rollBack() {
    // Messages first: an undo step may destroy the role that owns some of them.
    for (const auto& [message, bytes] : before_) message->ParseFromString(bytes);
    // Last step first, because a later change may rest on an earlier one.
    for (auto undo = undo_.rbegin(); undo != undo_.rend(); ++undo) (*undo)();
    close();
}

void Journal::close() {
    open_ = false;
    before_.clear();
    undo_.clear();
}

}  // namespace server
