/*
 * Plays generated wave files through the real mixer and judges the sound by the samples that leave
 * it. A callback after mixing, which runs on the mixer's thread, stores the latest level and
 * counts samples that are not silent in two atomics, and the tests poll these with a time limit.
 * Every file holds one constant level, so a volume can be read directly: 8000 at half volume is
 * heard as 4000. The fixture resets the volumes, since they outlast a test.
 */
#include <SDL_mixer.h>
#include <gtest/gtest.h>

#include <atomic>
#include <thread>

#include "engine/TempFolder.h"
#include "engine/audio/Audio.h"
#include "engine/base/BackgroundWork.h"
#include "engine/files/Files.h"
#include "engine/scene/Director.h"

using namespace engine;
using namespace std::chrono_literals;

namespace {

// Used for the files' headers and for the expected lengths: RATE / 20 is 2205 samples, or 50
// milliseconds.
constexpr int RATE = 44100;

/// A wave file of one steady level: so many samples in one channel.
std::string wave(int samples, int16_t level) {
    // Copies the low bytes first, as the wave format wants them; this relies on a little-endian
    // machine.
    const auto number = [](uint32_t value, int bytes) {
        return std::string(reinterpret_cast<const char*>(&value), size_t(bytes));
    };
    const auto size = uint32_t(samples) * 2;
    // The 36 counts what follows the length field besides the samples: 4 bytes for "WAVE", 24 for
    // the format chunk and 8 for the head of the data chunk.
    std::string file = "RIFF" + number(36 + size, 4) + "WAVEfmt " + number(16, 4) + number(1, 2) +
                       number(1, 2) + number(RATE, 4) + number(RATE * 2, 4) + number(2, 2) +
                       number(16, 2) + "data" + number(size, 4);
    for (int i = 0; i < samples; ++i) file += number(uint16_t(level), 2);
    return file;
}

/// Listens to what leaves the mixer: the latest level, and how many samples were not silent.
std::atomic<int> level, loud;

void listen(void*, uint8_t* stream, int length) {
    const auto* samples = reinterpret_cast<const int16_t*>(stream);
    // Left and right samples alternate, two bytes each. Reading the left ones alone makes loud
    // comparable with the sample count of a file with one channel.
    for (int i = 0; i < length / 2; i += 2) {
        level = samples[i];
        loud += samples[i] != 0;
    }
}

class Audio : public testing::Test {
protected:
    Audio() {
        files::setWritableFolder(own.path());
        own.put("short.wav", wave(RATE / 20, 8000));
        own.put("long.wav", wave(RATE * 20, 8000));
        own.put("music.wav", wave(RATE / 20, 1000));
        own.put("broken.wav", "RIFF, or so it says");
        audio::setVolume(1);
        audio::setMusicVolume(1);
        Mix_SetPostMix(listen, nullptr);
        loud = 0;
    }
    ~Audio() override {
        // Music and sounds are halted before the listener goes, so a sound of 20 seconds cannot
        // run on into the next test.
        Mix_HaltMusic();
        Mix_HaltChannel(-1);
        Mix_SetPostMix(nullptr, nullptr);
    }

    static bool waitFor(const std::function<bool()>& condition) {
        // Gives the mixer's thread at least two seconds in all. The condition is asked once more
        // at the end, so a change during the last sleep still counts.
        for (int i = 0; i < 2000 && !condition(); ++i) std::this_thread::sleep_for(1ms);
        return condition();
    }
    static bool hear(int wanted) {
        return waitFor([&] { return level == wanted; });
    }

    /// How many samples of a sound are heard to its end.
    int lengthOf(const std::string& file, double pitch) {
        // The order matters: remains of an earlier sound must fade before the count starts at
        // zero.
        EXPECT_TRUE(hear(0));
        loud = 0;
        EXPECT_TRUE(audio::play(file, {.pitch = pitch}));
        // Without waiting for the first loud sample, the silence before the sound begins would
        // pass for its end.
        EXPECT_TRUE(waitFor([] { return loud > 0; }));
        EXPECT_TRUE(hear(0));
        return loud;
    }

    TempFolder own;
};

}  // namespace

