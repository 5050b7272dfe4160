#include <gmock/gmock.h>
#include <signal.h>

#include <cstdio>
#include <optional>

#include "engine/TempFolder.h"
#include "engine/files/Files.h"
#include "net/Packet.h"
#include "net/Protocols.h"
#include "proto/login.pb.h"
#include "server/web/Listener.h"

namespace {

using testing::HasSubstr;

/// The real server program, running beside the test.
class Program {
public:
    explicit Program(const std::string& options) {
        const std::string program = engine::files::programFolder() + "server";
        output_ = popen(("echo $$; exec '" + program + "' " + options + " 2>&1").c_str(), "r");
        process_ = std::stoi(line());
    }
    ~Program() {
        if (output_) stop();
    }

    std::string line() const {
        char text[300];
        return std::fgets(text, sizeof text, output_) ? text : "";
    }
    int gamePort() const {
        const std::string text = line();
        return std::stoi(text.substr(text.rfind(' ')));
    }
    /// Both give its exit code.
    int wait() {
        while (!line().empty()) continue;
        const int status = pclose(std::exchange(output_, nullptr));
        return WIFEXITED(status) ? WEXITSTATUS(status) : -1;
    }
    int stop() {
        kill(process_, SIGTERM);
        return wait();
    }

private:
    std::FILE* output_;
    int process_;
};

/// Ann, logged in over a plain socket.
class Visit {
public:
    explicit Visit(int port) {
        const sockaddr_in address{AF_INET, htons(port), {htonl(INADDR_LOOPBACK)}, {}};
        EXPECT_EQ(connect(socket_, reinterpret_cast<const sockaddr*>(&address), sizeof address), 0);
        pb::LoginReq req;
        req.set_user_name("ann");
        login = ask("login", req);
    }
    ~Visit() { close(socket_); }

    pb::LoginResp ask(const char* keyword, const google::protobuf::Message& req) {
        const std::string packet = game::packet::pack(game::findProtocol(keyword)->request, 1,
                                                      req.SerializeAsString(), "ann");
        send(socket_, packet.data(), packet.size(), MSG_NOSIGNAL);
        pb::LoginResp resp;
        char piece[4096];
        for (ssize_t got; !resp.has_result() && (got = recv(socket_, piece, sizeof piece, 0)) > 0;)
            parser_.feed({piece, size_t(got)}, [&](auto&, std::string_view payload) {
                resp.ParseFromString(std::string(payload));
            });
        return resp;
    }

    pb::LoginResp login;

private:
    int socket_ = socket(AF_INET, SOCK_STREAM, 0);
    game::packet::Parser parser_;
};

}  // namespace

TEST(ServerProgram, ARoleSurvivesARestartAndASecondProgramLeaves) {
    const TempFolder folder;
    const std::string save = " --save " + folder / "server";
    {
        Program first("--port 0 --time '2024-05-06 12:00 +08:00'" + save);
        const int port = first.gamePort();
        Visit ann(port);
        EXPECT_NEAR(ann.login.nowtime(), 1714968000, 60);
        EXPECT_EQ(ann.login.timezone_diff(), 8 * 3600);
        pb::CreateRoleReq req;
        req.set_role_name("Ann");
        req.set_rid(2);
        EXPECT_EQ(ann.ask("create.role", req).result(), "OK");

        Program second("--port " + std::to_string(port - 100) + save);
        EXPECT_THAT(second.line(), HasSubstr("running already"));
        EXPECT_EQ(second.wait(), 0);
        EXPECT_EQ(first.stop(), 0);
    }
    Program again("--port 0" + save);
    EXPECT_EQ(Visit(again.gamePort()).login.snaps().snap_list(1).data().nickname(), "Ann");
}

TEST(ServerProgram, RefusesWhatItDoesNotUnderstand) {
    EXPECT_EQ(Program("--help").wait(), 0);
    for (const char* options : {"--fast", "--port", "--port 9x", "--port 0 --time noon"})
        EXPECT_EQ(Program(options).wait(), 1) << options;
}
