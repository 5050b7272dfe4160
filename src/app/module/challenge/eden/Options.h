#pragma once

#include <functional>

#include "app/config/battle/BattleType.h"
#include "app/config/challenge/Eden.h"
#include "app/extension/mvc/Screen.h"
#include "app/model/ResourceSync.h"

/// The cat gates and the cat lab.
namespace game::eden {

struct GateOptions {
    int index = 0;  ///< the card to turn to the front, 1 to 7; 0 leaves it to the screen
};
inline constexpr Screen<GateOptions> EDEN_GATE{"EdenGate"};

struct DifficultyOptions {
    CatType type = CatType::COIN;
    BattleType edenType = BattleType::CAT_COIN;
};
inline constexpr Screen<DifficultyOptions> EDEN_DIFFICULTY{"EdenDifficulty"};

struct LabOptions {
    int index = 0;  ///< the cell to select, 1 to 8; 0 for none
};
inline constexpr Screen<LabOptions> EDEN_LIB_FIGHT{"EdenLibFight"};

struct ResultOptions {
    BattleType type = {};  ///< unused
    double damage = 0;
    bool hide = false;          ///< no damage is shown
    ResourceSummary data = {};  ///< applied already
    std::function<void()> onComplete = {};
    int star = 5;
};
inline constexpr Screen<ResultOptions> EDEN_RESULT{"EdenResult"};

}  // namespace game::eden
