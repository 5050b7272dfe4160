// Activities that rank players by what they have summoned.
#include "app/config/activity/Activity_Qiang.h"
#include "tools/tables/Rows.h"
#include "tools/tables/goods/Goods.h"

using namespace game;

namespace {

// Builds the score rewards and the place rewards for summoning rankings. Two tables go through
// addScores; the per-ranking ones take their activities from the Activity_QiangRow rows, so a
// ranking added there gets its rewards here without a change. FIRST_RANKING is the exception that
// both of them test: it gives DRIZZLE fragments, the others BUTTON.
constexpr int64_t FIRST_RANKING = 2170001, DRIZZLE = 160040022, BUTTON = 160040025;

void addScores(std::vector<Activity_Qiang_JifenRow>& rows, int64_t activity, int64_t fragment,
               int fourthScore) {
    // Not constexpr like its neighbours, since the fourth score is an argument. The loop runs over
    // its length, so all three lists must stay equally long.
    const int SCORES[] = {10, 30, 100, fourthScore, 1000, 2000, 3500, 5000, 7000, 10000};
    constexpr int FRAGMENTS[] = {1, 2, 5, 10, 15, 20, 30, 40, 50, 60};
    constexpr int SPARKS[] = {1, 2, 3, 4, 8, 10, 12, 15, 20, 25};
    for (int n = 0; n < int(std::size(SCORES)); ++n)
        rows.push_back(
            {int(rows.size()) + 1,
             activity,
             SCORES[n],
             {{fragment, FRAGMENTS[n]}, {SPARK, SPARKS[n]}, {COINS, 100'000 + 20'000 * n}}});
}

const Maker scores("Activity_Qiang_Jifen", [](const Tables& tables) {
    std::vector<Activity_Qiang_JifenRow> rows;
    for (const Activity_QiangRow& ranking : tables.all<Activity_QiangRow>()) {
        const bool first = ranking.Activity_ID == FIRST_RANKING;
        // The fourth score must stay between 100 and 1000 for the steps to keep rising; both
        // values do.
        addScores(rows, ranking.Activity_ID, first ? DRIZZLE : BUTTON, first ? 300 : 500);
    }
    return tableOf(rows);
});

const Maker scoresAcrossServers("Activity_KF_Qiang_Jifen", [](const Tables&) {
    std::vector<Activity_Qiang_JifenRow> rows;
    addScores(rows, 2350001, BUTTON, 300);
    return tableOf(rows);
});

/// The first three win the pet on the poster.
const Maker places("Activity_Qiang_Paiming", [](const Tables& tables) {
    constexpr int BANDS = 6, PODIUM = 3, LAST_PLACE = 10;
    // The fourth band gets more than the third, 150 against 100, because the fragment changes
    // there from the pet's to the small one.
    constexpr int FRAGMENTS[BANDS] = {500, 300, 100, 150, 100, 80};
    constexpr int THOUSANDS[BANDS] = {2000, 1500, 1000, 800, 500, 300};
    std::vector<Activity_Qiang_PaimingRow> rows;
    for (const Activity_QiangRow& ranking : tables.all<Activity_QiangRow>())
        for (int place = 1; place <= BANDS; ++place) {
            const int64_t small = ranking.Activity_ID == FIRST_RANKING ? DRIZZLE : BUTTON;
            // The pet is the last in Show_Hero, which must not be empty for any ranking.
            const int64_t fragment =
                place <= PODIUM ? petFragment(ranking.Show_Hero.back().id) : small;
            // The first five bands cover one place each; the sixth reaches from 6 to LAST_PLACE.
            rows.push_back(
                {int(rows.size()) + 1,
                 ranking.Activity_ID,
                 place,
                 place < BANDS ? place : LAST_PLACE,
                 {{fragment, FRAGMENTS[place - 1]}, {COINS, 1'000 * THOUSANDS[place - 1]}}});
        }
    return tableOf(rows);
});

}  // namespace
