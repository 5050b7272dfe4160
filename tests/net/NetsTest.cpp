/*
 * Tests the client's request queue over a real local connection, with the server polled in the
 * same thread as the client's frames. The fixture writes signals, troubles and replies into one
 * list, heard, so that a test can check their order among each other, while asked() tells what
 * reached the server. Time passes only by frames(), which makes the time limits exact: 60 frames
 * are one second.
 */
#include <gmock/gmock.h>

#include "app/BuildConfig.h"
#include "app/Registry.h"
#include "app/events/EventManager.h"
#include "engine/base/Clock.h"
#include "engine/scene/Director.h"
#include "net/Nets.h"
#include "proto/login.pb.h"
#include "server/game/Answers.h"
#include "server/game/GameServer.h"
#include "server/web/Listener.h"
#include "tests/net/ServerPacket.h"

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

const std::vector<server::Answer> answers{
    {"login", [](server::Session&, const pb::LoginReq&) { return pb::LoginResp(); }},
    {"heart.beat", [](server::Session&) { return pb::HeartBeatResp(); }},
    {"cdkey.exchange",
     [](server::Session&, const pb::CDKeyReq& req) {
         // The one code that is refused; any other gets an empty reply.
         if (req.cdkey() == "used") throw server::Refused{"This code has been used."};
         return pb::CDKeyResp();
     }},
};

class NetsTest : public testing::Test {
protected:
    NetsTest() {
        server.remembers = true;
        server.answerWith(answers);
        engine::controlRealClock(true);
        ixo.evt = &events;
        const auto note = [this](const auto& event, const char* name) {
            listeners.add(event, [this, name] { heard.push_back(name); });
        };
        note(SOCKET_CONNECTED, "connected");
        note(SOCKET_CLOSED, "closed");
        note(SOCKET_FAILED, "failed");
        note(VIEW_LOCK, "lock");
        note(VIEW_UNLOCK, "unlock");
        listeners.add(LINK_TROUBLE, [this](const LinkTrouble& t) { heard.push_back(t.reason); });
        listeners.add(REQUEST_REFUSED, [this](const Refusal& r) { heard.push_back(r.text); });
    }
    // The nets outlive each test, but events is a member of it: the line has to end and the
    // pointer be cleared before the members go.
    ~NetsTest() override {
        nets.end();
        ixo.evt = nullptr;
        engine::controlRealClock(false);
    }

    // The server is polled first, so what the client sends in one step is read in the next round
    // at the earliest.
    void frames(int count) {
        for (int i = 0; i < count; ++i) {
            server.poll();
            engine::director().step();
        }
    }
    // Clears heard at the end, so that tests don't see the "connected". A failed ASSERT leaves
    // only this helper, not the test that called it.
    void connect() {
        nets.socket.connect("127.0.0.1", server.port());
        frames(5);
        ASSERT_TRUE(nets.socket.isConnected());
        heard.clear();
    }
    void askCode(const std::string& code) {
        pb::CDKeyReq req;
        req.set_cdkey(code);
        nets.ask("cdkey.exchange", req,
                 [this, code](const pb::CDKeyResp&) { heard.push_back("ok " + code); });
    }
    std::vector<std::string> asked() const {
        std::vector<std::string> keywords;
        for (const auto& request : server.asked) keywords.push_back(request.keyword);
        return keywords;
    }

    // Declared before the listeners, which are then destroyed first.
    EventManager events;
    ListenerSet listeners{events};
    std::vector<std::string> heard;
    // Port 0 lets the system pick a free one, hence server.port() when connecting.
    server::GameServer server{0, build.payloadKey};
};

}  // namespace

TEST_F(NetsTest, RepliesReachTheRequestsThatTheyAnswerOneAfterTheOther) {
    connect();
    askCode("a");
    askCode("b");
    frames(2);
    // The second request waits until the first is answered.
    EXPECT_THAT(asked(), ElementsAre("cdkey.exchange"));
    frames(10);
    // The lock holds while requests wait. It goes when the last reply is in, just before that
    // reply's callback, so "unlock" stands between the two.
    EXPECT_THAT(heard, ElementsAre("lock", "ok a", "unlock", "ok b"));
}

