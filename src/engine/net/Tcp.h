#pragma once

#include <future>
#include <string>
#include <string_view>
#include <vector>

/// Plain TCP connections that never hold up a frame: whoever owns one polls it.
namespace engine::tcp {

struct Address {
    std::string text;  // numeric
    bool ipv6 = false;
};

/// The addresses of a host; none when it is unknown, or when no answer came within 2 seconds.
std::vector<Address> resolve(const std::string& host);

enum class Connection { Connected, AlreadyConnected, InProgress, Failed };

/// Closed: by the other side, or the connection broke.
enum class Flow { Ok, WouldBlock, Closed, NotConnected };

class Socket {
public:
    explicit Socket(bool ipv6) : ipv6_(ipv6) {}
    ~Socket() { close(); }
    Socket(const Socket&) = delete;
    Socket& operator=(const Socket&) = delete;

    struct Connect {
        Connection state;
        int error = 0;  // of the system, when failed
    };
    /// To be repeated until it succeeds; after a failure it goes on with the host's next address,
    /// and after the last one it begins anew.
    Connect connect(const std::string& host, int port);

    struct Sent {
        size_t bytes;  // taken of those given
        Flow state;    // Ok when all were taken
    };
    Sent send(std::string_view data);

    struct Received {
        std::string data;  // all that was there
        Flow state;        // Ok when there was any; an end is told once all data was read
    };
    Received receive();

    /// Ends both directions; the socket stays until it is closed. Both may be repeated.
    void shutDown();
    void close();

private:
    Connect begin(const Address& address, int port);
    Connect fail(int error);
    bool findAddress();

    bool ipv6_;
    bool connected_ = false;
    int socket_ = -1;
    std::string host_;  // whose addresses these are
    std::shared_future<std::vector<Address>> addresses_;
    size_t next_ = 0;  // the one to try
};

}  // namespace engine::tcp
