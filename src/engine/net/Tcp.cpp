/*
 * A TCP client socket to be asked again and again instead of waited for. The caller repeats
 * connect until it answers connected or failed; then send and receive handle what the system can
 * take or give at once. Names are looked up in a thread apart, whose answer connect checks through
 * a shared future. Each failure moves next_ to the host's next address of the wanted family, so
 * repeated calls try them in turn.
 */
#include "engine/net/Tcp.h"

#include <fcntl.h>
#include <netdb.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cerrno>
#include <chrono>
#include <memory>
#include <thread>

using namespace std::chrono_literals;

namespace engine::tcp {

namespace {

using Addresses = std::vector<Address>;

struct FreeAddresses {
    void operator()(addrinfo* list) const { freeaddrinfo(list); }
};
using AddressList = std::unique_ptr<addrinfo, FreeAddresses>;

AddressList ask(const std::string& host, const char* port, int flags) {
    addrinfo hints{}, *list = nullptr;
    // Without a socket type the system would list each address once per type.
    hints.ai_socktype = SOCK_STREAM;
    hints.ai_flags = flags;
    // The result isn't needed: on failure the list stays null, which callers take as no address.
    getaddrinfo(host.c_str(), port, &hints, &list);
    return AddressList(list);
}

Addresses textsOf(const AddressList& list) {
    Addresses addresses;
    for (const addrinfo* one = list.get(); one; one = one->ai_next) {
        char text[NI_MAXHOST];
        if (getnameinfo(one->ai_addr, one->ai_addrlen, text, sizeof text, nullptr, 0,
                        NI_NUMERICHOST) == 0)
            addresses.push_back({text, one->ai_family == AF_INET6});
    }
    return addresses;
}

/// Asks in a thread of its own, since the system may take long to answer.
std::shared_future<Addresses> lookUp(const std::string& host) {
    std::promise<Addresses> promise;
    std::shared_future<Addresses> answer = promise.get_future();
    // A numeric address needs no question to the network, so its answer is ready at once and no
    // thread is started.
    if (const AddressList numeric = ask(host, nullptr, AI_NUMERICHOST)) {
        promise.set_value(textsOf(numeric));
    } else {
        // The thread owns its copy of the host and the promise, so it can finish even when nobody
        // waits for the answer any more.
        std::thread([host, promise = std::move(promise)]() mutable {
            promise.set_value(textsOf(ask(host, nullptr, AI_ADDRCONFIG)));
        }).detach();
    }
    return answer;
}

// An interrupted call counts too: nothing is wrong with the connection, and the caller may try
// again.
bool wouldBlock(int error) { return error == EAGAIN || error == EWOULDBLOCK || error == EINTR; }

}  // namespace

std::vector<Address> resolve(const std::string& host) {
    const auto answer = lookUp(host);
    // Gives up after two seconds with an empty list. The look-up goes on by itself, since letting
    // go of this future doesn't wait for it.
    return answer.wait_for(2s) == std::future_status::ready ? answer.get() : Addresses();
}

Socket::Connect Socket::connect(const std::string& host, int port) {
    if (connected_) return {Connection::AlreadyConnected};
    if (socket_ >= 0) {
        pollfd wait{socket_, POLLOUT, 0};
        // Asks without waiting. The socket becomes writable when the attempt is over, whether it
        // succeeded or not, so SO_ERROR has to tell which.
        if (poll(&wait, 1, 0) == 0) return {Connection::InProgress};
        int error = 0;
        socklen_t size = sizeof error;
        getsockopt(socket_, SOL_SOCKET, SO_ERROR, &error, &size);
        if (error) return fail(error);
        connected_ = true;
        return {Connection::Connected};
    }
    // For the same host the list and the place in it are kept, so the call after a failure goes on
    // with the next address.
    if (!addresses_.valid() || host != host_) {
        addresses_ = lookUp(host);
        host_ = host;
        next_ = 0;
    }
    if (addresses_.wait_for(0s) != std::future_status::ready) return {Connection::InProgress};
    return findAddress() ? begin(addresses_.get()[next_], port) : fail(EHOSTUNREACH);
}

// Leaves next_ at the first address of the wanted family from its place on, or at the end of the
// list.
bool Socket::findAddress() {
    const Addresses& addresses = addresses_.get();
    while (next_ < addresses.size() && addresses[next_].ipv6 != ipv6_) ++next_;
    return next_ < addresses.size();
}

Socket::Connect Socket::begin(const Address& address, int port) {
    const AddressList target =
        ask(address.text, std::to_string(port).c_str(), AI_NUMERICHOST | AI_NUMERICSERV);
    if (!target) return fail(EINVAL);
    socket_ = socket(target->ai_family, SOCK_STREAM, 0);
    const int on = 1;
    // Small pieces go out at once instead of being gathered.
    setsockopt(socket_, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);
    // Must come before connecting, which would otherwise hold up the caller until the server
    // answers.
    fcntl(socket_, F_SETFL, O_NONBLOCK);
    if (::connect(socket_, target->ai_addr, target->ai_addrlen) == 0) {
        connected_ = true;
        return {Connection::Connected};
    }
    return errno == EINPROGRESS ? Connect{Connection::InProgress} : fail(errno);
}

Socket::Connect Socket::fail(int error) {
    close();
    // With IPv4, IPv6 and IPv4 addresses and IPv4 wanted, a failure at 0 leads to 2. After a
    // failure there none is left, and the list is dropped.
    ++next_;
    if (!findAddress()) addresses_ = {};  // ask anew next time
    return {Connection::Failed, error};
}

Socket::Sent Socket::send(std::string_view data) {
    if (!connected_) return {0, Flow::NotConnected};
    size_t taken = 0;
    while (taken < data.size()) {
        const auto took = ::send(socket_, &data[taken], data.size() - taken, MSG_NOSIGNAL);
        // Tells how much was taken before: of 10 bytes with 6 accepted, the caller has to send the
        // last 4 again.
        if (took < 0) return {taken, wouldBlock(errno) ? Flow::WouldBlock : Flow::Closed};
        taken += took;
    }
    return {taken, Flow::Ok};
}

Socket::Received Socket::receive() {
    if (!connected_) return {"", Flow::NotConnected};
    std::string data;
    char piece[16 << 10];
    for (;;) {
        const auto got = recv(socket_, piece, sizeof piece, 0);
        if (got > 0) {
            data.append(piece, got);
            continue;
        }
        // What came before an end or error is handed out first; the next call then reports the
        // closing.
        if (!data.empty()) return {std::move(data), Flow::Ok};
        return {"", got < 0 && wouldBlock(errno) ? Flow::WouldBlock : Flow::Closed};
    }
}

void Socket::shutDown() {
    // Ends the traffic both ways but keeps the descriptor, which close must still release.
    if (socket_ >= 0) shutdown(socket_, SHUT_RDWR);
}

void Socket::close() {
    // May be called repeatedly. The addresses stay, so that fail can move on to the next one.
    if (socket_ >= 0) ::close(socket_);
    socket_ = -1;
    connected_ = false;
}

}  // namespace engine::tcp
