/*
 * Checks the small helpers for amounts, times, text, outlines, IDs and sharing, largely by lists
 * of inputs with the expected text. Some helpers depend on state outside the test, such as the UTC
 * offset or the build settings; a test sets it before the call and puts it back afterwards. The
 * last test goes further and reads back a picture that was written to disk.
 */
#include "app/BuildConfig.h"
#include "app/config/goods/ItemIds.h"
#include "app/frame/Frame.h"
#include "app/model/Player.h"
#include "app/model/PlayerRules.h"
#include "app/model/heroes/LeaderData.h"
#include "app/utils/AmountsAndTimes.h"
#include "app/utils/GameUtils.h"
#include "engine/base/Utf8.h"
#include "tests/app/NamedTexts.h"

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

template <class Input>
using Texts = std::vector<std::pair<Input, std::string>>;

TEST(Amounts, AreWrittenInGroupsOfThree) {
    for (const auto& [amount, text] : Texts<int64_t>{{0, "0"},
                                                     {999, "999"},
                                                     {1000, "1,000"},
                                                     {100'000, "100,000"},
                                                     {1'234'567, "1,234,567"},
                                                     {-123, "-123"},
                                                     {-1234, "-1,234"}})
        EXPECT_EQ(formatn(amount), text);
}

TEST(Countdowns, KeepTheUnitsThatEachOfThemShows) {
    // The four columns differ in what they drop. For 90000 seconds, which is 25 hours, the first
    // wraps at a day to 01:00:00, the second keeps minutes and seconds, the third counts on to
    // 25:00:00 and the fourth gives 1500 minutes. Negative input shows as zero, and fractions are
    // cut off.
    for (const auto& [seconds, all] : Texts<double>{{-5, "00:00:00 00:00 00:00:00 00:00"},
                                                    {12.7, "00:00:12 00:12 00:00:12 00:12"},
                                                    {3725, "01:02:05 02:05 01:02:05 62:05"},
                                                    {90000, "01:00:00 00:00 25:00:00 1500:00"},
                                                    {360000, "04:00:00 00:00 100:00:00 6000:00"}})
        EXPECT_EQ(toCountTime(seconds) + " " + toCountTime1(seconds) + " " +
                      formatTimeStamp(seconds) + " " + getMinTime(seconds),
                  all);
    // Three days and 8:05:59. An offset of one hour turns it into 09:05, with the seconds dropped,
    // not rounded.
    const int64_t morning = 3 * 86400 + 8 * 3600 + 5 * 60 + 59;
    EXPECT_EQ(getNowHour(morning), 8);
    engine::setUtcOffset(3600);
    EXPECT_EQ(formatTimeStampHM(morning), "09:05");
    engine::setUtcOffset({});
}

TEST(Characters, AreCutIntoPiecesAndTurnedIntoCodesAndBack) {
    EXPECT_THAT(subForNum("aéb", 1), ElementsAre("a", "b"));
    // The emoji, the stray byte and the sequence cut short at the end are left out, while the
    // three-byte ellipsis stays.
    EXPECT_THAT(subForNum("ab…😀cde\xFF!?\xE0\xB8", 4), ElementsAre("ab…", "cde!", "?"));
    EXPECT_THAT(subForNum("", 1), IsEmpty());
    std::string again;
    // The text has one character for each UTF-8 length from one to four bytes.
    for (const char32_t code : engine::utf8to32("aéก😀")) again += engine::tounicode(code);
    EXPECT_EQ(again, "aéก😀");
    // Above the last Unicode code point, 0x10FFFF, the result is empty.
    EXPECT_EQ(engine::tounicode(0x200000), "");
}

TEST(Outlines, HoldAPointAfterAnOddNumberOfCrossings) {
    // The notch reaches down from the top to (5, 4). From (5, 6) a line to the right crosses the
    // outline at x 6.67 and 10, an even count, so the point is outside; from (1, 6) it crosses
    // three times. (0, 2) lies on the left edge and counts as inside.
    const engine::Vec2 notched[] = {{0, 0}, {10, 0}, {10, 10}, {5, 4}, {0, 10}};
    for (const engine::Vec2 inside : {engine::Vec2{1, 6}, {0, 2}, {5, 2}, {9, 7}})
        EXPECT_TRUE(judgeInNode(inside, notched)) << inside.x;
    for (const engine::Vec2 outside : {engine::Vec2{5, 6}, {5, 8}, {11, 2}})
        EXPECT_FALSE(judgeInNode(outside, notched)) << outside.x;
    EXPECT_FALSE(judgeInNode({1, 1}, {}));
}

using Helpers = Player;

TEST_F(Helpers, TimeGoneByIsToldInItsLargestUnit) {
    putTexts(tables, {{"common.minutes_ago", "%dm"},
                      {"common.hours_ago", "%dh"},
                      {"common.days_ago", "%dd"},
                      {"common.long_ago", "long"},
                      {"common.just_now", "now"},
                      {"common.minutes_ago_ending", "M"},
                      {"common.hours_ago_ending", "H"},
                      {"common.days_ago_ending", "D"},
                      {"common.days_unit", "d"},
                      {"common.hours_unit", "h"},
                      {"common.minutes_unit", "m"},
                      {"common.seconds_unit", "s"}});
    // The two texts part at the ends: under a minute one says 0m and the other now, and beyond
    // 864000 seconds, ten days, the first turns to long while the second still gives days.
    for (const auto& [seconds, both] : Texts<int64_t>{{-1, "long now"},
                                                      {59, "0m now"},
                                                      {60, "1m 1M"},
                                                      {3599, "59m 59M"},
                                                      {3600, "1h 1H"},
                                                      {86400, "1d 1D"},
                                                      {864000, "10d 10D"},
                                                      {864001, "long 10D"}})
        EXPECT_EQ(getAreaTime(seconds) + " " +
                      formatTimeDuration(ServerTime{500 + seconds}, ServerTime{500}),
                  both);
    // 90061 seconds are a day, an hour, a minute and a second. The flag adds the day that
    // toCountTime drops without it.
    EXPECT_EQ(toCountTime(90061 + 60, true), "01d01h02m01s");
}

TEST_F(Helpers, IdsTellItemsFragmentsAndPets) {
    EXPECT_EQ(getIdType(161020008), ID_TYPE_ITEM);
    EXPECT_EQ(getIdType(171300003), ID_TYPE_UNKNOWN);
    // getChipID treats the leader's ID as a special case, so the leader is set first. The other ID
    // comes back 150,000,000 higher.
    user.leader.id = 11010001;
    EXPECT_EQ(getChipID(11010001), ITEM_CHIP_LEADER);
    EXPECT_EQ(getChipID(12010002), 162010002);
    // With a repeated ID the first record wins, and the result points into `pets` itself.
    const std::vector<CharacterRecord> pets{{.id = 1}, {.id = 2}, {.id = 2}};
    EXPECT_EQ(getPetById(2, pets), &pets[1]);
    EXPECT_EQ(getPetById(3, pets), nullptr);
}

TEST(Sharing, IsForTheEditionsOfTheOwnChannel) {
    const BuildConfig before = build;
    for (const auto& [edition, shares] :
         {std::pair{"ixo", false}, {"zantor_ios_3", true}, {"zantor_and2", false}}) {
        build.PLATFORM_TYPE = edition;
        EXPECT_EQ(checkShare(), shares) << edition;
    }
    build = before;
}

using Capture = Frame;

TEST_F(Capture, LeavesAJpegInTheWritableFolder) {
    openWindow(1136);
    bool told = false;
    // The callback runs while frames pass, so `told` has to be read after them.
    capture(nullptr, [&](bool saved, const std::string&) { told = saved; });
    frames();
    EXPECT_TRUE(told);
    // A JPEG file starts with FF D8. An absent file reads as empty text and fails the check.
    EXPECT_THAT(engine::files::read("screenShort.jpg").value_or(""),
                testing::StartsWith("\xFF\xD8"));
}

}  // namespace
