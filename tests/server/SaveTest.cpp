/*
 * Checks what a World leaves on disk by saving it to a temporary folder and loading that into a
 * fresh World. Saving ties the served world to a SaveFile and gathers the log, and restart()
 * closes the file and opens it again for next, which stands for the following run. The tests
 * change or spoil things in between: they limit the file size, move or damage the file, or alter
 * its schema. Then they look at what was confirmed, refused, logged and kept.
 */
#include <sys/resource.h>

#include <csignal>
#include <fstream>

#include "Served.h"
#include "app/config/goods/ItemIds.h"
#include "engine/TempFolder.h"
#include "engine/base/Log.h"
#include "proto/server_world.pb.h"
#include "server/game/Hooks.h"
#include "server/game/Trade.h"
#include "server/game/save/Database.h"
#include "server/game/save/SaveFile.h"

namespace server {
namespace {

namespace fs = std::filesystem;
using testing::HasSubstr;

class Saving : public Served {
protected:
    Saving() {
        // Served has already made Ann, so load() meets an empty folder and a world with a role in
        // it, and save() then writes her down.
        file.emplace(folder.path()).load(world);
        world.save();
        engine::setLogHook([&](auto, auto, std::string_view text) { logged += text; });
    }
    // The hook writes to logged through a reference, so it must go before the members do.
    ~Saving() override { engine::setLogHook({}); }

    /// What the next run of the server finds.
    World& restart() {
        // The file goes first, because it was loaded into the World that the next line may
        // destroy.
        file.reset();
        next = std::make_unique<World>();
        file.emplace(folder.path()).load(*next);
        return *next;
    }
    // Calls an answer made on the spot that gives one diamond and leaves the result empty. The OK
    // or the refusal read here is therefore filled in by Answer and not by the handler.
    std::string buy() {
        const Answer purchase("cdkey.exchange", [](Role& role) {
            Trade(role).give(game::ITEM_DIAMOND_ID, 1);
            return pb::CDKeyResp();
        });
        pb::CDKeyResp resp;
        resp.ParseFromString(purchase(session, {}));
        return resp.result();
    }