TEST_F(Audio, SoundsPlayToTheirEndAtTheirPitch) {
    EXPECT_EQ(lengthOf("short.wav", 1), RATE / 20);
    // A higher pitch shortens the sound: 2205 / 1.5 = 1470 samples, with 20 to spare for the
    // conversion.
    EXPECT_NEAR(lengthOf("short.wav", 1.5), RATE / 20 / 1.5, 20);
}

TEST_F(Audio, ALoopedSoundEndsWhenStoppedAndTakesTheVolume) {
    const auto sound = audio::play("short.wav", {.loop = true});
    ASSERT_TRUE(sound);
    EXPECT_TRUE(hear(8000));
    audio::setVolume(0.5);
    EXPECT_TRUE(hear(4000));
    // Unloading a sound that is playing must not cut it off; the loop is still heard after the
    // polls.
    audio::unload("short.wav");
    runPolls();
    EXPECT_TRUE(hear(4000));
    director().setActive(false);
    EXPECT_TRUE(hear(0));
    director().setActive(true);
    EXPECT_TRUE(hear(4000));
    // A number that belongs to no sound stops nothing.
    audio::stop(*sound + 1);
    EXPECT_TRUE(hear(4000));
    audio::stop(*sound);
    EXPECT_TRUE(hear(0));
    const auto next = audio::play("short.wav", {.loop = true});
    // Numbers are not used again at once, so stopping the old one below leaves the new sound
    // alone.
    EXPECT_NE(next, sound);
    audio::stop(*sound);
    EXPECT_TRUE(hear(4000));
}

TEST_F(Audio, ThirtyTwoSoundsAreTheMost) {
    // These sounds last 20 seconds, so none ends and frees its place before the next line asks for
    // a 33rd.
    for (int i = 0; i < 32; ++i) EXPECT_TRUE(audio::play("long.wav"));
    EXPECT_FALSE(audio::play("long.wav"));
    EXPECT_FALSE(audio::play("missing.wav"));
    EXPECT_FALSE(audio::play("broken.wav"));
}

TEST_F(Audio, OneMusicLoopsAndRunsOnUnheard) {
    audio::playMusic("music.mp3");  // stands for the .wav
    EXPECT_TRUE(hear(1000));
    // RATE / 5 is 8820 samples, four times what the file holds, so the music must have started
    // over.
    EXPECT_TRUE(waitFor([] { return loud > RATE / 5; }));
    audio::setMusicVolume(0);
    EXPECT_TRUE(hear(0));
    EXPECT_TRUE(Mix_PlayingMusic());
    audio::setMusicVolume(0.5);
    EXPECT_TRUE(hear(500));
    audio::playMusic("long.wav");
    // The new music takes the place of the old one at the volume already set: 8000 * 0.5.
    EXPECT_TRUE(hear(4000));
    audio::playMusic("missing.mp3");
    // Music that cannot be found still ends the one before it.
    EXPECT_TRUE(hear(0));
}

TEST_F(Audio, PreloadingTellsWhetherThereIsASound) {
    std::string told;
    const auto note = [&](bool loaded) { told += loaded ? "yes " : "no "; };
    audio::unload("short.wav");  // what an earlier test may have left
    audio::preload("short.wav", note);
    audio::preload("missing.wav", note);
    // No answer comes inside the call while the file has yet to be loaded, not even for a missing
    // one.
    EXPECT_EQ(told, "");
    for (int i = 0; i < 3; ++i) runPolls();
    EXPECT_EQ(told, "yes no ");
    audio::preload("short.wav", note);
    // Once the sound is loaded, the answer is given before preload returns.
    EXPECT_EQ(told, "yes no yes ");
}

TEST(AudioDeathTest, WithoutADeviceAllSeemsWell) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");  // in a process that opened no device yet
    EXPECT_EXIT(
        {
            setenv("SDL_AUDIODRIVER", "none of these", 1);
            const TempFolder own;
            files::setWritableFolder(own.path());
            own.put("short.wav", wave(10, 8000));
            audio::playMusic("short.wav");
            const auto sound = audio::play("short.wav");
            audio::stop(sound.value());
            _exit(audio::play("missing.wav") ? 1 : 0);
        },
        testing::ExitedWithCode(0), "no sound");
}
