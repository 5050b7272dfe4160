/*
 * Checks that getCheckInData gives one CheckInDay for each configured day, reading the reward from
 * flat numbers or from a paired cell.
 */
#include <gmock/gmock.h>

#include "app/model/activity/ActivityStates.h"

using namespace game;

TEST(CheckIn, ADayHasItsFirstRewardInEitherForm) {
    pb::ActivityConf::CheckIn conf;
    pb::ActivityCell& flat = *conf.add_qdc_desc();
    for (const int number : {7, 20}) flat.add_reward(number);
    flat.set_vip_lv(-1);
    pb::ActivityCell& paired = *conf.add_qdc_desc();
    pb::RewardCell& pair = *paired.add_arcreward();
    for (const int number : {8, 1}) pair.add_arcell(number);
    paired.set_vip_lv(3);
    // A lone number has no count beside it, so the day comes out empty.
    conf.add_qdc_desc()->add_reward(9);
    EXPECT_THAT(getCheckInData(conf),
                testing::ElementsAre(CheckInDay{7, 20}, CheckInDay{8, 1, 3}, CheckInDay{}));
}
