/*
 * Assembles a layer of the map from its record, and the weather in front of the map. A layer gets
 * its background, then the road's own nodes if it is the road, then its elements, each at a depth
 * that orders them. On the way, elements with an NPC id are registered with the story, and those
 * with alpha ranges are gathered in seeThrough_ for seeLeaderAt().
 */
#include "app/module/town/main/map/MainMapLayer.h"

#include "app/module/common/figures/GAFSprite.h"
#include "app/module/story/ParticleNode.h"
#include "app/module/town/main/MainDefine.h"
#include "app/module/town/main/map/MainSliceSprite.h"
#include "engine/scene/Director.h"

namespace game::town {

using namespace engine;

namespace {

constexpr int BACKGROUND_DEPTH = 100, ROAD_DEPTH = 1000;
constexpr double FLY_POINT_X = 2300;

}  // namespace

MainMapLayer::MainMapLayer(const MapLayer& layer, const MainMap& map, const MapArt& art,
                           Story& story) {
    // The record gives the left edge and, measured down from the map's top, the lower edge, while
    // nodes are placed by their centre. At corner 100, 200 on a map 640 high, a node of 50 by 40
    // is centred at 125, 460.
    const auto place = [&](const NodePtr& node, Vec2 corner, int depth) {
        node->setPosition(corner.x + node->width() / 2, map.HEIGHT - corner.y + node->height() / 2);
        add(node, depth);
    };
    if (layer.hasbg) {
        background_ = make<MainSliceSprite>(std::to_string(layer.id) + ".png",
                                            MainSliceSprite::Source::FRAMES, map.HEIGHT);
        place(background_, layer.position, BACKGROUND_DEPTH);
    }
    if (layer.isroad) addRoad(map, story);
    for (const MapElement& params : layer.elements) {
        const auto element = make<MainMapElement>(params, art, story);
        place(element, params.position, params.index);
        // An id of 0 means that the element is no NPC.
        if (params.npc) story.addNPC(params.npc, element);
        if (!params.alphacheck.empty()) seeThrough_.push_back(element);
    }
}

void MainMapLayer::addRoad(const MainMap& map, Story& story) {
    const auto light = make<common::GAFSprite>(common::GAFOptions{
        .url = MainDefine::gafPath("effect_tele/effect_tele.gaf"), .blend = true});
    light->setName("flypoint");
    light->setPosition(FLY_POINT_X, map.ROAD);
    add(flypoint_ = light, BACKGROUND_DEPTH);
    story.addGaf(light);
    // The story holds this weakly; the layer is what keeps the light alive.
    story.flypoint = light;

    roadLayer_ = make<Node>();
    roadLayer_->setName("roadLayer");
    add(roadLayer_, ROAD_DEPTH);
}

void MainMapLayer::seeLeaderAt(double x) {
    for (const auto& element : seeThrough_) element->seeLeaderAt(x);
}

MainFrontLayer::MainFrontLayer(const std::vector<FrontElement>& elements, Story& story) {
    setName("frontLayer");
    // Needed before the loop, which reads width() and height() for places given as a share of the
    // screen. On 1136 by 640, a share of 0.5, 1 with points 10, -20 gives 578, 620.
    setSize(director().screen());
    for (const FrontElement& element : elements) {
        const auto particles = make<story::ParticleNode>(MainDefine::gafPath(element.url));
        particles->setPosition(element.points +
                               Vec2{width() * element.ofScreen.x, height() * element.ofScreen.y});
        add(particles);
        if (element.npc) story.addNPC(element.npc, particles);
    }
}

}  // namespace game::town
