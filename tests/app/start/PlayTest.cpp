/*
 * Tests the tools that the other tests stand on. The Sandbox cases play a small game inside the
 * test and demand that it fails with certain words, or that nothing of it reaches the next one.
 * The Play cases check that taps, slow answers and a moved clock do what they promise, and that
 * wrong use of them is an error.
 */
#include <gtest/gtest-spi.h>

#include "app/Play.h"
#include "app/config/goods/ItemIds.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/model/RoleData.h"
#include "app/model/TimeData.h"
#include "engine/base/Calendar.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/draw/Sprite.h"
#include "engine/layout/Layouts.h"
#include "engine/scene/Director.h"
#include "engine/ui/Button.h"
#include "engine/ui/ListView.h"
#include "net/Nets.h"
#include "proto/login.pb.h"
#include "server/game/GameServer.h"

using namespace engine;
using testing::HasSubstr;
using testing::ThrowsMessage;

TEST(Sandbox, NothingFailsSilently) {
    // Plain function pointers, so the faults can capture nothing and get their game as an
    // argument.
    const std::pair<const char*, void (*)(LocalGame&)> faults[] = {
        {"in a callback",
         [](LocalGame& game) {
             // The throw waits for the next frame, so without frames() it would not happen.
             timers::nextFrame([] { throw std::runtime_error("in a callback"); });
             game.frames();
         }},
        {"nowhere.png", [](LocalGame&) { Sprite("nowhere.png"); }},
        {"Nowhere", [](LocalGame&) { layouts::load("View/Nowhere.csb"); }},
        {"string id not found: 987654321", [](LocalGame&) { ixo.string(987654321); }},
        {"never came", [](LocalGame& game) { game.expectLogged("trouble"); }},
    };
    for (int round = 0; round < 2; ++round)  // what is logged once is logged in every test
        for (const auto& fault : faults) {
            const auto play = [&] {
                LocalGame game;
                fault.second(game);
            };
            // Passes if there is exactly one failure and its text holds the words. The game lives
            // and dies within play(), so what is found only at its end counts too.
            EXPECT_NONFATAL_FAILURE(play(), fault.first);
        }
}

TEST(Sandbox, ANodeThatHoldsItselfIsNamed) {
    Node* leaked = nullptr;
    const auto play = [&] {
        const Sandbox sandbox;
        const auto node = std::make_shared<Node>();
        node->setName("selfish");
        // The node owns the function and the function owns the node, so neither goes when the
        // scene lets go of them.
        node->onTap([node] {});
        director().scene()->add(node);
        leaked = node.get();
    };
    EXPECT_NONFATAL_FAILURE(play(), "selfish");
    // The plain pointer is still good, just because the node has kept itself alive. Putting an
    // empty handler in place of the old one breaks the ring, so that this test leaves no leak
    // behind.
    leaked->shared_from_this()->onTouch({});
}

TEST(Sandbox, OneGameLeavesNothingToTheNext) {
    std::vector<int64_t> drawn;
    for (int round = 0; round < 2; ++round) {
        const Sandbox sandbox;
        Sandbox::frames(60);
        EXPECT_NEAR(deviceTime(), Sandbox::START + 1, 1e-3);
        drawn.push_back(random(0, 1'000'000));
        // No frame follows in this round, so the timer is still waiting when the sandbox ends. If
        // it lived on, the 60 frames of the second round, a whole second, would set it off.
        timers::once(0.5, [] { ADD_FAILURE(); });
    }
    // Chance must begin at the same point in each sandbox, or a failing test could not be
    // repeated.
    EXPECT_EQ(drawn[0], drawn[1]);
}

TEST_F(Play, ATapReachesItsButtonOrFails) {
    const auto list = std::make_shared<ListView>(Direction::Vertical, Size{300, 200});
    list->setName("list");
    director().scene()->add(list);
    std::vector<int> tapped;
    // Thirty rows are far more than a list 200 high can show, so the tap on number 25 has to bring
    // it into view first.
    for (int i = 0; i < 30; ++i) {
        const auto button = std::make_shared<Button>();
        button->setTitle("Number " + std::to_string(i));
        button->onTap([&tapped, i] { tapped.push_back(i); });
        list->append(button);
    }
    tap(saying("Number 25"));
    tap(item("list", 1));
    item("list", 2).setEnabled(false);
    EXPECT_THAT([] { tap(item("list", 2)); }, ThrowsMessage<std::exception>(HasSubstr("off")));
    ixo.game->showMsg("", "In the way");
    EXPECT_THAT([] { tap(item("list", 1)); },
                ThrowsMessage<std::exception>(HasSubstr("lies under")));
    // The opposite of tap(): the button has to be covered, and one that lies free, like that of
    // the message, is an error. The list of taps below holds 1 only once, so the covered button
    // has not felt it.
    tapCovered(item("list", 1));
    EXPECT_ANY_THROW(tapCovered("btn_confirm"));
    EXPECT_THAT(tapped, testing::ElementsAre(25, 1));
}

TEST_F(Play, AServerCanBeSlowOrSilent) {
    enterRich();
    EXPECT_GT(player().diamond, 10'000);
    // Sends a beat and tells whether nothing is left open after the given time.
    const auto answered = [](TimeSpan time) {
        ixo.center->tick.heartBeat();
        wait(time);
        return !nets.socket.busying();
    };
    delay("heart.beat", 2s);
    EXPECT_FALSE(answered(1s));
    // Lets the late answer come in, so that the next beat starts with nothing under way.
    settle();
    neverAnswer("heart.beat");
    EXPECT_FALSE(answered(5s));
    mend();
    // mend() helps later requests; the one already lost needs this time before the line is free
    // again.
    wait(6s);
    EXPECT_TRUE(answered(0.1s));
}

TEST_F(Play, ClientAndServerKeepOneTimeAndOneRole) {
    enter();
    give(game::ITEM_COIN_ID, 500);
    // Leaves something to recover, so that a full count after 26 hours means that both sides have
    // reckoned the time.
    give(game::ITEM_PHYPOWER_ID, -30);
    int ticks = 0;
    timers::realEvery(1, [&] { ++ticks; });
    wait(70s);
    skip(26h);
    wait(2s);
    // 70 + 2 seconds are waited through, and the long jump adds a single tick: 73.
    EXPECT_EQ(ticks, 73) << "the hours between are not made up for";
    EXPECT_NEAR(double(server.clock.now() - START), 26 * 3600 + 72, 2);
    EXPECT_NEAR(double(ixo.time->serverTime().seconds), deviceTime(), 2);
    EXPECT_EQ(player().phypower.val, player().phypower.limit);
    const int64_t coins = player().zcoin;
    enterAgain();
    EXPECT_EQ(player().zcoin, coins);
    EXPECT_EQ(asked<pb::LoginReq>("login").size(), 2u);
    // A misspelt protocol or the wrong type of message throws; otherwise it would look like
    // something that was never asked.
    EXPECT_ANY_THROW(timesAsked("logn"));
    EXPECT_ANY_THROW(asked<pb::SelectRoleReq>("login"));
}
