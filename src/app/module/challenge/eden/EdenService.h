#pragma once

#include <optional>
#include <string>
#include <vector>

#include "app/config/challenge/EdenRules.h"
#include "app/manager/BattleSwitch.h"

namespace game {
struct EdenGate;
}

/// The gates of Eden as their screens show them, by their `Eden_ID`.
namespace game::eden {

/// The player's record of a cat; null for the lab, which has a record of its own.
EdenGate* getEdenGate(CatType cat);

/// Whether a cat can be challenged today, and how often.
struct CatToday {
    bool open = false;
    int used = 0, max = 0;  ///< challenges

    bool anyLeft() const { return used < max; }
    /// "Left today: 1/2", or that none is.
    std::string leftText() const;
};
CatToday todayAt(CatType cat);

struct EdenData {
    int64_t edenid = 0;
    int diff = 0;
    std::string tips = {};
    int64_t stage = 0;
    std::string stagename = {};
    std::vector<ItemCount> drops = {};
    std::optional<int> level = {};  ///< that the leader needs; none: the gate never opens
};
EdenData getEdenData(int64_t gate);
GateState getEdenOpen(int64_t gate);

/// Opens the formation screen for the fight at a gate's stage.
void setEdenTeam(BattleType type, int64_t stage, GateArgs gate, std::string info);

}  // namespace game::eden
