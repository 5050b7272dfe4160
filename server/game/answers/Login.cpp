/*
 * Leads a connection from a user name to a chosen role. Login ties the session to a player,
 * creating one for a new name; createRole fills a place and selectRole enters it. The player's
 * slot is the shared state: 0 means no role is chosen, and addRole needs it set because it asks
 * the session for its role. Heartbeats may come at any stage.
 */
#include "proto/login.pb.h"
#include "server/game/Answers.h"
#include "server/game/GameServer.h"
#include "server/game/World.h"

namespace server {

namespace {

constexpr int HEART_INTERVAL = 60;

void addSnaps(pb::LoginResp& resp, const Player& player) {
    for (const auto& role : player.roles) {
        pb::RoleSnaps::Slot& slot = *resp.mutable_snaps()->add_snap_list();
        // An empty place still gets its blank entry, so an entry's position tells the client which
        // place it is.
        if (!role) continue;
        slot.set_last_login_time(role->lastLogin);
        pb::Snapshot& snap = *slot.mutable_data();
        snap.set_nickname(role->data.nickname());
        snap.set_image(role->data.leader().id());
        snap.set_level(role->data.leader().level());
        snap.set_star(role->data.leader().star());
        snap.set_power(role->data.zhenxing_list().pve().power());
    }
}

void addRole(pb::LoginResp& resp, Session& session) {
    Role& role = session.role();
    role.lastLogin = session.server.clock.now();
    // Recovery comes before the role is copied into the reply, or the client would see an outdated
    // value.
    recover(*role.data.mutable_php(), session.server.clock.now());
    resp.set_login_times(++role.logins);
    resp.set_create_stamp(role.created);
    *resp.mutable_role_data() = role.data;
    resp.mutable_activity_list();
}

Player& playing(Session& session) {
    if (!session.player) throw Refused{"Please log in first."};
    return *session.player;
}

// Places count from 1 to 3, so callers subtract one for the index: 3 means roles[2]. 0 is refused,
// as it stands for no role.
int slotOf(int64_t rid) {
    if (rid < 1 || rid > 3) throw Refused{"There is no such place for a role."};
    return int(rid);
}

pb::LoginResp login(Session& session, const pb::LoginReq& req) {
    if (req.user_name().empty()) throw Refused{"Who are you?"};
    // The lookup inserts a null entry for an unknown name, which the next line fills. Being a
    // reference, it updates the map itself.
    auto& player = session.server.players[req.user_name()];
    if (!player) player = std::make_shared<Player>(Player{req.user_name(), req.key()});
    session.player = player;
    player->slot = req.reconnect() ? int(req.rid()) : 0;

    pb::LoginResp resp;
    resp.set_req_type("LOGIN");
    resp.set_rid(player->slot);
    resp.set_user_name(player->name);
    resp.set_key(req.key());
    resp.set_version(req.version());
    resp.set_timezone_diff(session.server.clock.timezone());
    resp.set_nowtime(session.server.clock.now());
    resp.set_heart_interval(HEART_INTERVAL);
    // The snaps come before addRole, which overwrites the login time; so they show the previous
    // one.
    addSnaps(resp, *player);
    if (player->slot) addRole(resp, session);
    return resp;
}

pb::LoginResp createRole(Session& session, const pb::CreateRoleReq& req) {
    Player& player = playing(session);
    auto& place = player.roles[size_t(slotOf(req.rid())) - 1];
    if (req.role_name().empty()) throw Refused{"NICKNAME_ERR"};
    // Nicknames must be unique across all players on the server, so every role is compared.
    for (const auto& [name, other] : session.server.players)
        for (const auto& role : other->roles)
            if (role && role->data.nickname() == req.role_name()) throw Refused{"NICKNAME_EXIST"};
    place = newRole(session.server.tables, player.name, req.role_name(), int(req.image()),
                    session.server.clock.now());
    pb::LoginResp resp;
    resp.set_req_type("CREATE_ROLE");
    addSnaps(resp, player);
    // The new role isn't entered yet: the slot is unchanged until selectRole.
    return resp;
}

pb::LoginResp selectRole(Session& session, const pb::SelectRoleReq& req) {
    Player& player = playing(session);
    if (!player.roles[size_t(slotOf(req.rid())) - 1]) throw Refused{"Nobody lives there yet."};
    // The slot must be set before addRole, which finds the role through it.
    player.slot = int(req.rid());
    pb::LoginResp resp;
    resp.set_req_type("SELECT_ROLE");
    resp.set_rid(player.slot);
    resp.set_nowtime(session.server.clock.now());
    addSnaps(resp, player);
    addRole(resp, session);
    return resp;
}

pb::HeartBeatResp heartBeat(Session& session) {
    pb::HeartBeatResp resp;
    resp.mutable_rsync()->set_server_time(session.server.clock.now());
    // Without a chosen role just the server's time is sent.
    if (session.player && session.player->slot) {
        pb::RoleData& role = session.role().data;
        recover(*role.mutable_php(), session.server.clock.now());
        *resp.mutable_rsync()->mutable_wealth() = role.wealth();
        *resp.mutable_rsync()->mutable_php() = role.php();
    }
    return resp;
}

const Answers loginAnswers{
    {"login", login},
    {"create.role", createRole},
    {"select.role", selectRole},
    {"heart.beat", heartBeat},
    {"client.report", [](Session&, const pb::ClientReportReq&) { return pb::ClientReportResp(); }},
};

}  // namespace

}  // namespace server
