#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "app/module/town/main/map/MainMapLayer.h"
#include "engine/scene/Parallax.h"

namespace game::town {

/// A campsite's layers, which slide past each other as the camera moves along the road. It is
/// centred on the screen's height, and the camera stands at its left end at first.
class TownMap : public engine::Parallax {
public:
    /// Animations, the fly point and whatever has an NPC id are made known to the story.
    TownMap(MainMap data, const MapArt& art, Story& story);

    const MainMap& mapData() const { return data_; }
    /// From 1, the foremost; null when there is none.
    MainMapLayer* layer(int number) const;
    /// The layer of the road.
    MainMapLayer& elementLayer() const { return *road_; }

    /// How far the camera is from the left end.
    double offset() const { return -position().x; }
    /// Centres a place of the road, as far as the map goes; a glide under way ends there unheard.
    void atfocus(double x);
    /// The same in a glide, which without a duration goes by its speed.
    void focus(double x, std::optional<double> speed, std::function<void()> arrived,
               std::optional<double> duration);
    void stopCamera() { stop(glide_); }

    void seeLeaderAt(double x);

private:
    engine::Vec2 positionFor(double x) const;

    const MainMap data_;
    const double maxDistance_;  ///< the greatest offset
    std::vector<std::shared_ptr<MainMapLayer>> layers_;
    MainMapLayer* road_ = nullptr;
    engine::ActionId glide_;
};

}  // namespace game::town
