#pragma once

#include <arpa/inet.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <utility>

/// A TCP port of this machine, listened to; any free one at port 0.
class Listener {
public:
    explicit Listener(int port = 0) {
        const int on = 1;
        setsockopt(socket_, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
        // Connections take this over: a small message never waits for the last one's receipt.
        setsockopt(socket_, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        address.sin_port = htons(port);
        socklen_t size = sizeof address;
        bind(socket_, reinterpret_cast<sockaddr*>(&address), size);
        listen(socket_, 16);
        getsockname(socket_, reinterpret_cast<sockaddr*>(&address), &size);
        port_ = ntohs(address.sin_port);
    }
    ~Listener() { close(); }
    Listener(const Listener&) = delete;
    Listener& operator=(const Listener&) = delete;

    int port() const { return port_; }
    /// Takes no more connections, and frees the port.
    void close() {
        if (socket_ >= 0) ::close(std::exchange(socket_, -1));
    }

    /// The next connection, or -1 when none came within so many milliseconds.
    int accept(int milliseconds) const {
        pollfd wait{socket_, POLLIN, 0};
        return ::poll(&wait, 1, milliseconds) == 1 ? ::accept(socket_, nullptr, nullptr) : -1;
    }

private:
    int socket_ = socket(AF_INET, SOCK_STREAM, 0);
    int port_ = 0;
};
