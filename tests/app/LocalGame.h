#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "app/Sandbox.h"
#include "engine/scene/Timers.h"

namespace google::protobuf {
class Message;
}
namespace game {
class Services;
class RoleData;
}  // namespace game
namespace server {
class CentreServer;
class GameServer;
class Role;
struct Deed;
}  // namespace server

/// The whole client and its servers in one process and on one clock.
class LocalGame : public Sandbox {
    struct Servers;
    std::unique_ptr<Servers> servers_;

public:
    explicit LocalGame(int width = 1136);
    ~LocalGame();

    // ---- the way in, without the login's screens -----------------------------------------------

    using RoleChange = std::function<void(server::Role&)>;
    /// Ann comes into the game with a new role, which `setUp` may change on the server first.
    void enter(const RoleChange& setUp = {});
    /// With the job, the campaign and the functions of that level; from 90 on all are open.
    void enterAt(int level, const RoleChange& setUp = {});
    /// At level 90, with every pet and plenty of everything.
    void enterRich(const RoleChange& setUp = {});
    /// She logs out and in again: the records are what the server has, after `change` if given. The
    /// town doesn't welcome her, unless `activityShowed` of her leader is taken back.
    void enterAgain(const RoleChange& change = {});
    void connect(const std::string& account = "ann");
    void logIn(const std::string& account = "ann");
    /// To the town of the player's campsite. Fights lead back there.
    static void goToTown();

    // ---- the player ----------------------------------------------------------------------------

    /// As the client knows the role. The server doesn't learn of changes here: see `give`.
    static game::RoleData& player();
    /// As the server knows it.
    server::Role& role() const;
    /// Anything that has an id, on both sides. With a negative count it is taken away.
    void give(int64_t id, int64_t count = 1);
    /// Gives or takes until there are exactly so many.
    void have(int64_t id, int64_t count);
    /// What tasks, achievements and activities count.
    void does(const server::Deed& deed);

    // ---- time ----------------------------------------------------------------------------------

    /// Runs frames until no request waits for its reply.
    static void settle();
    /// Moves all clocks on without the frames between: `skip(26h)`. What falls due meanwhile
    /// happens once, and a heartbeat tells the client what the server has counted.
    void skip(TimeSpan time);
    /// The same, to "2026-05-09 20:30" or to the next "20:30".
    void skipTo(const std::string& time);
    /// The machine sleeps up to that time: its steady clock, by which the client counts, stands
    /// still.
    void sleepTo(const std::string& time);

    // ---- what the server was asked -------------------------------------------------------------

    /// All requests of a keyword so far, the oldest first.
    template <class Request>
    std::vector<Request> asked(const std::string& keyword) const {
        std::vector<Request> requests;
        for (const std::string& payload : payloads(keyword, Request::descriptor()->name()))
            requests.emplace_back().ParseFromString(payload);
        return requests;
    }
    /// Throws when there was none.
    template <class Request>
    Request lastAsked(const std::string& keyword) const {
        std::vector<Request> requests = asked<Request>(keyword);
        if (requests.empty()) throw std::runtime_error("nobody asked " + keyword);
        return std::move(requests.back());
    }
    int timesAsked(const std::string& keyword) const { return int(payloads(keyword, "").size()); }

    // ---- a server in trouble, until it is mended -----------------------------------------------

    void refuse(const std::string& keyword, const std::string& text = "Not now.");
    void delay(const std::string& keyword, TimeSpan time);
    /// It does what it is asked, but the reply is lost.
    void neverAnswer(const std::string& keyword);
    void mend();
    /// The connection ends now.
    void cutLine();
    /// The server sends this unasked, and the client takes it in.
    void push(const std::string& keyword, const google::protobuf::Message& message);

    server::GameServer& server;
    server::CentreServer& centre;
    std::unique_ptr<game::Services> services;

private:
    int64_t secondsTo(const std::string& time) const;
    std::vector<std::string> payloads(const std::string& keyword, const std::string& message) const;
    void chooseRole();

    engine::TimerSet polls_;
};
