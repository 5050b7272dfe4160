/*
 * Answers a client's requests around signing in: opening an account, making, listing and choosing
 * its roles, and the heartbeat. login ties the session to an account, and the usernames of roles
 * are built from that account, so it has to come before the other role requests. A role comes into
 * play through enter, called by selectRole or by a login that reconnects. Both enter and the hook
 * for a new day call countDay, which saves the day it counted last so that the two don't count one
 * day twice.
 */
#include <algorithm>

#include "app/config/heroes/LeaderIds.h"
#include "proto/login.pb.h"
#include "proto/server_world.pb.h"
#include "server/game/Answers.h"
#include "server/game/Deeds.h"
#include "server/game/Hooks.h"
#include "server/game/heroes/Heroes.h"
#include "server/game/roles/Snapshots.h"
#include "server/game/roles/Stamina.h"

namespace server {

namespace {

// The number of places has to stay below 10, because setUpNewRole reads a role's place from the
// last character of its username.
constexpr int SLOTS = 3, HEART_INTERVAL = 60;

std::string usernameIn(const Session& session, int64_t slot) {
    require(!session.account.empty(), "Please sign in first.");
    require(slot >= 1 && slot <= SLOTS, "There is no such place for a role.");
    return usernameOf(session.account, int(slot));
}

pb::RoleSnaps slotsOf(const Session& session) {
    pb::RoleSnaps snaps;
    // An empty place still gets its slot, without data, so that the position in the list tells the
    // place.
    for (int number = 1; number <= SLOTS; ++number) {
        pb::RoleSnaps::Slot& slot = *snaps.add_snap_list();
        const Role* role = session.world.findRole(usernameIn(session, number));
        if (!role) continue;
        slot.set_last_login_time(role->data().ext_info().last_login_stamp());
        *slot.mutable_data() = snapshotOf(*role);
    }
    return snaps;
}

/// Counts today as a day of play, once.
void countDay(Role& role) {
    saved::RoleFacts& facts = role.state<saved::RoleFacts>();
    const int64_t today = role.world.clock.dayId();
    // Tomorrow was counted by a clock that has been set back over midnight.
    if (facts.last_login_day() == today || facts.last_login_day() == today + 1) return;
    pb::ExtInfo& info = *role.data().mutable_ext_info();
    info.set_login_days(info.login_days() + 1);
    // A streak goes on only from the day before: after day 10 with a streak of 4, a login on day
    // 11 makes it 5, and one on day 13 makes it 1. The total grows either way.
    info.set_cont_login_days(facts.last_login_day() == today - 1 ? info.cont_login_days() + 1 : 1);
    facts.set_last_login_day(today);
    report(role, {.kind = Deed::LOGIN_DAY, .value = info.login_days()});
}

void enter(Session& session, Role& role, pb::LoginResp& resp) {
    session.makeWayFor(role);
    pb::ExtInfo& info = *role.data().mutable_ext_info();
    info.set_login_times(info.login_times() + 1);
    info.set_last_login_stamp(role.now());
    recoverStamina(role);
    for (const OnLogin* hook : Hooks::all<OnLogin>()) hook->call(role, resp);
    countDay(role);

    // Copied only now, so that the reply holds what the hooks and countDay have changed. What
    // hooks put into the reply's own role data is merged over the copy; plain assignment would
    // lose it. Merging appends repeated fields and doesn't replace them.
    pb::RoleData data = role.data();
    data.MergeFrom(resp.role_data());
    *resp.mutable_role_data() = std::move(data);
    resp.set_rid(role.data().rid());
    resp.set_user_name(role.username());
    resp.set_login_times(info.login_times());
    resp.set_create_stamp(info.create_stamp());
    session.play(role);
}

pb::LoginResp login(Session& session, const pb::LoginReq& req) {
    require(!req.user_name().empty(), "Who are you?");
    // Made-up players get their usernames from usernameOf too, in the first place of an account.
    // An account that would own one is refused here, before the session leaves its present role.
    const Role* first = session.world.findRole(usernameOf(req.user_name(), 1));
    require(!first || !first->madeUp(), "BLOCKED");
    session.leave();
    session.account = req.user_name();

    pb::LoginResp resp;
    resp.set_req_type("LOGIN");
    // These hold for a login without a role; enter replaces them with the role's own number and
    // username when the client reconnects.
    resp.set_rid(0);
    resp.set_user_name(session.account);
    resp.set_key(req.key());
    resp.set_version(req.version());
    resp.set_timezone_diff(session.world.clock.timezone());
    resp.set_nowtime(session.world.now());
    resp.set_heart_interval(HEART_INTERVAL);
    // A role that a new world doesn't know makes it a first login.
    if (req.reconnect() && req.rid())
        if (Role* role = session.world.findRole(usernameIn(session, req.rid())))
            enter(session, *role, resp);
    *resp.mutable_snaps() = slotsOf(session);
    return resp;
}

pb::LoginResp createRole(Session& session, const pb::CreateRoleReq& req) {
    const std::string username = usernameIn(session, req.rid());
    require(!req.role_name().empty(), "NICKNAME_ERR");
    require(!session.world.findNickname(req.role_name()), "NICKNAME_EXIST");
    // An image other than the man's novice picture gives a woman.
    const game::Sex sex =
        req.image() == noviceImage(game::Sex::MAN) ? game::Sex::MAN : game::Sex::WOMAN;
    // The new role isn't entered: the reply only lists the places, and the client has to select
    // the role to play it.
    session.world.addRole(username, req.role_name(), leaderId(game::Job::GENERAL, sex));
    pb::LoginResp resp;
    resp.set_req_type("CREATE_ROLE");
    *resp.mutable_snaps() = slotsOf(session);
    return resp;
}

pb::LoginResp selectRole(Session& session, const pb::SelectRoleReq& req) {
    Role* role = session.world.findRole(usernameIn(session, req.rid()));
    require(role, "Nobody lives there yet.");
    pb::LoginResp resp;
    resp.set_req_type("SELECT_ROLE");
    resp.set_nowtime(role->now());
    enter(session, *role, resp);
    *resp.mutable_snaps() = slotsOf(session);
    return resp;
}

pb::RoleSnapsResp listRoles(Session& session, const pb::RoleSnapsReq&) {
    pb::RoleSnapsResp resp;
    *resp.mutable_snaps() = slotsOf(session);
    return resp;
}

pb::HeartBeatResp heartBeat(Session& session) {
    pb::HeartBeatResp resp;
    pb::HeartBeatSync& sync = *resp.mutable_rsync();
    sync.set_server_time(session.world.now());
    // Without a role in play the client learns only the time.
    if (!session.playing()) return resp;
    Role& role = session.role();
    // Comes before the copies below, so that they show what it has changed.
    recoverStamina(role);
    *sync.mutable_wealth() = role.data().wealth();
    *sync.mutable_vip_info() = role.data().vip_info();
    *sync.mutable_php() = role.data().php();
    if (role.data().has_spshop()) sync.set_spshop(role.data().spshop().stop_time());
    return resp;
}

const Answers loginAnswers{
    {"login", login},
    {"create.role", createRole},
    {"select.role", selectRole},
    {"get.snaps", listRoles},
    {"heart.beat", heartBeat},
    {"client.report", [](Session&, const pb::ClientReportReq&) { return pb::ClientReportResp(); }},
};

const Hooks loginHooks{
    OnNewDay{[](Role& role) {
        // Somebody who plays past midnight doesn't log in again, so his new day is counted here.
        // The others are counted when they enter.
        if (role.online()) countDay(role);
    }},
};

}  // namespace

}  // namespace server
