/*
 * Puts Ann into the game with as many friends as a test wants, then brings Bob online on the same
 * server. The base decides whether this serves a test or a shot. Everything that Bob does needs
 * meet() first, as his session doesn't exist before it.
 */
#pragma once

#include <optional>

#include "app/Play.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/model/RoleData.h"
#include "app/module/social/friend/Options.h"
#include "proto/login.pb.h"
#include "proto/social.pb.h"
#include "server/game/GameServer.h"
#include "server/game/roles/RaisedRoles.h"
#include "tests/app/OtherPlayers.h"

namespace game {

/// Ann at the client, and Bob online on the same server.
template <class Base>
class WithBob : public Base {
protected:
    static constexpr const char* BOB = "bob_0001";

    /// With so many made-up friends, of whom the newest `gifts` have sent her one.
    void meet(int friends = 0, int gifts = 0, int level = 50) {
        this->enterAt(level, [=](server::Role& ann) {
            for (int i = 0; i < friends; ++i) {
                server::Role& other = ann.world.addPlayer("Pal " + std::to_string(i + 1), 20 + i);
                befriend(ann, other);
                // With 6 friends and 2 gifts, i = 4 and 5 are marked, the last ones made. More
                // gifts than friends marks them all.
                ann.state<saved::Friends>().mutable_friends(i)->set_pick(i >= friends - gifts);
            }
        });
        ixo.center->onLogin([] {});
        this->settle();
        // Bob joins after Ann has settled, so he isn't around while her friends are made.
        bob.emplace(this->server);
        bob->play(this->server.addRole(BOB, "Bob", this->role().data().leader().id()));
        server::raise(bob->role(), 50);
    }

    template <class Response, class Request>
    Response bobAsks(const char* keyword, const Request& req) {
        return server::askAs<Response>(*bob, keyword, req);
    }
    void bobApplies() {
        pb::FriendApplyReq req;
        req.add_users(this->player().username);
        bobAsks<pb::FriendApplyResp>("apply.friend", req);
    }

    // Goes before the members of the base are destroyed, among them the server it plays on.
    std::optional<server::Session> bob;
};

}  // namespace game
