#include "engine/anim/Skeleton.h"
#include "engine/draw/Pictures.h"
#include "tests/gallery/Gallery.h"

namespace gallery {

namespace {

/// Three very different figures, each doing all that figures can do.
const Page FIGURES("figures", [](Node& root) {
    put(root, make<Sprite>("View/Common/loadings/loading_scene_1.jpg"), 568, 320);
    const char* const actions[] = {"idle",   "move",  "run",         "attack", "skill1", "skill2",
                                   "skill3", "combo", "underattack", "dead",   "win",    "sing"};
    double x = 70;
    for (const char* action : actions) {
        caption(root, action, x - 30, 24);
        double y = 50;
        for (const char* id : {"11100001", "10050007", "10090004"}) {
            const auto figure =
                put(root, make<Skeleton>(std::string("Spine/") + id + "/" + id), x, y);
            figure->setAnimation(0, action, true);
            figure->setZ(1000 - int(y));
            y += 170;
        }
        x += 92;
    }
});

/// A street of the first town: layers that move at their own speed, and people on the road.
const Page TOWN("town", [](Node& root) {
    const std::string folder = "Backgrounds/Main/70010001/";
    struct Layer {
        const char* file;
        double down;  // from the map's top to the picture's lower edge
    };
    for (const Layer& layer :
         {Layer{"6", 255}, {"6_1", 205}, {"4", 308}, {"3", 380}, {"2", 660}, {"1_1", 660}}) {
        const auto sprite =
            put(root, make<Sprite>(folder + layer.file + ".png"), 0, 650 - layer.down);
        sprite->setAnchor({0, 0});
    }
    double x = 420;
    for (const char* id :
         {"11000002", "10010046", "19010003", "19010010", "10090006", "10040022"}) {
        const auto figure =
            put(root, make<Skeleton>(std::string("Spine/") + id + "/" + id), x, 110);
        figure->setAnimation(0, x < 700 ? "move" : "idle", true);
        x += 115;
    }
});

}  // namespace

}  // namespace gallery
