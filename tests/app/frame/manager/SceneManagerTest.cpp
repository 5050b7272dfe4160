/*
 * Checks which files are named for loading and in what state the way to town leaves the layers.
 * preloadMain reads the player through ixo, puts the loading screen in the UI layer with a list of
 * images, and opens the town beneath it.
 */
#include "app/config/table/TableFiles.h"
#include "app/frame/Frame.h"
#include "app/manager/SceneManager.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/common/Options.h"
#include "app/module/town/main/Options.h"

using namespace game;
using testing::ElementsAre;

namespace {

const Screens sceneScreens{
    {.name = common::SCENE_LOADING, .path = "test.SceneLoading"},
    {.name = town::MAIN, .path = "test.Main", .kind = ScreenKind::SCENE},
};

}  // namespace

TEST_F(Frame, PicturesMayBeSliced) {
    const GameFiles files;
    // Slice 3 is left out: the search counts up from 1 and ends at the first gap, so slice 4 isn't
    // found.
    for (const char* file : {"x_slice_1.png", "x_slice_2.png", "x_slice_4.png"})
        files.put(file, "");
    EXPECT_THAT(get_image_slices("x.png"), ElementsAre("x_slice_1.png", "x_slice_2.png"));
}

TEST_F(Frame, TheWayToTownIsCoveredWhileItLoads) {
    UserInfoCache user;
    ixo.user = &user;
    user.leader.id = 11000001;
    // 0 is an empty place among the followers. If it were loaded, it would stand between the two
    // spines expected at the end of the list.
    user.leader.followpets = {0, 10010046};
    user.role.campsite = 70020004;
    preloadMain();
    EXPECT_EQ(game.currentSceneName(), "Main");
    EXPECT_THAT(layers->uiLayer->order(), ElementsAre("test.SceneLoading"));
    Controller* loading = layers->uiLayer->subForPath("test.SceneLoading");
    const std::vector<std::string>& files = loading->arguments(common::SCENE_LOADING).images;
    EXPECT_THAT(files, testing::IsSupersetOf({"Backgrounds/Main/70020001/2.png",
                                              "Effect/Main/70020001/piaodai/piaodai",
                                              "Effect/Main/70020001/5_1/5_1.gaf"}));
    EXPECT_THAT(std::span(files).last(2),
                ElementsAre("Spine/11000001/11000001", "Spine/10010046/10010046"));
    Controller* main = layers->sceneLayer->subForPath("test.Main");
    // The town holds the loading screen through a weak pointer, so it doesn't keep it alive.
    EXPECT_EQ(main->arguments(town::MAIN).loading.lock().get(), loading);
}
