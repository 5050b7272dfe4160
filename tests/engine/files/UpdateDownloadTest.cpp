/*
 * Runs downloads of update archives against a local web server and compares the order of their
 * status reports and the state of the folder afterwards. The tests put archives into one temporary
 * folder, which the server hands out, and the engine downloads and unpacks them into another.
 * Nothing moves on unless the background work is polled, so the helpers poll until an end is
 * reported.
 */
#include <gmock/gmock.h>

#include "engine/MakeZip.h"
#include "engine/TempFolder.h"
#include "engine/base/BackgroundWork.h"
#include "engine/base/Clock.h"
#include "engine/files/Files.h"
#include "engine/files/UpdateDownload.h"
#include "server/web/HttpServer.h"

using namespace engine;
using testing::ElementsAre;
using testing::ElementsAreArray;
using update::Status;

namespace {

// A missing file reads as an empty text, which the server below answers with 404.
std::string contentOf(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    return {std::istreambuf_iterator<char>(file), {}};
}

/// A content server with the archives that each test makes, and an update folder to unpack into.
class UpdateDownload : public testing::Test {
protected:
    UpdateDownload() {
        files::setWritableFolder(own.path());
        // Real time must run here, since the download helper measures its deadline with it.
        controlRealClock(false);
        own.put("ixo_update/old.txt", "old");
        own.put("ixo_update/both.txt", "old");
    }

    /// Downloads an archive to the end and notes the kinds of report, repeated ones once.
    std::vector<Status> download(const std::string& name) {
        std::vector<Status> reports;
        update::download(server.address() + "/linux/" + name, "ixo_update",
                         [&](Status status, int64_t done, int64_t total) {
                             if (reports.empty() || reports.back() != status)
                                 reports.push_back(status);
                             if (status == Status::Progress) {
                                 // Progress must grow with each report, across calls too. A test
                                 // that downloads again therefore sets lastDone back to 0 first.
                                 EXPECT_GT(done, lastDone);
                                 EXPECT_LE(done, total);
                                 lastDone = done;
                             }
                         });
        EXPECT_TRUE(reports.empty()) << "reported inside the call";
        const double end = realNow() + 10;
        // Each status from Finished on counts as an end, so this relies on the order of the enum.
        // The deadline of ten seconds keeps a silent download from hanging the test.
        while ((reports.empty() || reports.back() < Status::Finished) && realNow() < end)
            runPolls(), usleep(500);
        // A few more polls bring out any report that wrongly follows the end.
        for (int i = 0; i < 5; ++i) runPolls();
        return reports;
    }

    TempFolder own, cdn;
    int64_t lastDone = 0;
    // The target begins with a slash and so can follow the folder's path directly. Being declared
    // after cdn, the server is destroyed before the folder it reads from.
    HttpServer server{[this](const HttpServer::Request& request) -> HttpServer::Response {
        const std::string body = contentOf(cdn.path() + request.target);
        return body.empty() ? HttpServer::Response{404} : HttpServer::Response{200, body};
    }};
};

}  // namespace

TEST_F(UpdateDownload, UnpacksTheArchiveIntoTheFolder) {
    // Creates the folder linux, which the archive is written into.
    cdn.put("linux/-", "");
    makeZip(cdn / "linux/1.0.0_1.0.1.zip",
            {{"both.txt", "new"}, {"res/large.bin", std::string(3'000'000, 'x')}});
    EXPECT_THAT(download("1.0.0_1.0.1.zip"), ElementsAre(Status::Started, Status::Progress,
                                                         Status::Unpacking, Status::Finished));
    EXPECT_EQ(files::read("ixo_update/both.txt"), "new");
    EXPECT_EQ(files::read("ixo_update/old.txt"), "old");
    EXPECT_EQ(files::read("ixo_update/res/large.bin")->size(), 3'000'000u);
    // The archive itself remains in the update folder after unpacking; removing it succeeds only
    // because it is there.
    EXPECT_TRUE(files::remove("ixo_update/1.0.0_1.0.1.zip"));
}

TEST_F(UpdateDownload, AFailureLeavesTheFolderAsItWas) {
    cdn.put("linux/text.zip", "no archive");
    // The sound entry both.txt must not land when its neighbour leads out of the folder.
    makeZip(cdn / "linux/outside.zip", {{"../x", "x"}, {"both.txt", "new"}});
    const std::vector bad{Status::Started, Status::Progress, Status::Unpacking,
                          Status::UnpackingFailed};
    EXPECT_THAT(download("text.zip"), ElementsAreArray(bad));
    lastDone = 0;
    EXPECT_THAT(download("outside.zip"), ElementsAreArray(bad));
    // A refused request ends without any progress, unlike archives that arrive whole but cannot be
    // unpacked.
    EXPECT_THAT(download("missing.zip"), ElementsAre(Status::Started, Status::NetworkError));
    EXPECT_EQ(files::read("ixo_update/both.txt"), "old");
    // This is where "../x" would have landed, one level above ixo_update.
    EXPECT_FALSE(files::exists("x"));
}

TEST_F(UpdateDownload, MissingRoomIsNeitherABrokenLineNorADamagedArchive) {
    cdn.put("linux/large.zip", "large");
    // The download is written to a name with .part at its end. The link sends those bytes to a
    // device that is always full, so writing fails although the line works.
    std::filesystem::create_symlink("/dev/full", own / "ixo_update/large.zip.part");
    EXPECT_THAT(download("large.zip"),
                ElementsAre(Status::Started, Status::Progress, Status::NoRoom));
    // The partial file is cleared away after the failure, and here that is the link.
    EXPECT_FALSE(std::filesystem::is_symlink(own / "ixo_update/large.zip.part"));
    lastDone = 0;
    // This archive arrives whole, and the lack of room shows only while unpacking.
    makeGreedyZip(cdn / "linux/greedy.zip");
    EXPECT_THAT(download("greedy.zip"),
                ElementsAre(Status::Started, Status::Progress, Status::Unpacking, Status::NoRoom));
}

TEST_F(UpdateDownload, TellsTheSizeInWholeMegabytes) {
    // One byte less than 3 MiB has to give 2, so the size is rounded down.
    cdn.put("large.zip", std::string((3 << 20) - 1, 'x'));
    std::vector<std::optional<int64_t>> sizes;
    for (const char* name : {"/large.zip", "/missing.zip"}) {
        // Taken before the request, so the loop waits for this answer and the two sizes keep their
        // order.
        const size_t count = sizes.size();
        update::size(server.address() + name, [&](auto size) { sizes.push_back(size); });
        while (sizes.size() == count) runPolls(), usleep(500);
    }
    EXPECT_THAT(sizes, ElementsAre(2, std::nullopt));
}
