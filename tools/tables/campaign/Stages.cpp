/*
 * Joins the stages of the campaign, the bosses, Eden, the arena and the tower into the one table
 * Stage, and through theRoad hands other makers the stages of each area back out of the finished
 * table.
 */
#include "tools/tables/campaign/Stages.h"

#include "app/config/campaign/Fortress.h"
#include "tools/tables/Rows.h"

using namespace game;

namespace {

/// Where players meet players; nobody else waits there.
StageRow arena() {
    constexpr int64_t NAME = 100'070'021;
    StageRow stage{.Stage_ID = 50'960'001, .Stage_Name = NAME, .Map = ARENA_MAP, .BGM = "Boss"};
    stage.Monster_POType = WaveEntrance::BOTH_WALK_IN;
    return stage;
}

const Maker campaignStageTable("Stage", [](const Tables& tables) {
    std::vector<StageRow> all = campaignStages(tables);
    // The tower takes its inhabitants from the campaign, so it is built while the list holds
    // nothing else.
    const std::vector<StageRow> tower = towerStages(tables, all);
    for (const auto& part : {bossStages(tables), edenStages(tables), {arena()}, tower})
        all.insert(all.end(), part.begin(), part.end());
    return stageTable(all);
});

}  // namespace

std::vector<const StageRow*> game::theRoad(const Tables& tables) {
    std::vector<const StageRow*> stages;
    for (const FortressRow& area : tables.all<FortressRow>())
        for (const int64_t id : area.STAGE_LIST) stages.push_back(tables.find<StageRow>(id));
    return stages;
}
