/*
 * Runs the update scene against a centre server and temporary folders of the test's own, from the
 * choice of a version through fetching and unpacking to the callback that starts the game. The
 * fixture points the global ixo at its members and clears it again. A test sets what the centre
 * offers, calls start(), and then steps the director through says() or begins() until the screen
 * or the callback shows the outcome.
 */
#include <gmock/gmock.h>

#include <sstream>

#include "app/BuildConfig.h"
#include "app/Registry.h"
#include "app/config/Resources.h"
#include "app/config/table/TableFiles.h"
#include "app/config/text/FormatText.h"
#include "app/config/text/Language.h"
#include "app/services/login/CenterServer.h"
#include "app/update/UpdateScene.h"
#include "engine/MakeZip.h"
#include "engine/TempFolder.h"
#include "engine/debug/Fingers.h"
#include "engine/files/Files.h"
#include "engine/platform/Platform.h"
#include "engine/scene/Director.h"
#include "engine/text/Label.h"
#include "server/centre/CentreServer.h"

using namespace game;
using engine::director;
using testing::HasSubstr;

TEST(Version, TheHigherOfPackageAndUpdatesRuns) {
    EXPECT_TRUE(isNewer("1.32.1", "1.32.0"));
    // Parts compare as numbers from the left: 100 is above 32, so the missing third part doesn't
    // matter.
    EXPECT_TRUE(isNewer("1.100", "1.32.5"));
    EXPECT_FALSE(isNewer("1.32.0", "1.32"));
    EXPECT_FALSE(isNewer("", "1.0.0"));

    const TempFolder own;
    engine::files::setWritableFolder(own.path());
    // Leaves the state that a finished update would: a file in the update folder and the version
    // it brought.
    const auto updates = [](const std::string& version) {
        engine::files::write("ixo_update/new.txt", "new");
        saveVersion({version, false});
    };
    updates("1.32.1");
    EXPECT_EQ(engine::files::read("version.txt"), R"({"version":"1.32.1","major":false})");
    EXPECT_EQ(chooseVersion({"1.32.0"}), "1.32.1");
    // On a tie the updates are kept, as the file check below shows.
    EXPECT_EQ(chooseVersion({"1.32.1"}), "1.32.1");
    EXPECT_TRUE(engine::files::exists("ixo_update/new.txt"));
    // The package is now newer than the saved 1.32.1, so the updates are thrown away together with
    // their files.
    EXPECT_EQ(chooseVersion({"1.33.0"}), "1.33.0");
    EXPECT_FALSE(engine::files::exists("ixo_update/new.txt"));
    engine::files::write("version.txt", "{ broken");
    // An unreadable version file counts as no update instead of stopping the start.
    EXPECT_EQ(chooseVersion({"1.33.0"}), "1.33.0");
}

namespace {

class Update : public testing::Test {
protected:
    Update() {
        director().reset();
        director().fitScreen(1136, 640);
        engine::files::setWritableFolder(own.path());
        useResources();
        ixo.data = &tables;
        ixo.lan = &language;
        ixo.centerServer = &centerServer;
        centerServer.CENTER_SERVER_URL = centre.address();
    }
    ~Update() override {
        engine::files::removeRoot(updateFolder());
        engine::platform::setNetwork({});
        engine::platform::setBrowser({});
        // The globals point at members of this fixture, so they are cleared here, before the
        // members are destroyed.
        ixo = {};
        director().reset();
        engine::controlRealClock(false);
    }

    void start() {
        std::make_shared<UpdateScene>([this] { started = true; })->run();
    }
    /// Plays until the screen says this.
    bool says(const std::string& text, const std::string& node = "message") {
        return director().stepUntil(
            [&] {
                // Looked up anew in each step, since the label may not exist yet or may belong to
                // a later scene. A missing one means "not yet".
                const auto* label = director().scene()->find<engine::Label>(node);
                return label && label->text().find(text) != std::string::npos;
            },
            3000);
    }
    bool begins() {
        return director().stepUntil([this] { return started; }, 3000);
    }
    std::string zip(const std::map<std::string, std::string>& entries) {
        // Built outside the writable folder, so that the archive itself can't be mistaken for
        // something the update fetched or left.
        const std::string path = made / "archive.zip";
        makeZip(path, entries);
        std::ifstream file(path, std::ios::binary);
        return (std::ostringstream() << file.rdbuf()).str();
    }
    void offer(const std::string& archive) {
        centre.setClient(server::CentreServer::Client{"1.32.1"});
        // The name holds the version updated from and the one reached: the package is 1.32.0 and
        // the centre announces 1.32.1.
        centre.addArchive(systemName() + "/1.32.0_1.32.1.zip", archive);
    }

    TempFolder own, made;
    // Must stay above language, which is built from it; members are constructed in the order of
    // their declaration.
    Tables tables{gameTables()};
    CenterServer centerServer;
    Language language{tables};
    server::CentreServer centre;
    bool started = false;
};

}  // namespace

TEST_F(Update, ANewestClientStartsAfterTheSplash) {
    const int64_t first = director().frameCount();
    start();
    ASSERT_TRUE(begins());
    // 120 frames at 60 a second are the two seconds, with 10 frames of leeway either way.
    EXPECT_NEAR(double(director().frameCount() - first), 120, 10) << "the splash takes two seconds";
    EXPECT_EQ(centerServer.LOCAL_VERSION_CODE, "1.32.0");
    EXPECT_TRUE(centerServer.ON_OFF["cdkey"]);
}

