#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "app/config/arena/RankingType.h"
#include "app/model/RoleSnapshot.h"
#include "app/model/heroes/CharacterRecord.h"

namespace pb {
class RankResp;
}

namespace game {

/// A leaderboard, as far as it was fetched.
struct RankList {
    struct Guild {
        int icon = 0;
        std::string name;
        int64_t power = 0;
        std::string master;  ///< his nickname
        int member = 0;
        int people_max = 0;  ///< 0 when the server doesn't tell
        int level = 0;
    };
    /// One place: a player, his pet, or a guild.
    struct Entry : RoleBaseInfo {
        int rank = 0;
        int64_t num = 0;  ///< campaign stars or achievement points
        CharacterRecord pet = {};
        Guild guild = {};
    };

    std::vector<Entry> group;
    std::optional<int> rank;  ///< the player's own place, if the server has told it
    int total = 0;            ///< places that the server holds
    std::string name;         ///< of the player's guild, like the next; empty without one
    int64_t pow = 0;
    int64_t petid = 0;  ///< the player's ranked pet
    int64_t count = 0;  ///< what he has recharged
};

/// Keeps the leaderboards and the activities' rankings (`ixo.rank`).
class RankManager {
public:
    /// Takes that ranking's part of a reply: a further page of a leaderboard, or the whole ranking
    /// of an activity. A reply without that part changes nothing.
    void addRank(RankingType type, const pb::RankResp& reply);
    void addRankTotal(RankingType type, int total) { lists_[type].total = total; }

    /// Empty until something was added.
    const RankList& getRankList(RankingType type) { return lists_[type]; }
    int getRankTotal(RankingType type) { return lists_[type].total; }  ///< unused
    void clearAll() { lists_.clear(); }

private:
    std::map<RankingType, RankList> lists_;
};

}  // namespace game
