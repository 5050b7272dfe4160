/*
 * Checks how queued loads are spread over frames, joined and reported. The real clock is held and
 * moves only when a load advances it, so time limits can be tested exactly. Each report is a name
 * with its frame number, which shows both order and moment.
 */
#include <gmock/gmock.h>

#include "engine/base/BackgroundWork.h"
#include "engine/base/Clock.h"
#include "engine/files/LoadQueue.h"

using namespace engine;
using testing::ElementsAre;

namespace {

class LoadQueue : public testing::Test {
protected:
    LoadQueue() { controlRealClock(true); }
    ~LoadQueue() { controlRealClock(false); }

    /// Asks for a text that takes so many seconds to load; its callback notes the frame.
    void ask(const std::string& name, double seconds = 0) {
        loadLater<std::string>(
            name,
            [=, this] {
                // Counts loads that really run, which are fewer than the requests when some are
                // joined.
                ++loads;
                advanceRealClock(seconds);
                return name == "broken" ? throw std::runtime_error("broken")
                                        : std::make_shared<std::string>(name);
            },
            [this](const std::shared_ptr<std::string>& text) {
                reports.push_back((text ? *text : "null") + std::to_string(frame));
                // A request made from inside a callback has to wait for the next frame.
                if (text && *text == "asks") ask("again");
            });
    }

    void frames(int count) {
        // The frame number rises after the poll, so the first poll reports as frame 1.
        for (int i = 0; i < count; ++i, ++frame) runPolls();
    }

    int loads = 0, frame = 1;
    std::vector<std::string> reports;
};

}  // namespace

TEST_F(LoadQueue, SpendsEightMillisecondsAFrameAndAtLeastOneLoad) {
    ask("slow", 1);
    for (const char* name : {"a", "b", "c"}) ask(name, 0.005);
    EXPECT_THAT(reports, ElementsAre());
    frames(4);
    // "slow" uses up frame 1 alone. In frame 2, "a" ends at 5 ms, under the limit of 8, so "b"
    // still starts and ends at 10; "c" is left for frame 3.
    EXPECT_THAT(reports, ElementsAre("slow1", "a2", "b2", "c3"));
}

TEST_F(LoadQueue, JoinsOverlappingLoadsAndReportsEachOnceInALaterFrame) {
    ask("x");
    ask("broken");
    ask("x");
    ask("asks");
    frames(3);
    // The second "x" joins the first and is reported with it, ahead of "broken", whose exception
    // arrives as null. That makes four loads for five requests, "again" included.
    EXPECT_THAT(reports, ElementsAre("x1", "x1", "null1", "asks1", "again2"));
    EXPECT_EQ(loads, 4);
}
