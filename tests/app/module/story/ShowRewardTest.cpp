/*
 * Tests the reward display both as a screen opened directly and through showRewards, which queues
 * gains and runs a callback for each. The fixture enters the game once per test, and its helpers
 * build a reward of so many entries and reach the cells now on display.
 */
#include "app/Play.h"
#include "app/config/goods/ItemIds.h"
#include "app/manager/LayerManager.h"
#include "app/manager/ShowRewards.h"
#include "app/module/goods/summon/Options.h"
#include "app/module/story/rewards/ShowRewardController.h"

using namespace game;
using testing::ElementsAre;

namespace {

class ShowReward : public Play {
protected:
    ShowReward() { enter(); }

    static ResourceSummary things(int count) {
        ResourceSummary reward;
        for (int i = 0; i < count; ++i) reward.lists.push_back({164010076 + i, 1});
        return reward;
    }
    static const std::vector<engine::NodePtr>& cells() { return node("tableNode").children(); }
};

}  // namespace

TEST_F(ShowReward, CellsFillRowsOfEightAroundTheMiddle) {
    Controller& screen = open(story::SHOW_REWARD, {things(3)});
    // Of three cells the second is the middle one, so a short row is centred.
    EXPECT_DOUBLE_EQ(cells()[1]->toScreen({}).x, screen.view().width() / 2);
    EXPECT_TRUE(screen.guide().getGuideStatus(GuideStatus::SHOW_REWARD));
    tap(*screen.getGuideButton("ok").button);
    frames(30);

    open(story::SHOW_REWARD, {things(9)});
    EXPECT_EQ(cells()[0]->position(), (engine::Vec2{50, 150}));
    // The ninth cell begins a second row: the same x as the first, and 100 lower.
    EXPECT_EQ(cells()[8]->position(), (engine::Vec2{50, 50}));
}

TEST_F(ShowReward, AmountsAloneRaiseNoGuideStatus) {
    Controller& screen = open(story::SHOW_REWARD, {{.gets = {.roleexp = 50}}});
    EXPECT_TRUE(says("+50"));
    EXPECT_FALSE(screen.guide().getGuideStatus(GuideStatus::SHOW_REWARD));
}

TEST_F(ShowReward, GainsThatComeMeanwhileWaitAndEachCallbackRunsOnce) {
    std::vector<int> seen;
    showRewards(things(1), [&] { seen.push_back(1); });
    showRewards(things(2), [&] {
        seen.push_back(2);
        // Asked for from within a callback, while the queue is being worked off.
        showRewards(things(3), [&] { seen.push_back(3); });
    });
    for (const size_t count : {1, 2}) {
        frames(30);
        EXPECT_EQ(cells().size(), count);
        tap("okButton");
    }
    frames(30);
    // The back key closes the third display, and its callback runs as it does after the button.
    back();
    frames(30);
    EXPECT_THAT(seen, ElementsAre(1, 2, 3));
    EXPECT_FALSE(shows(story::SHOW_REWARD));
}

TEST_F(ShowReward, ACellInMotionComesOutOfItsLightAndAPetPresentsItself) {
    int done = 0;
    for (const RewardEntry& entry : {RewardEntry{ITEM_COIN_ID, 5, ShowItemType::ZCOIN},
                                     RewardEntry{10050001, 1, ShowItemType::PET}}) {
        const auto cell = engine::make<story::ShowRewardItem>(entry);
        ixo.layers->uiLayer->add(cell);
        cell->show([&] { ++done; });
    }
    EXPECT_EQ(done, 0);
    frames(90);
    // One callback of two: the summon card is still open, and the other cell hasn't reported yet.
    EXPECT_EQ(done, 1);
    EXPECT_TRUE(shows(summon::SUMMON_SHOW_CARD));
}
