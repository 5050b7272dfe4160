/*
 * Reads a campsite's JSON map into a MainMap and works out where its pictures lie. loadMainMap
 * opens the file and gives it to readMap, which builds layers, their elements and the screen-fixed
 * particles with the helpers above it. A map may build on another one, which comes through
 * loadMainMap again. Faults are thrown wherever they are met and get the file's name on the way
 * out through loadMainMap. MapArt and slicesOf find numbered files by counting up to the first
 * gap.
 */
#include "app/config/town/MainMap.h"

#include <algorithm>
#include <stdexcept>

#include "app/config/Folders.h"
#include "app/config/text/FormatText.h"
#include "app/config/town/TownRules.h"
#include "engine/base/Json.h"
#include "engine/files/Files.h"

namespace game {

namespace {

using engine::Json;
using engine::Vec2;
using ElementKind = MapElement::Kind;

Vec2 point(const Json& pair) { return {pair.at(0).get<double>(), pair.at(1).get<double>()}; }

decltype(MapElement::action) readAction(const Json& json) {
    const double duration = json.at("duration");
    // A "dir" of 1 runs to the right, any other number to the left.
    if (json.at("type") == "loopmove")
        return LoopMove{json.at("dir") == 1 ? Facing::RIGHT : Facing::LEFT, duration};
    if (json.at("type") != "simplemove") throw std::runtime_error("unknown action " + json.dump());
    return SimpleMove{point(json.at("startp")), point(json.at("endp")), duration};
}

MapElement readElement(const Json& json) {
    MapElement element{.url = json.at("url"), .position = point(json.at("position"))};
    // The field's present value serves as the fallback, so the defaults stand only in MapElement.
    const auto take = [&](const char* key, auto& field) { field = json.value(key, field); };
    // The flags are tried in turn and a later one wins; an element with none of them stays an
    // image.
    if (json.value("gaf", false)) element.kind = ElementKind::GAF;
    if (json.value("skeleton", false)) element.kind = ElementKind::SKELETON;
    if (json.value("plist", false)) element.kind = ElementKind::PLIST;
    take("index", element.index);
    take("scale", element.scale);
    take("npc", element.npc);
    take("visible", element.visible);
    take("loop", element.loop);
    take("center", element.center);
    take("blend", element.blend);
    take("ani", element.ani);
    take("notframe", element.notframe);
    take("alphacheck", element.alphacheck);
    // This bypasses `take` because the field is optional: it stays empty when the map gives no
    // rate.
    if (json.contains("fps")) element.fps = json["fps"].get<double>();
    if (json.contains("action")) element.action = readAction(json["action"]);
    return element;
}

MapLayer readLayer(const Json& json) {
    MapLayer layer{.id = json.at("id"),
                   .hasbg = json.value("hasbg", false),
                   .isroad = json.value("isroad", false),
                   .width = json.at("width"),
                   .position = point(json.at("position")),
                   .elements = {}};
    for (const Json& element : json.value("elements", Json::array()))
        layer.elements.push_back(readElement(element));
    return layer;
}

std::vector<FrontElement> readFront(const Json& json) {
    // A coordinate is either a number of points or a word for a part of the screen. ["cx", 100]
    // gives points {0, 100} and ofScreen {0.5, 0}; an unknown word counts as 0 in both.
    const auto points = [](const Json& at) { return at.is_number() ? at.get<double>() : 0; };
    const auto part = [](const Json& at, const char* middle, const char* end) {
        return at == middle ? 0.5 : at == end ? 1 : 0;
    };
    std::vector<FrontElement> front;
    for (const Json& element : json.at("elements")) {
        // Only particles are kept here; other elements are passed over without an error.
        if (!element.value("plist", false)) continue;
        const Json &x = element.at("position").at(0), &y = element.at("position").at(1);
        front.push_back({.url = element.at("url"),
                         .points = {points(x), points(y)},
                         .ofScreen = {part(x, "cx", "width"), part(y, "cy", "height")},
                         .npc = element.value("npc", int64_t(0))});
    }
    return front;
}

// The keys of "plus" are layer ids written as strings. The new elements go behind those that the
// layer already has.
void addElements(MainMap& map, const Json& plus) {
    for (const auto& [id, elements] : plus.items()) {
        const auto layer = std::ranges::find(map.layers, std::stoi(id), &MapLayer::id);
        if (layer == map.layers.end()) throw std::runtime_error("there is no layer " + id);
        for (const Json& element : elements) layer->elements.push_back(readElement(element));
    }
}

MainMap readMap(const Json& json) {
    // The map named by "as" is loaded whole and then changed: sizes given here replace its own,
    // layers are added to its layers, and a "FRONT" replaces its entire list.
    MainMap map = json.contains("as") ? loadMainMap(json["as"]) : MainMap();
    map.WIDTH = json.value("WIDTH", map.WIDTH);
    map.HEIGHT = json.value("HEIGHT", map.HEIGHT);
    map.ROAD = json.value("ROAD", map.ROAD);
    for (const Json& layer : json.value("layers", Json::array()))
        map.layers.push_back(readLayer(layer));
    // This has to follow the loop above, so that "plus" can name this file's own layers as well as
    // inherited ones.
    if (json.contains("plus")) addElements(map, json["plus"]);
    if (json.contains("FRONT")) map.FRONT = readFront(json["FRONT"]);
    // Tested on the finished map, so a second road added to an inherited one is refused too. The
    // count comes first: only when it is 1 may the result of the search be dereferenced.
    if (std::ranges::count(map.layers, true, &MapLayer::isroad) != 1 ||
        !std::ranges::find(map.layers, true, &MapLayer::isroad)->hasbg)
        throw std::runtime_error("exactly one layer is the road, and it has a background");
    return map;
}

}  // namespace

MainMap loadMainMap(int64_t campsite) {
    const std::string file = formatText("maps/MainMap{1}.json", campsite);
    try {
        const auto json = engine::readJson(file);
        if (!json) throw std::runtime_error("it can't be read");
        return readMap(*json);
    } catch (const std::exception& fault) {
        // With "as" the names pile up, the outer file's first, then that of the map it builds on.
        throw std::runtime_error(file + ": " + fault.what());
    }
}

// Campsites that share a map share its folder: 70020003 uses that of 70020001.
MapArt::MapArt(int64_t campsite) : id_(std::to_string(getCampsiteMapID(campsite))) {}

std::vector<std::string> MapArt::sheets() const {
    std::vector<std::string> sheets;
    while (true) {
        // The number of sheets found so far is also the number of the next one, starting at 0.
        std::string sheet =
            formatText("{1}Main/{2}/{2}_{3}.plist", BACKGROUND_PATH, id_, sheets.size());
        if (!engine::files::exists(sheet)) return sheets;
        sheets.push_back(std::move(sheet));
    }
}

std::string MapArt::file(const MapElement& element) const {
    // Particles lie directly in the effects' main folder, not in one for each map.
    if (element.kind == ElementKind::PLIST)
        return formatText("{1}Main/{2}", EFFECT_PATH, element.url);
    const char* root = element.kind == ElementKind::IMAGE ? BACKGROUND_PATH : EFFECT_PATH;
    const std::string file = formatText("{1}Main/{2}/{3}", root, id_, element.url);
    // A skeleton has a folder of its own, whose files bear the folder's name.
    return element.kind == ElementKind::SKELETON ? file + "/" + element.url : file;
}

std::vector<std::string> slicesOf(const std::string& picture,
                                  const std::function<bool(const std::string&)>& exists) {
    constexpr size_t ENDING = 4;
    std::vector<std::string> pieces;
    if (exists(picture)) pieces.push_back(picture);
    // The number goes in before the four characters of the ending: "6_1.png" has seven, so it is
    // put in at 3. The minimum keeps the unsigned subtraction from wrapping on shorter names.
    const size_t end = picture.size() - std::min(picture.size(), ENDING);
    for (int number = 1;; ++number) {
        std::string slice = std::string(picture).insert(end, "_slice_" + std::to_string(number));
        if (!exists(slice)) return pieces;
        pieces.push_back(std::move(slice));
    }
}

}  // namespace game
