/*
 * Takes pictures of a guide over the reward display, one for each kind of step: a hand, a talk and
 * an image. Each shot passes a script of one step to show, which opens the display, begins the
 * guide and waits until it asks for a tap.
 */
#include "app/Guided.h"
#include "app/config/goods/ItemIds.h"
#include "app/module/story/Options.h"
#include "app/module/town/main/InTown.h"
#include "shots/Shot.h"

using namespace game;

class GuideShot : public Guided<InTown<Shot>> {
protected:
    /// In town, over the reward display.
    void show(const std::string& step) {
        tolerate("parallax");
        enterAt(9);
        visit();
        open(story::SHOW_REWARD, {{.lists = {{ITEM_DIAMOND_ID, 300, ShowItemType::DIAMOND}}}});
        // The script has to be in place before the guide begins.
        guideScripts(scriptOf(GUIDE_ID::FIRST_EGG, step));
        beginGuide(GUIDE_ID::FIRST_EGG);
        ASSERT_TRUE(until(guideAsks));
        frames(10);
    }
};

SHOT_F(GuideShot, ShowReward, guideHand) {
    show(R"({"init": {"ui": 306, "btn": "ok", "talk": 200302}})");
}
SHOT_F(GuideShot, ShowReward, guideTalk) {
    show(R"({"talk": {"ui": 306, "talk": 100062004, "talk_dir": "right", "cid": 10010050}})");
}
SHOT_F(GuideShot, ShowReward, guideImage) {
    show(R"({"image": {"ui": 306, "image": "Backgrounds/Main/1.jpg"}})");
}
