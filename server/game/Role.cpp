#include "server/game/Role.h"

#include "proto/server_world.pb.h"
#include "server/game/Session.h"
#include "server/game/heroes/Heroes.h"

namespace server {

int Role::level() const { return totalLevel(data().leader()); }

bool Role::madeUp() const { return state<saved::RoleFacts>().made_up(); }

void Role::tell(std::string_view keyword, const google::protobuf::Message& message) const {
    // Checked for absent players too, so that a wrong push fails in any test that comes by.
    Push push = Push::of(keyword, message);
    if (session_) session_->queue(std::move(push));
}

std::string usernameOf(const std::string& account, int slot) {
    return account + "_000" + std::to_string(slot);
}

}  // namespace server
