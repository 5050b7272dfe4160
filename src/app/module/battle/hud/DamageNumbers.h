#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/scene/Node.h"

namespace engine {
class DigitStrip;
}

namespace game::battle {

/// The damage that a combo or a cat hunt has done so far; each hit crashes into it.
class ComboTotal : public engine::Node {
public:
    ComboTotal();

    int64_t hitValue() const { return hitValue_; }
    /// Adds the whole part of the value.
    void showDamage(double value);

private:
    int64_t hitValue_ = 0;
    engine::NodePtr hitBg_;
    std::shared_ptr<engine::DigitStrip> hitLabel_;
};

/// The numbers and words that fly up from fighters and go by themselves; a battle has one. Without
/// a position they begin in the middle of the screen.
class BattleNumFactory {
public:
    using Place = std::optional<engine::Vec2>;

    struct Damage {
        int64_t value = 0;
        Place pos = {};
        bool toRight = false;
        bool crit = false;
        bool combo = false;  ///< of a combo's own scene: it goes on while the battle pauses
        int style = 0;       ///< 1 to 4 for a combo's tags
    };
    void showDamage(engine::Node& parent, const Damage& damage);

    struct Health {
        int64_t value = 0;
        Place pos = {};
        bool combo = false;
        double topLayerOffset = 0;  ///< unused: so much further right in a combo
    };
    void showHealth(engine::Node& parent, const Health& health);

    /// A hit that did nothing.
    struct Special {
        static constexpr int MISS = -1, MAGIC_IMMUNE = -3, PHYSICAL_IMMUNE = -4;

        Place pos = {};
        bool combo = false;
        int kind = MISS;
        int shield = 0;  ///< what it swallowed: 1 anything, 2 a blow, 3 magic; beats `kind`
    };
    void showSpecial(engine::Node& parent, const Special& special);

    /// No pause holds this one.
    static void showSpChange(engine::Node& parent, int64_t value, Place pos = {});  ///< unused
    static std::shared_ptr<ComboTotal> showComboTotal(engine::Node& parent, engine::Vec2 pos);

    /// Holds the numbers that are under way, but not those of a combo.
    void pause();  ///< unused
    void resume();
    bool running() const { return running_; }
    /// The battle is over: all numbers fly to their end, and no pause reaches them any more.
    void stop();

private:
    engine::NodePtr launch(engine::Node& parent, Place pos, double scale, bool combo);

    std::vector<std::weak_ptr<engine::Node>> numbers_;
    bool running_ = true;
};

}  // namespace game::battle
