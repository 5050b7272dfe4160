#include <fstream>

#include "Served.h"
#include "engine/TempFolder.h"
#include "engine/base/Log.h"
#include "proto/server_world.pb.h"
#include "server/game/Hooks.h"
#include "server/game/SaveFile.h"

namespace server {
namespace {

namespace fs = std::filesystem;
using testing::HasSubstr;

class Saving : public Served {
protected:
    TempFolder folder;
    SaveFile file{folder.path()};
    World next;
};

TEST_F(Saving, TheNextRunGoesOnWhereThisOneEnded) {
    ann.state<pb::IdValue>().set_value(7);
    world.state<pb::IdValue>().set_value(8);
    world.addPlayer("Cyd", 20);
    const int64_t guid = world.nextGuid();
    file.save(world);
    EXPECT_FALSE(world.unsaved());

    file.load(next);
    EXPECT_EQ(next.role("ann_0001").data().DebugString(), ann.data().DebugString());
    EXPECT_EQ(next.role("ann_0001").state<pb::IdValue>().value(), 7);
    EXPECT_EQ(next.state<pb::IdValue>().value(), 8);
    EXPECT_TRUE(next.findNickname("Cyd")->madeUp());
    EXPECT_GT(next.nextGuid(), guid);

    int days = 0;
    const Hooks hooks{Daily{MIDNIGHT, [&](World&) { ++days; }}};
    next.tables = world.tables;
    next.clock.set("2024-05-09 08:00 +08:00");
    next.tick();
    EXPECT_EQ(days, 3) << "those on which the server was off";
}

TEST_F(Saving, OnlyAChangeAsksForASave) {
    file.save(world);
    world.attempt([&] { ann.data(); });
    EXPECT_FALSE(world.unsaved());
    world.attempt([&] { ann.data().mutable_wealth()->set_z(1); });
    EXPECT_TRUE(world.unsaved());
}

TEST_F(Saving, ADamagedSaveIsSetAsideAndNeverOverwritten) {
    std::string warning;
    engine::setLogHook([&](auto, auto, std::string_view text) { warning = text; });
    for (const int size : {0, 20, 300}) {
        file.save(world);
        fs::resize_file(file.path(), size);
        file.load(next);
        EXPECT_TRUE(next.roles().empty());
    }
    engine::setLogHook({});
    EXPECT_THAT(warning, HasSubstr("world.save.damaged-3"));
    EXPECT_EQ(fs::file_size(file.path().string() + ".damaged-2"), 20u);
    EXPECT_FALSE(fs::exists(file.path()));
}

TEST_F(Saving, AFailedSaveLeavesTheOldOne) {
    file.save(world);
    fs::create_directory(file.path().string() + ".part");
    world.addPlayer("Cyd", 20);
    EXPECT_THROW(file.save(world), std::runtime_error);
    EXPECT_TRUE(world.unsaved());
    file.load(next);
    EXPECT_EQ(next.roles().size(), 1u);
    EXPECT_THROW(SaveFile{folder.path()}, std::runtime_error) << "one server to a folder";
}

TEST_F(Saving, StateOfUnknownTypesIsKeptAndUnreadableStateLoadsNothing) {
    saved::World saved, again;
    world.save(saved);
    auto& messages = *saved.mutable_roles(0)->mutable_messages();
    messages["pb.IdValue"] = "\xff";
    EXPECT_THROW(next.load(saved), std::runtime_error);
    EXPECT_TRUE(next.roles().empty());

    messages.erase("pb.IdValue");
    messages["saved.Future"] = "x";
    next.load(saved);
    next.save(again);
    EXPECT_EQ(again.roles(0).messages().at("saved.Future"), "x");
}

}  // namespace
}  // namespace server
