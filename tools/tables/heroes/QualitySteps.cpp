// The quality steps of the leader and of pets: the table Evolve.
#include <algorithm>

#include "app/config/goods/ItemIds.h"
#include "app/config/heroes/growth/QualityRules.h"
#include "tools/tables/Maker.h"
#include "tools/tables/heroes/Growth.h"

using namespace game;

namespace {

using Pairs = std::vector<std::vector<int64_t>>;

// Steps count from 1 and are found at STEPS[step - 1]. The tier picks an entry of WICKS, and
// several steps share one.
struct Step {
    int level;  // that it asks for
    int tier;   // of its materials
};
// The levels must rise, because wickFor() searches them by halves. There are thirty steps, so
// MAX_EVOLVE may be at most 31 for the loops below.
constexpr Step STEPS[] = {{1, 0},   {5, 0},   {7, 1},   {10, 1},  {15, 2},  {18, 2},
                          {21, 2},  {24, 3},  {28, 3},  {31, 4},  {35, 4},  {38, 5},
                          {42, 5},  {45, 6},  {49, 6},  {52, 7},  {56, 7},  {59, 8},
                          {62, 8},  {65, 9},  {68, 9},  {71, 9},  {74, 10}, {76, 10},
                          {79, 10}, {82, 11}, {85, 11}, {89, 11}, {93, 11}, {97, 11}};

/// By tier.
constexpr int64_t WICKS[] = {164010017, 164010076, 164010080, 164010084, 164010088, 164010092,
                             164010013, 164010096, 164010100, 164010009, 164010104, 164010108};
constexpr int64_t KEEPERS_SEAL = 164010021;
constexpr int SEALED_STEPS = 28;  // from here on the seal takes the place of the frame

// The remainder gives the four parts 0, 1, 2 and 0 more than the least. Step 3 asks for 5, 6, 7
// and 5; step 28 starts from 10 + 23 / 2 = 21.
int count(int step, int part) {
    constexpr int FIRST[] = {1, 3, 5, 8, 10};
    const int least = step <= 5 ? FIRST[step - 1] : 10 + (step - 5) / 2;
    return least + part % 3;
}

Pairs materials(int step, int64_t coins) {
    Pairs result = {{ITEM_COIN_ID, coins}};
    for (int part = 0; part < 4; ++part) {
        const bool sealed = part == 3 && step >= SEALED_STEPS;
        // The part is added to the wick's id to reach the oil, the glass and the frame, so a tier
        // needs four ids in a row. The seal is one item and takes no such offset.
        const int64_t item = sealed ? KEEPERS_SEAL : WICKS[STEPS[step - 1].tier] + part;
        result.push_back({item, count(step, part)});
    }
    return result;
}

const Maker evolve("Evolve", [](const Tables&) {
    TableText text({"ID", "Material", "Con", "Type", "Job", "Quality", "Ping", "Grow"});
    const auto write = [&](Grower who, int job, int aptitude, int step, const Pairs& material) {
        text.row(EvolveRow::keyOf(who, Job(job), aptitude, step), material,
                 nlohmann::json{{"change", 1}, {"lvl", STEPS[step - 1].level}}, int(who), job,
                 aptitude, step, 0);
    };
    // Written under job 0 and apart from the rest, as the amounts differ: step 1 takes 4200 coins
    // and two of each material, step 2 takes 8400 and three.
    for (const int aptitude : {18, 20})  // a novice takes two steps and then a job
        for (int step = 1; step <= 2; ++step) {
            Pairs material = {{ITEM_COIN_ID, 4200 * step}};
            for (int part = 0; part < 4; ++part) material.push_back({WICKS[0] + part, 1 + step});
            write(Grower::LEADER, 0, aptitude, step, material);
        }
    // Step 1 costs 4000, step 2 10000 and step 3 20000; the formula alone would make the first
    // step free.
    const auto coins = [](int step) { return step == 1 ? 4000 : 10000 * (step - 1); };
    for (int job = 1; job <= 5; ++job) {
        for (const int aptitude : {18, 20})
            for (int step = 1; step < MAX_EVOLVE; ++step)
                write(Grower::LEADER, job, aptitude, step, materials(step, coins(step)));
        // Pets pay coins in proportion to their aptitude, with 20 paying as much as a leader:
        // aptitude 13 pays 4000 * 13 / 20 = 2600 for step 1. The materials are the same for all.
        for (const int aptitude : APTITUDES)
            for (int step = 1; step < MAX_EVOLVE; ++step)
                write(Grower::PET, job, aptitude, step,
                      materials(step, coins(step) * aptitude / 20));
    }
    return text;
});

}  // namespace

int64_t wickFor(int level) {
    // Finds the first step that asks for more than level + 1; the one before it is the answer.
    // Level 6 already gets the step of level 7, while level 3 still gets that of level 1. The
    // level must be at least 0, or there is no step before; past 97 the last step is taken.
    const auto next = std::ranges::upper_bound(STEPS, level + 1, {}, &Step::level);
    return WICKS[std::prev(next)->tier];
}
