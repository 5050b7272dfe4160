/*
 * Takes a player from the typed name to the game server, with test servers playing both the centre
 * server and the game server. The centre server's answer brings the notice and the list of
 * servers; the start button then connects to the chosen one, whose id is kept in the settings
 * under server_id. Most tests give the centre server a faulty or unusual answer before begin() and
 * check that the screens stay usable.
 */
#include "app/Play.h"
#include "app/Registry.h"
#include "app/config/text/FormatText.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/model/GameSettings.h"
#include "app/model/UserData.h"
#include "app/module/login/Options.h"
#include "app/services/login/CenterServer.h"
#include "net/Nets.h"
#include "proto/login.pb.h"
#include "server/centre/CentreServer.h"
#include "server/game/GameServer.h"

using namespace game;
using testing::ElementsAre;

namespace {

// begin() opens the login scene afresh, so a test may call toStart() again after changing what the
// centre server says. A failed ASSERT in toStart() ends just the helper.
class LoginScreens : public Play {
protected:
    void begin() { ixo.game->openScene(login::LOGIN, {}, {.preload = false}); }
    void toStart() {
        begin();
        type("usernameTxt", "Mabel");
        tap("loginButton");
        tap("okButton");
        ASSERT_TRUE(until([] { return shows("startButton"); }));
    }
};

}  // namespace

TEST_F(LoginScreens, ATypedNameLeadsToTheGameServer) {
    centre.setNotice("The [c=#FFD45E]lantern fair[c=#] is open.");
    begin();
    tap("loginButton");
    EXPECT_TRUE(shows("LoginAccount")) << "nobody is nobody's name";
    EXPECT_TRUE(node("loginButton").bright());
    type("usernameTxt", "Mabel");
    tap("loginButton");
    ASSERT_TRUE(until([] { return shows("LoginNotice"); }));
    EXPECT_TRUE(says("lantern fair"));
    EXPECT_FALSE(shows("LoginAccount"));
    tap("okButton");
    EXPECT_TRUE(says("Willowmere Harbour"));
    tap("startButton");
    ASSERT_TRUE(until([] { return ixo.center->loggedIn(); }));
    const auto login = lastAsked<pb::LoginReq>("login");
    // The typed name is lowered before it is sent, and the lowered form is also what the field
    // holds after a logout.
    EXPECT_EQ(login.user_name(), "mabel");
    EXPECT_EQ(login.sid(), 1);
    EXPECT_EQ(ixo.user->user.snaps.size(), 3u);
    EXPECT_EQ(ixo.sets->get("server_id"), "1");

    ixo.center->logout(true, true);
    ASSERT_TRUE(until([] { return shows("usernameTxt"); }));
    EXPECT_EQ(text("usernameTxt"), "mabel");
}

TEST_F(LoginScreens, TheNoticeWaitsForTheCentreServer) {
    // The first address has no listener and the second leads to a page that doesn't exist, so both
    // a failed connection and a bad reply are tried.
    const std::string nobody = "http://127.0.0.1:1/", notFound = centre.address() + "gone/";
    for (const std::string& trouble : {nobody, notFound}) {
        ixo.centerServer->CENTER_SERVER_URL = trouble;
        begin();
        type("usernameTxt", "Mabel");
        tap("loginButton");
        frames(300);
        EXPECT_TRUE(shows("DataLoading")) << trouble;
        // No further tap follows: the client keeps trying by itself and has to pick up the new
        // address on its next attempt.
        ixo.centerServer->CENTER_SERVER_URL = centre.address();
        EXPECT_TRUE(until([] { return shows("LoginNotice"); }));
        EXPECT_FALSE(shows("DataLoading"));
    }
}

TEST_F(LoginScreens, AServerThatIsClosedIsNotAsked) {
    centre.setServers(
        {{4, "Mill", server.port(), "maintain"}, {5, "Cave", server.port(), "offline"}});
    // No server has the id 99, so the choice falls on Mill, and its 4 replaces the stale setting.
    ixo.sets->add("server_id", "99");
    toStart();
    EXPECT_TRUE(says("Mill"));
    EXPECT_EQ(ixo.sets->get("server_id"), "4") << "the one that is gone is forgotten";
    tap("startButton");
    EXPECT_TRUE(tells("login.server_closed"));
    centre.setMessage("Back at noon");
    toStart();
    tap("startButton");
    EXPECT_TRUE(says("Back at noon"));
    EXPECT_FALSE(nets.socket.isConnected());
}

