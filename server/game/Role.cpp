/*
 * Answers questions about a role from its state and hands pushes to the session that plays it, if
 * there is one.
 */
#include "server/game/Role.h"

#include "proto/server_world.pb.h"
#include "server/game/Session.h"
#include "server/game/heroes/Heroes.h"

namespace server {

int Role::level() const { return totalLevel(data().leader()); }

bool Role::madeUp() const { return state<saved::RoleFacts>().made_up(); }

void Role::tell(std::string_view keyword, const google::protobuf::Message& message) const {
    if (session_)
        session_->tell(keyword, message);
    else
        Push::protocolOf(keyword, message);  // so that a wrong push never waits for its player
}

// The slot must be a single digit to keep the four places: slot 2 of "ann" is "ann_0002".
std::string usernameOf(const std::string& account, int slot) {
    return account + "_000" + std::to_string(slot);
}

}  // namespace server
