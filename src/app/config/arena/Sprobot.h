#pragma once

#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// A made-up opponent whom the server puts on the ladder.
struct SprobotRow {
    static constexpr const char* TABLE = "Sprobot";
    int ID = 0;
    TextId STRING;  // name
    TextId DESCRIBE;
    int PHOTO = 0;
    int LEVEL = 0;
    int STAR = 0;
    int EVOLVE = 0;
    int VIP_LEVEL = 0;
    std::vector<int64_t> ROBOT_LIST;  // its party; 1 is the leader, 0 nobody
    int64_t LEAD = 0;                 // the leader's character
    int ATT_AID = 0;                  ///< unused: percent of its strength
    /// By place in the party: eight pieces of equipment and their star, or nothing.
    std::vector<std::vector<int64_t>> EQUIP;
    std::vector<int64_t> LOOT;  // lotteries for who beats it
    COLUMNS(SprobotRow, ID, STRING, DESCRIBE, PHOTO, LEVEL, STAR, EVOLVE, VIP_LEVEL, ROBOT_LIST,
            LEAD, ATT_AID, EQUIP, LOOT)
};

}  // namespace game
