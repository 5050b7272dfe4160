/*
 * Builds the stages of the tower, one for each floor of each difficulty, by borrowing the last
 * wave of campaign stages and fitting its monsters to a level. The first pass over Difficult_tower
 * counts all floors; the second needs that sum to spread the borrowed stages evenly.
 */
#include <cmath>

#include "app/config/campaign/CampaignRules.h"
#include "app/config/challenge/TowerRules.h"
#include "tools/tables/battle/StageMonsters.h"
#include "tools/tables/campaign/Stages.h"

namespace game {

std::vector<StageRow> towerStages(const Tables& tables, const std::vector<StageRow>& campaign) {
    constexpr int64_t NAME = 100'070'020;
    constexpr int64_t FIRST_GUEST = 50'030'001;  // those before are no match for anybody here
    constexpr int LEVELS[][2] = {{14, 24}, {25, 34}, {35, 44}, {45, 54},
                                 {54, 62}, {61, 69}, {68, 78}, {76, 88}};  // first and last floor
    std::vector<const StageRow*> guests;
    for (const StageRow& stage : campaign)
        if (stage.Stage_ID >= FIRST_GUEST && !isFirstTime(stage.Stage_ID)) guests.push_back(&stage);
    int allFloors = 0;
    for (const Difficult_towerRow& row : tables.all<Difficult_towerRow>())
        allFloors += towerFloors(row);

    std::vector<StageRow> stages;
    int difficulty = 0;
    for (const Difficult_towerRow& row : tables.all<Difficult_towerRow>()) {
        // Takes one pair per row, so Difficult_tower must not have more rows than there are pairs.
        const auto [from, to] = LEVELS[difficulty++];
        const int floors = towerFloors(row);
        for (int floor = 1; floor <= floors; ++floor) {
            StageRow stage;
            // The number of stages built so far picks the guest. With 80 floors and 40 guests, the
            // first two floors share guest 0 and the last gets 79 * 40 / 80 = 39.
            copyLastWave(stage, *guests[stages.size() * guests.size() / size_t(allFloors)]);
            // Wounds are carried from floor to floor.
            const double level = std::lerp(from, to, double(floor - 1) / (floors - 1));
            // difficulty is already counted up here: the first gives 2 + 1 / 2 = 2, the eighth 2 +
            // 8 / 2 = 6.
            fitMonsters(tables, stage, {level, 16, 0.22, 2 + difficulty / 2, partyArms(level)});
            stage.Stage_ID = towerStage(tables, difficulty, floor);
            stage.Stage_Name = NAME;
            stage.Map = HALL_MAP;
            stage.BGM = stage.Boss_Image.boss ? "Boss" : "Battle";
            stage.Monster_POType = WaveEntrance::PARTY_WALKS_IN;
            stages.push_back(stage);
        }
    }
    return stages;
}

}  // namespace game
