#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <utility>
#include <variant>
#include <vector>

#include "app/config/Facing.h"
#include "engine/base/Geometry.h"

/// The maps of the campsites, one file each in `res/maps` (see MAPS.md there). Lengths are points
/// of the map; a `position` is that of a picture's lower left corner, its y counted from the top.
namespace game {

/// A strip that scrolls by its own width, again and again.
struct LoopMove {
    Facing dir = Facing::RIGHT;
    double duration = 0;
};
/// A way that is taken again and again; both points count from the element's centre.
struct SimpleMove {
    engine::Vec2 startp, endp;
    double duration = 0;
};

/// One picture or animation on a layer.
struct MapElement {
    enum class Kind { IMAGE, GAF, SKELETON, PLIST };

    Kind kind = Kind::IMAGE;
    std::string url;
    engine::Vec2 position;
    int index = 2000;  ///< its depth; the figures of the road stand at 1000
    double scale = 1;
    int64_t npc = 0;      ///< the id under which stories find it
    bool visible = true;  ///< of flip-books and particles
    std::variant<std::monostate, LoopMove, SimpleMove> action = {};

    // Of a flip-book.
    std::optional<double> fps = {};
    bool loop = true, center = false, blend = false;
    // Of a skeleton.
    std::string ani = "animation";
    // Of an image.
    bool notframe = false;  ///< a file of its own, not a frame of the sheets
    /// It is seen through while the leader stands in one of these ranges.
    std::vector<std::pair<double, double>> alphacheck = {};
};

struct MapLayer {
    int id = 0;
    bool hasbg = false, isroad = false;
    double width = 0;  ///< the wider, the faster it scrolls
    engine::Vec2 position;
    std::vector<MapElement> elements;

    double speed() const { return width + position.x; }
};

/// Particles that are fixed to the screen.
struct FrontElement {
    std::string url;
    engine::Vec2 points;    ///< its position is so many points …
    engine::Vec2 ofScreen;  ///< … and such a part of the screen's size
    int64_t npc = 0;
};

struct MainMap {
    double WIDTH = 0, HEIGHT = 0;
    double ROAD = 0;               ///< the y on which the party walks, from 0 to WIDTH
    std::vector<MapLayer> layers;  ///< from the front to the sky
    std::vector<FrontElement> FRONT;
};

/// Throws, naming the file, when the campsite has none or it breaks a rule.
MainMap loadMainMap(int64_t campsite);

/// Where the files of a map's art lie; several campsites may share them.
class MapArt {
public:
    explicit MapArt(int64_t campsite);

    /// The sprite sheets that there are.
    std::vector<std::string> sheets() const;
    /// For a skeleton the base name of its files.
    std::string file(const MapElement& element) const;

private:
    std::string id_;
};

/// The pieces of a wide picture that there are: "6_1.png" itself, then "6_1_slice_1.png",
/// "6_1_slice_2.png" … up to the first that is missing.
std::vector<std::string> slicesOf(const std::string& picture,
                                  const std::function<bool(const std::string&)>& exists);

}  // namespace game
