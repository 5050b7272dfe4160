#pragma once

#include <map>
#include <memory>
#include <string>

#include "server/game/save/Journal.h"

namespace server {

/// What a role or the world remembers: one message of each type, empty at first, saved between
/// runs, and put back when a request is refused. A feature declares its own types in
/// `proto/server_FEATURE.proto`.
///
///     role.state<saved::Garden>().set_last_harvest(role.now());
///
/// Taking a message for writing makes a copy for the journal, so code that only reads many roles
/// takes them as `const Role&`. A reference is good until the answer or hook returns.
class State {
public:
    template <class Kept>
    Kept& state() {
        return static_cast<Kept&>(write(Kept::default_instance()));
    }
    template <class Kept>
    const Kept& state() const {
        return static_cast<const Kept&>(read(Kept::default_instance()));
    }

    /// The role's user name, empty for the world.
    virtual std::string owner() const = 0;

protected:
    explicit State(Journal& journal);
    virtual ~State();

    /// Passes over types that only a newer server knows: their rows stay in the save. Throws
    /// std::runtime_error when the message can't be read.
    void loadState(const StateRow& row);
    void clearState();

private:
    using Message = google::protobuf::Message;
    Message& write(const Message& type);
    const Message& read(const Message& type) const;

    Journal& journal_;
    std::map<const Message*, std::unique_ptr<Message>> messages_;  ///< by default instance
};

}  // namespace server
