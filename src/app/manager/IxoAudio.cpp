/*
 * Turns requests by number, path, skill or character into file paths and hands them to the
 * engine's audio, under two switches read from the settings at construction. Effects and voices go
 * through `play`, which files the engine's sound id in `last_` under a key; `stop` takes it out by
 * the same key, so both sides must build equal keys. Music goes through `playMusic`, which lets a
 * running track go on. Around a battle, the `addPreLoad` calls fill a queue without duplicates,
 * `preloadNext` loads one entry per call, and `unpreload` frees and forgets it all.
 */
#include "app/manager/IxoAudio.h"

#include "app/Service.h"
#include "app/config/Folders.h"
#include "app/config/Music.h"
#include "app/config/battle/Skill.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/Tables.h"
#include "app/extension/mvc/ClickHandler.h"
#include "app/model/GameSettings.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/files/Files.h"

namespace game {

namespace {

constexpr double MUSIC_VOLUME = 0.4, BATTLE_VOLUME = 0.2, EFFECT_VOLUME = 0.4;
constexpr double FAST = 1.5;
constexpr int VOICES = 3;         ///< of each kind that a character may have
constexpr int BATTLE_VOICES = 2;  ///< of its combos, which battles choose from
// The numbers run from 1 to this one; `addPreLoadCommon` and `unpreloadCommon` walk the same
// range.
constexpr int COMMON_SOUNDS = 45;
constexpr int BATTLE_SOUNDS[] = {sound::LEVEL_UP, sound::NEW_TASK,   sound::CLICK,
                                 sound::RESULT,   sound::DEFEAT,     sound::UNPLAYED,
                                 sound::COINS,    sound::RESULT_STAR};
constexpr std::string_view SETTINGS = "music";

// The path is also the key in `last_`, so start and stop by number find each other. Number 7 gives
// "sound7.mp3" behind SOUND_EFFECT_PATH.
std::string commonPath(int number) {
    return formatText("{1}sound{2}.mp3", SOUND_EFFECT_PATH, number);
}

/// Empty when the character has no such voice.
std::string voicePath(int64_t character, VoiceKind kind, int number) {
    const auto* row = ixo.data->find<CharacterRow>(character);
    if (!row) return {};
    // The key joins kind and number: TALK with 2 looks for "nor2", COMBO with 1 for "combo1".
    const auto voice =
        row->Voice.find((kind == VoiceKind::TALK ? "nor" : "combo") + std::to_string(number));
    return voice == row->Voice.end()
               ? ""
               : std::string(SOUND_PATH) + "RoleTalk/" + voice->second + ".mp3";
}

// Leaves out the voice's number, so `stopRoleTalk` can stop a voice without knowing which one was
// chosen. Character 12 gives "12 talks" or "12 fights".
std::string voiceKey(int64_t character, VoiceKind kind) {
    return std::to_string(character) + (kind == VoiceKind::TALK ? " talks" : " fights");
}

// 0 stands for the campsite where the player is at the time of the call.
std::string storyPath(int64_t campsite) {
    return formatText("{1}Campsite/Story/{2}.mp3", SOUND_PATH,
                      campsite ? campsite : ixo.user->role.campsite);
}

// Only the exact text "off" switches off; any other value counts as on.
bool switchedOn(std::string_view name) { return ixo.sets->get(name, SETTINGS) != "off"; }

void rememberSwitch(std::string_view name, bool on) {
    ixo.sets->add(name, on ? "on" : "off", SETTINGS);
}

}  // namespace

IxoAudio::IxoAudio() : musicFlag_(switchedOn("music_flag")), effFlag_(switchedOn("eff_flag")) {
    engine::audio::setVolume(EFFECT_VOLUME);
    // The handler is shared by the whole class ClickHandler and captures `this`, so the destructor
    // has to clear it.
    ClickHandler::sound = [this] { playCommon(sound::CLICK); };
}

IxoAudio::~IxoAudio() { ClickHandler::sound = nullptr; }

void IxoAudio::setMusicFlag(bool on) {
    musicFlag_ = on;
    // Music is silenced by its volume and not stopped, so the track can be heard again as soon as
    // the switch is on.
    setMusicVolume();
    rememberSwitch("music_flag", on);
}

// `play` asks the flag when a sound starts; what sounds already isn't stopped here.
void IxoAudio::setEffectFlag(bool on) {
    effFlag_ = on;
    rememberSwitch("eff_flag", on);
}

// ---- music -------------------------------------------------------------------------------------

void IxoAudio::playLoginMusic() { playMusic(LOGIN_MUSIC, MUSIC_VOLUME); }

void IxoAudio::playSceneMusic() {
    playMusic(musicOfCampsite(*ixo.data, ixo.user->role.campsite), MUSIC_VOLUME);
}

void IxoAudio::playBattleMusic(int64_t stage) {
    playMusic(musicOfStage(*ixo.data, stage), BATTLE_VOLUME);
}

void IxoAudio::playMusic(const std::string& name, double volume) {
    // Comes before the early return, so a track that goes on still takes the new volume, such as
    // 0.2 when a battle uses the scene's music.
    setMusicVolume(volume);
    // An empty name leaves the current track playing.
    if (name.empty() || name == music_) return;
    music_ = name;
    // Started even with the music switched off, at volume 0, so that `setMusicFlag` has something
    // to make audible.
    engine::audio::playMusic(MUSIC_PATH + name + ".mp3");
}

void IxoAudio::setMusicVolume(std::optional<double> volume) {
    engine::audio::setMusicVolume(musicFlag_ ? volume.value_or(MUSIC_VOLUME) : 0);
}

// ---- sounds ------------------------------------------------------------------------------------

void IxoAudio::play(const std::string& key, const std::string& path, bool loop, double pitch) {
    if (!effFlag_ || path.empty()) return;
    // Only a sound that the engine did start is remembered. A second start under the same key
    // replaces the id, and `stop` then reaches the newer one.
    if (const auto sound = engine::audio::play(path, {.loop = loop, .pitch = pitch}))
        last_[key] = *sound;
}

void IxoAudio::stop(const std::string& key) {
    // `extract` removes the entry as it reads it: a second stop, or one for an unknown key, does
    // nothing.
    if (const auto sound = last_.extract(key)) engine::audio::stop(sound.mapped());
}

void IxoAudio::playCommon(int number) { playPath(commonPath(number)); }

void IxoAudio::stopCommon(int number) {
    // Taken out of the loops too, or the next `playLoopCommon` would start it again.
    loops_.erase(number);
    stopPath(commonPath(number));
}

void IxoAudio::playLoopCommon() {
    // `looping_` is set only once the first two tests have passed. A call with effects off or
    // without loops leaves it as it was, so a later call can still start them.
    if (!effFlag_ || loops_.empty() || std::exchange(looping_, true)) return;
    for (const int number : loops_) playPath(commonPath(number), true);
}

void IxoAudio::stopLoopCommon() {
    if (loops_.empty() || !std::exchange(looping_, false)) return;
    // The numbers stay in `loops_`, so the next `playLoopCommon` starts the same set.
    for (const int number : loops_) stopPath(commonPath(number));
}

void IxoAudio::playPath(const std::string& path, bool loop) { play(path, path, loop); }

void IxoAudio::stopPath(const std::string& path) { stop(path); }

void IxoAudio::playCampsiteStory(int64_t campsite) { playPath(storyPath(campsite)); }

void IxoAudio::stopCampsiteStory(int64_t campsite) { stopPath(storyPath(campsite)); }

void IxoAudio::playSkill(int64_t skill, int state, bool loop, bool fast) {
    const auto* row = ixo.data->find<SkillRow>(skill);
    // `at` throws for a state out of range, which keeps the plain index below within bounds. A
    // state without a voice is silent.
    if (!row || row->Voice.at(state).empty()) return;
    const std::string path = SKILL_EFFECT_PATH + row->Voice[state];
    play(path, path, loop, fast ? FAST : 1);
}

// ---- voices ------------------------------------------------------------------------------------

void IxoAudio::playRoleTalk(int64_t character, VoiceKind kind, int number) {
    const std::string path = voicePath(character, kind, number);
    // Repeats the tests of `play`, so that a voice that won't sound enters neither of the lists
    // below.
    if (!effFlag_ || path.empty()) return;
    // Noted as if it had been preloaded, so that `unpreload` frees this file as well.
    preloaded_.insert(path);
    play(voiceKey(character, kind), path);
    // Remembered for `randomPlayRoleTalk`, which silences all that were started since its last
    // call.
    talking_.emplace_back(character, kind);
}

void IxoAudio::stopRoleTalk(int64_t character, VoiceKind kind) { stop(voiceKey(character, kind)); }

void IxoAudio::randomPlayRoleTalk(int64_t character, VoiceKind kind) {
    for (const auto& [speaker, spoken] : std::exchange(talking_, {})) stopRoleTalk(speaker, spoken);
    const auto has = [&](int number) { return !voicePath(character, kind, number).empty(); };
    int number = int(engine::random(1, VOICES));
    // A missing voice sends the search back to 1 and up to the first that exists: with only voice
    // 2 there, a draw of 3 becomes 1, then 2. Without any voice it ends at 3, and `playRoleTalk`
    // finds no path and plays nothing.
    if (!has(number)) number = 1;
    while (number < VOICES && !has(number)) ++number;
    playRoleTalk(character, kind, number);
}

void IxoAudio::playBattleComboTalk(int64_t character) {
    const auto chosen = battleTalk_.find(character);
    // Voice 1 stands in when `addPreLoadTalk` has chosen none for the character.
    playRoleTalk(character, VoiceKind::COMBO, chosen == battleTalk_.end() ? 1 : chosen->second);
}

// ---- before and after a battle -----------------------------------------------------------------

void IxoAudio::addPreLoad(const std::string& path) {
    // A missing file is not noted at all. `insert` reports true only for a new path, so nothing is
    // queued twice, nor a voice that `playRoleTalk` has noted already.
    if (engine::files::exists(path) && preloaded_.insert(path).second) toPreload_.push_back(path);
}

void IxoAudio::addPreLoadTalk(int64_t character) {
    std::vector<int> numbers;
    for (int number = 1; number <= BATTLE_VOICES; ++number) {
        const std::string path = voicePath(character, VoiceKind::COMBO, number);
        // Only voices with a file take part in the draw: if combo1 has none and combo2 has one,
        // the list is {2} and 2 is certain.
        if (!path.empty() && engine::files::exists(path)) numbers.push_back(number);
    }
    if (numbers.empty()) return;
    const int number = numbers[engine::random(0, int64_t(numbers.size()) - 1)];
    // Kept so that `playBattleComboTalk` plays the very voice that is loaded here.
    battleTalk_[character] = number;
    addPreLoad(voicePath(character, VoiceKind::COMBO, number));
}

void IxoAudio::addPreLoadSkill(int64_t skill) {
    if (const auto* row = ixo.data->find<SkillRow>(skill))
        for (const std::string& voice : row->Voice)
            if (!voice.empty()) addPreLoad(SKILL_EFFECT_PATH + voice);
}

void IxoAudio::addPreLoadCommon() {
    for (int number = 1; number <= COMMON_SOUNDS; ++number) addPreLoad(commonPath(number));
}

void IxoAudio::addPreLoadBattle() {
    for (const int number : BATTLE_SOUNDS) {
        // `addPreLoad` would skip a missing file silently; the test is made here to log it.
        if (engine::files::exists(commonPath(number)))
            addPreLoad(commonPath(number));
        else
            engine::logInfo("IxoAudio", "not found common effect =====>" + std::to_string(number));
    }
}

bool IxoAudio::preloadNext() {
    // Also false while effects are off, so that a caller who waits for the end isn't held up; the
    // queue is kept.
    if (toPreload_.empty() || !effFlag_) return false;
    engine::audio::preload(toPreload_.front());
    toPreload_.pop_front();
    return true;
}

void IxoAudio::unpreload() {
    // Covers paths that are still queued and voices that were only played, as `preloaded_` holds
    // these too.
    for (const std::string& path : preloaded_) engine::audio::unload(path);
    preloaded_.clear();
    toPreload_.clear();
    battleTalk_.clear();
}

void IxoAudio::unpreloadCommon() {
    for (int number = 1; number <= COMMON_SOUNDS; ++number) {
        if (preloaded_.erase(commonPath(number))) engine::audio::unload(commonPath(number));
        // Without this, a later `preloadNext` would load a sound that was just given up.
        std::erase(toPreload_, commonPath(number));
    }
}

const Service ixoAudio{&Registry::audio};

}  // namespace game
