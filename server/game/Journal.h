#pragma once

#include <functional>
#include <string>
#include <unordered_map>
#include <vector>

namespace google::protobuf {
class Message;
}

namespace server {

/// The undo log of the transaction under way. It costs one serialisation of each message that the
/// transaction takes for writing, and nothing for the rest of the world.
class Journal {
public:
    bool isOpen() const { return open_; }
    void open() { open_ = true; }
    void commit();
    void rollBack();

    /// To be called before a message is changed.
    void note(google::protobuf::Message& message);
    /// For changes to anything but messages.
    void onRollBack(std::function<void()> undo);

    /// Whether a message has changed since somebody cleared this.
    bool unsaved = false;

private:
    void close();

    bool open_ = false;
    std::unordered_map<google::protobuf::Message*, std::string> before_;
    std::vector<std::function<void()>> undo_;
};

}  // namespace server
