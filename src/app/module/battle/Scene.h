#pragma once

#include <cstdint>
#include <functional>
#include <optional>

#include "app/components/Shaker.h"

namespace game {
struct StageRow;
namespace combat {
class Fight;
}
}  // namespace game

/// What the battle and the story know of each other.
namespace game::battle {

/// A unit on the field, as a script names it.
struct Actor {
    /// Carries an IDialogBubble and an ISmileBubble: `view->attached<IDialogBubble>()`.
    engine::Node* view = nullptr;
    int stance = 0;  ///< see isStance
    int64_t C_ID = 0;
};

/// How scripts name a unit: 0 is the leader, 1 to 10 are the places on the player's side and 11 to
/// 20 those of the wave. Up to 49 there is nobody; all else is the id of a monster or character.
constexpr bool isStance(int64_t pos) { return pos >= 1 && pos <= 49; }

/// The battle, as stories and guides direct it. Units are named by their stance.
class Scene {
public:
    virtual ~Scene() = default;

    virtual engine::Node& node() = 0;
    /// Null for a fight without a stage.
    virtual const StageRow* stage() const = 0;
    virtual combat::Fight& core_fight() = 0;

    // ---- the way through the rounds ------------------------------------------------------------

    /// Brings the next round's units on.
    virtual void entrance() = 0;
    virtual void startBattle() = 0;
    virtual void onEnd(bool won) = 0;

    // ---- for verbs and guides ------------------------------------------------------------------

    virtual bool battle_paused() const = 0;
    virtual void pauseBattle(bool stopAll) = 0;
    virtual void resumeBattle() = 0;
    /// A guarded shake gives way to one that runs.
    virtual void critShake(ShakeOptions how, bool guarded) = 0;

    /// By its stance or its id, see isStance.
    virtual std::optional<Actor> battle_pos(int64_t pos) = 0;
    /// Of both sides together.
    virtual int unitCount() const = 0;
    /// Shows a unit that was held back for the story.
    virtual void showEventUnit(int stance) = 0;
    /// Lets a unit grow.
    virtual void strong(int stance, double scale, double seconds, std::function<void()> done) = 0;

    /// Calls back at the end of the cut-scene, or at once when there is none.
    virtual void startCombo(int stance, std::function<void()> done) = 0;
    /// Holds a cut-scene that runs, and lets it go on.
    virtual void pauseCombo() = 0;
    virtual void resumeCombo() = 0;
};

/// The story, as the battle calls it: `ixo.trigger->battleStory()`. Each hook shows the stage's
/// talk, if it has one, and then calls the scene.
class Story {
public:
    virtual ~Story() = default;

    /// Binds the battle and starts its stage's events, until its end or until its node leaves the
    /// scene.
    virtual void enterBattle(Scene& scene) = 0;
    /// Calls `entrance`.
    virtual void onBattleBegining() = 0;
    /// Calls `startBattle`.
    virtual void onBattleRoundReady(int round) = 0;
    /// Calls `entrance`; with a result the battle is over, and it calls `onEnd` 0.1 s later.
    virtual void onBattleRoundOver(int round, std::optional<bool> result = {}) = 0;
    /// One of the first two fights, which are fought by hand at normal speed.
    virtual bool isMirrorStage() const = 0;
};

}  // namespace game::battle
