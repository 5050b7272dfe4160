#pragma once

#include <map>
#include <memory>
#include <vector>

#include "app/config/Facing.h"
#include "app/module/battle/fighters/UnitRow.h"
#include "engine/scene/Node.h"

namespace game {
class EffectNode;
struct SkillRow;
}  // namespace game

namespace game::battle {

enum class SkillPhase;

/// The effects on a unit of its own casts and of the hits that it takes. Each is made once and then
/// replayed.
class RoleEffects {
public:
    RoleEffects(engine::Node& role, const UnitRow& data) : role_(role), data_(data) {}

    void cast(const SkillRow& skill, Facing flip);
    void hit(const SkillRow& skill, Facing flip);
    /// For skills without a hit effect of their own. It keeps the look of the first such hit.
    void injure(AttackKind hitter, Facing flip);

    // Of the casts only.
    void mirror(Facing flip);
    void pause();
    void resume();
    void hideCasts();

    void hideAll();
    /// Removes the cached effects of one skill; false when none were left.
    bool dropOne();

private:
    /// By effect id.
    using Cache = std::map<int64_t, std::vector<std::shared_ptr<EffectNode>>>;
    void play(const SkillRow& skill, SkillPhase phase, Facing flip, double scale, double up);

    engine::Node& role_;
    const UnitRow& data_;
    Cache effectCache_, effectCache3_;
    std::shared_ptr<EffectNode> effectCommon_;
};

}  // namespace game::battle
