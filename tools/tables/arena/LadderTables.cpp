// The made-up players of the ladder.
#include "app/config/arena/Robot.h"
#include "tools/tables/Rows.h"

using namespace game;

namespace {

const Maker specialRobots("Sprobot_Refresh", [](const Tables&) {
    // Each entry closes a band that begins one rank after the entry before it, so the list must
    // rise. Band 4 covers ranks 51 to 100.
    constexpr int LAST_RANKS[] = {3, 10, 30, 50, 100, 300, 500, 1000, 3000, 5000, 10000};
    std::vector<Sprobot_RefreshRow> rows;
    for (const int last : LAST_RANKS) {
        const int band = int(rows.size());
        const int strongest = 1 + band / 3;
        rows.push_back({band + 1,
                        {band ? LAST_RANKS[band - 1] + 1 : 1, last},
                        600 - 50 * band,
                        0,
                        {{strongest, 100}}});
        // Over three bands the second entry climbs through 1, 34 and 67. Band 4 gets {2, 100} and
        // {3, 34}; the last two bands have reached 4 and keep a single entry.
        if (strongest < 4) rows.back().LIBRARY.push_back({strongest + 1, 1 + 33 * (band % 3)});
    }
    return tableOf(rows);
});

const Maker robots("Robot", [](const Tables&) {
    return tableOf<RobotRow>({{1}, {2}, {3}, {4}, {5}});
});

const Maker plainRobots("Robot_Pool", [](const Tables&) {
    constexpr int RANKS[] = {1,   2,   3,    4,    5,    6,    7,    8,    9,
                             10,  30,  100,  200,  300,  400,  500,  600,  700,
                             800, 900, 1000, 2000, 3000, 4000, 6000, 8000, 10000};
    constexpr int LAST = std::size(RANKS) - 1;
    std::vector<Robot_PoolRow> rows;
    for (const int rank : RANKS) {
        // Here n runs from 0 to 26, so strength falls from 130 to 78 and the column after the id
        // from 30 to 11.
        const int n = int(rows.size()), strength = 130 - 2 * n;
        Robot_PoolRow row{740'000'001 + n, 30 - 19 * n / LAST, rank, {15}, {strength}};
        // The first ten ranks keep their single values. Rank 30 has n = 10, thus strength 110, and
        // may draw 105, 110 or 115.
        if (rank > 10) {
            row.RANGE = rank <= 500 ? Range{13, 15} : Range{10, 13};
            row.ATTR = {strength - 5, strength, strength + 5};
        }
        rows.push_back(row);
    }
    return tableOf(rows);
});

}  // namespace
