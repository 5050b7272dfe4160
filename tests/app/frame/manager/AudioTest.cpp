/*
 * Runs the sound player on SDL's dummy driver and judges it by its return values and by what gets
 * logged. The fixture lays out empty sound files and a character whose voices name them, so a
 * sound that is played betrays itself by a log line. A test names the line it waits for with
 * expectLogged before the call that should cause it.
 */
#include "app/config/Folders.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/Tables.h"
#include "app/frame/Frame.h"
#include "app/manager/IxoAudio.h"
#include "engine/audio/Audio.h"
#include "engine/files/Files.h"

using namespace game;

namespace {

class Audio : public Frame {
protected:
    Audio() {
        setenv("SDL_AUDIODRIVER", "dummy", 1);
        engine::audio::mute(false);  // an empty file that is played is logged as no sound
        for (const char* voice : {"a", "b"})
            own.put(std::string("Sound/RoleTalk/") + voice + ".mp3", "");
        CharacterRow talker{.ID = 7};
        // The third voice names a file that the loop above doesn't create, so loading has to pass
        // over it.
        talker.Voice = {{"nor2", "a"}, {"combo1", "b"}, {"combo2", "missing"}};
        tables.put(std::vector{talker});
        ixo.data = &tables;
    }

    Tables tables;
};

}  // namespace

TEST_F(Audio, TheSwitchesAreKept) {
    // The switch is turned off through one object and read through another, so it has to be kept
    // outside both.
    IxoAudio().setEffectFlag(false);
    IxoAudio audio;
    EXPECT_TRUE(audio.getMusicFlag());
    EXPECT_FALSE(audio.getEffectFlag());
    EXPECT_FALSE(audio.preloadNext());
}

TEST_F(Audio, ABattleLoadsTheVoicesThatThereAreOnceAndOneByOne) {
    expectLogged("not a sound");
    IxoAudio audio;
    audio.addPreLoadTalk(7);
    // Asking twice must not queue the voices twice, or the second preloadNext would still return
    // true. Character 8 has no row and must add nothing.
    audio.addPreLoadTalk(7);
    audio.addPreLoadTalk(8);
    EXPECT_TRUE(audio.preloadNext());
    EXPECT_FALSE(audio.preloadNext());
    audio.playBattleComboTalk(7);
    audio.randomPlayRoleTalk(7);
    audio.randomPlayRoleTalk(8);
    audio.unpreload();
}

TEST_F(Audio, TheTownLoadsAllNumberedSoundsAndABattleItsOwn) {
    IxoAudio audio;
    const auto loads = [&] {
        // Counts until the queue is empty, so that the battle's count of 8 holds nothing left over
        // from the town.
        int count = 0;
        while (audio.preloadNext()) ++count;
        return count;
    };
    audio.addPreLoadCommon();
    EXPECT_GT(loads(), 30);
    audio.unpreloadCommon();
    audio.addPreLoadBattle();
    EXPECT_EQ(loads(), 8);
}

TEST_F(Audio, ALoopBeginsWithTheTownsPage) {
    for (const char* number : {"98", "99"})
        own.put(std::string(SOUND_EFFECT_PATH) + "sound" + number + ".mp3", "");
    IxoAudio audio;
    audio.playLoopCommon();
    audio.loopCommon(98);
    expectLogged("sound98.mp3");
    audio.playLoopCommon();
    audio.stopCommon(98);
    audio.loopCommon(99);  // silent until the page is shown again
    audio.playLoopCommon();
}

TEST_F(Audio, AThirdComboVoiceIsHeardAndOnePlaceHasItsOwnMusic) {
    CharacterRow talker{.ID = 7};
    talker.Voice = {{"combo3", "a"}};
    // With combo3 as the only voice, the random choice has one possible outcome and the log line
    // can be foretold.
    tables.put(std::vector{talker});
    IxoAudio audio;
    expectLogged("RoleTalk/a.mp3");
    audio.randomPlayRoleTalk(7, VoiceKind::COMBO);
    own.put(std::string(MUSIC_PATH) + "White Christmas.mp3", "");
    // The music file is made in the middle of the test, so remembered answers about files are
    // dropped before it is looked for.
    engine::files::forgetAnswers();
    expectLogged("White Christmas.mp3");
    audio.playBattleMusic(1225);
}