    // Declared first and so destroyed last, after file has been closed.
    TempFolder folder;
    std::optional<SaveFile> file;
    std::unique_ptr<World> next;
    std::string logged;
};

TEST_F(Saving, TheNextRunGoesOnWhereThisOneEnded) {
    ann.state<pb::IdValue>().set_value(7);
    world.state<pb::IdValue>().set_value(8);
    world.addPlayer("Cyd", 20);
    const int64_t guid = world.nextGuid();
    world.save();
    // A record of a type that this program lacks must not keep the others from loading.
    world.write({{"ann_0001", "saved.Future", "known to a newer server"}});

    restart();
    EXPECT_EQ(next->role("ann_0001").data().DebugString(), ann.data().DebugString());
    EXPECT_EQ(next->role("ann_0001").state<pb::IdValue>().value(), 7);
    EXPECT_EQ(next->state<pb::IdValue>().value(), 8);
    EXPECT_TRUE(next->findNickname("Cyd")->madeUp());
    EXPECT_GT(next->nextGuid(), guid);

    int days = 0;
    const Hooks hooks{Daily{MIDNIGHT, [&](World&) { ++days; }}};
    // restart() only loads the save, so the tables and the clock are set here, before the first
    // tick.
    next->tables = world.tables;
    // From noon on 6 May to the morning of 9 May there are three midnights: those of the 7th, 8th
    // and 9th.
    next->clock.set("2024-05-09 08:00 +08:00");
    next->tick();
    EXPECT_EQ(days, 3) << "those on which the server was off";
}

TEST_F(Saving, TheNextRunMayBeginEarlierThanThisOneEnded) {
    int days = 0;
    const Hooks hooks{Daily{MIDNIGHT, [&](World&) { ++days; }, true}};
    // Begins a run in the evening, plays one hour over midnight and saves, so that the next call
    // starts from there.
    const auto nightFrom = [&](const char* evening) {
        restart();
        next->tables = world.tables;
        next->clock.set(evening);
        next->tick();
        next->clock.skip(HOUR);
        next->tick();
        next->save();
    };
    pass(13 * HOUR);
    world.save();
    // The first world ended at 01:00 on 7 May with its midnight counted. This run begins 1 hour 50
    // minutes earlier and passes the same midnight again, which must not count; nor must it from
    // 23:20.
    nightFrom("2024-05-06 23:10 +08:00");
    nightFrom("2024-05-06 23:20 +08:00");
    EXPECT_EQ(days, 1);
    nightFrom("2023-05-06 23:30 +08:00");
    EXPECT_EQ(days, 2) << "it doesn't wait for a year";
}

TEST_F(Saving, WhatAReplyConfirmsIsSavedAndWhatCanNotBeSavedIsRefused) {
    const int64_t diamonds = ann.data().wealth().diamond();
    EXPECT_EQ(buy(), "OK");

    // Writing beyond the size limit raises SIGXFSZ, which would end the test. Ignored, it leaves
    // the write to fail with an error.
    std::signal(SIGXFSZ, SIG_IGN);
    rlimit before{};
    getrlimit(RLIMIT_FSIZE, &before);
    // Only the soft limit falls to 1000 bytes. The hard one stays, so the old value can be put
    // back below.
    const rlimit full{1000, before.rlim_max};
    setrlimit(RLIMIT_FSIZE, &full);
    EXPECT_THAT(buy(), HasSubstr("can't save"));
    // No reply depends on this change, so a failed save doesn't undo it. It stays in memory and is
    // found after the restart.
    world.attempt([&] { ann.state<pb::IdValue>().set_value(7); });
    world.save();
    setrlimit(RLIMIT_FSIZE, &before);

    EXPECT_THAT(logged, HasSubstr("can't be written"));
    // The first purchase counts and the refused one has been undone; the one after the limit is
    // lifted makes it two.
    EXPECT_EQ(ann.data().wealth().diamond(), diamonds + 1);
    EXPECT_EQ(buy(), "OK");
    restart();
    EXPECT_EQ(next->role("ann_0001").data().wealth().diamond(), diamonds + 2);
    EXPECT_EQ(next->role("ann_0001").state<pb::IdValue>().value(), 7)
        << "what nobody asked for waits";
}

TEST_F(Saving, NothingIsConfirmedWhileTheSaveIsMovedAway) {
    const int64_t diamonds = ann.data().wealth().diamond();
    const fs::path path = file->path(), backup = path.string() + ".backup";
    // A rename doesn't disturb a file that is open: writes would go on into the backup without an
    // error, and what they confirmed would be missing under the old path.
    fs::rename(path, backup);
    EXPECT_THAT(buy(), HasSubstr("can't save"));
    EXPECT_THAT(logged, HasSubstr("moved away"));
    fs::rename(backup, path);
    EXPECT_EQ(buy(), "OK");
    EXPECT_EQ(restart().role("ann_0001").data().wealth().diamond(), diamonds + 1);
}

TEST_F(Saving, ADamagedSaveIsSetAsideAndNeverOverwritten) {
    const fs::path path = file->path();
    const std::function<void()> damages[] = {
        [&] { fs::resize_file(path, 5000); },
        [&] { std::ofstream(path) << "Something else that is long enough for a database's title"; },
        [&] {
            SaveFile whole{folder.path()};
            World other;
            whole.load(other);
            // The database stays sound here, but a lone 0xff is a number cut short, so it doesn't
            // parse as RoleData.
            other.write({{"bob_0001", "pb.RoleData", "\xff"}});
        },
        [&] {
            std::fstream save(path, std::ios::in | std::ios::out | std::ios::binary);
            // The iterators read the buffer directly and leave the stream's end flag unset, so
            // seekp still works afterwards.
            const std::string bytes{std::istreambuf_iterator<char>(save), {}};
            save.seekp(std::streamoff(bytes.find("Cyd"))) << 'B';  // one bit less
        },
        [&] { fs::resize_file(path, 0); },
        [&] { fs::rename(path, path.string() + "-wal"); },
    };
    // Each round writes a good save with Cyd in it, closes it, damages it and expects the next run
    // to begin with nobody.
    for (const auto& damage : damages) {
        restart();
        next->tables = world.tables;
        next->addPlayer("Cyd", 20);
        next->save();
        file.reset();
        damage();
        EXPECT_TRUE(restart().roles().empty());
    }
    // Six damages make six files under rising numbers. The first still has its 5000 bytes, so no
    // later one took its place.
    EXPECT_THAT(logged, HasSubstr("world.db.damaged-6"));
    EXPECT_EQ(fs::file_size(path.string() + ".damaged-1"), 5000u);
}

TEST_F(Saving, AnOlderSaveIsReadAndANewerOneLeftAlone) {
    file.reset();
    const fs::path path = fs::path(folder.path()) / "world.db";
    Database(path).run("PRAGMA user_version = 3");
    EXPECT_THROW(restart(), std::runtime_error);
    // restart() threw on the way and may have left the file open, so it is closed before the
    // schema is changed.
    file.reset();
    Database(path).run("ALTER TABLE state DROP COLUMN digest; PRAGMA user_version = 1");
    EXPECT_EQ(restart().roles().size(), 1u);
    // Reading the older layout isn't enough: a record must also go in after it, and load again.
    next->write({{"ann_0001", "pb.IdValue", ""}});
    EXPECT_EQ(restart().roles().size(), 1u);
}

TEST_F(Saving, OnlyItsOwnerMayReadIt) {
    for (const auto& part : fs::directory_iterator(folder.path()))
        EXPECT_EQ(part.status().permissions(), fs::perms::owner_read | fs::perms::owner_write)
            << part;
}

}  // namespace
}  // namespace server
