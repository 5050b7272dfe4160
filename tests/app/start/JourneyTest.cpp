/*
 * Plays the client through MyApp in one long run: an update, a new role, a lost line, a dismissal
 * and a second login. The steps build on one another: the update is offered before the app starts,
 * and start, signIn and choose lead from the login screen into the world. The update's version and
 * its changed text are looked for later on, to show that the downloaded files are in use.
 */
#include <fstream>
#include <sstream>

#include "app/Play.h"
#include "app/Registry.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/model/RoleData.h"
#include "app/model/UserData.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/heroes/PetListData.h"
#include "app/services/login/CenterServer.h"
#include "app/services/town/MainService.h"
#include "app/start/MyApp.h"
#include "app/update/Version.h"
#include "engine/MakeZip.h"
#include "engine/files/Files.h"
#include "net/Nets.h"
#include "proto/login.pb.h"
#include "proto/snapshot.pb.h"
#include "server/centre/CentreServer.h"

using namespace game;

namespace {

constexpr const char* NEWS = "The lighthouse has sent you home.";

/// The client as it starts on a phone, from its first picture on.
class Journey : public Play {
protected:
    // Gives up the services that Play holds before MyApp is started in their place.
    Journey() { services.reset(); }
    ~Journey() override {
        // The app goes first, as it may still use the files; then the update's folder is taken
        // out, so that later tests don't read its texts.
        app.reset();
        engine::files::removeRoot(updateFolder());
    }

    /// Until the player can say who he is.
    void start() {
        // Without this the old app would still be alive while the new one is made, since an
        // assignment destroys it only afterwards.
        app.reset();
        app = std::make_unique<MyApp>();
        app->start();
        // A failed ASSERT leaves this helper but not the test that called it.
        ASSERT_TRUE(until([] { return shows("usernameTxt"); }, 3000));
    }
    void signIn() {
        tap("loginButton");
        tap("okButton");
        tap("startButton");
        ASSERT_TRUE(until([] { return ixo.center->loggedIn(); }));
    }
    /// Until the hero may walk.
    void choose() {
        tap("rolePos_1.selectButton");
        tap("enterButton");
        // The button alone isn't enough: the events that run on arrival must be over too.
        ASSERT_TRUE(until([] { return shows("go_btn") && !ixo.ms->hasActiveEvent(); }));
        settle();
    }
    /// An update that says something else to those who are sent away.
    void offerUpdate() {
        std::istringstream texts(engine::files::read("text/en.tsv").value());
        // Copies the table line by line and changes only the text with the number 22. The tab in
        // the comparison keeps 220 and the like from matching.
        std::string changed;
        for (std::string line; std::getline(texts, line);)
            changed += (line.starts_with("22\t") ? std::string("22\t") + NEWS : line) + "\n";
        const std::string path = made / "archive.zip";
        makeZip(path, {{"text/en.tsv", changed}});
        std::ifstream archive(path, std::ios::binary);
        // The name holds the system and the two versions that the archive leads from and to.
        centre.addArchive(systemName() + "/1.32.0_1.32.1.zip",
                          (std::ostringstream() << archive.rdbuf()).str());
        centre.setClient(server::CentreServer::Client{"1.32.1"});
    }

    TempFolder made;
    std::unique_ptr<MyApp> app;
};

}  // namespace

TEST_F(Journey, FromTheFirstStartThroughAnUpdateIntoTheWorldAndBack) {
    offerUpdate();
    start();
    EXPECT_EQ(ixo.centerServer->LOCAL_VERSION_CODE, "1.32.1");
    // These words are no zip archive, so a second download could not give the version expected
    // below.
    centre.addArchive(systemName() + "/1.32.0_1.32.1.zip", "it is not fetched again");
    start();
    EXPECT_EQ(ixo.centerServer->LOCAL_VERSION_CODE, "1.32.1");

    type("usernameTxt", "Mabel");
    signIn();
    EXPECT_EQ(lastAsked<pb::LoginReq>("login").version(), "1.32.1");
    tap("rolePos_1.addButton");
    type("Create.nameTxt", "Mabel");
    tap("createButton");
    choose();
    EXPECT_EQ(ixo.user->role.nickname, "Mabel");
    EXPECT_EQ(ixo.user->pets.list.size(), 2u);

    cutLine();
    nets.ask("get.snaps", [](const pb::RoleSnapsResp&) {});  // finds the line gone
    tap("ConnectAlert.btn_confirm");
    // A new connection isn't enough; what was asked over it must be answered as well.
    ASSERT_TRUE(until([] { return nets.socket.isConnected() && !nets.socket.busying(); }));
    EXPECT_FALSE(shows("ConnectAlert"));
    EXPECT_EQ(ixo.user->role.nickname, "Mabel");

    pb::KickOutNotify notify;
    notify.set_reason("Elsewhere");
    push("kick.out", notify);
    // The notice gives "Elsewhere" as its reason, but the player reads the line that offerUpdate()
    // has changed.
    ASSERT_TRUE(until([] { return says(NEWS); })) << "the update's texts are the game's";
    tap("Message.btn_confirm");
    ASSERT_TRUE(until([] { return shows("usernameTxt"); }));
    EXPECT_EQ(ixo.user->role.nickname, "");

    // No name is typed this time: the login screen must still have the one from before, or Mabel's
    // role would not come back.
    signIn();
    choose();
    EXPECT_EQ(ixo.user->role.nickname, "Mabel");
    EXPECT_NE(ixo.user->leader.id, 0);
}