TEST_F(Update, AnUpdateIsFetchedAndItsFilesReplaceThoseOfThePackage) {
    offer(zip({{"View/Update/UpdateUI.json", "{}"}}));
    start();
    ASSERT_TRUE(begins());
    EXPECT_EQ(centerServer.LOCAL_VERSION_CODE, "1.32.1");
    // The archive holds the .json name while the read asks for .csb, so this also covers the
    // lookup from one to the other.
    EXPECT_EQ(engine::files::read("View/Update/UpdateUI.csb"), "{}");
    EXPECT_FALSE(engine::files::exists(updateFolder() + "1.32.0_1.32.1.zip"));
    // An empty package version is older than any other, so this reads back what the update saved.
    EXPECT_EQ(chooseVersion(Version()), "1.32.1");
}

TEST_F(Update, ADamagedArchiveChangesNothingAndIsFetchedAgain) {
    std::string damaged = zip({{"a.txt", std::string(500, 'a')}});
    // A zip keeps its directory at the end, so half an archive has lost it.
    damaged.resize(damaged.size() / 2);
    offer(damaged);
    start();
    ASSERT_TRUE(says("damaged"));
    EXPECT_FALSE(engine::files::exists("ixo_update/a.txt"));
    // Offered while the same scene is still running; it fetches again by itself, without another
    // start().
    offer(zip({{"a.txt", "whole"}}));
    ASSERT_TRUE(begins());
    EXPECT_EQ(engine::files::read("ixo_update/a.txt"), "whole");
}

TEST_F(Update, WithoutRoomItStopsAndLeavesNothingBehind) {
    makeGreedyZip(own / "greedy.zip");
    offer(*engine::files::read("greedy.zip"));
    start();
    ASSERT_TRUE(says("no room"));
    // Neither a partly unpacked file nor the fetched archive may remain.
    EXPECT_TRUE(std::filesystem::is_empty(updateFolder()));
    offer(zip({{"a.txt", "small"}}));
    // Unlike a damaged archive, a lack of room ends the attempts. This runs through all 3000 steps
    // to show that even an archive that would fit isn't fetched.
    EXPECT_FALSE(begins()) << "it was fetched again";
}

TEST_F(Update, ACentreThatTalksNonsenseIsAskedAgain) {
    // In turn: no JSON, no object, a newer client without a cdn, and a version with slashes in it.
    for (const char* nonsense : {"<html>", "[]", R"({"client": {"version": "9"}})",
                                 R"({"cdn": "/", "client": {"version": "/../../9"}})"}) {
        centre.setNonsense(nonsense);
        started = false;
        start();
        ASSERT_TRUE(says("can't be reached")) << nonsense;
        centre.setNonsense("");
        // There is no second start(): the scene that showed the message asks again on its own.
        ASSERT_TRUE(begins()) << nonsense;
    }
}

TEST_F(Update, AnOddMemberCostsOnlyItself) {
    // The flag is the value expected for cdkey. A number 1 turns it on and the text "0" off. An
    // empty list turns it off, while a plain text or no "open" at all leaves it on.
    const std::pair<const char*, bool> cases[] = {
        {R"("open": {"cdkey": 1})", true}, {R"("open": {"cdkey": "0", "other": []})", false},
        {R"("open": [])", false},          {R"("open": "all")", true},
        {R"("msg": {}, "cdn": [])", true}, {R"("client": [], "server": 5)", true},
    };
    for (const auto& [odd, cdkey] : cases) {
        centre.setNonsense(std::string(R"({"sdk": "there", )") + odd + "}");
        started = false;
        start();
        ASSERT_TRUE(begins()) << odd;
        // Emptied while being read, because centerServer outlives the round and the next case
        // could otherwise pass on this one's answer.
        EXPECT_EQ(std::exchange(ixo.centerServer->SDK_URL, ""), "there") << odd;
        EXPECT_EQ(ixo.centerServer->ON_OFF["cdkey"], cdkey) << odd;
    }
}

TEST_F(Update, ServicesAreWhereTheCentreSaysEncryptedOrNot) {
    // build is a global, which is why the test sets it back at its end.
    build.PACK_TYPE = PackType::STANDARD;
    centre.setNonsense(R"({"sdk": "http://accounts.example/", "cdn": "http://files.example/"})");
    start();
    ASSERT_TRUE(begins());
    EXPECT_EQ(centerServer.SDK_URL, "http://accounts.example/");
    EXPECT_EQ(centerServer.CDN, "http://files.example/");
    build = {};
}

TEST_F(Update, AWholeNewPackageIsOnlyShown) {
    saveVersion({"1.32.5", false});
    // The flag and the page mark a package that the player has to get there; offer() gives only a
    // version.
    centre.setClient(
        server::CentreServer::Client{"2.0.0b", true, "https://lantern-isles.example/"});
    std::string page;
    engine::platform::setBrowser([&](const std::string& address) { page = address; });
    start();
    ASSERT_TRUE(says("whole new version", "text"));
    director().step(30);
    engine::fingers::tap("alert.button");
    EXPECT_EQ(page, "https://lantern-isles.example/");
    // The 1.32.5 saved above is gone by now, although nothing was fetched.
    EXPECT_FALSE(engine::files::exists("version.txt"));
    EXPECT_FALSE(started);
}

TEST_F(Update, OnMobileDataThePlayerIsAskedFirst) {
    offer(zip({{"a.txt", "a"}}));
    engine::platform::setNetwork(engine::platform::Network::MobileData);
    start();
    // Only the beginning of the number is compared, so the exact size of the tiny archive doesn't
    // matter.
    ASSERT_TRUE(says("The update has 0.", "text"));
    director().step(60);
    // After a further 60 steps nothing has moved on, so it is the tap that lets the update begin.
    EXPECT_FALSE(started);
    engine::fingers::tap("alert.button");
    EXPECT_TRUE(begins());
}
