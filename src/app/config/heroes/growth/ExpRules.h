#pragma once

#include "app/config/heroes/growth/Exp.h"
#include "app/config/heroes/growth/Feed_Project.h"
#include "app/config/heroes/growth/Levels.h"
#include "app/config/heroes/growth/Stamina.h"
#include "app/config/table/Tables.h"

/// The experience behind levels, as screens show and pre-check it.
///
/// Levels go on counting through a rebirth (Levels.h). Experience is counted from the first level
/// after the last rebirth, and a character's own `exp` from its current level.
namespace game {

constexpr int FEEDING_MAX_LEVEL = 50;

struct LevelAndExp {
    int level = 0;
    int64_t exp = 0;
    bool operator==(const LevelAndExp&) const = default;
};

/// The leader's row of a level; empty without one.
ExpRow getPlayerUpExp(const Tables& tables, int level);
int64_t getPlayerTotalExp(const Tables& tables, int level, int64_t exp);
LevelAndExp getPlayerLvAndExp(const Tables& tables, int64_t total, int rebirths);

/// A pet's row of a level since its last rebirth; null when it can't grow beyond.
const ExpRow* getExpCfg(const Tables& tables, int aptitude, int levelSinceRebirth, int rebirths);
/// A pet's row of a level; empty without one.
ExpRow getPetUpExp(const Tables& tables, int level, int aptitude);
int64_t getPetTotalExp(const Tables& tables, int level, int64_t exp, int aptitude);
/// Takes the current level only for its rebirths.
LevelAndExp getPetLvAndExp(const Tables& tables, int64_t total, int aptitude, int level);

/// What a character can still take in on its level. On the last that it may reach, the next one
/// stays out of reach.
int64_t expRoom(const ExpRow& row, LevelAndExp now, int lastLevel);

struct ExpTaken {
    LevelAndExp now;
    int64_t exp = 0;  ///< what is beyond the last level isn't taken
    bool operator==(const ExpTaken&) const = default;
};
ExpTaken takePlayerExp(const Tables& tables, LevelAndExp before, int64_t exp);
/// A pet doesn't outgrow the leader.
ExpTaken takePetExp(const Tables& tables, LevelAndExp before, int64_t exp, int aptitude,
                    int leaderLevel);

/// Stamina at a leader's level; empty without a row.
StaminaRow getTpData(const Tables& tables, int level);

/// A step of a feeding curve; empty past its end.
Feed_ProjectRow getFeedData(const Tables& tables, int curve, int level);

}  // namespace game
