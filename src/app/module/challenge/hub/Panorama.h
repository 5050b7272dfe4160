#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "engine/scene/Node.h"

namespace game::challenge {

/// The hub's landscape: ten layers that pass each other as it turns, and the lights on the
/// stations' buildings.
class Panorama : public engine::Node {
public:
    Panorama();
    /// What it is made of, as a Preloader takes it.
    static std::vector<std::string> files();

    /// Degrees, from 75 up to 435.
    double dir() const { return dir_; }
    void setDir(double degrees);

    /// Lights one station's building, and no other.
    void showLight(int station, bool pulse);
    void hideLight();
    /// The light that is seen when the dial rests on the station.
    engine::Node& lightInView(int station) const;
    /// Whose light is there, lit or not.
    std::optional<int> stationAt(engine::Vec2 screenPoint) const;

    /// The layers sink, the nearest the most, as if the eye flew over them.
    void sink();
    /// Back to where they stood before.
    void rise();

private:
    enum class Kind { FRONT, FIXED, BACK };
    struct Layer {
        engine::NodePtr node;
        Kind kind;
        double pt;         ///< points a degree
        engine::Vec2 pos;  ///< at rest
    };
    void addLayer(int file);
    void addLights(engine::Node& layer);

    double dir_ = 0;
    std::vector<Layer> layers_;  ///< the farthest first
    /// Of each station: on the layer, and on the copy that follows its end.
    std::vector<std::array<engine::NodePtr, 2>> lights_;
};

}  // namespace game::challenge
