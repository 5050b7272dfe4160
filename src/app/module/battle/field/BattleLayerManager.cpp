/*
 * Builds the layers of the field and hangs those for units and boxes into the second background
 * layer.
 */
#include "app/module/battle/field/BattleLayerManager.h"

#include "engine/scene/Director.h"

namespace game::battle {

using namespace engine;

BattleLayerManager::BattleLayerManager() {
    // These must exist first, as addStageLayer puts its nodes into layer(2).
    for (NodePtr& layer : layers_) layer = make<Node>();
    roleBotLayer_ = addStageLayer("roleBotLayer", 0);
    dropLayer_ = addStageLayer("dropLayer", 4);
    roleTopLayer_ = addStageLayer("roleTopLayer", 5);
}

NodePtr BattleLayerManager::addStageLayer(const std::string& name, int depth) {
    const auto stage = make<Node>();
    stage->setName(name);
    stage->setY(-director().centre().y);  // the background is centred on its layers
    layer(2)->add(stage, depth);
    return stage;
}

Node& BattleLayerManager::roleLayer(int lane) {
    NodePtr& layer = roleLayers_.at(size_t(lane - 1));
    // A lane is made on first use. Its number is its depth, so lanes 1 to 3 lie between
    // roleBotLayer at 0 and dropLayer at 4.
    if (!layer) layer = addStageLayer("lane" + std::to_string(lane), lane);
    return *layer;
}

Rect BattleLayerManager::getScreenBound() const {
    const Size screen = director().screen();
    return {topLayerOffset, 0, screen.width, screen.height};
}

}  // namespace game::battle
