/*
 * Follows the login from the first connection through the ways in which it can fail or be
 * repeated. The fixture writes down the login events as short words in the order they come, so
 * that a test can compare a whole run at once. The tests enter the game, then cut the line, refuse
 * or change an answer or push a notice, and look at what is shown and what is left of the role.
 * Trouble made for one login has to be taken back before the next.
 */
#include "app/Play.h"
#include "app/events/LoginEvents.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/model/RoleData.h"
#include "app/model/TimeData.h"
#include "app/model/UserData.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/heroes/PetListData.h"
#include "app/model/story/GuideListData.h"
#include "app/module/common/Options.h"
#include "app/module/heroes/create/Options.h"
#include "app/module/town/main/Options.h"
#include "net/Nets.h"
#include "proto/login.pb.h"
#include "server/game/GameServer.h"

using namespace game;
using testing::ElementsAre;

namespace {

class Login : public Play {
protected:
    // Listens from the constructor on, before a test calls enter(), so that the very first
    // connection is heard too.
    Login() {
        // The listener keeps the pointer and not a copy of the word, so the name must outlive it,
        // as a literal does.
        const auto note = [this](const auto& event, const char* name) {
            listeners.add(event, [this, name] { heard.push_back(name); });
        };
        note(GAME_SERVER_CONNECTED, "connected");
        note(LOGIN_SELECT_ROLE, "choose");
        note(LOGIN_SUCCESS, "back");
        note(LOGIN_CREATE_SUCCESS, "made");
        note(LOGIN_SELECT_SUCCESS, "in");
        listeners.add(LOGIN_FAILED,
                      [this](const LoginRefusal& r) { heard.push_back("no " + r.code); });
    }

    // Stands before the listeners, so they are destroyed first and none can write into a list that
    // is gone.
    std::vector<std::string> heard;
    ListenerSet listeners{*ixo.evt};
};

}  // namespace

TEST_F(Login, ANewPlayerMakesARoleAndComesIntoTheWorld) {
    enter();
    EXPECT_THAT(heard, ElementsAre("connected", "choose", "made", "in"));
    const UserInfoCache& user = *ixo.user;
    EXPECT_EQ(user.role.nickname, "Ann");
    EXPECT_EQ(user.role.diamond, 200);
    EXPECT_EQ(user.leader.id, 10000000);
    EXPECT_EQ(user.pets.list.size(), 2u);
    EXPECT_EQ(user.user.snaps.size(), 3u);
    EXPECT_EQ(ixo.time->calendar().hour, 14);
}

TEST_F(Login, AfterARefusalTheNextTryWorks) {
    enter();
    heard.clear();
    // The name is already taken and the player already in the world: neither "made" nor a refusal
    // may be heard.
    ixo.center->requestRoleCreate({.rolename = "Ann", .image = 1, .rid = 2});
    frames(10);
    EXPECT_THAT(heard, ElementsAre());
    refuse("select.role", "Nobody home.");
    ixo.center->requestRoleSelect(1);
    frames(10);
    mend();
    // The same request as the one refused above; the failure must not hold it up.
    ixo.center->requestRoleSelect(1);
    frames(10);
    EXPECT_THAT(heard, ElementsAre("no Nobody home.", "in"));
}

TEST_F(Login, AfterALostLineThePlayerIsAskedAndGoesOnWhereHeWas) {
    enter();
    // With this flag set the alert comes by itself after the line is cut, without a request that
    // finds it out.
    ixo.center->checkAutoConnect = true;
    cutLine();
    frames(20);
    // From here on only the return is written down. "back" without "choose" means that the player
    // isn't sent through the choice of a role again.
    heard.clear();
    tap("btn_confirm");
    frames(30);
    EXPECT_FALSE(shows("ConnectAlert"));
    EXPECT_THAT(heard, ElementsAre("back"));
    // The login after the break names the role he was playing and says that it is a return.
    const auto again = lastAsked<pb::LoginReq>("login");
    EXPECT_EQ(again.rid(), 1);
    EXPECT_EQ(again.reconnect(), 1);
}

TEST_F(Login, WhoseRoleIsGoneAfterALostLineIsToldAndStartsAnew) {
    // Changes the server's answer on its way: the login still succeeds, but its rid is 0. Other
    // protocols pass as they are.
    const auto forgetRole = [this] {
        server.tamper = [](const Protocol& protocol, std::string& payload) {
            if (protocol.keyword != std::string("login")) return;
            pb::LoginResp resp;
            resp.ParseFromString(payload);
            resp.set_rid(0);
            payload = resp.SerializeAsString();
        };
    };
    // An answer without a role and the refusal NODATA lead to the same words, BLOCKED has a text
    // of its own, and a reason the client has no text for is shown as the server wrote it.
    const std::pair<std::function<void()>, std::string> replies[] = {
        {forgetRole, ixo.text("common.role_lost")},
        {[this] { refuse("login", "NODATA"); }, ixo.text("common.role_lost")},
        {[this] { refuse("login", "BLOCKED"); }, ixo.text("login.account_locked")},
        {[this] { refuse("login", "The disk is full."); }, "The disk is full."}};
    enter();
    for (const auto& [trouble, words] : replies) {
        ixo.center->checkAutoConnect = true;
        cutLine();
        // Must come before the tap, which sends the login that the trouble is meant for.
        trouble();
        tap("ConnectAlert.btn_confirm");
        // Structured bindings could not be captured by name before C++20, so the lambda takes a
        // copy.
        EXPECT_TRUE(until([told = words] { return says(told); })) << words;
        back();
        EXPECT_EQ(ixo.game->currentSceneName(), "Login");
        EXPECT_EQ(ixo.user->role.nickname, "");
        // Both kinds of trouble are taken back here, whichever was used, or enterAgain() would
        // meet it too.
        server.tamper = nullptr;
        mend();
        enterAgain();
    }
}

