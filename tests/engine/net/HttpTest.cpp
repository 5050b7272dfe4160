#include <gmock/gmock.h>

#include <deque>
#include <thread>

#include "engine/TempFolder.h"
#include "engine/base/BackgroundWork.h"
#include "engine/base/Clock.h"
#include "engine/files/Files.h"
#include "engine/net/Http.h"
#include "engine/net/Tcp.h"
#include "server/web/HttpServer.h"
#include "server/web/Listener.h"

using namespace engine;
using testing::ElementsAre;

namespace {

class Http : public testing::Test {
protected:
    Http() {
        files::setWritableFolder(own.path());
        controlRealClock(false);
    }

    http::Done note() {
        return [this](const http::Reply& reply) { replies.push_back(reply); };
    }

    /// Runs frames until so many replies are there, and some more for those that are too many.
    const http::Reply& wait(size_t count = 1) {
        EXPECT_EQ(replies.size(), 0u) << "called back inside the call";
        const double end = realNow() + 10;
        while (replies.size() < count && realNow() < end) runPolls(), usleep(500);
        for (int i = 0; i < 5; ++i) runPolls();
        EXPECT_EQ(replies.size(), count);
        replies.resize(count);
        return replies[0];
    }

    tcp::Socket& connect(tcp::Socket& socket) const {
        const int port = std::stoi(server.address().substr(server.address().rfind(':') + 1));
        while (socket.connect("127.0.0.1", port).state == tcp::Connection::InProgress) usleep(500);
        return socket;
    }

    TempFolder own;
    std::vector<http::Reply> replies;
    HttpServer server{[](const HttpServer::Request& request) -> HttpServer::Response {
        if (request.target == "/moved") return {302, "", {{"Location", "/here"}}};
        if (request.target == "/file") return {302, "", {{"Location", "file:///etc/hostname"}}};
        if (request.target == "/none") return {404, "no such page"};
        if (request.target == "/silent") return {.silent = true};
        if (request.target == "/large") return {200, std::string(3'000'000, 'x')};
        if (request.target == "/key") return {200, request.headers.at("X-Key")};
        return {200, request.method + " " + request.target + " " + request.body};
    }};
};

}  // namespace

TEST_F(Http, SendsFieldsPercentEncodedAndBodiesAsTheyAre) {
    const http::Options options{.fields = {{"a", "1 & 2"}, {"ü", ""}}};
    http::get(server.address() + "/get?x=1", options, note());
    http::post(server.address() + "/form", options, note());
    http::post(server.address() + "/raw", {.body = "{\"a\": 1}"}, note());
    http::get(server.address() + "/moved", {}, note());
    http::get(server.address() + "/key", {.headers = {{"X-Key", "k"}}}, note());
    wait(5);
    std::vector<std::string> bodies;
    for (const http::Reply& reply : replies) bodies.push_back(reply.body);
    EXPECT_THAT(bodies, testing::UnorderedElementsAre("GET /get?x=1&a=1%20%26%202&%C3%BC= ",
                                                      "POST /form a=1%20%26%202&%C3%BC=",
                                                      "POST /raw {\"a\": 1}", "GET /here ", "k"));
}

TEST_F(Http, ACompletedRequestMayHaveAnyStatus) {
    http::get(server.address() + "/none", {}, note());
    const http::Reply& reply = wait();
    EXPECT_EQ(reply.result, http::Reply::Completed);
    EXPECT_EQ(reply.status, 404);
    EXPECT_EQ(reply.body, "no such page");
    EXPECT_FALSE(reply.ok());
}

TEST_F(Http, FailsWithoutAServerOnATimeOutAndOnOtherProtocols) {
    std::string nobody;
    {
        const Listener closed;
        nobody = "http://127.0.0.1:" + std::to_string(closed.port());
    }
    for (const std::string& address :
         {nobody, server.address() + "/silent", server.address() + "/file",
          std::string("file:///etc/hostname"), std::string("no address")}) {
        replies.clear();
        http::get(address, {.timeout = 0.2}, note());
        EXPECT_EQ(wait().result, http::Reply::Failed) << address;
        EXPECT_NE(replies[0].code, 0);
        EXPECT_NE(replies[0].message, "");
    }
}

TEST_F(Http, IdleAndBrokenConnectionsHoldUpNobody) {
    std::deque<tcp::Socket> others;
    for (const char* start : {"", "GET / HT", "POST / HTTP/1.1\r\nContent-Length: x\r\n\r\n"})
        connect(others.emplace_back(false)).send(start);
    http::get(server.address() + "/a", {.timeout = 1}, note());
    EXPECT_TRUE(wait().ok());
}

TEST_F(Http, ManyThatBringAByteNowAndThenHoldUpNobody) {
    std::deque<tcp::Socket> slow;
    for (int i = 0; i < 100; ++i) connect(slow.emplace_back(false)).send("GET /");
    const std::jthread others([&](const std::stop_token& end) {
        for (; !end.stop_requested(); usleep(100'000))
            for (tcp::Socket& socket : slow) socket.send("a");
    });
    http::get(server.address() + "/a", {}, note());
    EXPECT_TRUE(wait().ok());
}

TEST_F(Http, AReplyLongerThanAskedForFails) {
    for (const size_t longest : {2'999'999, 3'000'000}) {
        replies.clear();
        http::get(server.address() + "/large", {.longest = longest}, note());
        EXPECT_EQ(wait().ok(), longest == 3'000'000);
    }
}

TEST_F(Http, TimeOutsFollowTheClockOfATest) {
    controlRealClock(true);
    http::get(server.address() + "/silent", {.timeout = 5}, note());
    int frames = 0;
    while (replies.empty() && frames < 1000) runPolls(), advanceRealClock(FRAME), ++frames;
    controlRealClock(false);
    EXPECT_NEAR(frames, 301, 1);
}

TEST_F(Http, ACancelledRequestReportsOnceAndNothingElse) {
    const auto silent = http::get(server.address() + "/silent", {}, note());
    const auto beforeItRan = http::get(server.address() + "/a", {}, note());
    http::cancel(beforeItRan);
    http::cancel(beforeItRan);
    runPolls();
    http::cancel(silent);
    http::cancel(12345);
    EXPECT_EQ(replies.size(), 1u);
    replies.clear();
    EXPECT_EQ(wait().result, http::Reply::Cancelled);
    http::cancel(silent);
    runPolls();
    EXPECT_EQ(replies.size(), 1u);
}

TEST_F(Http, DownloadsAppearWholeOrNotAtAll) {
    std::vector<int64_t> done;
    http::download(
        server.address() + "/large", "new/large.bin",
        [&](int64_t bytes, int64_t total) {
            EXPECT_FALSE(files::exists("new/large.bin"));
            EXPECT_EQ(total, 3'000'000);
            done.push_back(bytes);
        },
        note());
    EXPECT_TRUE(wait().ok());
    EXPECT_EQ(files::read("new/large.bin")->size(), 3'000'000u);
    EXPECT_EQ(done.back(), 3'000'000);
    EXPECT_TRUE(std::ranges::is_sorted(done));

    replies.clear();
    http::download(server.address() + "/none", "none", {}, note());
    EXPECT_EQ(wait().status, 404);
    replies.clear();
    http::download(server.address() + "/large", "../outside", {}, note());
    EXPECT_EQ(wait().result, http::Reply::Failed);
    EXPECT_FALSE(files::exists("none") || files::exists("none.part"));
}
