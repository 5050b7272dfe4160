#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "app/config/heroes/CharacterFiles.h"
#include "engine/anim/Skeleton.h"

namespace game {

class EffectNode;
struct Avatar;

/// What the bodies of all characters can do.
namespace action {
constexpr const char *ATTACK = "attack", *DEAD = "dead", *IDLE = "idle", *MOVE = "move",
                     *RUN = "run", *SKILL1 = "skill1", *SKILL2 = "skill2", *SKILL3 = "skill3",
                     *INJURED = "underattack", *WIN = "win";
constexpr const char *INJUREING = "injureing", *ATTACK_IDLE = "attack_idle", *COMBO = "combo",
                     *SING = "sing", *EFFECT = "effect";
/// Those that may come with effects, in the order of a character's `Action_Eff`.
constexpr const char* ACTION_LIST[] = {ATTACK, DEAD,   IDLE,   MOVE,    RUN,
                                       SKILL1, SKILL2, SKILL3, INJURED, WIN};
/// Seconds that a blow takes at its usual speed.
constexpr double ATTACK_TIME = 1.67;
}  // namespace action

struct ActionOptions {
    bool loop = false;
    double timeScale = 1;
    int track = 0;
};

/// A character's skeleton and the effects of its actions, as a Preloader takes them.
std::vector<std::string> filesOfFigure(int64_t character);

/// The body of a character, with what it wears and the effects of its actions, which start, rest
/// and end with them. It looks to the left, as it is drawn, and idles.
class CharacterSkeleton : public engine::Skeleton {
public:
    /// Stands in for those who have no figure of their own.
    static constexpr int64_t STRANGER = 10010050;

    /// With `onlyIdle` the other actions come without effects.
    explicit CharacterSkeleton(int64_t character, bool onlyIdle = false);

    /// Who is seen: the one asked for, or the STRANGER.
    int64_t character() const { return character_; }

    // ---- actions -------------------------------------------------------------------------------

    /// The one that was started last.
    const std::string& action() const { return action_; }
    /// Does nothing when this action plays already.
    void play(const std::string& action, ActionOptions how = {});
    /// Begins anew in any case, and ends a pause.
    void setAction(const std::string& action, ActionOptions how = {});
    void pauseAction();
    /// At the speed at which the action began.
    void resumeAction();

    using Effects = std::vector<std::shared_ptr<EffectNode>>;
    /// The effects of an action, the main one before the additive one.
    const Effects& actionList(const std::string& action) const;

    // ---- what it wears: looks by their ids, 0 for the part as it was drawn ---------------------

    void setAvatar(const Avatar& avatar);
    void setWeapon(int64_t look);
    void setWing(int64_t look);
    void setHead(int64_t look);

    /// Drops its files and those of its effects from the caches; what shows them plays on.
    void uncache() const;

private:
    void wear(const char* slot, int64_t look, const char* part = "");

    int64_t character_;
    std::map<std::string, Effects> effects_;
    std::string action_;
    double actionSpeed_ = 1;
};

}  // namespace game
