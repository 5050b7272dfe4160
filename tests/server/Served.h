/*
 * Gives the server's tests a World driven by direct calls, whose time moves when a test says so.
 * Setting up takes control of the real clock, seeds the random numbers, sets tables and time, and
 * brings Ann in by login, create.role and select.role. Tests derive from Served, send requests
 * through session, move on with pass() and read the pushes gathered in the session.
 */
#pragma once

#include <gmock/gmock.h>

#include "app/config/Resources.h"
#include "app/config/table/TableFiles.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "net/Protocols.h"
#include "proto/login.pb.h"
#include "server/game/Answers.h"
#include "server/game/Role.h"

namespace server {

inline const game::Tables& shippedTables() {
    // Filled at the first call and kept for the whole run, so the files are read once however many
    // tests build a world.
    static const game::Tables tables(game::tableFiles(game::resourceFolders()));
    return tables;
}

/// A world without sockets on a Monday noon, in which Ann has just begun to play. Its luck is the
/// same each time.
class Served : public testing::Test {
protected:
    Served() : ann(begin()) {}
    // Control of the clock is global and would otherwise outlast the test.
    ~Served() override { engine::controlRealClock(false); }

    static pb::LoginResp logIn(Session& session, const std::string& account) {
        pb::LoginReq req;
        req.set_user_name(account);
        return ask<pb::LoginResp>(session, "login", req);
    }
    static pb::LoginResp create(Session& session, const std::string& nickname, int slot = 1) {
        pb::CreateRoleReq req;
        req.set_role_name(nickname);
        req.set_rid(slot);
        return ask<pb::LoginResp>(session, "create.role", req);
    }
    static pb::LoginResp select(Session& session, int slot = 1) {
        pb::SelectRoleReq req;
        req.set_rid(slot);
        return ask<pb::LoginResp>(session, "select.role", req);
    }
    // The order matters: the account logs in, makes a role in slot 1 and selects that same slot,
    // and only then is role() asked for.
    Role& enter(Session& visit, const std::string& account, const std::string& nickname) {
        logIn(visit, account);
        create(visit, nickname);
        select(visit);
        return visit.role();
    }

    // Hooks and timers run in the tick, so moving the real clock alone would set off nothing.
    void pass(int64_t seconds) {
        engine::advanceRealClock(double(seconds));
        world.tick();
    }

    static std::vector<std::string> pushed(const Session& session) {
        std::vector<std::string> keywords;
        for (const Push& push : session.pushes) keywords.push_back(push.protocol->keyword);
        return keywords;
    }
    /// The last one that Ann got under a keyword.
    template <class Message>
    Message push(std::string_view keyword) const {
        // Stays empty when nothing matches. Parsing clears the message first, so a later push
        // replaces an earlier one entirely.
        Message message;
        for (const Push& push : session.pushes)
            if (push.protocol->keyword == keyword) message.ParseFromString(push.payload);
        return message;
    }

    World world;
    Session session{world};
    // Declared after world and session because begin(), which initializes it, uses both.
    Role& ann;

private:
    Role& begin() {
        engine::controlRealClock(true);
        engine::seedRandom(1);
        world.tables = shippedTables();
        world.clock.set("2024-05-06 12:00 +08:00");
        world.tick();
        return enter(session, "ann", "Ann");
    }
};

}  // namespace server
