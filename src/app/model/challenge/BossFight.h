#pragma once

#include <algorithm>
#include <cstdint>
#include <string>
#include <vector>

#include "app/model/PlayerBrief.h"
#include "app/model/RoleSnapshot.h"
#include "app/model/TimeData.h"
#include "app/model/battle/Wounds.h"

/// Bosses that many players fight for the damage dealt.
namespace game {

struct BossAttr {
    int64_t boss_curhp = 0;
    int64_t boss_maxhp = 0;

    double percent() const { return percentOf(double(boss_curhp), double(boss_maxhp)); }
};

struct WorldBoss {
    int64_t boss_stage_id = 0;
    int64_t boss_id = 0;  ///< a row of Monster
    BossAttr boss_attr;
    LocalTime begin_time, end_time;  ///< of today's fight
    int64_t boss_guid = 0;
    LocalTime next_refresh_time;  ///< when the next boss takes its place
};

/// The player's own part in the fight.
struct RoleWorldBoss {
    int challenge_times = 0;  ///< fights left today
    int max_challenge_times = 0;
    int64_t total_damage = 0;
    int64_t rank_guid = 0;         ///< unused
    ServerTime last_refresh_time;  ///< unused
};

/// What one player has dealt in one fight.
struct BossBlow : PlayerBrief {
    int64_t damage = 0;
    ServerTime time;  ///< unused
};

struct DamageRanking {
    struct Entry {
        RoleBaseInfo role;
        int64_t damage = 0;
    };
    std::vector<Entry> list;  ///< the best first
    int rank = 0;             ///< the player's own, 0 for none
};

/// The life of a boss whom many players fight together. Fetches tell it, and the blows that the
/// server pushes take from it.
class SharedLife {
public:
    void sync(const BossAttr& attr) {
        curhp = attr.boss_curhp;
        maxhp = attr.boss_maxhp;
    }
    /// 0 while not enabled.
    double getPercent() const { return enabled ? BossAttr{curhp, maxhp}.percent() : 0; }

    bool enabled = false;
    int64_t curhp = 0;
    int64_t maxhp = 0;

protected:
    void lose(int64_t damage) { curhp = std::max<int64_t>(curhp - damage, 0); }
};

}  // namespace game
