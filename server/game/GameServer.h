#pragma once

#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "server/game/Answers.h"
#include "server/game/Session.h"
#include "server/game/World.h"
#include "server/web/Listener.h"

namespace server {

/// A session over a socket.
class Connection : public Session {
public:
    Connection(World& world, int socket) : Session(world), socket_(socket) {}
    ~Connection() { ::close(socket_); }

private:
    friend class GameServer;
    void append(uint32_t command, uint32_t number, std::string_view payload);
    void appendPushes();
    /// Both false once the connection is over.
    bool read();
    bool write();

    int socket_;
    std::string incoming_, outgoing_;
    bool ending_ = false;  ///< after what is still to send
    std::string login_;    ///< the reply to its login, until another request is carried out
};

/// A world behind a real socket on loopback: for play and for tests. It answers by the functions
/// that features give it (see Answers), and does nothing outside `poll`.
///
/// A client that misses a reply sends the same packet again. A request that has changed something
/// is not carried out a second time: it gets the reply that it had before.
class GameServer : public World {
public:
    /// At port 0 any free one. With a key, encrypted requests are read.
    explicit GameServer(int port = 0, std::string payloadKey = {})
        : listener_(port), payloadKey_(std::move(payloadKey)) {}

    int port() const { return listener_.port(); }
    /// Takes connections, lets the world tick, reads requests and sends what is due.
    void poll();

    struct Asked {
        std::string keyword;
        std::string payload;
    };
    /// Every request since a test has set `remembers`.
    std::vector<Asked> asked;
    bool remembers = false;
    std::vector<std::shared_ptr<Connection>> sessions;

    /// A test's own answers, in place of the features'.
    void answerWith(const std::vector<Answer>& answers);

    // What a test can make go wrong with a keyword's replies, until it is mended. Only a refused
    // request has no effect on the server.
    void refuse(const std::string& keyword, const std::string& text) {
        troubles_[keyword].text = text;
    }
    void delay(const std::string& keyword, double seconds) { troubles_[keyword].delay = seconds; }
    void drop(const std::string& keyword) { troubles_[keyword].kind = Trouble::Drop; }
    void garble(const std::string& keyword) { troubles_[keyword].kind = Trouble::Garble; }
    /// The connection ends in the middle of the reply.
    void cut(const std::string& keyword) { troubles_[keyword].kind = Trouble::Cut; }
    void mend() { troubles_.clear(); }
    /// While there is one, it may change every reply before it leaves.
    std::function<void(const game::Protocol&, std::string& payload)> tamper;
    /// Ends all connections.
    void hangUp() { sessions.clear(); }
    /// The same, and takes no more.
    void close() {
        listener_.close();
        hangUp();
    }

private:
    struct Trouble {
        enum Kind { None, Drop, Garble, Cut } kind = None;
        std::string text;
        double delay = 0;
    };
    struct Due {
        double time;
        std::weak_ptr<Connection> session;
        const game::Protocol* protocol;
        uint32_t number;
        std::string payload;
        bool repeated = false;
    };
    /// Answers what has arrived, as far as the client's share goes; false when that was too little.
    bool handle(const std::shared_ptr<Connection>& session);
    void answer(const std::shared_ptr<Connection>& session, uint32_t command, uint32_t number,
                std::string_view payload);
    /// Fills in the payload of a reply.
    void answerOnce(Connection& session, const Answer& make, const std::string& request, Due& due);
    const Answer* findAnswer(const std::string& keyword) const;
    void send(Due& due);

    Listener listener_;
    std::string payloadKey_;
    std::map<std::string, Answer> standIns_;
    std::map<std::string, Trouble> troubles_;
    std::deque<Due> due_;
};

}  // namespace server
