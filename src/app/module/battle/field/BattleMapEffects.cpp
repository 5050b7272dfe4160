/*
 * Describes the battle maps as rows of pictures and builds a background layer from them. A map
 * number is first turned into its layout, which gives the number of sheets, the places of the
 * pictures and the widths that set the scrolling speed. The names made by fillLayer are found only
 * while the sheets from sheetsOf are known, so the caller must add those first.
 */
#include "app/module/battle/field/BattleMapEffects.h"

#include <map>
#include <stdexcept>

#include "app/config/Folders.h"
#include "app/config/campaign/Stage.h"
#include "app/module/battle/field/BattleLayerManager.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Director.h"

namespace game::battle::BattleMapEffects {

namespace {

/// Pictures side by side: their left edges, and how far their feet are below the background's top.
struct Row {
    std::vector<double> x;
    double y = 0;
};
struct Layer {
    std::vector<Row> rows = {};
    double width = 0;  ///< which it travels while the camera crosses the field; 0: its usual speed
};
struct Map {
    int sheets = 1;
    std::vector<Layer> layers;
};

// From the nearest layer to the farthest. The second has speed 1 and sets the pace for the others.
constexpr double DEFAULT_SPEED[PARALLAX_NUM] = {1.52, 1, 0.65, 0.3, 0.09};
constexpr int MAP_OF_ONE_PICTURE = 14;

// Must stand before MAPS, which copies it while it is initialised.
const Row GROUND{{0, 1000, 2000, 3000}, 660};
// Keyed by layout. Layers go from the nearest to the farthest; an empty one has no pictures, and
// those at the end may be left out.
const std::map<int, Map> MAPS{
    {1,
     {1,
      {{{{{0, 377, 878, 1929, 2642, 3395}, 660}}, 3797},
       {{GROUND}},
       {{{{0, 1000}, 272}}},
       {{{{0, 674}, 160}}},
       {{{{0, 1000}, 276}}}}}},
    {2,
     {2,
      {{{{{0, 1277, 2277, 3103}, 660}}, 4098},
       {{GROUND}},
       {{{{0, 1000, 2000}, 288}}},
       {{{{0, 1000}, 190}}},
       {{{{0, 1000}, 177}, {{0, 1000, 2000}, 207}}, 1200}}}},
    {3,
     {2,
      {{{{{0, 1430, 2402, 3600}, 660}}, 4072},
       {{GROUND}},
       {{{{0, 1000, 2000, 3000}, 251}}},
       {{{{0, 1000}, 390}}, 1200}}}},
    {4,
     {2,
      {{{{{0, 1000, 2698, 3698}, 660}}, 4119},
       {{GROUND}},
       {{{{0, 1000, 2000}, 214}}},
       {{{{0, 1000, 2000}, 241}}}}}},
    {5, {1, {{{{{0, 1108, 2763, 4009}, 660}}, 4159}, {{GROUND}}}}},
    {6, {1, {{{{{0, 685, 2143, 3021}, 660}}}, {{GROUND}}}}},
    {7,
     {2,
      {{{{{0, 1000, 2444, 3444}, 660}}, 4183},
       {{GROUND}},
       {{{{0, 1005, 2005, 2195}, 278}}, 2639},
       {{{{0, 1000}, 175}}, 1758},
       {{{{0, 1000}, 229}, {{0, 1000, 2287, 3287}, 163}}, 1200}}}},
    {8,
     {2,
      {{{{{1566, 2566, 3566}, 660}}, 4319},
       {{GROUND}},
       {{{{0, 1000, 2000}, 269}}, 2930},
       {{{{0, 1000}, 168}}, 1728},
       {{{{0, 1000}, 114}}, 1200}}}},
    {9,
     {2,
      {{},
       {{GROUND}},
       {{{{0, 1000, 2000, 3000}, 253}}, 3108},
       {{{{0, 1000, 2000}, 260}}, 2295},
       {{{{0, 1000}, 229}}, 1136}}}},
    {10,
     {2,
      {{{{{0, 1000, 4231, 5152}, 660}}, 5387},
       {{GROUND}},
       {{{{0, 1000, 2000, 3000}, 339}}, 3208},
       {{{{0, 1000, 2000}, 264}}, 2461},
       {{{{0, 1000}, 191}}, 1136}}}},
    {14, {1, {{{{{0, 1360, 2720}, 660}}}, {{{{0, 1200, 2400, 3600}, 660}}}}}},
    {51, {1, {{}, {{{{0}, 660}}}}}},
    {52, {1, {{}, {{{{0}, 660}}}}}},
    {53, {1, {{{{{0}, 893}}}, {{{{0}, 660}}}}}},
};

const Map& mapOf(int map) {
    const auto found = MAPS.find(layoutOfMap(map));
    if (found == MAPS.end()) throw std::runtime_error("no battle map " + std::to_string(map));
    return found->second;
}

Layer layerOf(int map, int layer) {
    const std::vector<Layer>& layers = mapOf(map).layers;
    // A layer that the map doesn't list is empty and moves at its usual speed, such as layers 3 to
    // 5 of map 5.
    return layer <= std::ssize(layers) ? layers[size_t(layer - 1)] : Layer();
}

}  // namespace

std::vector<std::string> sheetsOf(int map) {
    const std::string name = std::to_string(map);
    std::vector<std::string> sheets;
    // Sheets count from 0 and are named by the map's own number, not its layout: map 2 has 2-0 and
    // 2-1.
    for (int sheet = 0; sheet < mapOf(map).sheets; ++sheet)
        sheets.push_back(BACKGROUND_PATH + ("Battle/" + name) + "/" + name + "-" +
                         std::to_string(sheet));
    return sheets;
}

void fillLayer(engine::Node& node, int map, int layer) {
    const char* ending = map == 51 || map == 52 ? ".jpg" : ".png";
    int piece = 0;
    // The loop keeps the returned Layer alive because it binds directly to its member; a getter in
    // between could leave it dangling.
    for (const Row& row : layerOf(map, layer).rows)
        for (const double x : row.x) {
            // The count runs on across the rows: on map 2 the first row of layer 5 has 5_1 and
            // 5_2, the second 5_3 to 5_5. Map 14 repeats piece 1.
            piece = map == MAP_OF_ONE_PICTURE ? 1 : piece + 1;
            const auto picture = engine::make<engine::Sprite>(std::to_string(layer) + "_" +
                                                              std::to_string(piece) + ending);
            picture->setAnchor(engine::anchor::LEFT_BOTTOM);
            // The node's origin is at half the background's height, so the distance from the top
            // is taken from there.
            picture->setPosition(x, GAME_BG_HEIGHT / 2 - row.y);
            node.add(picture, BattleLayerManager::PICTURE_Z);
        }
}

// Relies on a row in the second layer of every map. Maps 51 to 53 have one picture there and stand
// still.
bool scrolls(int map) { return layerOf(map, 2).rows.front().x.size() > 1; }

double speedOf(int map, int layer) {
    const double width = layerOf(map, layer).width, screen = engine::director().screen().width;
    if (width == 0) return DEFAULT_SPEED[layer - 1];
    // The layer's way divided by the camera's way across the field, so both reach their ends
    // together. A layer no wider than the screen gets 0, as with 1136 on a screen of 1136.
    return std::max(width - screen, 0.0) / (3 * GAME_BG_WIDTH - screen);
}

}  // namespace game::battle::BattleMapEffects
