#pragma once

#include <deque>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "app/config/Sounds.h"
#include "engine/audio/Audio.h"

namespace game {

/// What a character says: at a touch, or with a combo.
enum class VoiceKind { TALK, COMBO };

/// All music and sounds of the game, by what they are for (`ixo.audio`), under the player's two
/// switches.
class IxoAudio {
public:
    IxoAudio();
    ~IxoAudio();

    bool getMusicFlag() const { return musicFlag_; }
    bool getEffectFlag() const { return effFlag_; }
    /// Kept in the settings with their next save.
    void setMusicFlag(bool on);
    void setEffectFlag(bool on);

    // ---- music ---------------------------------------------------------------------------------
    // What plays already goes on where it is.

    void playLoginMusic();
    /// Of the town where the player is.
    void playSceneMusic();
    void playBattleMusic(int64_t stage);
    /// The usual volume when none is given.
    void setMusicVolume(std::optional<double> volume = {});

    // ---- sounds --------------------------------------------------------------------------------

    /// The sounds that screens share: `playCommon(sound::CLICK)`.
    void playCommon(int number);
    void stopCommon(int number);
    /// Sounds on and on while the town's main page is shown. After the last such sound was stopped
    /// there, the next one waits until the page is shown again.
    void loopCommon(int number) { loops_.insert(number); }
    void playLoopCommon();
    void stopLoopCommon();

    void playPath(const std::string& path, bool loop = false);
    void stopPath(const std::string& path);
    /// The story of a campsite, read aloud; of the player's when none is given.
    void playCampsiteStory(int64_t campsite = 0);
    void stopCampsiteStory(int64_t campsite = 0);

    /// State 0 is the cast, 2 the hit.
    void playSkill(int64_t skill, int state, bool loop = false, bool fast = false);

    void playRoleTalk(int64_t character, VoiceKind kind = VoiceKind::TALK, int number = 1);
    void stopRoleTalk(int64_t character, VoiceKind kind = VoiceKind::TALK);
    /// Any of the character's voices, in place of all that speak.
    void randomPlayRoleTalk(int64_t character, VoiceKind kind = VoiceKind::TALK);
    /// The voice that was chosen for this battle.
    void playBattleComboTalk(int64_t character);

    // ---- before and after a battle -------------------------------------------------------------

    void addPreLoadTalk(int64_t character);
    void addPreLoadSkill(int64_t skill);
    /// All numbered sounds, for the town; or the few that a battle needs.
    void addPreLoadCommon();
    void addPreLoadBattle();
    /// Loads the next of what was added, one a frame; false once all is there.
    bool preloadNext();
    /// Frees it all.
    void unpreload();
    /// Frees the numbered sounds; the voices and skills that were added for a battle stay.
    void unpreloadCommon();

private:
    void playMusic(const std::string& name, double volume);
    void play(const std::string& key, const std::string& path, bool loop = false, double pitch = 1);
    void stop(const std::string& key);
    void addPreLoad(const std::string& path);

    bool musicFlag_, effFlag_;
    std::string music_;                                   ///< the name of what plays
    std::map<std::string, engine::audio::SoundId> last_;  ///< of each sound, for those who stop it
    std::set<int> loops_;
    bool looping_ = false;
    std::vector<std::pair<int64_t, VoiceKind>> talking_;
    std::map<int64_t, int> battleTalk_;  ///< the combo voice of each character
    std::deque<std::string> toPreload_;
    std::set<std::string> preloaded_;
};

}  // namespace game
