/*
 * Runs the client against a game server and a centre server in the same process. The server is
 * polled from the client's own frames, so whoever waits for an answer has to let frames pass, as
 * await, settle and frames do. The way in goes from connect through logIn to the choice of a role.
 * Other methods reach past the network: they change the role on the server directly, move the
 * clocks, or tell the server how to treat a keyword.
 */
#include "app/LocalGame.h"

#include <stdexcept>

#include "app/BuildConfig.h"
#include "app/Registry.h"
#include "app/config/Resources.h"
#include "app/config/table/TableFiles.h"
#include "app/events/EventManager.h"
#include "app/events/LoginEvents.h"
#include "app/manager/GameManager.h"
#include "app/manager/SceneManager.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/model/ResourceSync.h"
#include "app/model/RoleData.h"
#include "app/model/UserData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/common/Options.h"
#include "app/services/goods/Purse.h"
#include "app/start/Services.h"
#include "engine/base/Calendar.h"
#include "engine/net/Http.h"
#include "net/Nets.h"
#include "proto/sync.pb.h"
#include "server/centre/CentreServer.h"
#include "server/game/Deeds.h"
#include "server/game/GameServer.h"
#include "server/game/Trade.h"
#include "server/game/roles/RaisedRoles.h"

namespace {

/// There and back, with a frame to spare.
constexpr int TO_THE_SERVER = 4;

void await(const char* what, const std::function<bool()>& there) {
    if (!Sandbox::until(there)) throw std::runtime_error(std::string("the server gave no ") + what);
}

// For an event instead of a condition. The listener is added after the request was made, which is
// in time because the server gets its turn in the frames that this wait runs.
template <class Event>
void await(const char* what, const Event& event) requires(!std::is_invocable_v<Event>) {
    bool heard = false;
    game::ListenerSet listeners(*ixo.evt);
    listeners.add(event, [&] { heard = true; });
    await(what, [&] { return heard; });
}

/// A misspelt keyword would make every "nothing was asked" true.
const game::Protocol& protocolOf(const std::string& keyword) {
    const game::Protocol* protocol = game::findProtocol(keyword);
    if (!protocol) throw std::logic_error("there is no keyword " + keyword);
    return *protocol;
}

}  // namespace

// The members server and centre are references into this, so it has to live as long as they are
// used.
struct LocalGame::Servers {
    server::GameServer game;
    server::CentreServer centre;
};

LocalGame::LocalGame(int width)
    : Sandbox(width),
      servers_(std::make_unique<Servers>()),
      server(servers_->game),
      centre(servers_->centre) {
    server.tables = game::Tables(game::tableFiles(game::resourceFolders()));
    server.clock.setTimezone(TIMEZONE);
    server.clock.set(START);
    server.tutorial = false;  // see Guided
    server.remembers = true;
    centre.setServers({{1, "Willowmere Harbour", server.port()}});
    game::build.centre = centre.address();
    services = std::make_unique<game::Services>();
    engine::http::setLocalServers([this] { centre.accounts.serve(server); });
    polls_.perFrame([this] { server.poll(); }, -1);
}

// The function set in the constructor holds this object's address and must not be called after its
// end.
LocalGame::~LocalGame() { engine::http::setLocalServers({}); }

// ---- the way in --------------------------------------------------------------------------------

void LocalGame::connect(const std::string& account) {
    // Account and address are written straight into the user data, in place of a choice on the
    // login screen.
    game::UserData& user = ixo.user->user;
    user.account = account;
    user.serverip = "127.0.0.1";
    user.serverport = server.port();
    ixo.center->connectGameServer();
    await("connection", [] { return nets.socket.isConnected(); });
}

void LocalGame::logIn(const std::string& account) {
    connect(account);
    ixo.center->login({.username = account, .key = account, .sid = 1, .version = "1.32.0"});
    await("login", [] { return ixo.center->loggedIn(); });
}

void LocalGame::enter(const RoleChange& setUp) {
    logIn();
    ixo.center->requestRoleCreate({.rolename = "Ann", .image = 1});
    await("new role", game::LOGIN_CREATE_SUCCESS);
    // The role exists on the server by now but hasn't been chosen, so the client gets to know it
    // with these changes already made.
    if (setUp) setUp(role());
    chooseRole();
}

void LocalGame::enterAt(int level, const RoleChange& setUp) {
    enter([&](server::Role& role) {
        // The level comes first, so that setUp can change what raise has done. With enterRich the
        // order is raise, enrich, setUp.
        server::raise(role, level);
        if (setUp) setUp(role);
    });
}

void LocalGame::enterRich(const RoleChange& setUp) {
    enterAt(server::ALL_OPEN_LEVEL, [&](server::Role& role) {
        server::enrich(role);
        if (setUp) setUp(role);
    });
}

// The change is made between logout and login, so the client learns of it by entering, not by a
// push. The frames before it give the server time to take in the logout.
void LocalGame::enterAgain(const RoleChange& change) {
    settle();
    ixo.center->logout(false, false);
    frames(TO_THE_SERVER);
    if (change) change(role());
    logIn();
    chooseRole();
    ixo.user->leader.activityShowed = true;
}

