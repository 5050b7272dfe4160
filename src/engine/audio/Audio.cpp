#include "engine/audio/Audio.h"

#include <SDL_mixer.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdlib>
#include <map>
#include <memory>

#include "engine/base/BackgroundWork.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/files/LoadQueue.h"

namespace engine::audio {

namespace {

/// A sound's samples, in the form that the device takes.
using Clip = std::shared_ptr<Mix_Chunk>;

struct Channel {
    SoundId sound = 0;
    Clip clip;  // kept while it plays, though it may be unloaded
};

struct State {
    std::map<std::string, std::map<double, Clip>> clips;  // by file and pitch
    std::array<Channel, 32> channels;
    std::unique_ptr<Mix_Music, void (*)(Mix_Music*)> music{nullptr, Mix_FreeMusic};
    SoundId lastSound = 0;
    bool muted = false;
};

/// Never destroyed: the mixer reads the samples to the very end of the process.
State& state() {
    static State* const one = new State;
    return *one;
}

void freeEndedSounds() {
    for (size_t i = 0; i < state().channels.size(); ++i)
        if (Clip& clip = state().channels[i].clip; clip && !Mix_Playing(int(i))) clip = nullptr;
}

bool openDevice() {
    if (Mix_OpenAudio(44100, MIX_DEFAULT_FORMAT, 2, 1024) != 0) {
        logWarning("audio", std::string("no sound: ") + Mix_GetError());
        return false;
    }
    Mix_AllocateChannels(int(state().channels.size()));
    std::atexit(Mix_CloseAudio);
    addPoll(freeEndedSounds);
    return true;
}

/// Whether anything can be heard; opens the device when first asked.
bool heard() {
    if (state().muted) return false;
    static const bool opened = openDevice();
    return opened;
}

/// Whether there is such a file; one that is missing is logged.
bool found(const std::string& file) {
    if (files::exists(file)) return true;
    logOnce("audio", file + ": missing");
    return false;
}

int steps(double volume) { return int(std::lround(std::clamp(volume, 0.0, 1.0) * MIX_MAX_VOLUME)); }

Clip load(const std::string& file) {
    if (!found(file)) return nullptr;
    // The decoder seeks so much that a file on the disk would take it twice as long.
    const std::string bytes = files::read(file).value_or("");
    Clip clip(Mix_LoadWAV_RW(SDL_RWFromConstMem(bytes.data(), int(bytes.size())), 1),
              Mix_FreeChunk);
    if (!clip) logOnce("audio", file + ": not a sound");
    return clip;
}

/// The same sound, played so many times as fast.
Clip withPitch(const Clip& clip, double pitch) {
    int rate = 0, channels = 0;
    Uint16 format = 0;
    Mix_QuerySpec(&rate, &format, &channels);
    SDL_AudioCVT conversion;
    if (SDL_BuildAudioCVT(&conversion, format, Uint8(channels), int(rate * pitch), format,
                          Uint8(channels), rate) != 1)
        return clip;
    conversion.len = int(clip->alen);
    conversion.buf = static_cast<Uint8*>(SDL_malloc(clip->alen * size_t(conversion.len_mult)));
    std::copy_n(clip->abuf, clip->alen, conversion.buf);
    SDL_ConvertAudio(&conversion);
    Clip faster(Mix_QuickLoad_RAW(conversion.buf, Uint32(conversion.len_cvt)), Mix_FreeChunk);
    faster->allocated = 1;  // the samples go with it
    return faster;
}

Clip clipOf(const std::string& file, double pitch) {
    const auto known = state().clips.find(file);
    const Clip plain = known != state().clips.end() ? known->second.at(1) : load(file);
    if (!plain) return nullptr;
    auto& clips = state().clips[file];
    clips.emplace(1, plain);
    Clip& clip = clips[pitch];
    if (!clip) clip = withPitch(plain, pitch);
    return clip;
}

}  // namespace

void playMusic(const std::string& file) {
    auto& music = state().music;
    music = nullptr;  // ends the one before
    if (!found(file) || !heard()) return;
    music.reset(Mix_LoadMUS(files::fullPath(file).c_str()));
    if (music)
        Mix_PlayMusic(music.get(), -1);
    else
        logOnce("audio", file + ": not a music");
}

void setMusicVolume(double volume) {
    if (heard()) Mix_VolumeMusic(steps(volume));
}

std::optional<SoundId> play(const std::string& file, const SoundOptions& options) {
    if (!heard()) return found(file) ? std::optional(++state().lastSound) : std::nullopt;
    const Clip clip = clipOf(file, options.pitch);
    const int channel = clip ? Mix_PlayChannel(-1, clip.get(), options.loop ? -1 : 0) : -1;
    if (channel < 0) return {};
    state().channels[size_t(channel)] = {++state().lastSound, clip};
    return state().lastSound;
}

void stop(SoundId sound) {
    const auto& channels = state().channels;
    const auto channel = std::ranges::find(channels, sound, &Channel::sound);
    if (channel != channels.end() && channel->clip)
        Mix_HaltChannel(int(channel - channels.begin()));
}

void setVolume(double volume) {
    if (heard()) Mix_MasterVolume(steps(volume));
}

void preload(const std::string& file, std::function<void(bool)> done) {
    if (!heard() || state().clips.contains(file)) {
        const bool there = found(file);
        if (done) done(there);
        return;
    }
    loadLater<Mix_Chunk>(
        file, [file] { return clipOf(file, 1); },
        [done = std::move(done)](const Clip& clip) {
            if (done) done(clip != nullptr);
        });
}

void unload(const std::string& file) { state().clips.erase(file); }

void setActive(bool active) {
    if (!heard()) return;
    (active ? Mix_Resume : Mix_Pause)(-1);
    (active ? Mix_ResumeMusic : Mix_PauseMusic)();
}

void mute(bool muted) { state().muted = muted; }

}  // namespace engine::audio
