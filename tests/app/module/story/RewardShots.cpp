/*
 * Takes three pictures of the reward display: a few entries of different types, thirty entries
 * together with amounts, and amounts alone. Each shot enters the game before it opens the screen.
 */
#include "app/config/goods/ItemIds.h"
#include "app/module/story/Options.h"
#include "shots/Shot.h"

using namespace game;

SHOT(ShowReward, few) {
    enter();
    open(story::SHOW_REWARD, {{.lists = {{.id = 10050001, .type = ShowItemType::PET, .star = 3},
                                         {171200002, 1, ShowItemType::EQUIP},
                                         {ITEM_DIAMOND_ID, 300, ShowItemType::DIAMOND}}}});
    frames(30);
}
SHOT(ShowReward, many) {
    enter();
    ResourceSummary reward{.gets = {.zcoin = 250000, .petexp = 20000, .roleexp = 480}};
    // Ids run from 164010076 to 164010105 with counts 1 to 30.
    for (int i = 0; i < 30; ++i) reward.lists.push_back({164010076 + i, i + 1});
    open(story::SHOW_REWARD, {reward});
}
SHOT(ShowReward, amounts) {
    enter();
    open(story::SHOW_REWARD, {{.gets = {.zcoin = 5000}}});
}