void LocalGame::chooseRole() {
    ixo.center->requestRoleSelect(1);
    await("role", game::LOGIN_SELECT_SUCCESS);
    settle();
}

void LocalGame::goToTown() {
    game::preloadMain();
    await("town", [] { return !ixo.game->checkUIExist(game::common::SCENE_LOADING); });
}

// ---- the player --------------------------------------------------------------------------------

game::RoleData& LocalGame::player() { return ixo.user->role; }

server::Role& LocalGame::role() const { return server.role("ann_0001"); }

// A negative count takes: -5 takes 5 away. The trade is made on the server's role and noted in
// sync, which is then handed to the client as if it had come with a reply. What the server refuses
// is thrown with its text.
void LocalGame::give(int64_t id, int64_t count) {
    pb::ResourceSync sync;
    const auto refused = server.attempt([&] {
        server::Trade trade(role(), sync);
        count < 0 ? trade.take(id, -count) : trade.give(id, count);
    });
    if (refused) throw std::runtime_error(refused->text);
    frames(TO_THE_SERVER);  // pushes come before a reply
    game::syncGeneral(sync);
}

void LocalGame::have(int64_t id, int64_t count) {
    // With 30 held, 100 gives 70 more and 10 takes 20 away; at 30 nothing is done.
    if (const int64_t missing = count - game::held(id)) give(id, missing);
}

void LocalGame::does(const server::Deed& deed) {
    server.attempt([&] { server::report(role(), deed); });
    wait(0.2s);
}

// ---- time --------------------------------------------------------------------------------------

void LocalGame::settle() {
    // As release sends the next request before the reply is worked on, this usually waits for the
    // whole queue. A request that has become TOO_LONG no longer counts as busy, so the wait ends
    // there too.
    await("reply", [] { return !nets.socket.busying(); });
}

// Nothing should be under way when time jumps, or the jump would fall between a request and its
// reply.
void LocalGame::skip(TimeSpan time) {
    settle();
    engine::timers::skip(time.count());
    frames(TO_THE_SERVER);
    // The heartbeat lets client and server speak once after the jump. It needs a line, because
    // SocketClient reports trouble for what is sent without one.
    if (ixo.center->loggedIn() && nets.socket.isConnected()) ixo.center->tick.heartBeat();
    settle();
}

// Works on a copy of the server's clock, which itself stays as it is. A time without a date that
// has gone by today means tomorrow: at 20:00, 05:00 lies 15 hours back, and a day added makes 9
// hours ahead. With a date, which is told by its hyphen, a past time throws.
int64_t LocalGame::secondsTo(const std::string& time) const {
    server::Clock then = server.clock;
    then.set(time);
    int64_t ahead = then.now() - server.clock.now();
    if (ahead < 0 && time.find('-') == time.npos) ahead += server::DAY;
    if (ahead < 0) throw std::logic_error(time + " is past");
    return ahead;
}

void LocalGame::skipTo(const std::string& time) {
    // Settling may run frames, so it comes before the distance is measured.
    settle();
    skip(TimeSpan(secondsTo(time)));
}

// Unlike skipTo, this moves the server's clock and the device's but doesn't skip the engine's
// timers, and no heartbeat follows.
void LocalGame::sleepTo(const std::string& time) {
    settle();
    const int64_t seconds = secondsTo(time);
    server.clock.skip(seconds);
    engine::setDeviceTime(engine::deviceTime() + double(seconds));
}

// ---- the server --------------------------------------------------------------------------------

std::vector<std::string> LocalGame::payloads(const std::string& keyword,
                                             const std::string& message) const {
    // This is null for a keyword that is asked without a message, so naming one then throws as
    // well. An empty message leaves the check out.
    const char* const expected = protocolOf(keyword).requestMessage;
    if (!message.empty() && (!expected || message != expected))
        throw std::logic_error(keyword + " isn't asked with " + message);
    std::vector<std::string> found;
    for (const auto& request : server.asked)
        if (request.keyword == keyword) found.push_back(request.payload);
    return found;
}

void LocalGame::refuse(const std::string& keyword, const std::string& text) {
    server.refuse(protocolOf(keyword).keyword, text);
}

void LocalGame::delay(const std::string& keyword, TimeSpan time) {
    server.delay(protocolOf(keyword).keyword, time.count());
}

void LocalGame::neverAnswer(const std::string& keyword) {
    server.drop(protocolOf(keyword).keyword);
}

void LocalGame::mend() { server.mend(); }

void LocalGame::cutLine() {
    server.hangUp();
    // The client notices the end only when it next receives, which takes frames.
    frames(TO_THE_SERVER);
}

void LocalGame::push(const std::string& keyword, const google::protobuf::Message& message) {
    if (server.sessions.empty()) throw std::logic_error("nobody is connected to hear " + keyword);
    // The newest session is the one that hears it.
    server.sessions.back()->tell(protocolOf(keyword).keyword, message);
    frames(TO_THE_SERVER);
}
