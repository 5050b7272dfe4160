/*
 * Starts the way to town and checks which screen stands on which layer. preloadMain takes the
 * leader, the pets and the town service from ixo, so these are set first. It makes the main scene
 * current and covers it with the loading screen, which receives the list of images to load.
 */
#include "app/config/TableFiles.h"
#include "app/frame/Frame.h"
#include "app/manager/SceneManager.h"
#include "app/model/LeaderData.h"
#include "app/model/UserInfoCache.h"
#include "app/module/common/Options.h"
#include "app/module/main/Options.h"
#include "app/services/MainService.h"

using namespace game;
using testing::ElementsAre;

namespace {

const Screens screens{
    {.name = common::SCENE_LOADING, .path = "test.SceneLoading"},
    {.name = town::MAIN, .path = "test.Main", .kind = ScreenKind::SCENE},
};

class Town : public MainService {
    bool hasActiveEvent() const override { return false; }
    bool hasActiveGuide() const override { return false; }
    std::vector<std::string> mapAssets(int64_t campsite) const override {
        // The name repeats the campsite, so the expected images tell which one was asked for.
        return {std::to_string(campsite) + ".png"};
    }
};

}  // namespace

TEST_F(Frame, TheWayToTownIsCoveredWhileItLoads) {
    UserInfoCache user;
    Town town;
    ixo.user = &user;
    ixo.ms = &town;
    user.leader.id = 11000001;
    // The zero adds no image to the list.
    user.leader.followpets = {0, 10010046};
    preloadMain();
    EXPECT_EQ(game.currentSceneName(), "Main");
    EXPECT_THAT(layers->uiLayer->order(), ElementsAre("test.SceneLoading"));
    Controller* loading = layers->uiLayer->subForPath("test.SceneLoading");
    EXPECT_THAT(loading->arguments(common::SCENE_LOADING).images,
                ElementsAre("70010001.png", "Spine/11000001/11000001", "Spine/10010046/10010046"));
    Controller* main = layers->sceneLayer->subForPath("test.Main");
    // Main holds a weak reference, so it doesn't keep the loading screen alive.
    EXPECT_EQ(main->arguments(town::MAIN).loading.lock().get(), loading);
}
