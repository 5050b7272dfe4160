/*
 * Checks two stores of small values on disk: the enciphered settings, kept by device, account and
 * role, and the local state, kept by player. Each test writes into a temporary folder of its own
 * and reads back through new objects, so that a value must have gone through the file. Changing
 * the username on the shared user object is what switches the account between calls.
 */
#include "app/frame/Frame.h"
#include "app/model/UserData.h"
#include "app/model/UserInfoCache.h"
#include "app/services/LocalState.h"
#include "app/services/SettingsFile.h"
#include "engine/TempFolder.h"
#include "engine/files/Files.h"

using namespace game;

namespace {

class Settings : public Frame {
protected:
    Settings() {
        engine::files::setWritableFolder(own.path());
        ixo.user = &user;
    }

    TempFolder own;
    UserInfoCache user;
};

}  // namespace

TEST_F(Settings, KeepWhatBelongsToDeviceAccountAndRoleApart) {
    {
        SettingsFile settings;
        settings.add("server_id", "7", GameSettings::DEFAULT);
        user.user.username = "ann";
        settings.addToRole("auto", "on");
        settings.save();
        // Added after save(), so this value must be gone with the object: the destructor doesn't
        // write.
        settings.add("lost", "never written", GameSettings::DEFAULT);
    }
    const std::string file = *engine::files::read("DefaultSettings.dat");
    EXPECT_EQ(file.find("server_id"), file.npos) << "it is enciphered";

    SettingsFile settings;
    EXPECT_EQ(settings.get("server_id", GameSettings::DEFAULT), "7");
    EXPECT_EQ(settings.get("lost", GameSettings::DEFAULT), std::nullopt);
    EXPECT_EQ(settings.getRole("auto"), "on");
    user.user.username = "bob";
    EXPECT_EQ(settings.getRole("auto"), std::nullopt);
}

TEST_F(Settings, AFileChangedByHandIsNotRead) {
    expectLogged("changed from outside");
    SettingsFile().save();
    std::string file = *engine::files::read("DefaultSettings.dat");
    // Flips the lowest bit of one byte shortly after the readable word "default". The file is then
    // dropped with a log line, and a new save must work as before.
    file[file.find("default") + 12] ^= 1;
    engine::files::write("DefaultSettings.dat", file);
    SettingsFile settings;
    settings.add("a", "b", GameSettings::DEFAULT);
    settings.save();
    EXPECT_EQ(SettingsFile().get("a", GameSettings::DEFAULT), "b");
}

TEST_F(Settings, ASaveChangesOnlyWhatThisClientHasChanged) {
    // Both objects read the folder while it is empty, so second knows nothing of the server_id
    // that first saves. Its own save must merge with the file, or that write would be lost.
    SettingsFile first, second;
    first.add("server_id", "7", GameSettings::DEFAULT);
    first.save();
    second.add("music_flag", "off", "music");
    second.save();
    first.remove("server_id", GameSettings::DEFAULT);
    first.save();
    EXPECT_EQ(SettingsFile().get("server_id", GameSettings::DEFAULT), std::nullopt);
    EXPECT_EQ(SettingsFile().get("music_flag", "music"), "off");
}

TEST_F(Settings, LocalStateIsKeptForEachPlayer) {
    expectLogged("parse error");
    user.user.username = "ann";
    // Both are made before anything is saved, so bob's save through other mustn't wipe out what
    // ann saved through state.
    LocalState state, other;
    EXPECT_EQ(state.get("seen"), engine::Json::object());
    state.save("seen", {1, 2});
    user.user.username = "bob";
    other.save("seen", {3});
    user.user.username = "ann";
    EXPECT_EQ(LocalState().get("seen"), engine::Json({1, 2}));
    // A file that can't be parsed counts as empty: the get gives an empty object and logs the
    // parse error expected above.
    engine::files::write("local_state.ixo", "[ broken");
    EXPECT_EQ(LocalState().get("seen"), engine::Json::object());
}
