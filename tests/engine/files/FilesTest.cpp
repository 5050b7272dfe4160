#include <gtest/gtest.h>
#include <unistd.h>

#include "engine/TempFolder.h"
#include "engine/files/Files.h"

using namespace engine;
namespace fs = std::filesystem;

namespace {

class Files : public testing::Test {
protected:
    Files() {
        files::setWritableFolder(own.path());
        files::addRoot(shipped.path());
    }
    ~Files() { files::removeRoot(shipped.path()); }

    TempFolder own, shipped;
};

}  // namespace

TEST_F(Files, AreFoundThroughRootsCaseAndStandInNames) {
    shipped.put("View/Common/Close.png", "close");
    shipped.put("View/bag.json", "{}");
    shipped.put("fx/hit.gaf.json", "gaf");
    shipped.put("fx/fire.plist.json", "fire");
    shipped.put("sound/16.ogg", "ogg");
    EXPECT_EQ(files::read("View/Common/Close.png"), "close");
    EXPECT_EQ(files::read("view/common/close.PNG"), "close");
    // Another extension may stand in for the one asked for: .pvr.ccz and .pvr lead to .png, .csb
    // to .json, .mp3 to .ogg, while .gaf and .plist get .json appended.
    EXPECT_EQ(files::read("View/Common/Close.pvr.ccz"), "close");
    EXPECT_EQ(files::read("View/common/close.pvr"), "close");
    EXPECT_EQ(files::read("View/../View/bag.csb"), "{}");
    EXPECT_EQ(files::read(shipped / "View/bag.csb"), "{}");
    EXPECT_EQ(files::read("fx/hit.gaf"), "gaf");
    EXPECT_EQ(files::read("fx/fire.plist"), "fire");
    EXPECT_EQ(files::fullPath("sound/16.mp3"), shipped / "sound/16.ogg");
    // A name is first looked up next to the given file, which need not exist itself. View/Common
    // has no View/bag.csb, so the second name is kept as it stands. The result keeps the caller's
    // spelling and does not take the disk's.
    EXPECT_EQ(files::beside("View/Common/a.plist", "close.png"), "View/Common/close.png");
    EXPECT_EQ(files::beside("View/Common/a.plist", "View/bag.csb"), "View/bag.csb");
    EXPECT_FALSE(files::exists("View"));
    EXPECT_TRUE(files::folderExists("View"));
    EXPECT_EQ(files::read("View/none.png"), std::nullopt);
    EXPECT_EQ(files::fullPath("View/none.png"), "");
}

TEST_F(Files, ANewRootCanHideTheShippedFiles) {
    shipped.put("a.png", "old");
    EXPECT_EQ(files::read("a.png"), "old");
    files::write("update/a.png", "new");
    // The flag puts the root in front of the shipped one. The name was answered from the old root
    // just before, so a remembered answer must not outlive this call, nor the removal below.
    files::addRoot(files::writableFolder() + "update", true);
    EXPECT_EQ(files::read("a.pvr.ccz"), "new");
    // The trailing slash, absent when the root was added, must not matter.
    files::removeRoot(own / "update/");
    EXPECT_EQ(files::read("a.png"), "old");
}

TEST_F(Files, AnswersFollowWhatIsWrittenAndDeleted) {
    // Both spellings are asked for before the file exists, so a remembered miss would show after
    // the write.
    EXPECT_FALSE(files::exists("deep/er/x.txt"));
    EXPECT_FALSE(files::exists("DEEP/er/X.txt"));
    // The length is given because the text holds a zero byte, which must survive writing and
    // reading.
    EXPECT_TRUE(files::write("deep/er/x.txt", std::string("a\0b", 3)));
    EXPECT_EQ(files::read("deep/er/x.txt"), std::string("a\0b", 3));
    EXPECT_TRUE(files::exists("DEEP/er/X.txt"));
    EXPECT_TRUE(files::copy("deep/er/x.txt", own / "copy.txt"));
    // A failed copy leaves its target alone, so the next line still reads three bytes.
    EXPECT_FALSE(files::copy("none", "copy.txt"));
    EXPECT_EQ(files::read("copy.txt")->size(), 3u);
    EXPECT_TRUE(files::makeFolder("deep/empty"));
    // Removing a folder takes its contents along; a second attempt finds nothing and says so.
    EXPECT_TRUE(files::remove("deep"));
    EXPECT_FALSE(files::exists("deep/er/x.txt"));
    EXPECT_FALSE(files::folderExists("deep"));
    EXPECT_FALSE(files::remove("deep"));
}

TEST_F(Files, NamesThatLeaveTheFoldersAreRefused) {
    TempFolder outside;
    outside.put("secret", "s");
    // A relative way from the writable folder to its neighbour, so the secret can be reached if
    // ".." is followed.
    const std::string up = "../" + fs::path(outside.path()).filename().string() + "/secret";
    // The names lead out directly, by "..", after a detour through a folder, or as a full path.
    // The one ending in "x/file" only begins with the same text as the writable folder. An empty
    // name and one with a zero byte are refused as well.
    for (const std::string& name : {outside / "secret", up, "a/../" + up, own / up,
                                    own.path() + "x/file", std::string(), std::string("a\0b", 3)}) {
        EXPECT_FALSE(files::exists(name)) << name;
        EXPECT_FALSE(files::write(name, "x")) << name;
        EXPECT_FALSE(files::remove(name)) << name;
    }
    // These all resolve to the writable folder itself, which may not be deleted.
    for (const char* itself : {".", "./", "a/..", "a/../"}) EXPECT_FALSE(files::remove(itself));
    EXPECT_FALSE(files::remove(own.path()));
    EXPECT_TRUE(fs::exists(own.path()));
    EXPECT_EQ(std::ifstream(outside / "secret").get(), 's');
}

TEST_F(Files, AFailedWriteLeavesTheOldFile) {
    files::write("state", "old");
    // In the way of the new file.
    files::makeFolder("state." + std::to_string(getpid()) + ".part");
    EXPECT_FALSE(files::write("state", "new"));
    EXPECT_EQ(files::read("state"), "old");
}
