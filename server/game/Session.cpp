/*
 * Ties a client's session to the role it plays and queues the pushes for that client. Session and
 * Role point at each other, and `attach` alone changes both pointers. Changes here register an
 * undo step, and those steps count on being undone last first.
 */
#include "server/game/Session.h"

#include <stdexcept>

#include "net/Protocols.h"
#include "proto/login.pb.h"
#include "server/game/Hooks.h"
#include "server/game/Role.h"

namespace server {

const game::Protocol& Push::protocolOf(std::string_view keyword,
                                       const google::protobuf::Message& message) {
    const game::Protocol* protocol = game::findProtocol(keyword);
    const std::string& type = message.GetDescriptor()->name();
    // A protocol that names no response message accepts any type.
    if (!protocol || (protocol->responseMessage && type != protocol->responseMessage))
        throw std::logic_error("no " + type + " can be pushed as " + std::string(keyword));
    return *protocol;
}

Role& Session::role() const {
    require(role_, "Please choose a hero first.");
    return *role_;
}

void Session::makeWayFor(Role& role) {
    leave();
    // If this session played the role, `leave` has already cleared the pointer, so whoever is
    // found here is another session.
    if (Session* other = role.session_) {
        pb::KickOutNotify notify;
        notify.set_reason("OtherLogin");
        other->tell("kick.out", notify);
        other->leave();
    }
}

void Session::play(Role& role) {
    makeWayFor(role);
    attach(&role);
    world.journal_.onRollBack([this] { attach(nullptr); });
}

void Session::leave() {
    Role* role = role_;
    if (!role) return;
    // The role goes offline before the hooks run, so what they tell it is checked but not queued.
    attach(nullptr);
    world.journal_.onRollBack([this, role] { attach(role); });
    for (const OnLogout* hook : Hooks::all<OnLogout>()) world.attempt([&] { hook->call(*role); });
}

// Any other session must have left the new role before, or it would keep pointing at it.
void Session::attach(Role* role) {
    if (role_) role_->session_ = nullptr;
    role_ = role;
    if (role_) role_->session_ = this;
}

void Session::tell(std::string_view keyword, const google::protobuf::Message& message) {
    pushes.push_back({&Push::protocolOf(keyword, message), message.SerializeAsString()});
    // Removes the last push, which is this one only if later ones have been undone already.
    world.journal_.onRollBack([this] { pushes.pop_back(); });
}

}  // namespace server
