#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "app/config/Tower_buff.h"
#include "app/config/Values.h"

namespace game {

struct CharacterRecord;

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

/// How somebody has come out of the fights below.
struct TowerChar {
    int idx = 0;
    int64_t char_id = 0;  ///< LEADER, a pet or a monster
    double cost_hp = 0;   ///< -1: dead
    double left_sp = 0;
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
        std::vector<TowerChar> selfCharsExt;
        std::vector<TowerChar> peerCharsExt;
        std::vector<int64_t> buffs;  ///< rows of Tower_buff
        TowerReward reward;
        std::optional<double> sp;
    };

    Data data;
    int selectedLevel = 0;

    /// What a reply has changed; posts TOWER_UPDATE_XINLEISHI when the currency is among it.
    struct Changes {
        std::optional<int> level;
        std::optional<int> floor;
        std::optional<int> challengeTimes;
        std::optional<TowerReward> reward;
        std::optional<int64_t> xingleishi;
        std::optional<std::vector<TowerChar>> selfCharsExt;
        std::optional<std::vector<TowerChar>> peerCharsExt;
    };
    void sync(Changes changes);
};

}  // namespace game
