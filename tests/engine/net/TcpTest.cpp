#include <gmock/gmock.h>

#include <filesystem>

#include "engine/net/Tcp.h"
#include "server/web/Listener.h"

using namespace engine::tcp;

namespace {

/// This machine's name; a bare Debian 12 knows none.
const std::string HERE = std::filesystem::exists("/etc/hosts") ? "localhost" : "127.0.0.1";

/// Repeats the call, as the game does frame by frame, while it answers "in progress".
Socket::Connect connect(Socket& socket, const std::string& host, int port) {
    Socket::Connect answer = socket.connect(host, port);
    for (int i = 0; i < 2000 && answer.state == Connection::InProgress; ++i) {
        usleep(1000);
        answer = socket.connect(host, port);
    }
    return answer;
}

Socket::Received receive(Socket& socket) {
    Socket::Received received = socket.receive();
    for (int i = 0; i < 2000 && received.state == Flow::WouldBlock; ++i) {
        usleep(1000);
        received = socket.receive();
    }
    return received;
}

}  // namespace

TEST(Tcp, HostsResolveToIpv4OrIpv6Addresses) {
    const auto four = resolve("127.0.0.1"), six = resolve("::1");
    ASSERT_EQ(four.size() + six.size(), 2u);
    EXPECT_EQ(four[0].text, "127.0.0.1");
    EXPECT_FALSE(four[0].ipv6);
    EXPECT_TRUE(six[0].ipv6);
    EXPECT_FALSE(resolve(HERE).empty());
    EXPECT_TRUE(resolve("no such host").empty());
}

TEST(Tcp, CarriesBytesBothWaysAndTellsHowTheConnectionStands) {
    const Listener server;
    Socket socket(false);
    EXPECT_EQ(socket.send("early").state, Flow::NotConnected);
    EXPECT_EQ(socket.receive().state, Flow::NotConnected);
    ASSERT_EQ(connect(socket, HERE, server.port()).state, Connection::Connected);
    EXPECT_EQ(socket.connect(HERE, server.port()).state, Connection::AlreadyConnected);
    EXPECT_EQ(socket.receive().state, Flow::WouldBlock);

    const int peer = server.accept(2000);
    const std::string large(100'000, 'x');
    ASSERT_EQ(send(peer, large.data(), large.size(), 0), 100'000);
    std::string data;
    while (data.size() < large.size()) {
        const Socket::Received received = receive(socket);
        ASSERT_EQ(received.state, Flow::Ok);
        data += received.data;
    }
    EXPECT_EQ(data, large);

    const std::string more(16 << 20, 'y');  // more than the system takes at once
    const Socket::Sent sent = socket.send(more);
    EXPECT_EQ(sent.state, Flow::WouldBlock);
    EXPECT_GT(sent.bytes, 0u);
    EXPECT_LT(sent.bytes, more.size());
    EXPECT_EQ(socket.send(more).bytes, 0u);

    ASSERT_EQ(send(peer, "bye", 3, 0), 3);
    shutdown(peer, SHUT_WR);
    EXPECT_EQ(receive(socket).data, "bye");
    EXPECT_EQ(receive(socket).state, Flow::Closed);
    close(peer);
    usleep(10'000);
    EXPECT_EQ(socket.send(more).state, Flow::Closed);
    for (int i = 0; i < 2; ++i) socket.shutDown(), socket.close();
    EXPECT_EQ(socket.receive().state, Flow::NotConnected);
}

TEST(Tcp, AFailedConnectCanBeRepeated) {
    Socket socket(false);
    int port = 0;
    {
        const Listener closed;
        port = closed.port();
    }
    for (int i = 0; i < 3; ++i) {
        const Socket::Connect answer = connect(socket, "127.0.0.1", port);
        EXPECT_EQ(answer.state, Connection::Failed);
        EXPECT_EQ(answer.error, ECONNREFUSED);
    }
    EXPECT_EQ(connect(socket, "no such host", port).state, Connection::Failed);
    EXPECT_EQ(connect(socket, "::1", port).state, Connection::Failed);
    const Listener server;
    EXPECT_EQ(connect(socket, "127.0.0.1", server.port()).state, Connection::Connected);
    socket.close();
    EXPECT_EQ(connect(socket, "no such host", port).state, Connection::Failed);
}
