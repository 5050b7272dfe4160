#pragma once

#include <optional>
#include <vector>

#include "app/config/challenge/Difficult_tower.h"
#include "app/config/challenge/Tower_buff.h"
#include "app/config/table/Tables.h"

/// The climbing tower: its eight difficulties and their floors.
namespace game {

constexpr int64_t ITEM_STARSTONE_ID = 163020001;  ///< buys buffs, and the goods of the tower's shop
constexpr int64_t TOWER_REFRESH_DIAMONDS = 20;    ///< for other buffs on offer
constexpr int CLIMBS_A_DAY = 1;
constexpr int TOWER_CHEST_EVERY = 5;  ///< floors

const Difficult_towerRow* towerRow(const Tables& tables, int difficulty);
int towerFloors(const Difficult_towerRow& row);
/// The stage of a floor; both count from 1.
int64_t towerStage(const Tables& tables, int difficulty, int floor);
struct TowerFloor {
    int difficulty = 0, floor = 0;
};
/// Where a stage is; nothing for one outside the tower.
std::optional<TowerFloor> towerFloorOf(const Tables& tables, int64_t stage);

/// Such a buff helps one fighter at once; the others raise something for everybody.
constexpr bool isForOneFighter(TowerBuffKind kind) {
    using enum TowerBuffKind;
    return kind == BUFF_SP || kind == BUFF_RELIVE || kind == BUFF_RES_HP;
}

/// The highest difficulty that a leader may climb, 0 for none: each needs a level and, but for the
/// first, that the one below it is passed.
int highestOpenTower(const Tables& tables, int leaderLevel, const std::vector<int>& passed);

}  // namespace game
