/*
 * Holds the keys by which the tower's screens are opened, with the arguments that each of them
 * takes. A key with an empty Screen<> takes none of its own, and the others name their struct as a
 * type argument.
 */
#pragma once

#include <cstdint>
#include <functional>
#include <vector>

#include "app/config/challenge/Tower_buff.h"
#include "app/extension/mvc/Screen.h"
#include "app/model/ResourceSync.h"
#include "app/model/challenge/TowerData.h"

/// The tower.
namespace game::tower {

inline constexpr Screen<> TOWER_ENTRY{"TowerEntry"};

struct SweepResultOptions {
    ResourceSummary rewards;  ///< applied already
};
inline constexpr Screen<SweepResultOptions> TOWER_SWEEP_RESULT{"TowerSweepResult"};

struct ClimbOptions {
    bool fromOuter = false;  ///< from the entry screen, not from a fight
};
inline constexpr Screen<ClimbOptions> TOWER{"Tower"};

inline constexpr Screen<> TOWER_BUY_BUFF{"TowerBuyBuff"};
inline constexpr Screen<> TOWER_BUY_REWARD{"TowerBuyReward"};

struct ChooseCharOptions {
    std::vector<TowerFighter> chars;
    TowerBuffKind type = TowerBuffKind::BUFF_RES_HP;
    // Position 1 stands for chars[0]. The default is an empty function, and calling an empty
    // std::function throws, so it needs a test or a value first.
    std::function<void(int position)> chooseBuff = {};  ///< among `chars`, from 1
};
inline constexpr Screen<ChooseCharOptions> TOWER_CHOOSE_CHAR{"TowerChooseChar"};

struct FightResultOptions {
    int64_t xinleishi = 0;  ///< the stones won
    int star = 0;
};
inline constexpr Screen<FightResultOptions> TOWER_FIGHT_RESULT{"TowerFightResult"};

inline constexpr Screen<> TOWER_RECHARGE{"TowerRecharge"};
inline constexpr Screen<> TOWER_SHOP{"TowerShop"};

}  // namespace game::tower