TEST_F(NetsTest, ARefusalIsToldToThePlayerUnlessSomebodyElseTakesIt) {
    connect();
    askCode("used");
    pb::CDKeyReq req;
    req.set_cdkey("used");
    const auto ok = [this](const pb::CDKeyResp&) { heard.push_back("ok"); };
    nets.ask("cdkey.exchange", req, ok, QUIETLY);
    nets.ask("cdkey.exchange", req, ok,
             [this](const pb::CDKeyResp& resp) { heard.push_back("taken: " + resp.result()); });
    frames(15);
    // Three refusals but two texts: the one asked QUIETLY leaves no trace.
    EXPECT_THAT(heard, ElementsAre("lock", "This code has been used.", "unlock",
                                   "taken: This code has been used."));
}

TEST_F(NetsTest, WhatComesUnaskedGoesToTheKeywordsOwnHandler) {
    connect();
    nets.addHandle("kick.out", [this](const pb::KickOutNotify& n) { heard.push_back(n.reason()); });
    nets.addHandle("cdkey.exchange", [this](const pb::CDKeyResp&) { heard.push_back("unasked"); });
    askCode("a");
    frames(5);
    pb::KickOutNotify notify;
    notify.set_reason("NeedLogin");
    server.sessions[0]->tell("kick.out", notify);
    server.sessions[0]->tell("cdkey.exchange", pb::CDKeyResp());
    frames(5);
    EXPECT_THAT(heard, ElementsAre("lock", "unlock", "ok a", "NeedLogin", "unasked"));
    // A handler or a request whose message type doesn't fit its keyword is turned down at once.
    EXPECT_THROW(nets.addHandle("kick.out", [](const pb::CDKeyResp&) {}), std::logic_error);
    EXPECT_THROW(nets.request("cdkey.exchange", pb::CDKeyResp()), std::logic_error);
}

TEST_F(NetsTest, APushWithARequestsNumberFreesTheQueueButDoesNotAnswerIt) {
    const Listener line;
    nets.socket.connect("127.0.0.1", line.port());
    frames(5);
    const int client = line.accept(1000);
    heard.clear();
    nets.addHandle("kick.out", [this](const pb::KickOutNotify&) { heard.push_back("push"); });
    askCode("a");
    // Asking for the next number uses one up; the one before it belongs to the request just made.
    const uint32_t number = packet::nextNumber() - 1;
    pb::CDKeyResp resp;
    resp.set_result("OK");
    // Both packets carry the request's number. The push brings "unlock", and only the true reply
    // brings "ok a".
    for (const std::string& bytes :
         {reply(4112, number, ""), reply(4126, number, resp.SerializeAsString())}) {
        write(client, bytes.data(), bytes.size());
        frames(2);
    }
    close(client);
    EXPECT_THAT(heard, ElementsAre("lock", "unlock", "push", "ok a"));
}

TEST_F(NetsTest, AReplyThatStaysAwayEndsInAQuestionToThePlayer) {
    connect();
    server.drop("cdkey.exchange");
    askCode("a");
    // The limit is ten seconds, or 600 frames: silence at 599, the question by 604.
    frames(599);
    EXPECT_THAT(heard, ElementsAre("lock"));
    frames(5);
    EXPECT_THAT(heard, ElementsAre("lock", "unlock", "Data Time Out"));
    // Taking the error also clears it, so the second call finds none.
    EXPECT_EQ(nets.socket.takeError(), LinkError::NoReply);
    EXPECT_EQ(nets.socket.takeError(), LinkError::None);

    server.mend();
    nets.socket.redoQueue();
    frames(5);
    // The repeat has the same payload as the first attempt.
    EXPECT_EQ(server.asked[0].payload, server.asked[1].payload);
    EXPECT_THAT(heard, ElementsAre("lock", "unlock", "Data Time Out", "lock", "unlock", "ok a"));
}

