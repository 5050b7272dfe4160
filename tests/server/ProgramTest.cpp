/*
 * Runs the built server as a child process and talks to it over loopback sockets, then drives a
 * GameServer object inside the test itself. Program starts the process through a shell pipe and
 * reads what it prints, Line packs requests and matches replies by number, and Visit logs Ann in
 * on top of a Line. The port has to be read from the program's output before a client can connect.
 * The last two tests call poll() by hand, and so decide when the server gets to work.
 */
#include <gmock/gmock.h>
#include <signal.h>

#include <cstdio>
#include <cstdlib>
#include <optional>
#include <random>
#include <thread>

#include "app/config/goods/ItemIds.h"
#include "engine/TempFolder.h"
#include "engine/files/Files.h"
#include "net/Packet.h"
#include "net/Protocols.h"
#include "proto/login.pb.h"
#include "proto/social.pb.h"
#include "server/game/GameServer.h"

namespace {

using testing::HasSubstr;

/// The real server program, running beside the test.
class Program {
public:
    explicit Program(const std::string& options) {
        const std::string program = engine::files::programFolder() + "server";
        // The shell prints its own process id and then becomes the server through exec, so the
        // first line read is the id that signal() needs. Without exec the id would be the shell's,
        // and a signal could miss the server.
        output_ = popen(("echo $$; exec '" + program + "' " + options + " 2>&1").c_str(), "r");
        process_ = std::stoi(line());
    }
    ~Program() {
        // wait() leaves output_ null, so a program that has been waited for is neither signalled
        // nor closed a second time.
        if (output_) stop();
    }

    // Blocks until the program prints a line or ends. An empty string means the end, since even a
    // blank line comes with its newline.
    std::string line() const {
        char text[300];
        return std::fgets(text, sizeof text, output_) ? text : "";
    }
    // Consumes the next line and takes what follows its last space; stoi skips that space and
    // stops at the newline.
    int gamePort() const {
        const std::string text = line();
        return std::stoi(text.substr(text.rfind(' ')));
    }
    /// Both give its exit code.
    int wait() {
        while (!line().empty()) continue;
        // The output has been read to its end, so the program can't hang on a full pipe while
        // pclose waits for it. One that a signal killed has no exit code and gives -1.
        const int status = pclose(std::exchange(output_, nullptr));
        return WIFEXITED(status) ? WEXITSTATUS(status) : -1;
    }
    int stop() {
        signal(SIGTERM);
        return wait();
    }
    void signal(int number) const { kill(process_, number); }

private:
    std::FILE* output_;
    int process_;
};

/// A plain socket to the game server.
class Line {
public:
    explicit Line(int port) {
        const sockaddr_in address{AF_INET, htons(port), {htonl(INADDR_LOOPBACK)}, {}};
        EXPECT_EQ(connect(socket_, reinterpret_cast<const sockaddr*>(&address), sizeof address), 0);
    }
    ~Line() { close(socket_); }

    void post(const char* keyword, const std::string& request = {}, uint32_t number = 1) const {
        const std::string packet =
            game::packet::pack(game::findProtocol(keyword)->request, number, request, "ann");
        // The server may have been killed by now. MSG_NOSIGNAL makes that a failed send instead of
        // a SIGPIPE that would end the test, and ask() then notices the loss when it reads.
        send(socket_, packet.data(), packet.size(), MSG_NOSIGNAL);
    }
    /// The reply has no result when the server is gone.
    template <class Response>
    Response ask(const char* keyword, const google::protobuf::Message& req, uint32_t number = 1) {
        post(keyword, req.SerializeAsString(), number);
        Response resp;
        char piece[4096];
        // A reply may be spread over several reads, so all pieces go through the one parser_. recv
        // gives 0 when the server has closed and -1 on an error, and both end the loop.
        for (ssize_t got; !resp.has_result() && (got = recv(socket_, piece, sizeof piece, 0)) > 0;)
            parser_.feed({piece, size_t(got)}, [&](const auto& header, std::string_view payload) {
                // Packets with another number share the socket and are passed over.
                if (header.number == number) resp.ParseFromString(std::string(payload));
            });
        return resp;
    }

private:
    int socket_ = socket(AF_INET, SOCK_STREAM, 0);
    game::packet::Parser parser_;
};

/// Ann has logged in, and plays on if she comes back.
struct Visit : Line {
    explicit Visit(int port, bool back = false) : Line(port) {
        pb::LoginReq req;
        req.set_user_name("ann");
        req.set_reconnect(back);
        // The bool becomes 1, the slot in which createAnn() puts the role, or 0 for a plain login.
        req.set_rid(back);
        login = ask<pb::LoginResp>("login", req);
    }
    pb::LoginResp login;
};

void createAnn(Visit& ann) {
    pb::CreateRoleReq req;
    req.set_role_name("Ann");
    req.set_rid(1);
    EXPECT_EQ(ann.ask<pb::LoginResp>("create.role", req).result(), "OK");
}

}  // namespace

