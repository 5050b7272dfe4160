#include "app/Registry.h"
#include "app/components/Character.h"
#include "app/extension/mvc/ResultController.h"
#include "app/extension/mvc/SubController.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "engine/anim/Skeleton.h"
#include "tests/app/gallery/GameServices.h"
#include "tests/gallery/Gallery.h"

using namespace game;

namespace gallery {

namespace {

class Sample : public SubController {
public:
    Sample()
        : SubController({.title = "View/Common/txt/common_txt_navi_bag.png",
                         .show_help = true,
                         .show_ext = {"View/Common/btn/common_btn_gift.png"}}) {}
};
class Victory : public ResultController {
    void viewDidLoad() override {
        initEffect({});
        playEffect(1);
    }
};
const Screens screens{
    {.name = "Sample", .path = "gallery.Sample", .make = screen<Sample>},
    {.name = "Victory", .path = "gallery.Victory", .make = screen<Victory>},
};

void open(Node& root, const char* name) {
    const ScreenRow* row = Screens::find(name);
    const auto screen = row->make();
    screen->open(*row, {}, {});
    root.add(screen);
}

/// The bar at the top of all large screens.
const Page NAVIGATION("navigation", [](Node& root) {
    useGame();
    put(root, make<Sprite>("View/Common/bg/common_bg_1.jpg"), 568, 320)->setScale(1.3);
    ixo.user->role.up({.zcoin = 1234567, .diamond = 1580});
    open(root, "Sample");
});

/// How a battle ends.
const Page RESULT("result", [](Node& root) {
    useGame();
    put(root, make<Sprite>("View/Common/loadings/loading_scene_2.jpg"), 568, 320);
    put(root, make<ColorLayer>(Color{0, 0, 0, 150}, director().screen()), 0, 0);
    open(root, "Victory");
});

/// Figures with all that they may have around them, and what leaders wear.
const Page CHARACTERS("characters", [](Node& root) {
    useGame();
    put(root, make<Sprite>("View/Common/loadings/loading_scene_1.jpg"), 568, 320);
    double x = 90;
    const auto next = [&](CharacterLook look, CharacterOptions options, const char* does) {
        const auto figure = put(root, make<Character>(look, options), x, x < 1136 ? 60 : 330);
        if (x >= 1136) figure->setX(x - 1136 + 90);
        figure->play(does, {.loop = true});
        x += 140;
        return figure;
    };
    const CharacterOptions all{
        .showBase = true, .autoFit = true, .showName = true, .showHPBar = true};
    for (int star = 1; star <= 7; ++star)
        next({.id = 10010046 + (star % 3) * 2, .star = star, .percent = star * 14.0}, all, "idle");
    x = 1136;
    next({.id = 11000001}, {}, "idle");
    next({.id = 11000001, .weapon = 175020001, .wing = 172100001, .head = 171200002}, {}, "idle");
    next({.id = 11000001}, {}, "attack");
    next({.id = 11100001}, {}, "skill1")->setGray(true);
    next({.tips = 15}, {}, "idle");
    next({.id = 5}, {}, "move");
});

}  // namespace

}  // namespace gallery
