#pragma once

#include <vector>

#include "app/config/Difficult_tower.h"
#include "app/config/Tables.h"

/// The climbing tower: its eight difficulties and their floors.
namespace game {

const Difficult_towerRow* towerRow(const Tables& tables, int difficulty);
int towerFloors(const Difficult_towerRow& row);
/// The stage of a floor; both count from 1.
int64_t towerStage(const Tables& tables, int difficulty, int floor);

/// The highest difficulty that a leader may climb, 0 for none: each needs a level and, but for the
/// first, that the one below it is passed.
int highestOpenTower(const Tables& tables, int leaderLevel, const std::vector<int>& passed);

}  // namespace game
