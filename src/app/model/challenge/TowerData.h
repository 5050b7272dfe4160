#pragma once

#include <optional>
#include <vector>

#include "app/config/table/Values.h"
#include "app/events/ChallengeEvents.h"
#include "app/model/battle/Wounds.h"
#include "app/model/challenge/TowerBuff.h"

namespace game {

/// What waits on a floor in place of monsters.
enum class TowerRewardType {
    TOWER_REWARD_NULL,
    TOWER_REWARD_BUFF,
    TOWER_REWARD_BOX,
    TOWER_REWARD_PASS,  ///< the tower is climbed
};

/// Why a tower can't be climbed.
enum class TowerError {
    TOWER_ERR_OK,
    TOWER_ERR_UNPASSED_PREV,
    TOWER_ERR_UNPASSED,
    TOWER_ERR_LEVEL,
    TOWER_ERR_NO_TIMES,
    TOWER_ERR_SELECTED,  ///< another one was chosen today
};

/// What the player does about fights that he could pass over.
enum class TowerFight { TOWER_FIGHT_NULL, TOWER_FIGHT_SKIP, TOWER_FIGHT_BATTLE };

/// Somebody who fights in the tower, as screens show them.
struct TowerFighter {
    int64_t id = 0;  ///< LEADER, a pet or a monster
    TextId NAME_ID;
    int64_t C_ID = 0;  ///< the character whose body it is
    double max_hp = 0;
    double left_hp = 0;
    double max_sp = 0;  ///< of the player's own only
    double left_sp = 0;
    bool inTeam = false;
};

struct TowerReward {
    struct Buff {
        int64_t id = 0;  ///< a row of Tower_buff
        bool got = false;
    };
    TowerRewardType type = TowerRewardType::TOWER_REWARD_NULL;
    std::vector<Buff> buffs;
};

/// The towers, of which the player climbs one a day with a team that keeps its wounds.
class TowerData {
public:
    struct Tower {
        int level = 0;  ///< which of the towers, from 1
        bool passed = false;
        int lastFloor = 0;
    };
    struct Data {
        std::vector<Tower> towers;
        int level = 0;  ///< today's tower, 0 for none yet
        int floor = 1;
        int challengeTimes = 0;  ///< left today
        int64_t xingleishi = 0;  ///< what buffs are paid with
        int64_t rankGuid = 0;
        std::vector<Wounds> selfCharsExt;  ///< of the player's own, from the floors below
        std::vector<Wounds> peerCharsExt;  ///< of this floor's monsters
        std::vector<int64_t> buffs;        ///< rows of Tower_buff
        TowerReward reward;
        std::optional<double> sp;
    };

    Data data;
    int selectedLevel = 0;
    TowerFight skipType = TowerFight::TOWER_FIGHT_NULL;  ///< unused
    bool notFirstEnter = false;  ///< the climb was shown before, since the login

    /// What a reply has changed; posts TOWER_UPDATE_XINLEISHI when the currency is among it.
    struct Changes {
        std::optional<int> level;
        std::optional<int> floor;
        std::optional<int> challengeTimes;
        std::optional<TowerReward> reward;
        std::optional<int64_t> xingleishi;
        std::optional<std::vector<Wounds>> selfCharsExt;
        std::optional<std::vector<Wounds>> peerCharsExt;
    };
    void sync(Changes changes);
    /// The player has taken a buff from those on offer, by its place from 1.
    void gotRewardBuff(int position);

    // ---- Which tower

    /// Whether the leader's level is high enough.
    bool checkLevelReached(int level) const;
    bool checkPass(int level) const;
    TowerError checkCanFight(int level) const;
    TowerError checkCanSweep(int level) const;
    /// The highest that the player may enter, 0 for none.
    int getMaxLevel() const;
    /// The floor that was reached.
    int getLastFloor(int level) const;
    /// The same, but a floor whose reward still waits doesn't count.
    int getWillFloor(int level) const;

    // ---- The present floor

    /// Monsters wait, and no reward.
    bool isStageFloor() const { return data.reward.type == TowerRewardType::TOWER_REWARD_NULL; }

    struct Floor {
        int64_t stage = 0;
        int64_t bossId = 0;
        double bossZoom = 1;
        std::vector<TowerFighter> monsters;  ///< of all waves
    };
    /// Throws while no tower is chosen, and when the tables don't know the floor.
    Floor getStageInfo() const;

    // ---- Who climbs

    /// The leader, then all pets.
    std::vector<TowerFighter> getSelfChars() const;
    std::vector<TowerFighter> getTeamChars() const;
    std::vector<TowerBuff> getSelfBuffs() const;
};

}  // namespace game
