/*
 * Checks calendar conversion, the settable device clock and the seeded random numbers. Zone, clock
 * and seed are global, so the calendar tests hand back zone and clock by setting an empty value.
 */
#include <gmock/gmock.h>

#include "engine/base/Calendar.h"
#include "engine/base/Random.h"

using namespace engine;
using testing::ElementsAre;

TEST(Calendar, FieldsAndStampsAreInverseInAnyZone) {
    constexpr int64_t STAMP = 1462091400;  // 1 May 2016, 08:30 UTC, a Sunday
    // A fixed offset makes the result independent of the machine's zone: 08:30 UTC becomes 15:30.
    setUtcOffset(7 * 3600);
    const CalendarTime local = localCalendar(STAMP), utc = utcCalendar(STAMP);
    EXPECT_EQ(local.hour, 15);
    EXPECT_EQ(utc.hour, 8);
    EXPECT_EQ(utc.minute, 30);
    EXPECT_EQ(utc.year * 10000 + utc.month * 100 + utc.day, 20160501);
    EXPECT_EQ(utc.weekday, 0);
    EXPECT_EQ(fromLocalCalendar(local), STAMP);
    EXPECT_EQ(fromUtcCalendar(utc), STAMP);
    EXPECT_EQ(utcOffset(STAMP), 7 * 3600);
    // Days beyond the end of a month run on into the next one.
    EXPECT_EQ(fromUtcCalendar({.year = 2016, .month = 4, .day = 31}),
              fromUtcCalendar({.year = 2016, .month = 5, .day = 1}));
    setUtcOffset({});
    EXPECT_EQ(fromLocalCalendar(localCalendar(STAMP)), STAMP);
}

TEST(Calendar, TheDeviceClockCanBeSet) {
    setDeviceTime(1000.5);
    // The clock goes on from the set time, hence the tolerance of a second.
    EXPECT_NEAR(deviceTime(), 1000.5, 1);
    setDeviceTime({});
    EXPECT_GT(deviceTime(), 1.7e9);
}

TEST(Random, GivesTheSameUniformNumbersForTheSameSeed) {
    seedRandom(7);
    std::vector<int64_t> numbers;
    for (int i = 0; i < 6; ++i) numbers.push_back(random(1, 100));
    // The exact values pin down the generator itself: another algorithm would fail here even if it
    // were just as uniform.
    EXPECT_THAT(numbers, ElementsAre(16, 51, 79, 47, 22, 29));
    std::vector<int> counts(6);
    // Adding 2 maps -2 to 3 onto the indices 0 to 5, and at() throws if a number leaves the range.
    // Chance alone spreads each count by about 91, so 400 is a wide margin.
    for (int i = 0; i < 60000; ++i) ++counts.at(random(-2, 3) + 2);
    for (int count : counts) EXPECT_NEAR(count, 10000, 400);
    const double above = 2.9, below = 0.9;  // limits lose their fractions
    EXPECT_EQ(random(above, 2), 2);
    // Fractions are cut towards zero, so -0.9 becomes 0 and not -1.
    EXPECT_EQ(random(-below, below), 0);
    // The full range has 2^64 values, a count that does not fit into 64 bits.
    EXPECT_NE(random(INT64_MIN, INT64_MAX), random(INT64_MIN, INT64_MAX));
}
