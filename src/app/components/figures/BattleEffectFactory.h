#pragma once

#include <concepts>
#include <functional>
#include <memory>
#include <string>

#include "app/config/Facing.h"
#include "app/config/Folders.h"
#include "engine/scene/Node.h"

namespace game {

/// What an effect is made of, by the numbers of the tables.
enum class EffectType { NONE = 0, FLIP_BOOK = 1, SKELETON = 2, PARTICLES = 3 };

/// A piece of an effect's file name: a text, or an id.
struct EffectName {
    EffectName(std::string text = {}) : text(std::move(text)) {}
    EffectName(const char* text) : text(text) {}
    EffectName(std::integral auto id) : text(std::to_string(id)) {}
    std::string text;
};

/// Which effect to show, and how. Its file is path + file + "/" + file + index, with the ending of
/// its type.
struct EffectSpec {
    EffectType type = EffectType::FLIP_BOOK;
    std::string path = EFFECT_PATH;
    EffectName file;
    EffectName index = {};
    engine::Vec2 pos = {};
    int zOrder = 0;
    Facing flip = Facing::LEFT;  ///< of whoever has it
    double zoom = 1;             ///< of flip-books
    bool loop = false;
    bool autoRem = false;                 ///< it goes at its end; else it hides until `replay`
    std::function<void()> callBack = {};  ///< at each end
    bool hide = false;
    std::string anim = "effect";  ///< of skeletons
};

/// An effect of any type that can be played again and again. `pauseTree` and `resumeTree` hold it.
class EffectNode : public engine::Node {
public:
    /// Shows it and plays it from its start, as it did last time.
    void replay();
    void replay(bool loop, double timeScale = 1);
    /// Hides it and stops it at its start.
    void rewind();
    /// It keeps its size.
    void mirror(Facing flip);

    const char* kind() const override { return "effect"; }

protected:
    explicit EffectNode(const EffectSpec& spec);

    virtual void startPlayer(bool loop, double timeScale) = 0;
    virtual void stopPlayer() = 0;
    /// For the player to call when a run without loop is over.
    void finished();

private:
    bool loop_, autoRem_;
    double timeScale_ = 1;
    std::function<void()> callBack_;
};

/// Makes the effects of skills, buffs and actions, and those of some screens.
namespace BattleEffectFactory {

/// The effect plays at once below `root`. Throws for a type that is none of the three.
///
///     createEffect(layer, {.file = "effect_flash", .pos = feet, .autoRem = true});
std::shared_ptr<EffectNode> createEffect(engine::Node& root, const EffectSpec& spec);

/// Drops the effect's file from the cache; nodes that show it play on.
void removeEffect(const EffectSpec& spec);

/// The effect's file, as a Preloader takes it.
std::string effectFile(const EffectSpec& spec);

}  // namespace BattleEffectFactory

}  // namespace game
