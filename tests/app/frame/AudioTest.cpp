/*
 * Checks that the audio switches outlast the object that set them, and that battle voices are
 * queued by character from the table and the files in a temporary folder.
 */
#include "app/config/Character.h"
#include "app/config/Tables.h"
#include "app/frame/Frame.h"
#include "app/manager/IxoAudio.h"
#include "app/services/SettingsFile.h"
#include "engine/TempFolder.h"
#include "engine/files/Files.h"

using namespace game;

namespace {

class Audio : public Frame {
protected:
    Audio() {
        engine::files::setWritableFolder(own.path());
        for (const char* voice : {"a", "b"})
            own.put(std::string("Sound/RoleTalk/") + voice + ".mp3", "");
        CharacterRow talker{.ID = 7};
        // The first two voices have files, though empty ones; the third has none.
        talker.Voice = {{"nor2", "a"}, {"combo1", "b"}, {"combo2", "missing"}};
        tables.put(std::vector{talker});
        ixo.data = &tables;
    }

    TempFolder own;
    Tables tables;
};

}  // namespace

TEST_F(Audio, TheSwitchesAreKept) {
    SettingsFile settings;
    ixo.sets = &settings;
    IxoAudio().setEffectFlag(false);
    // The settings are read when the object is made, so this one has to come after the flag was
    // set.
    IxoAudio audio;
    EXPECT_TRUE(audio.getMusicFlag());
    EXPECT_FALSE(audio.getEffectFlag());
    EXPECT_FALSE(audio.preloadNext());
}

TEST_F(Audio, ABattleLoadsTheVoicesThatThereAreOnceAndOneByOne) {
    expectLogged("not a sound");
    IxoAudio audio;
    // Adding 7 twice doesn't lengthen the queue, and 8 has no row to take voices from.
    audio.addPreLoadTalk(7);
    audio.addPreLoadTalk(7);
    audio.addPreLoadTalk(8);
    EXPECT_TRUE(audio.preloadNext());
    EXPECT_FALSE(audio.preloadNext());
    audio.playBattleComboTalk(7);
    audio.randomPlayRoleTalk(7);
    audio.randomPlayRoleTalk(8);
    audio.unpreload();
}
