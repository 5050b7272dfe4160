#pragma once

#include <optional>
#include <vector>

#include "app/config/arena/CupRules.h"
#include "app/model/RoleSnapshot.h"

namespace pb {
class ArenaPageResp;
}

namespace game::pvp {

/// One of the player's own fights.
struct CupFight {
    int64_t id = 0;
    int64_t stage = 0;
    std::optional<RoleSnapshot> target;
    bool is_win = false;
    bool reward_flag = false;  ///< the reward was taken

    bool claimable() const { return is_win && !reward_flag; }
};

struct CupMatch {
    RoleSnapshot left, right;
    int result = 0;  ///< 1 the left one has won, 2 the right one
    int64_t battle_id = 0;
};
using CupRound = std::vector<CupMatch>;

/// A reply to "pvp.getCupData", which fills the group of one CupPart.
struct CupPage {
    bool has_registed = false;

    std::vector<RoleSnapshot> players;  ///< the last cup's best, by place
    LocalTime next_arena_time;

    std::vector<CupFight> records;
    std::optional<LocalTime> next_battle_time;

    std::vector<CupRound> finals;  ///< the round of eight first
};

CupPage parseCupPage(const pb::ArenaPageResp& message);

}  // namespace game::pvp
