/*
 * Checks three rules of the arena as plain functions, without opening a screen: how opponents are
 * arranged on the strip, what a fight record means to either side, and which phase the war is in
 * at a given time. Each test runs a set of worked cases through one function and compares the
 * whole result.
 */
#include "InArena.h"
#include "app/config/arena/LadderRules.h"
#include "app/config/influence/InfluenceWeek.h"
#include "app/module/arena/pvp/ladder/Strip.h"
#include "app/module/arena/pvp/record/Records.h"

namespace game::pvp {

using testing::ElementsAre;

class ArenaRules : public Play {};

TEST_F(ArenaRules, TheStripGoesByRankButForASpecialRobot) {
    constexpr int ROBOT = 25;
    const auto arranged = [](const std::vector<int>& ranks, int own) {
        std::vector<PvpData::Target> targets;
        for (const int rank : ranks)
            targets.push_back({rank, true, {rank == ROBOT ? "robot_sp-2-" : "bob"}});
        // In these cases lastInSight is the index of the first target at or behind the player's
        // rank, or the number of targets if there is none. For rank 17 that is 18, at index 4; for
        // rank 0 it is 3, past the end.
        const Strip strip = arrangeTargets(targets, own);
        std::vector<int> order;
        for (const PvpData::Target& target : strip.targets) order.push_back(target.rank_idx);
        return std::pair(order, strip.lastInSight);
    };
    using Order = std::pair<std::vector<int>, int>;
    EXPECT_EQ(arranged({20, 9, ROBOT, 15, 12, 18}, 17), Order({9, ROBOT, 12, 15, 18, 20}, 4));
    EXPECT_EQ(arranged({9, 12, 15, ROBOT}, 15), Order({9, 12, ROBOT, 15}, 3));
    EXPECT_EQ(arranged({9, 12, ROBOT}, 0), Order({ROBOT, 9, 12}, 3));
    EXPECT_EQ(arranged({9, ROBOT}, 30), Order({9, ROBOT}, 2));
    EXPECT_EQ(arranged({10, 14}, 12), Order({10, 14}, 1));
    EXPECT_EQ(arranged({}, 12), Order({}, 0));
}

// Only a win over a better rank moves anyone. The left side attacks: from 120 it beats 80 and
// gains 40, and from 80 it gains nothing by beating 120. The right side loses 50 when it is beaten
// on 250 by 300. A win of 0 counts as 1, a victory for the left.
TEST_F(ArenaRules, ARecordTellsWhoWonHowManyRanks) {
    const struct {
        const char* seenBy;
        int left, right, win;
        bool won;
        int change;
    } cases[] = {
        {"left", 120, 80, 1, true, 40},     {"left", 120, 80, 2, false, 0},
        {"left", 80, 120, 1, true, 0},      {"left", 120, 80, 0, true, 40},
        {"right", 300, 250, 1, false, -50}, {"right", 250, 300, 1, false, 0},
        {"right", 300, 250, 2, true, 0},
    };
    for (const auto& each : cases) {
        const PvpData::FightRecord record{.lp = {{.username = "left"}, {}, each.left},
                                          .rp = {{.username = "right"}, {}, each.right},
                                          .win = each.win};
        const Outcome outcome = outcomeOf(record, each.seenBy);
        EXPECT_EQ(std::pair(outcome.won, int(outcome.change)), std::pair(each.won, each.change))
            << "case " << &each - cases;
        EXPECT_EQ(outcome.own.username, each.seenBy);
    }
}

TEST_F(ArenaRules, TheWarGoesRoundTheWeek) {
    using enum WarStatus;
    // An end belongs to the next phase: at 22:59 on Monday sign-up is open, at 23:00 it is closed.
    // The results of one week last until Monday 05:00 of the next.
    const struct {
        const char *time, *end;
        WarStatus status;
    } cases[] = {
        {"2026-05-04 04:59", "2026-05-04 05:00", RESULTS},
        {"2026-05-04 22:59", "2026-05-04 23:00", SIGN_UP},
        {"2026-05-04 23:00", "2026-05-05 00:00", SIGN_UP_CLOSED},
        {"2026-05-05 00:00", "2026-05-10 19:00", RUNNING},
        {"2026-05-10 19:00", "2026-05-11 05:00", RESULTS},
    };
    for (const auto& each : cases) {
        const WarPhase phase = warPhaseAt(TimeData::parse(each.time).seconds);
        EXPECT_EQ(phase.status, each.status) << each.time;
        EXPECT_EQ(phase.end, TimeData::parse(each.end).seconds) << each.time;
    }
}

}  // namespace game::pvp
