#pragma once

#include <functional>
#include <string>
#include <unordered_map>
#include <vector>

namespace google::protobuf {
class Message;
}

namespace server {

class State;

/// One message of a role or of the world, as it is saved.
struct StateRow {
    std::string owner;  ///< the role's user name, empty for the world
    std::string type;
    std::string bytes;
};

/// The undo log of the transaction under way, and the list of what is still to be saved. Each
/// message that the transaction takes for writing is serialised then, and again to find out whether
/// it has changed; the rest of the world costs nothing.
class Journal {
public:
    using Message = google::protobuf::Message;

    bool isOpen() const { return open_; }
    void open() { open_ = true; }
    void commit();
    void rollBack();

    /// To be called before a message is changed.
    void note(const State& owner, Message& message);
    /// For changes to anything but messages.
    void onRollBack(std::function<void()> undo);

    /// Whether the transaction has changed a message so far.
    bool hasChanges() const;
    /// What has changed since the last save, the transaction's own changes included.
    std::vector<StateRow> unsaved() const;
    bool allSaved() const { return unsaved_.empty(); }
    /// All this is on the disk now, so the transaction can't be undone any more.
    void markSaved();

private:
    void close();

    struct Before {
        const State* owner;
        std::string bytes;
    };
    bool open_ = false;
    std::unordered_map<Message*, Before> before_;
    std::unordered_map<const Message*, const State*> unsaved_;  ///< of earlier transactions
    std::vector<std::function<void()>> undo_;
};

}  // namespace server
