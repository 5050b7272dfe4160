/*
 * Checks that an archive is unpacked completely or not at all. Each test builds a zip in a
 * writable folder, unpacks it over a small existing folder and compares the contents. Failing and
 * abandoned runs share one check, which also counts what is in the folder, so that leftovers of
 * the staging folder .unpacking are noticed.
 */
#include <gmock/gmock.h>

#include "engine/MakeZip.h"
#include "engine/TempFolder.h"
#include "engine/files/Archive.h"
#include "engine/files/Files.h"

using namespace engine;
using testing::ElementsAre;

namespace {

class Archives : public testing::Test {
protected:
    Archives() {
        files::setWritableFolder(own.path());
        files::write("update/kept.txt", "kept");
        files::write("update/res/a.txt", "old");
    }

    void expectNothingChanged() {
        EXPECT_EQ(files::read("update/kept.txt"), "kept");
        EXPECT_EQ(files::read("update/res/a.txt"), "old");
        const std::filesystem::recursive_directory_iterator all(own / "update");
        // The three are kept.txt, res and res/a.txt; a forgotten staging folder or a stray new
        // file would raise the count.
        EXPECT_EQ(std::distance(begin(all), end(all)), 3);
    }

    TempFolder own;
};

}  // namespace

TEST_F(Archives, AreUnpackedOverOldFilesAndLeaveTheOthers) {
    const std::string large(300'000, 'x');
    makeZip(own / "u.zip", {{"res/a.txt", "new"}, {"res/deep/b.txt", large}, {"empty/", ""}});
    const Archive archive("u.zip");
    // Entries are expected in name order, not in the order given above, and a folder keeps its
    // trailing slash.
    EXPECT_THAT(archive.entries(), ElementsAre("empty/", "res/a.txt", "res/deep/b.txt"));
    EXPECT_EQ(archive.read("res/deep/b.txt"), large);
    EXPECT_EQ(archive.read("none"), std::nullopt);
    // Reading from an archive writes nothing to the folder.
    EXPECT_FALSE(files::exists("update/res/deep/b.txt"));
    EXPECT_TRUE(unpack("u.zip", "update"));
    EXPECT_EQ(files::read("update/kept.txt"), "kept");
    EXPECT_EQ(files::read("update/res/a.txt"), "new");
    EXPECT_EQ(files::read("update/res/deep/b.txt"), large);
    EXPECT_TRUE(files::folderExists("update/empty"));
    EXPECT_FALSE(files::folderExists("update/.unpacking"));
}

TEST_F(Archives, UnpackingGoesOnInPiecesAndCanBeGivenUp) {
    makeZip(own / "u.zip", {{"res/a.txt", std::string(1 << 20, 'x')}});
    {
        Unpacking unpacking("u.zip", "update");
        for (int i = 0; i < 10; ++i) EXPECT_EQ(unpacking.work(0), Unpacking::Working);
    }
    expectNothingChanged();
}

TEST_F(Archives, ADeviceThatFillsUpMeanwhileIsNoDamagedArchive) {
    makeZip(own / "u.zip", {{"a.txt", "new"}, {"b.txt", "new"}});
    Unpacking unpacking("u.zip", "update");
    // The first piece of work creates the staging folder, which the link below needs.
    ASSERT_EQ(unpacking.work(0), Unpacking::Working) << "there seemed to be room";
    // Writing to /dev/full always fails for lack of space, so the second file cannot be stored
    // although the first can.
    std::filesystem::create_symlink("/dev/full", own / "update/.unpacking/b.txt");
    EXPECT_EQ(unpacking.work(1), Unpacking::NoRoom);
    // The unpacking object is still alive here, so the cleanup must belong to the failure and not
    // to the destructor.
    expectNothingChanged();
}

TEST_F(Archives, ThatAreUnsoundChangeNothing) {
    // Besides names that lead out of the folder, "kept.txt/x" needs a folder where a file is, and
    // "res" a file where a folder is. The good entry in front of them must not land either.
    for (const char* name : {"../x", "/x", "res/../../x", "..\\x", "..", "kept.txt/x", "res"}) {
        makeZip(own / "bad.zip", {{"res/b.txt", "new"}, {name, "bad"}});
        EXPECT_FALSE(unpack("bad.zip", "update")) << name;
        expectNothingChanged();
    }
    makeZip(own / "u.zip", {{"a", "first"}, {"b", "second"}});
    std::string damaged = *files::read("u.zip");
    // The text can be found because the entry is stored uncompressed. One changed letter keeps all
    // sizes, so only the checksum can tell.
    damaged[damaged.find("second")] = 'S';
    files::write("damaged.zip", damaged);
    EXPECT_EQ(Archive("damaged.zip").read("b"), std::nullopt);
    // A zip has its directory at the end, so half a file has lost it.
    files::write("cut.zip", damaged.substr(0, damaged.size() / 2));
    for (const char* file : {"damaged.zip", "cut.zip", "none.zip"})
        EXPECT_FALSE(unpack(file, "update")) << file;
    EXPECT_FALSE(unpack("u.zip", "../elsewhere"));
    expectNothingChanged();
}
