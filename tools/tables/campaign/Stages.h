#pragma once

#include <algorithm>
#include <vector>

#include "app/config/campaign/Stage.h"
#include "app/config/table/Tables.h"
#include "tools/tables/Rows.h"

/// The parts of the table Stage: each mode makes its own.
namespace game {

/// In the order of play; the first-time variants follow the stages of their area.
std::vector<StageRow> campaignStages(const Tables& tables);
std::vector<StageRow> edenStages(const Tables& tables);
std::vector<StageRow> bossStages(const Tables& tables);
/// On each floor waits somebody from the campaign.
std::vector<StageRow> towerStages(const Tables& tables, const std::vector<StageRow>& campaign);

/// The usual stages of the finished table, in the order of play: other places borrow their
/// monsters.
std::vector<const StageRow*> theRoad(const Tables& tables);

/// The text of a stage table. Each stage that shows drops gets lotteries of its own, which
/// DropTables.cpp fills with what it shows.
template <class Row>
TableText stageTable(std::vector<Row> stages, int lotteriesEach = 1) {
    constexpr std::string_view TABLES[] = {"Stage", "Stage_Yiji", "Stage_gh", "Stage_Leyuan",
                                           "Stage_Catlab"};
    const int64_t block = std::ranges::find(TABLES, Row::TABLE) - std::begin(TABLES);
    int64_t lottery = 2'310'000 + 10'000 * block;
    for (Row& stage : stages)
        while (!stage.Show_Drop.empty() && int(stage.Drop.size()) < lotteriesEach)
            stage.Drop.push_back(++lottery);
    return tableOf(stages);
}

/// Links the stages from a place in the list on, each to the one before and the one after it.
template <class Row>
void chainStages(std::vector<Row>& stages, size_t first = 0) {
    for (size_t i = first; i + 1 < stages.size(); ++i) {
        stages[i].Follow_Stage_ID = stages[i + 1].Stage_ID;
        stages[i + 1].Front_Stage_ID = stages[i].Stage_ID;
    }
}

/// Where the modes fight: in one place, without a road.
constexpr int ARENA_MAP = 51, WILDS_MAP = 52, HALL_MAP = 53;

}  // namespace game
