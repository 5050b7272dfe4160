/*
 * Opens whole screens in the gallery, each from a row of a screen table as the game would have it.
 * A page starts the services, puts a backdrop into root and then calls open, which finds the row
 * by name, makes the screen and adds it on top.
 */
#include "app/Registry.h"
#include "app/manager/SubController.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/module/common/results/ResultController.h"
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
class Victory : public common::ResultController {
    // The effect is set up before it is played.
    void viewDidLoad() override {
        initEffect({});
        playEffect(1);
    }
};
// Names here are what open() looks up.
const Screens screens{
    {.name = "Sample", .path = "gallery.Sample", .make = screen<Sample>},
    {.name = "Victory", .path = "gallery.Victory", .make = screen<Victory>},
};

void open(Node& root, const char* name) {
    // The row is used without a check, so the name must be one from the table above.
    const ScreenRow* row = Screens::find(name);
    const auto screen = row->make();
    screen->open(*row, {}, {});
    root.add(screen);
}

/// The bar at the top of all large screens.
const Page NAVIGATION("navigation", [](Node& root) {
    useGame();
    put(root, make<Sprite>("View/Common/bg/common_bg_1.jpg"), 568, 320)->setScale(1.3);
    // The amounts are set before the screen opens, so its bar has them from the start.
    ixo.user->role.up({.zcoin = 1234567, .diamond = 1580});
    open(root, "Sample");
});

/// How a battle ends.
const Page RESULT("result", [](Node& root) {
    useGame();
    put(root, make<Sprite>("View/Common/loadings/loading_scene_2.jpg"), 568, 320);
    // Added between picture and screen, it darkens only the picture.
    put(root, make<ColorLayer>(Color{0, 0, 0, 150}, director().screen()), 0, 0);
    open(root, "Victory");
});

}  // namespace

}  // namespace gallery