TEST_F(Login, WhatATutorialHasBegunCanOnlyStartAnew) {
    enter();
    // While a guide is under way the panel offers no way to go on, only the one that leads out.
    ixo.user->guide.current = GuideRecord{.id = 1};
    ixo.center->showConnectPanel("test");
    EXPECT_TRUE(shows("btn_cancel"));
    EXPECT_FALSE(shows("btn_confirm"));
}

TEST_F(Login, ARequestUnderWaySwallowsTheBackKey) {
    enter();
    ixo.game->openUI(common::CHEST);
    frames(20);
    // The answer is held back so that the request is still open when the key comes, two frames
    // later. popTop() then returns true, as if it had closed something, but the chest stays; once
    // the answer is there, the same key closes it.
    delay("get.friendlist", 1s);
    ixo.center->onLogin([] {});
    frames(2);
    EXPECT_TRUE(ixo.game->popTop());
    settle();
    EXPECT_TRUE(shows("Chest"));
    back();
    EXPECT_FALSE(shows("Chest"));
}

TEST_F(Login, FriendsAreThereBeforeThePlayerComesIn) {
    enter();
    bool in = false;
    refuse("get.friendlist", "Nobody knows.");
    ixo.center->onLogin([&] { in = true; });
    // Waits for the refusal to arrive; without it the check below would pass merely because it
    // came too early.
    until([] { return !nets.socket.busying(); });
    EXPECT_FALSE(in);
    mend();
    ixo.center->onLogin([&] { in = true; });
    EXPECT_TRUE(until([&] { return in; }));
}

TEST_F(Login, WhoIsSentAwayIsToldOnceAndStartsAnew) {
    // The first round leaves the message by its button, the second by the back key. The second
    // uses enterAgain(), as the role has been made by then.
    for (const bool byKey : {false, true}) {
        byKey ? enterAgain() : enter();
        ixo.center->checkAutoConnect = true;
        pb::KickOutNotify notify;
        notify.set_reason("Elsewhere");
        push("kick.out", notify);
        ASSERT_TRUE(until([] { return shows("Message"); }));
        EXPECT_FALSE(nets.socket.isConnected());
        ixo.center->showConnectPanel("a request that was on its way");
        ixo.center->showConnectPanel("and the next");
        EXPECT_FALSE(shows("ConnectAlert")) << "another phone has the role now";
        byKey ? back() : tap("Message.btn_confirm");
        EXPECT_FALSE(shows("Message"));
        EXPECT_FALSE(shows("ConnectAlert"));
        EXPECT_EQ(ixo.game->currentSceneName(), "Login");
        EXPECT_EQ(ixo.user->role.nickname, "");
        // Back at the login, the dismissal must be forgotten: the call that showed nothing above
        // now brings up the alert.
        ixo.center->showConnectPanel("no harbour there");
        EXPECT_TRUE(shows("ConnectAlert")) << "this is news again";
        ixo.game->close_connect_alert();
        frames(40);
        logIn("ann");
        EXPECT_EQ(ixo.user->user.snaps[0].data->nickname, "Ann");
    }
}

TEST_F(Login, AChangeOfRoleKeepsTheAccount) {
    enter();
    // Only the role is emptied: the account and the connection stay, so the player can choose
    // again without a new login.
    ixo.center->changerole();
    EXPECT_EQ(ixo.game->currentSceneName(), "MainEmpty");
    EXPECT_TRUE(ixo.game->checkUIExist(create::SELECT_ROLE));
    EXPECT_EQ(ixo.user->user.account, "ann");
    EXPECT_EQ(ixo.user->role.nickname, "");
    EXPECT_TRUE(nets.socket.isConnected());
}

TEST_F(Login, TheHeartBeatsAtTheServersPace) {
    enter();
    // Sixty frames are one second, so this runs 301 s. The second beat must follow within a
    // further 60 s, at the pace the server has given.
    frames(301 * 60);
    EXPECT_EQ(timesAsked("heart.beat"), 1) << "the first comes after the usual time";
    frames(60 * 60);
    EXPECT_EQ(timesAsked("heart.beat"), 2);
}
