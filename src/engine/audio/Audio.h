#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>

/// Music and sounds. Without a sound device everything seems to succeed, and nothing is heard.
/// Neither the time scale nor the pause of a node touches them; they rest while the app is in the
/// background.
namespace engine::audio {

/// One music at a time, looped; it begins anew even when it is the one that plays.
void playMusic(const std::string& file);
/// 0 to 1. At 0 the music runs on, unheard.
void setMusicVolume(double volume);

/// Names one sound that plays, or did; never used again.
using SoundId = uint64_t;

struct SoundOptions {
    bool loop = false;
    double pitch = 1;
};

/// Nothing when the file is missing or broken, or when 32 sounds play already.
std::optional<SoundId> play(const std::string& file, const SoundOptions& options = {});
/// A sound that has ended, or never was, is left alone.
void stop(SoundId sound);
/// One volume for all sounds, those that play included.
void setVolume(double volume);

/// Loads a sound ahead, beside the frames; `done` hears whether there is one now.
void preload(const std::string& file, std::function<void(bool loaded)> done = {});
/// Frees what `play` or `preload` has loaded; a sound that plays goes on to its end.
void unload(const std::string& file);

/// The app went to the background, or came back.
void setActive(bool active);

/// For tests: as without a sound device. Missing files are noticed.
void mute(bool muted);  ///< unused

}  // namespace engine::audio
