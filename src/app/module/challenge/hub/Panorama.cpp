/*
 * Gives a flat landscape depth by shifting its layers sideways in proportion to one angle: the
 * front ones against it, the mirrored back ones with it, while the one between stays. The lights
 * hang on the buildings' layer, so they turn with it, and they double as the areas that stationAt
 * tests. Sinking saves the layers' positions and rise restores them, so rise has to follow sink.
 */
#include "app/module/challenge/hub/Panorama.h"

#include <cmath>

#include "app/extension/Ex.h"
#include "app/extension/mvc/View.h"
#include "app/module/challenge/hub/Stations.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Sprite.h"
#include "engine/layout/Layouts.h"

namespace game::challenge {

using namespace engine;

namespace {

constexpr double WIDTH = 1136, TURN = 360, SEAM = 75;
constexpr int LAYERS = 10, BUILDINGS = 3, SEA = 6;
constexpr double LAYER_Y[LAYERS] = {0, 0, 0, 245, 229, -359, 259, 250, 336, 302};

std::string layoutOf(int file) { return "View/Pve/Menu/" + std::to_string(file) + ".csb"; }

std::string lightOf(size_t station) {
    return "View/Pve/Menu/light_" + std::to_string(station + 1) + ".png";
}

constexpr Color grey(uint8_t brightness) { return {brightness, brightness, brightness, 255}; }

}  // namespace

Panorama::Panorama() {
    setName("panorama");
    // The highest number is the farthest layer and is added first, so that nearer ones are drawn
    // over it. The depths in sink rely on the same order.
    for (int file = LAYERS; file >= 1; --file) addLayer(file);
}

std::vector<std::string> Panorama::files() {
    std::vector<std::string> all;
    for (int file = 1; file <= LAYERS; ++file)
        for (const std::string& picture : layouts::assets(layoutOf(file)).pictures)
            all.push_back(picture);
    for (size_t station = 0; station < STATIONS.size(); ++station) all.push_back(lightOf(station));
    return all;
}

void Panorama::addLayer(int file) {
    const Kind kind = file < SEA ? Kind::FRONT : file == SEA ? Kind::FIXED : Kind::BACK;
    const auto layer = make<View>(layoutOf(file));
    layer->setName("layer_" + std::to_string(file));
    layer->setAnchor(kind == Kind::FIXED ? CENTER : LEFT_BOTTOM);
    // Mirrored about its left edge, a back layer extends to the left of its position, which is why
    // it starts at WIDTH and not at 0.
    layer->setScaleX(kind == Kind::BACK ? -1 : 1);
    layer->setPosition(kind == Kind::FRONT  ? 0
                       : kind == Kind::BACK ? WIDTH
                                            : WIDTH / 2,
                       LAYER_Y[file - 1]);
    add(layer);
    // A full turn shifts a layer by its own width: one of 7200 points moves 20 a degree.
    layers_.push_back({layer, kind, layer->width() / TURN, layer->position()});
    if (file == BUILDINGS) addLights(*layer);
}

void Panorama::addLights(Node& layer) {
    for (size_t station = 0; station < STATIONS.size(); ++station) {
        const ex::Op light = op().name("light_" + std::to_string(station + 1))
                                 .img(lightOf(station))
                                 .scale(2)
                                 .visible(false)
                                 .blend(blend::ADDITIVE)
                                 .pos(STATIONS[station].light);
        lights_.push_back({ex::sprite(light.with(op().to(layer))),
                           ex::sprite(light.with(op().to(layer.get("extra"))))});
    }
}

void Panorama::setDir(double degrees) {
    // Brings any angle into the range from 75 up to 435: 440 becomes 80, and 70 becomes 430.
    degrees -= TURN * std::floor((degrees - SEAM) / TURN);
    // The initial 0 is outside that range, so the first call always places the layers.
    if (degrees == dir_) return;
    dir_ = degrees;
    for (const Layer& layer : layers_) {
        if (layer.kind == Kind::FRONT) layer.node->setX(-layer.pt * dir_);
        if (layer.kind == Kind::BACK) layer.node->setX(WIDTH + layer.pt * dir_);
    }
}

// ---- lights ------------------------------------------------------------------------------------

void Panorama::showLight(int station, bool pulse) {
    hideLight();
    for (const NodePtr& light : lights_[size_t(station)]) {
        light->setVisible(true);
        // Blending is additive, so black adds nothing: a pulsing light starts unseen, rises to 64
        // and then swings between 26 and 64.
        light->setColor(grey(pulse ? 0 : 64));
        if (!pulse) continue;
        light->run(
            act::forever(act::sequence(act::tintTo(1.5, grey(64)), act::tintTo(1.5, grey(26)))
                             .ease("sineInOut")));
    }
}

void Panorama::hideLight() {
    for (const auto& pair : lights_)
        for (const NodePtr& light : pair) {
            light->setVisible(false);
            light->stopActions();
        }
}

Node& Panorama::lightInView(int station) const {
    // Lights left of the first station's, at 261 and 1432 against 2560, have been passed when the
    // dial reaches their stations, so their copy in "extra" is the one in view. The bool serves as
    // index, 1 for the copy.
    const bool beyondTheEnd = STATIONS[size_t(station)].light.x < STATIONS.front().light.x;
    return *lights_[size_t(station)][beyondTheEnd];
}

std::optional<int> Panorama::stationAt(Vec2 screenPoint) const {
    for (int station = int(lights_.size()) - 1; station >= 0; --station)
        for (const NodePtr& light : lights_[size_t(station)])
            if (light->containsScreenPoint(screenPoint)) return station;
    return {};
}

// ---- the way in --------------------------------------------------------------------------------

void Panorama::sink() {
    double depth = 0;
    for (Layer& layer : layers_) {
        ++depth;
        layer.node->stopActions();
        // Saved here because x depends on the current angle.
        layer.pos = layer.node->position();
        // Both moves count from the saved position: the farthest layer goes down 7 points and then
        // to 30, the tenth 70 and then to 300.
        layer.node->run(act::sequence(act::moveTo(0.5, layer.pos - Vec2{0, depth * 7}),
                                      act::moveTo(1.5, layer.pos - Vec2{0, depth * 30})));
    }
}

void Panorama::rise() {
    for (const Layer& layer : layers_) {
        layer.node->stopActions();
        layer.node->setPosition(layer.pos);
    }
}

}  // namespace game::challenge
