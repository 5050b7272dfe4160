#pragma once

#include <vector>

#include "app/module/town/main/map/MainMapElement.h"

namespace game::town {

/// One layer of a map: its background and elements; that of the road has the figures and the fly
/// point as well.
class MainMapLayer : public engine::Node {
public:
    MainMapLayer(const MapLayer& layer, const MainMap& map, const MapArt& art, Story& story);

    // Null but for the road.
    /// Carries the figures.
    engine::Node* roadLayer() const { return roadLayer_.get(); }
    /// Behind everything on the road that takes taps.
    engine::Node* touchLayer() const { return roadLayer_ ? background_.get() : nullptr; }
    /// The light at the road's end.
    engine::Node* flypoint() const { return flypoint_.get(); }

    void seeLeaderAt(double x);

    const char* kind() const override { return "map layer"; }

private:
    void addRoad(const MainMap& map, Story& story);

    engine::NodePtr background_, roadLayer_, flypoint_;
    std::vector<std::shared_ptr<MainMapElement>> seeThrough_;
};

/// The weather of a map, which is fixed to the screen.
class MainFrontLayer : public engine::Node {
public:
    MainFrontLayer(const std::vector<FrontElement>& elements, Story& story);
};

}  // namespace game::town