TEST_F(LoginScreens, APlaceholderForServersThatAreNotToldLeavesThePlayersOwn) {
    // The page sent in place of the list is no JSON, so the parser's complaint is announced
    // beforehand.
    expectLogged("parse error");
    centre.setServers({{1, "Mill", server.port()}, {7, "Cave", server.port()}});
    ixo.sets->add("server_id", "7");
    centre.setNonsense("<html>");
    toStart();
    EXPECT_TRUE(tells("login.no_server"));
    tap("startButton");
    EXPECT_TRUE(tells("login.server_asleep"));
    centre.setNonsense("");
    toStart();
    // The failed answer in between must not overwrite the saved 7; otherwise Mill would come up
    // here.
    EXPECT_TRUE(says("Cave"));
}

TEST_F(LoginScreens, AnOddServerCostsOnlyItselfAndTheAddressesOfTheStartStay) {
    ixo.centerServer->SDK_URL = ixo.centerServer->CDN = "from the start";
    // The bare 7 is no server and is dropped. The other entry has an id in quotes, a number for a
    // name and a huge reg, but is still listed as server 3.
    centre.setNonsense(R"({"server": [7, {"id": "3", "name": 333, "status": [], "reg": 1e99}]})");
    toStart();
    EXPECT_TRUE(says("333"));
    EXPECT_EQ(ixo.user->user.serverid, 3);
    EXPECT_EQ(ixo.centerServer->SDK_URL, "from the start");
    EXPECT_EQ(ixo.centerServer->CDN, "from the start");
}

TEST_F(LoginScreens, TheStartButtonWorksAgainAfterAFailure) {
    centre.setServers({{1, "Nowhere", 1}});
    toStart();
    tap("startButton");
    ASSERT_TRUE(until([] { return shows("ConnectAlert"); }));
    // Nobody listens on port 1, so the first try fails. The port is put right in the user's data,
    // without a new login, and the game server sees a single request.
    ixo.user->user.serverport = server.port();
    ixo.game->close_connect_alert();
    frames(60);
    tap("startButton");
    EXPECT_TRUE(until([] { return ixo.center->loggedIn(); }));
    EXPECT_EQ(timesAsked("login"), 1);
}

TEST_F(LoginScreens, ServersAreListedByRecommendationAccountAndTens) {
    std::vector<server::CentreServer::GameServer> servers;
    // Adding 100 gives all names the same length, so that says() can't find one name inside
    // another, as "Isle 1" would be in "Isle 12".
    for (int id = 21; id > 0; --id) servers.push_back({id, "Isle " + std::to_string(100 + id), 1});
    centre.setServers(servers);
    toStart();
    EXPECT_TRUE(says("Isle 121"));
    tap("listButton");
    ASSERT_TRUE(until([] { return shows("tabList"); }));
    for (const auto& [from, to] : {std::pair{1, 10}, {11, 20}, {21, 30}})
        EXPECT_TRUE(tells("login.servers_from_to", from, to));
    // The four recommended are 121 down to 118, which makes 117 the first one missing.
    EXPECT_FALSE(says("Isle 117")) << "four are recommended";

    // The tens run from the newest down: item 4 holds 1 to 10, while item 2 holds 21 to 30 and so
    // just Isle 121.
    tap(item("tabList", 4));
    EXPECT_TRUE(says("Isle 101"));
    EXPECT_FALSE(says("Isle 120"));
    tap(item("tabList", 2));
    EXPECT_TRUE(says("Isle 121"));
    EXPECT_FALSE(says("Isle 101"));
    tap("right.btn");
    EXPECT_TRUE(says("Isle 120")) << "the one that was tapped is chosen";
    EXPECT_FALSE(ixo.sets->get("server_id")) << "but only kept when the game starts";
}
