#pragma once

#include <map>
#include <memory>

#include "app/combat/Field.h"
#include "app/config/battle/BattleType.h"
#include "app/module/battle/field/BattleLayerManager.h"
#include "app/module/battle/hud/DamageNumbers.h"

namespace game::battle {

class BattleBaseRole;
using RolePtr = std::shared_ptr<BattleBaseRole>;

/// What all things on the field of one battle share. The scene owns it, and keeps it for as long
/// as they are in the running scene.
class Battlefield {
public:
    /// Cut-scenes and flying boxes are added to `root`, whose points are those of the screen.
    Battlefield(engine::Node& root, BattleType type) : root(root), type(type) {}
    Battlefield(const Battlefield&) = delete;
    Battlefield& operator=(const Battlefield&) = delete;

    engine::Node& root;
    const BattleType type;
    BattleLayerManager layerManager;
    BattleNumFactory numbers;
    double ROUND_SIZE = 0;  ///< how far the field scrolls for each round
    double speedModel = 1;  ///< the speed switch's factor

    /// From the strip on which the fight is simulated to the stage, and back.
    engine::Vec2 toStage(combat::Point point) const { return {point.x + stripLeft(), point.y}; }
    combat::Point toStrip(engine::Vec2 point) const { return {point.x - stripLeft(), point.y}; }

    /// The view of a unit; null when it has none, or none any more.
    RolePtr roleOf(int guid) const;
    void enlist(const RolePtr& role);

private:
    double stripLeft() const;

    std::map<int, std::weak_ptr<BattleBaseRole>> roles_;
};

}  // namespace game::battle
