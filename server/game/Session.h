#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace google::protobuf {
class Message;
}

namespace game {
struct Protocol;
}

namespace server {

class Role;
class World;

/// A message that the server sends unasked.
struct Push {
    /// Throws std::logic_error when the protocol table has no such message under the keyword.
    static const game::Protocol& protocolOf(std::string_view keyword,
                                            const google::protobuf::Message& message);

    const game::Protocol* protocol;
    std::string payload;
};

/// One client's visit: who has logged in, which role plays, and what waits to be pushed.
class Session {
public:
    explicit Session(World& world) : world(world) {}
    ~Session() { leave(); }
    Session(const Session&) = delete;
    Session& operator=(const Session&) = delete;

    /// The role that plays; who has none yet is refused.
    Role& role() const;
    bool playing() const { return role_; }
    /// Leaves the present role, and kicks out any other session that plays this one.
    void makeWayFor(Role& role);
    /// Makes way for a role and puts it online.
    void play(Role& role);
    void leave();

    void tell(std::string_view keyword, const google::protobuf::Message& message);

    World& world;
    std::string account;       ///< empty before the login
    std::vector<Push> pushes;  ///< not sent yet

private:
    void attach(Role* role);

    Role* role_ = nullptr;
};

}  // namespace server
