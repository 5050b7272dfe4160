/*
 * Exercises game components against engine nodes, a scene moved on by hand and, for the network
 * cases, a game server in the same process. Tests feed a component touches, calls or server
 * rounds, then compare its state or what its callbacks wrote to the fixture's log. What is checked
 * straight after a call, with no frame in between, must have happened inside that call. Network
 * tests connect first, then let server and director take turns.
 */
#include "app/Registry.h"
#include "app/components/TabRow.h"
#include "app/config/text/Language.h"
#include "app/extension/mvc/GuideStatus.h"
#include "app/frame/Frame.h"
#include "app/manager/DragManager.h"
#include "app/manager/PoolManager.h"
#include "app/manager/connection/ClientReport.h"
#include "app/manager/requests/ViewRequests.h"
#include "app/manager/sdk/SDKManager.h"
#include "app/model/UserInfoCache.h"
#include "engine/base/Errors.h"
#include "engine/scene/Touches.h"
#include "proto/login.pb.h"
#include "server/game/Answers.h"
#include "server/game/GameServer.h"

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class Components : public Frame {
protected:
    // The servers are locals of the test bodies and already gone by now, so the connection held in
    // nets is ended here rather than left to the next test.
    ~Components() override { nets.end(); }

    engine::NodePtr square(double x) {
        const auto node = std::make_shared<engine::Node>();
        node->setSize({100, 100});
        node->setPosition(x, 0);
        engine::director().scene()->add(node);
        return node;
    }
    std::vector<std::string> log;
};

}  // namespace

TEST_F(Components, OneTabIsSelected) {
    const auto view = std::make_shared<View>();
    engine::director().scene()->add(view);
    TabRow tabs(*view);
    for (const std::string name : {"a", "b", "c"}) {
        const auto button = square(100 * tabs.count());
        view->add(button);
        tabs.addTabItem(*button, [this, name](bool on) { log.push_back(name + (on ? "+" : "-")); });
    }
    tabs.onTabChanged([this](int index) { log.push_back(std::to_string(index)); });
    // Tabs count from 1, so 7 matches none of the three. Of the two calls for 2 only the first has
    // an effect: a goes off, b goes on, then the index is told.
    tabs.setSelectedIndex(7);
    tabs.setSelectedIndex(2, true);
    tabs.setSelectedIndex(2, true);
    EXPECT_THAT(std::exchange(log, {}), ElementsAre("a+", "a-", "b+", "2"));

    frames(20);
    engine::touches::began(0, {250, 50});
    engine::touches::ended(0, {250, 50});
    EXPECT_THAT(std::exchange(log, {}), ElementsAre("b-", "c+", "3"));
    // Without a, c moves from place 3 to place 2. The log was emptied before this, so the check at
    // the end also proves that removing tabs calls no handler.
    tabs.removeTabItem(1);
    EXPECT_EQ(tabs.getSelectedIndex(), 2);
    tabs.removeTabItems();
    frames(20);
    engine::touches::began(0, {250, 50});
    engine::touches::ended(0, {250, 50});
    EXPECT_EQ(tabs.getSelectedIndex(), 0);
    EXPECT_THAT(log, IsEmpty());
}

TEST_F(Components, AReachedStatusIsToldOnceAndForgottenWithTheScreen) {
    static const Screens screens{{.name = "Guided", .path = "test.Guided"}};
    Controller* screen = game.loadUI("Guided");
    screen->guide().setGuideStatus(GuideStatus::PET_LEVEL_UP);
    screen->guide().setGuideStatus(GuideStatus::PET_STAR_UP);
    // With true the status is only looked at and stays set; the plain read takes it, so the third
    // read finds nothing.
    EXPECT_TRUE(screen->guide().getGuideStatus(GuideStatus::PET_LEVEL_UP, true));
    EXPECT_TRUE(screen->guide().getGuideStatus(GuideStatus::PET_LEVEL_UP));
    EXPECT_FALSE(screen->guide().getGuideStatus(GuideStatus::PET_LEVEL_UP));
    screen->popSelf(false);
    EXPECT_EQ(game.loadUI("Guided"), screen);
    EXPECT_FALSE(screen->guide().getGuideStatus(GuideStatus::PET_STAR_UP));
}

