/*
 * Stacks a campsite's layers and moves the camera by shifting the whole map to the left. Each
 * layer gets a ratio that tells how much of that shift it follows. Both camera calls go through
 * positionFor(), which keeps the view within the map, and both stop a running glide first.
 */
#include "app/module/town/main/map/TownMap.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Errors.h"
#include "engine/draw/Pictures.h"
#include "engine/scene/Director.h"

namespace game::town {

using namespace engine;

namespace {

constexpr double GLIDE_SPEED = 500;

}  // namespace

// The distance is at least 1 even if the map is no wider than the screen, which keeps the division
// below from being by zero. One record has to be the road, since elementLayer() dereferences road_
// unchecked.
TownMap::TownMap(MainMap data, const MapArt& art, Story& story)
    : data_(std::move(data)), maxDistance_(std::max(1.0, data_.WIDTH - director().screen().width)) {
    setName("parallax");
    setY(director().centre().y - data_.HEIGHT / 2);

    // All maps call their frames alike, so these are known only while the layers are built.
    const std::vector<std::string> sheets = art.sheets();
    for (const std::string& sheet : sheets) pictures::addSheet(sheet);
    int depth = int(data_.layers.size());
    for (const MapLayer& record : data_.layers) {
        const auto& layer = layers_.emplace_back(make<MainMapLayer>(record, data_, art, story));
        if (record.isroad) road_ = layer.get();
        // With a screen of 1136 and a distance of 1000, a speed of 1636 gives 0.5, so the layer
        // covers half the way. Speeds below the screen's width give 0, and the layer stands still.
        const double ratio = (record.speed() - director().screen().width) / maxDistance_;
        addLayer(layer, depth--, {std::max(0.0, ratio), 1});
    }
    for (const std::string& sheet : sheets) pictures::dropSheet(sheet);
}

MainMapLayer* TownMap::layer(int number) const {
    return number >= 1 && number <= std::ssize(layers_) ? layers_[size_t(number - 1)].get()
                                                        : nullptr;
}

Vec2 TownMap::positionFor(double x) const {
    // With the centre at 568 and a distance of 1000, place 400 gives 0, place 1000 gives -432 and
    // place 3000 gives -1000.
    return {-std::clamp(x - director().centre().x, 0.0, maxDistance_), position().y};
}

void TownMap::atfocus(double x) {
    stopCamera();
    setPosition(positionFor(x));
}

void TownMap::focus(double x, std::optional<double> speed, std::function<void()> arrived,
                    std::optional<double> duration) {
    stopCamera();
    const Vec2 target = positionFor(x);
    const double way = std::abs(target.x - position().x);
    // A duration wins over a speed; a speed that is absent or not positive falls back to the
    // default, by which 250 points take half a second.
    const double seconds = duration.value_or(way / (speed > 0.0 ? *speed : GLIDE_SPEED));
    glide_ = run(act::sequence(act::moveTo(seconds, target),
                               act::call([arrived = std::move(arrived)] { callBack(arrived); })));
}

void TownMap::seeLeaderAt(double x) {
    for (const auto& layer : layers_) layer->seeLeaderAt(x);
}

}  // namespace game::town