TEST(ServerProgram, ARoleSurvivesARestartAndASecondProgramLeaves) {
    const TempFolder folder;
    const std::string save = " --save " + folder / "server";
    {
        Program first("--port 0 --time '2024-05-06 12:00 +08:00'" + save);
        const int port = first.gamePort();
        Visit ann(port);
        // 12:00 at +08:00 is 04:00 UTC, or 1714968000 in Unix time. The minute of slack is for a
        // clock that runs on from the start.
        EXPECT_NEAR(ann.login.nowtime(), 1714968000, 60);
        EXPECT_EQ(ann.login.timezone_diff(), 8 * 3600);
        createAnn(ann);

        Program second("--port " + std::to_string(port - 100) + save);
        EXPECT_THAT(second.line(), HasSubstr("running already"));
        EXPECT_EQ(second.wait(), 0);
        EXPECT_EQ(first.stop(), 0);
    }
    Program again("--port 0" + save);
    EXPECT_EQ(Visit(again.gamePort()).login.snaps().snap_list(0).data().nickname(), "Ann");
}

// KILLS=40 ./test server Killed
TEST(ServerProgram, KilledAtAnyMomentItLosesNothingConfirmedAndGivesNothingTwice) {
    const TempFolder folder;
    const std::string options = "--port 0 --save " + folder / "server";
    {
        Program server(options);
        Visit ann(server.gamePort());
        createAnn(ann);
    }
    pb::ChatReq oneDiamond;
    oneDiamond.mutable_chat()->set_msg("//additem=" + std::to_string(game::ITEM_DIAMOND_ID));
    const char* const kills = std::getenv("KILLS");
    std::minstd_rand random{std::random_device()()};
    // The diamonds known from confirmed replies. Like number, it lives on from one server run to
    // the next.
    std::optional<int64_t> owned;
    uint32_t number = 1;
    // Counts down to 0 inclusive, so the default of 3 makes four runs.
    for (int left = kills ? std::atoi(kills) : 3; left >= 0; --left) {
        Program server(options);
        const int port = server.gamePort();
        Visit ann(port, true);
        const int64_t found = ann.login.role_data().wealth().diamond();
        if (!owned) owned = found;
        // Say 12 are confirmed and request 3 is open. If the kill came after its effect, this run
        // finds 13. Asking 3 again must then bring an OK but no 14th diamond, and the count
        // catches up.
        EXPECT_THAT(found - *owned, testing::AnyOf(0, 1)) << "the last request may have counted";
        // Strikes within 0.3 seconds. The thread is declared after server, so it is joined before
        // the server is destroyed and never signals a Program that is gone.
        const std::jthread killer([&server, wait = random() % 300'000] {
            usleep(wait);
            server.signal(SIGKILL);
        });
        // What got no reply is asked again under the same number, as the client does.
        while (ann.ask<pb::ChatResp>("send.chat", oneDiamond, number).result() == "OK")
            ++*owned, ++number;
    }
    // The last kill, too, may have come between a request's effect and its reply.
    Program server(options);
    const int port = server.gamePort();
    // Whether the open request took effect before the kill or does so only now, the total must be
    // one above the confirmed count. A second login reads it afresh.
    EXPECT_EQ(Visit(port, true).ask<pb::ChatResp>("send.chat", oneDiamond, number).result(), "OK");
    EXPECT_EQ(Visit(port, true).login.role_data().wealth().diamond(), *owned + 1);
}

TEST(ServerProgram, EndsWithItsLastClient) {
    Program server("--port 0 --with-clients");
    const int port = server.gamePort();
    {
        // Bob leaves while Ann is still connected, which must not end the server: a third client
        // can still log in. Only when this block closes the last connection may it exit.
        const Visit ann(port);
        { const Visit bob(port); }
        EXPECT_EQ(Visit(port).login.result(), "OK");
    }
    EXPECT_EQ(server.wait(), 0);
}

TEST(ServerProgram, RefusesWhatItDoesNotUnderstand) {
    EXPECT_EQ(Program("--help").wait(), 0);
    // wait() sends no signal, so the program has to end by itself on each of these.
    for (const char* options : {"--fast", "--port", "--port 9x", "--port 0 --time noon"})
        EXPECT_EQ(Program(options).wait(), 1) << options;
}

TEST(GameServer, AFloodFromOneClientHoldsUpNobody) {
    server::GameServer server;
    server.remembers = true;
    const Line flood(server.port()), other(server.port());
    for (int i = 0; i < 1000; ++i) flood.post("heart.beat");
    other.post("get.snaps");
    server.poll();
    // A single poll has to reach the other client although 1000 requests came before its own. The
    // loop below then polls until all 1001 are there, as the flood is put off and not dropped.
    EXPECT_EQ(server.asked.back().keyword, "get.snaps");
    EXPECT_LT(server.asked.size(), 100u);
    while (server.asked.size() < 1001) server.poll();
}

TEST(GameServer, HangsUpOnAClientThatNeverReads) {
    server::GameServer server;
    const Line deaf(server.port());
    // Lets the server take the connection in, so that sessions has an entry to push to.
    server.poll();
    pb::KickOutNotify large;
    large.set_reason(std::string(1 << 20, 'x'));
    // Each push is a little over 1 MiB, so up to 20 MiB gather for a client that reads nothing.
    // The check for an empty list comes before sessions[0], as the last poll may have removed it.
    for (int pushes = 0; pushes < 20 && !server.sessions.empty(); ++pushes) {
        server.sessions[0]->tell("kick.out", large);
        server.poll();
    }
    EXPECT_TRUE(server.sessions.empty());
}
