/*
 * Drives one socket in small steps: a timer repeats the attempts to connect, and the owner calls
 * sendStep and receiveStep. The packet going out lies in outgoing_, and sent_ counts how much of
 * it the socket has taken. Where a connection ends in failure or by the server, close comes before
 * the callback, which therefore finds isConnected false.
 */
#include "net/SocketTCP.h"

#include <algorithm>

#include "net/Timeouts.h"

namespace game {

namespace {

constexpr size_t PIECE = 10240;

}  // namespace

void SocketTCP::connect(const std::string& host, int port) {
    host_ = host;
    port_ = port;
    const auto addresses = engine::tcp::resolve(host);
    const bool ipv6 = std::any_of(addresses.begin(), addresses.end(),
                                  [](const engine::tcp::Address& a) { return a.ipv6; });
    socket_ = std::make_unique<engine::tcp::Socket>(ipv6);
    ticks_ = 0;
    timers_.every(CONNECT_TICK, [this] {
        // One attempt is made at once and 80 by ticks; the 81st tick gives up, after 81 * 0.05 =
        // 4.05 seconds.
        if (++ticks_ < TICKS_TO_CONNECT) return tryConnect();
        close();
        if (onFailed) onFailed(LinkError::None);
    });
    tryConnect();
}

void SocketTCP::tryConnect() {
    const auto state = socket_->connect(host_, port_).state;
    if (state != engine::tcp::Connection::Connected &&
        state != engine::tcp::Connection::AlreadyConnected)
        return;
    timers_.stopAll();
    connected_ = true;
    if (onConnected) onConnected();
}

void SocketTCP::close() {
    timers_.stopAll();
    connected_ = false;
    outgoing_.clear();
    sent_ = 0;
    if (socket_) socket_->close();
}

bool SocketTCP::send(std::string bytes) {
    if (sending()) return false;
    outgoing_ = std::move(bytes);
    sent_ = 0;
    return true;
}

void SocketTCP::sendStep() {
    if (!sending()) return;
    // A packet of 25,000 bytes takes at least three steps: 10,240, 10,240 and 4,520.
    const auto piece = std::string_view(outgoing_).substr(sent_, PIECE);
    const auto sent = socket_->send(piece);
    if (sent.bytes > 0) {
        stuckSteps_ = 0;
        sent_ += sent.bytes;
        return;
    }
    const bool closed = sent.state == engine::tcp::Flow::Closed;
    // Ten fruitless steps in a row are borne, and the eleventh gives up.
    if (!closed && ++stuckSteps_ <= MOST_STUCK_SENDS) return;
    close();
    if (onFailed) onFailed(closed ? LinkError::PeerClosed : LinkError::SendStuck);
}

std::string SocketTCP::receiveStep() {
    auto received = socket_->receive();
    if (received.state == engine::tcp::Flow::Closed ||
        received.state == engine::tcp::Flow::NotConnected) {
        close();
        if (onClosed) onClosed();
    }
    return std::move(received.data);
}

}  // namespace game
