#pragma once

#include <functional>
#include <memory>

#include "app/config/Facing.h"
#include "app/module/battle/fighters/UnitRow.h"
#include "engine/scene/Node.h"

namespace engine {
class Progress;
}

namespace game::battle {

/// The bars above a unit's head: its life, for a while after each change, and its cast.
class RoleBars {
public:
    RoleBars(engine::Node& role, const UnitRow& data);

    void setBossNode(engine::Node& node) { bossNode_ = node.weak_from_this(); }
    /// Neither does anything to the scene's top bar.
    void showHp(double percent);
    void hideHp();
    /// The bar, or the top bar, runs empty and goes.
    void fall();

    /// The bar fills while light gathers round the caster.
    void startCast(double seconds, Facing flip, std::function<void()> full);
    void stopCast();
    bool isCasting() const { return singNode_ != nullptr; }

private:
    engine::Node& role_;
    double height_;
    engine::NodePtr hpNode_, singNode_, singEft_;
    std::shared_ptr<engine::Progress> hpBar_;
    std::weak_ptr<engine::Node> bossNode_;
};

}  // namespace game::battle
