#pragma once

#include <array>

#include "app/module/battle/BattleDefine.h"
#include "engine/scene/Node.h"

namespace game::battle {

/// The layers of the battlefield, and which part of them is on the screen. Those for units, skills
/// and boxes lie in the second background layer and have the points of the stage: x from its left
/// end, y from the bottom of the screen.
class BattleLayerManager {
public:
    /// Depths in `layer(2)`, below all that fights.
    static constexpr int PICTURE_Z = -2, MASK_Z = -1;

    BattleLayerManager();

    /// A background layer, from 1, the nearest; the set-up fills it and puts it into the parallax.
    const engine::NodePtr& layer(int number) const { return layers_.at(size_t(number - 1)); }
    /// The units of a lane; 1 is the back row.
    engine::Node& roleLayer(int lane);
    engine::Node& roleBotLayer() const { return *roleBotLayer_; }
    engine::Node& dropLayer() const { return *dropLayer_; }
    engine::Node& roleTopLayer() const { return *roleTopLayer_; }

    /// The stage x of the screen's left edge, once the field has scrolled.
    double topLayerOffset = 0;
    /// The part of the stage that is on the screen.
    engine::Rect getScreenBound() const;

private:
    engine::NodePtr addStageLayer(const std::string& name, int depth);

    std::array<engine::NodePtr, PARALLAX_NUM> layers_;
    std::array<engine::NodePtr, 3> roleLayers_;
    engine::NodePtr roleBotLayer_, dropLayer_, roleTopLayer_;
};

}  // namespace game::battle
