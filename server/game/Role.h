#pragma once

#include <string>
#include <string_view>

#include "app/model/heroes/CharacterRecord.h"
#include "proto/role.pb.h"
#include "server/game/World.h"

namespace server {

using game::LEADER;

/// One player's character, real or made up. It lives as long as its world.
class Role : public State {
public:
    /// Just as a login sends it. What the client gets at the login belongs here, whatever else a
    /// feature has to remember into `state<T>()`.
    pb::RoleData& data() { return state<pb::RoleData>(); }
    const pb::RoleData& data() const { return state<pb::RoleData>(); }

    /// Names the role in messages, and in other roles' state: the account and the slot, "ann_0001".
    const std::string& username() const { return data().username(); }
    const std::string& nickname() const { return data().nickname(); }
    /// The leader's level, counting on beyond 100 after a rebirth.
    int level() const;
    bool madeUp() const;
    bool online() const { return session_; }

    /// Pushes a message to the player, if he is online. It arrives before the reply under way.
    void tell(std::string_view keyword, const google::protobuf::Message& message) const;

    const game::Tables& tables() const { return world.tables; }
    int64_t now() const { return world.now(); }

    World& world;

private:
    friend class Session;
    friend class World;
    Role(World& world, Journal& journal) : State(journal), world(world) {}
    std::string owner() const override { return username(); }

    Session* session_ = nullptr;
};

/// The user name of the role in one of an account's slots, 1 to 3.
std::string usernameOf(const std::string& account, int slot);

}  // namespace server
