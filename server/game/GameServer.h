#pragma once

#include <deque>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "app/config/Tables.h"
#include "server/game/Clock.h"
#include "server/web/Listener.h"

namespace google::protobuf {
class MessageLite;
}

namespace game {
struct Protocol;
}

namespace server {

struct Player;
struct Role;
class GameServer;

/// One connection to the game server, and who plays on it.
class Session {
public:
    Session(GameServer& server, int socket) : server(server), socket_(socket) {}
    ~Session() { ::close(socket_); }
    Session(const Session&) = delete;
    Session& operator=(const Session&) = delete;

    /// Sends something unasked.
    void tell(std::string_view keyword, const google::protobuf::MessageLite& message);

    /// The role that plays; who has none yet is refused.
    Role& role() const;

    GameServer& server;
    std::shared_ptr<Player> player;  ///< null before the login

private:
    friend class GameServer;
    void append(uint32_t command, uint32_t number, std::string_view payload);
    /// Both false once the connection is over.
    bool read();
    bool write();

    int socket_;
    std::string incoming_, outgoing_;
    bool ending_ = false;  ///< after what is still to send
};

/// A game server for one machine, over a real socket on loopback: for play and for tests. It
/// answers by the functions that features give it (see Answers), and does nothing outside `poll`.
class GameServer {
public:
    /// At port 0 any free one. With a key, encrypted requests are read.
    explicit GameServer(int port = 0, std::string payloadKey = {})
        : listener_(port), payloadKey_(std::move(payloadKey)) {}

    int port() const { return listener_.port(); }
    /// Takes connections, reads requests and sends the answers that are due.
    void poll();

    struct Asked {
        std::string keyword;
        std::string payload;
    };
    /// Every request so far, for tests.
    std::vector<Asked> asked;
    std::vector<std::shared_ptr<Session>> sessions;

    // The world, as long as the server runs.
    std::map<std::string, std::shared_ptr<Player>> players;  ///< by account
    game::Tables tables;
    Clock clock;

    // What a test can make go wrong with a keyword's replies, until it is mended.
    void refuse(const std::string& keyword, const std::string& text) {
        troubles_[keyword].text = text;
    }
    void delay(const std::string& keyword, double seconds) { troubles_[keyword].delay = seconds; }
    void drop(const std::string& keyword) { troubles_[keyword].kind = Trouble::Drop; }
    void garble(const std::string& keyword) { troubles_[keyword].kind = Trouble::Garble; }
    /// The connection ends in the middle of the reply.
    void cut(const std::string& keyword) { troubles_[keyword].kind = Trouble::Cut; }
    void mend() { troubles_.clear(); }
    /// Ends all connections.
    void hangUp() { sessions.clear(); }

private:
    friend class Session;
    struct Trouble {
        enum Kind { None, Drop, Garble, Cut } kind = None;
        std::string text;
        double delay = 0;
    };
    struct Due {
        double time;
        std::weak_ptr<Session> session;
        const game::Protocol* protocol;
        uint32_t number;
        std::string payload;
    };
    void handle(const std::shared_ptr<Session>& session);
    void answer(const std::shared_ptr<Session>& session, uint32_t command, uint32_t number,
                std::string_view payload);
    void send(Due& due);

    Listener listener_;
    std::string payloadKey_;
    std::map<std::string, Trouble> troubles_;
    std::deque<Due> due_;
};

}  // namespace server
