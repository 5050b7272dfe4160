#pragma once

#include <map>
#include <optional>

#include "app/config/campaign/Fortress.h"
#include "app/config/campaign/Fortress_Yiji.h"
#include "app/config/campaign/Stage.h"
#include "app/config/table/Tables.h"

/// Stages and areas of the campaign.
namespace game {

/// A stage's row, whichever of the stage tables has it.
const StageRow* findStage(const Tables& tables, int64_t stage);

/// Where something lies on the campaign map.
struct AreaPlace {
    int64_t area = 0;
    int chapter = 0;
    bool operator==(const AreaPlace&) const = default;
};
/// The place of a campaign or ruin stage.
std::optional<AreaPlace> placeOfStage(const Tables& tables, int64_t stage);
std::optional<AreaPlace> placeOfRuin(const Tables& tables, int64_t ruin);

/// The leader's level that a stage of the campaign is made for: it rises from where the area opens
/// to where the next one does. A ruin is for those who have finished its area.
double levelOfStage(const Tables& tables, int64_t stage);

/// The first time, a stage may be fought in a variant of its own, whose id has so much more.
constexpr int64_t FIRST_TIME = 1000;
constexpr bool isFirstTime(int64_t stage) {
    constexpr int64_t RUINS = 600'000'000;
    return stage < RUINS && stage / FIRST_TIME % 10 == 1;
}
/// Of which this is the variant, or the stage itself.
constexpr int64_t usualStage(int64_t stage) {
    return isFirstTime(stage) ? stage - FIRST_TIME : stage;
}

/// The stage that is fought when the player enters one. The current stage is the first that the
/// player hasn't passed.
int64_t stageToFight(const Tables& tables, int64_t stage, int64_t currentStage);

/// Where a chest of an area sits on its bar, from 0 to 1.
double chestPosition(const FortressRow& area, const StarChest& chest);
/// The taken chests are named by their stars.
bool canOpenChest(const StarChest& chest, int stars, const std::vector<int>& taken);

/// What a victory adds to the experience of the leader and of each pet of the party.
struct StageExp {
    int leader = 0;
    int pet = 0;
    bool operator==(const StageExp&) const = default;
};
/// Guild and cat lab stages give none.
StageExp getStageExp(const Tables& tables, int64_t stage);

/// An area of the campaign map with the rows that it lists.
struct MapArea {
    const FortressRow* row = nullptr;
    std::vector<const StageRow*> stages;
    std::vector<const Fortress_YijiRow*> ruins;
};
struct MapChapter {
    int chapter = 0;
    TextId Chapter_Name;
    std::vector<MapArea> areas;  ///< in the order of play
};
/// The campaign map by chapter. It walks all stages: a screen asks once and keeps it.
std::map<int, MapChapter> getMapData(const Tables& tables);

}  // namespace game
