#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/net/Tcp.h"
#include "engine/scene/Timers.h"
#include "net/Events.h"

namespace game {

/// One connection to the game server, used once: it connects within some seconds or fails, sends
/// one packet at a time in pieces, and tells what happens to it.
class SocketTCP {
public:
    std::function<void()> onConnected;
    std::function<void()> onClosed;           ///< by the server
    std::function<void(LinkError)> onFailed;  ///< no connection, or a send given up

    void connect(const std::string& host, int port);
    /// Ends the connection without a word.
    void close();
    bool isConnected() const { return connected_; }

    /// Takes one packet; false while another is still going out.
    bool send(std::string bytes);
    bool sending() const { return sent_ < outgoing_.size(); }
    /// Writes the next piece. Called once a frame while sending.
    void sendStep();
    /// What has arrived since; empty when nothing has.
    std::string receiveStep();

private:
    void tryConnect();

    std::unique_ptr<engine::tcp::Socket> socket_;
    engine::TimerSet timers_;
    std::string host_, outgoing_;
    int port_ = 0, ticks_ = 0, stuckSteps_ = 0;
    size_t sent_ = 0;  ///< bytes of `outgoing_` that are on their way
    bool connected_ = false;
};

}  // namespace game
