#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "net/Packet.h"
#include "net/Protocols.h"
#include "net/SocketTCP.h"

namespace game {

/// The client's one line to the game server, with its queue: one request at a time waits for its
/// reply, the others behind it. The queue survives a lost connection; whoever reconnects logs in
/// first, and then it goes on where it stood.
class SocketClient {
public:
    /// Called with the reply's payload, possibly long after the request.
    using Reply = std::function<void(const Protocol&, std::string_view payload)>;

    /// What the server sends unasked, and replies that nobody took, go to `unasked`.
    explicit SocketClient(Reply unasked) : unasked_(std::move(unasked)) {}

    void connect(const std::string& host, int port);
    void close();
    /// Forgets the connection and all that waits: the game ends.
    void end();
    bool isConnected() const { return line_ && line_->isConnected(); }

    /// Queues a request. The login goes before all others; of logins and heartbeats only one waits.
    void send(const Protocol& protocol, std::string_view payload, Reply reply);
    /// A request waits for its reply.
    bool busying() const { return waiting_ == Waiting::YES; }
    /// A request of this keyword is in the queue: neither answered nor given up.
    bool waits(std::string_view keyword) const;

    /// Sends the head of the queue if nothing is under way.
    void checkQueue();
    void clearQueue();
    /// Gives up the head, then goes on with the next. A reply that still comes is heard.
    void skipQueue(bool next = true);
    /// Sends the head again, the same bytes.
    void redoQueue();

    /// Why the connection failed last, for the alert that tells the player.
    LinkError takeError() { return std::exchange(error_, LinkError::None); }

    /// Stands in every packet from now on.
    void setUserName(std::string name) { userName_ = std::move(name); }

private:
    struct Command {
        uint32_t number;
        const Protocol* protocol;
        std::string bytes;
        Reply reply;
        bool counts() const;  ///< for the lock and the alert; heartbeats and reports don't
    };

    /// For the reply to the head of the queue.
    enum class Waiting { NO, YES, TOO_LONG };

    void prepareLine();
    void receive();
    void received(const packet::Header& header, std::string_view payload);
    /// Takes the request of this number out of the queue, and goes on with the next.
    std::optional<Command> release(uint32_t number);
    void lateReply();
    void updateLock();
    bool anyCounts() const;

    Reply unasked_;
    std::unique_ptr<SocketTCP> line_;
    std::unique_ptr<SocketTCP> former_;  ///< may still be in the middle of telling its end
    packet::Parser parser_;
    std::deque<Command> queue_;
    std::vector<Command> givenUp_;  ///< no longer in the queue, but their replies may still come
    engine::TimerSet timers_;
    engine::TimerId replyTimer_, sendPoll_, receivePoll_;
    std::string userName_;
    LinkError error_ = LinkError::None;
    uint32_t awaited_ = 0;
    Waiting waiting_ = Waiting::NO;
    bool locked_ = false;
};

}  // namespace game