TEST_F(Components, PoolsHandTheirNodesRound) {
    PoolManager pools;
    auto owner = std::make_shared<engine::Node>();
    int made = 0;
    const auto make = [&made] {
        auto node = std::make_shared<engine::Node>();
        node->setTag(++made);
        return node;
    };
    pools.register_pool("rows", make, owner.get(), 2);
    // A name that is taken keeps its first pool: the count stays 2 rather than 5, and the null
    // factory does no harm.
    pools.register_pool("rows", nullptr, nullptr, 5);
    EXPECT_EQ(pools.nums_pool("rows"), 2);

    std::vector<engine::NodePtr> rows;
    // Tags count the nodes as they are made: 1 and 2 were made ahead, 3 on demand once the pool
    // was empty.
    for (int tag : {1, 2, 3}) {
        rows.push_back(pools.get_instance("rows"));
        EXPECT_EQ(rows.back()->tag(), tag);
        engine::director().scene()->add(rows.back());
    }
    pools.gc_instance("rows", rows[1]);
    pools.gc_instance("rows", rows[0]);
    EXPECT_FALSE(rows[1]->inScene());
    EXPECT_EQ(pools.get_instance("rows"), rows[1]);
    // This drops the last reference to the owner, and the pool registered for it must go too,
    // although its nodes are still held in rows.
    owner.reset();
    EXPECT_FALSE(pools.has_pool("rows"));
    EXPECT_EQ(pools.get_instance("rows"), nullptr);
}

TEST_F(Components, ADraggableNodeFollowsTheFinger) {
    const auto node = square(200);
    EXPECT_TRUE(drag::regist(*node, true));
    EXPECT_FALSE(drag::regist(*node));
    const auto dragFrom = [](engine::Vec2 start) {
        engine::touches::began(0, start);
        engine::touches::moved(0, start + engine::Vec2{30, 10});
        engine::touches::ended(0, start + engine::Vec2{40, 20});
    };
    // The first drag misses the square, which covers x 200 to 300. The second ends {40, 20} from
    // its start, taking the node from {200, 0} to {240, 20}. The third starts on the moved node,
    // yet a registration made with true has served its one drag.
    dragFrom({50, 50});
    EXPECT_EQ(node->position(), (engine::Vec2{200, 0}));
    dragFrom({250, 50});
    EXPECT_EQ(node->position(), (engine::Vec2{240, 20}));
    dragFrom({250, 50});
    EXPECT_EQ(node->position(), (engine::Vec2{240, 20}));
}

TEST_F(Components, AScreensRequestLetsTheOneBeforeGo) {
    const Tables none;
    Language language(none);
    ixo.lan = &language;
    const std::vector<server::Answer> answers{
        {"cdkey.exchange",
         [](server::Session&, const pb::CDKeyReq& req) {
             if (req.cdkey() == "used") throw server::Refused{"This code has been used."};
             return pb::CDKeyResp();
         }},
    };
    server::GameServer server;
    server.answerWith(answers);
    nets.socket.connect("127.0.0.1", server.port());
    const auto wait = [&server] {
        for (int i = 0; i < 5; ++i) {
            server.poll();
            engine::director().step();
        }
    };
    wait();
    const auto ask = [this](const std::string& code) {
        pb::CDKeyReq req;
        req.set_cdkey(code);
        ixo.requests->request("cdkey.exchange", req,
                              [this, code](const pb::CDKeyResp&) { log.push_back(code); });
    };
    // All three are asked before the server gets a turn. The callback of "dropped" never runs,
    // because "second" takes its place while "first" is still unanswered.
    ask("first");
    ask("dropped");
    ask("second");
    EXPECT_EQ(ixo.requests->getCurRequest(), "cdkey.exchange");
    wait();
    wait();
    EXPECT_THAT(log, ElementsAre("first", "second"));
    EXPECT_EQ(ixo.requests->getCurRequest(), "");

    ask("used");
    wait();
    EXPECT_NE(layers->msgLayer->find("tipText"), nullptr);
    EXPECT_EQ(ixo.requests->getCurRequest(), "");
}

TEST_F(Components, ErrorsAreToldToTheServerOneByOne) {
    expectLogged("[ERROR]");
    UserInfoCache user;
    ixo.user = &user;
    server::GameServer server;
    server.remembers = true;
    nets.socket.connect("127.0.0.1", server.port());
    SDKManager sdk;
    ixo.sdk = &sdk;
    const ErrorReports reports;
    const auto fail = [&server](const char* error) {
        engine::guarded([error] { throw std::runtime_error(error); });
        for (int i = 0; i < 5; ++i) {
            server.poll();
            engine::director().step();
        }
        return server.asked.size();
    };
    EXPECT_EQ(fail("one"), 0u) << "there is no line yet";
    EXPECT_EQ(fail("one"), 1u);
    // No round follows this error, so "two" and "three" are pending together. The count of
    // requests rises only from 1 to 2, and the last payload holds "two": "three" has to wait for
    // its answer.
    engine::guarded([] { throw std::runtime_error("two"); });
    EXPECT_EQ(fail("three"), 2u) << "while the one before waits";
    pb::ClientReportReq req;
    req.ParseFromString(server.asked.back().payload);
    EXPECT_EQ(req.msg(0) + " " + req.msg(1), "ERROR two");
}
