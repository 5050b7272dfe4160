/*
 * Keeps the bytes that messages had before a transaction, to undo it or to find what it changed.
 * note comes before the change; then commit lists the changed messages as unsaved, or rollBack
 * restores them. Messages are known by their address, so they must stay in place while listed.
 */
#include "server/game/save/Journal.h"

#include <google/protobuf/message.h>

#include <algorithm>

#include "server/game/State.h"

namespace server {

void Journal::note(const State& owner, Message& message) {
    // Outside a transaction nothing can be undone, so the message is just listed for saving.
    // Inside, the first call alone takes the bytes, as later ones would already see changes.
    if (!open_)
        unsaved_.emplace(&message, &owner);
    else if (const auto [entry, first] = before_.try_emplace(&message, Before{&owner, {}}); first)
        message.SerializeToString(&entry->second.bytes);
}

void Journal::onRollBack(std::function<void()> undo) {
    if (open_) undo_.push_back(std::move(undo));
}

void Journal::commit() {
    for (const auto& [message, before] : before_)
        if (!unsaved_.contains(message) && message->SerializeAsString() != before.bytes)
            unsaved_.emplace(message, before.owner);
    close();
}

void Journal::rollBack() {
    // Messages first: an undo step may destroy the role that owns some of them.
    for (const auto& [message, before] : before_) message->ParseFromString(before.bytes);
    // Backwards, so that each step finds things as its own change left them.
    for (auto undo = undo_.rbegin(); undo != undo_.rend(); ++undo) (*undo)();
    close();
}

bool Journal::hasChanges() const {
    return std::ranges::any_of(before_, [](const auto& entry) {
        return entry.first->SerializeAsString() != entry.second.bytes;
    });
}

std::vector<StateRow> Journal::unsaved() const {
    std::vector<StateRow> rows;
    const auto add = [&](const State& owner, const Message& message, std::string bytes) {
        rows.push_back({owner.owner(), message.GetTypeName(), std::move(bytes)});
    };
    for (const auto& [message, owner] : unsaved_)
        add(*owner, *message, message->SerializeAsString());
    for (const auto& [message, before] : before_)
        if (std::string bytes = message->SerializeAsString();
            !unsaved_.contains(message) && bytes != before.bytes)
            add(*before.owner, *message, std::move(bytes));
    return rows;
}

void Journal::markSaved() {
    // open_ stays as it is: a transaction under way goes on with an empty undo log.
    unsaved_.clear();
    before_.clear();
    undo_.clear();
}

void Journal::close() {
    open_ = false;
    before_.clear();
    undo_.clear();
}

}  // namespace server