TEST_F(NetsTest, ALateReplyIsHeardThoughItsRequestWasGivenUp) {
    connect();
    server.delay("cdkey.exchange", 11);
    askCode("a");
    // Past the limit of 600 frames but before the reply, which is due after 11 seconds, about
    // frame 660. The 70 frames after skipQueue() reach 675.
    frames(605);
    nets.socket.skipQueue();
    heard.clear();
    frames(70);
    EXPECT_THAT(heard, ElementsAre("ok a"));
}

TEST_F(NetsTest, HeartbeatsNeitherLockNorHoldUpTheQueue) {
    connect();
    server.drop("heart.beat");
    for (int i = 0; i < 3; ++i) nets.request("heart.beat");
    askCode("a");
    frames(590);
    // Of three beats one is sent. The code behind it goes out once the unanswered beat's ten
    // seconds are over, and no "Data Time Out" is told.
    EXPECT_THAT(asked(), ElementsAre("heart.beat"));
    frames(20);
    EXPECT_THAT(asked(), ElementsAre("heart.beat", "cdkey.exchange"));
    EXPECT_THAT(heard, ElementsAre("lock", "unlock", "ok a"));
}

TEST_F(NetsTest, TheQueueSurvivesALostLineAndTheLoginGoesFirst) {
    askCode("early");
    EXPECT_THAT(heard, ElementsAre("lock", "Send CMD not connected"));
    nets.socket.connect("127.0.0.1", server.port());
    frames(5);
    nets.request("login", pb::LoginReq());
    frames(10);
    EXPECT_EQ(asked()[0], "login");

    server.cut("cdkey.exchange");
    askCode("cut");
    // Cleared after asking, so that the request's own signals don't count.
    heard.clear();
    frames(10);
    EXPECT_THAT(heard, ElementsAre("closed"));
    server.mend();
    connect();
    // The request that was cut off is still in the queue and is sent again over the new line.
    nets.socket.checkQueue();
    frames(10);
    EXPECT_THAT(heard, testing::Contains("ok cut"));
}

TEST_F(NetsTest, ALostLoginIsNotSentBesideTheNextOne) {
    connect();
    server.cut("login");
    nets.request("login", pb::LoginReq());
    frames(10);
    server.mend();
    connect();
    nets.request("login", pb::LoginReq());
    frames(10);
    // A third "login" here would be the lost one, sent again beside the new one.
    EXPECT_THAT(asked(), ElementsAre("login", "login"));
    EXPECT_THAT(heard, ElementsAre("lock", "unlock"));
}

TEST_F(NetsTest, RequestsTravelEncryptedIfTheBuildSaysSo) {
    build.ENCRYPT_ENABLE = true;
    connect();
    askCode("used");
    frames(10);
    // The setting is global, so it is put back before anything is checked. The refusal shows that
    // the server could read the code and the client the answer.
    build.ENCRYPT_ENABLE = false;
    EXPECT_THAT(heard, ElementsAre("lock", "unlock", "This code has been used."));
}

TEST_F(NetsTest, TheClientOutlivesWhateverAServerSends) {
    connect();
    nets.addHandle("cdkey.exchange",
                   [](const pb::CDKeyResp&) { throw std::runtime_error("a bad handler"); });
    // First a handler that throws, then a garbled reply; the last request shows that the queue
    // still works after both.
    server.sessions[0]->tell("cdkey.exchange", pb::CDKeyResp());
    server.garble("cdkey.exchange");
    askCode("garbled");
    frames(10);
    server.mend();
    askCode("fine");
    frames(10);
    EXPECT_EQ(heard.back(), "ok fine");
}

TEST_F(NetsTest, NobodyListeningIsAFailureAfterFourSeconds) {
    nets.socket.connect("127.0.0.1", 1);
    // 240 frames are the four seconds; the failure comes within the next ten.
    frames(240);
    EXPECT_THAT(heard, IsEmpty());
    frames(10);
    EXPECT_THAT(heard, ElementsAre("failed"));
}
