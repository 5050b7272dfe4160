#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "app/model/PlayerBrief.h"
#include "app/model/TimeData.h"

namespace game {

/// A player in a team of the three-player competition.
struct CompetitionMember : PlayerBrief {
    static constexpr int CAPTAIN = 1;

    int star = 0;
    int64_t guid = 0;  ///< as formations name him
    int64_t power = 0;
    int postion = 0;
    std::vector<int64_t> equip_list;  ///< by seat, from the first; 0 for none
};

/// The player's own team, a rival, or one in a list.
struct CompetitionTeam {
    std::string id;  ///< digits; empty for no team
    std::string name;
    std::vector<int64_t> skill_list;
    int paiwei = 0;  ///< the tier
    int top_paiwei = 0;
    int history_top_paiwei = 1;
    int64_t jifen = 0;  ///< points
    int64_t pow = 0;    ///< of all members
    std::vector<CompetitionMember> members;

    /// A team that hasn't fought yet may have tier 0, which counts as the first.
    int tier() const { return paiwei > 0 ? paiwei : 1; }
};

/// A past fight of the own team. It holds only the opponent's side.
struct CompetitionFightRecord {
    std::optional<CompetitionTeam> ltf, rtf;
    int64_t ltf_jifen = 0, rtf_jifen = 0;  ///< points won or lost
    int64_t rcd_guid = 0;
    ServerTime create_time;  ///< unused
    int win = 0;             ///< 1 left, 2 right
};

}  // namespace game
