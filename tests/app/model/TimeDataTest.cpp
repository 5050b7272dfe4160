/*
 * Checks that game time follows the server's clock and zone, that days change at the server's
 * midnight, and that dates are read from text. The clock and offset are global, so the first test
 * gives both back at its end.
 */
#include <gtest/gtest.h>

#include "app/model/TimeData.h"
#include "engine/base/Clock.h"

using namespace game;

TEST(TimeData, FollowsTheServersWallClockWhateverThePhoneSays) {
    engine::controlRealClock(true);
    engine::setUtcOffset(-5 * 3600);
    TimeData time;
    EXPECT_EQ(time.now(), 0);
    time.setTimezoneDiff(8 * 3600);
    time.set({1462060800});  // midnight of 1 May 2016 in UTC
    EXPECT_EQ(time.calendar().hour, 8);
    engine::advanceRealClock(1.5);
    EXPECT_DOUBLE_EQ(time.now(), 1462060800 + 8 * 3600 + 1.5);
    // The way back to server time takes off the 8 hours and the half second.
    EXPECT_EQ(time.toServer(time.nowtime()), ServerTime{1462060801});

    const int64_t today = TimeData::dayId(time.nowtime());
    // From 8:00:01.5 this leads to 23:59:58.5, and two more seconds pass midnight.
    engine::advanceRealClock(16 * 3600 - 3);
    EXPECT_EQ(TimeData::dayId(time.nowtime()), today);
    engine::advanceRealClock(2);
    EXPECT_EQ(TimeData::dayId(time.nowtime()), today + 1);
    engine::controlRealClock(false);
    engine::setUtcOffset({});
}

TEST(TimeData, ReadsDates) {
    const LocalTime eight = TimeData::parse("2016/5/1 8:30");
    EXPECT_EQ(eight, LocalTime{1462060800 + 8 * 3600 + 1800});
    EXPECT_EQ(TimeData::parse("2016-05-01"), LocalTime{1462060800});
    // From 8:30:00 to 23:59:59 is 15:29:59.
    EXPECT_EQ(TimeData::parse("2016-05-01  23:59:59") - eight, 15 * 3600 + 1799);
    EXPECT_THROW(TimeData::parse("2016-05"), std::invalid_argument);
}
