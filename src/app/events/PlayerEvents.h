#pragma once

#include <string>

#include "app/events/Channels.h"
#include "app/events/Event.h"

namespace pb {
class LeaderLevelUpNotify;
}  // namespace pb

/// News of the player's name, wealth, levels and team, and of what red points tell.
namespace game {

inline constexpr Event<> UPDATE_NICKNAME{"update.nickname"};
/// Coins or diamonds.
inline constexpr Event<> UPDATE_MONEY{"update_money"};
inline constexpr Event<> UPDATE_VIP{"update.vip"};
/// The leader's experience, which also changes with UPDATE_LEADER. Nobody listens.
inline constexpr Event<> UPDATE_EXP{"update.exp"};
/// The power of a team.
inline constexpr Event<> UPDATE_FIGHT_POWER{"update.fight.power"};
/// The server has taken another team for the arena.
inline constexpr Event<> PVP_POWER_CHANGE{"pvp_power_change"};

struct PhyPowerChange {
    double delay = 0;  ///< seconds before it may be seen, while something flies there
};
inline constexpr Event<PhyPowerChange> UPDATE_PHY_POWER{"update.phy.power"};

struct VipLevels {
    int levels = 0;  ///< won at once
};
inline constexpr Event<VipLevels> VIP_LEVEL_NOTIFY{"vip.level.notify"};

inline constexpr Event<> UPDATE_LEADER{"update.leader", channel::GLOBAL};
struct LeaderLevels {
    const pb::LeaderLevelUpNotify& notify;
};
inline constexpr Event<LeaderLevels> LEADER_LEVEL_NOTIFY{"leader.level.notify", channel::GLOBAL};
/// The leader has another calling, or a higher form of it.
struct JobChange {
    bool assist = false;  ///< as whoever asked for it has said
};
inline constexpr Event<JobChange> CHANGE_JOB_SUCCESS{"change.job.success"};
/// The leader has won a star.
inline constexpr Event<> GROW_LEADER_UPSTAR{"leader.upstar", channel::GLOBAL};
/// A pet has joined.
inline constexpr Event<> GROW_PET_ADD{"pet.add", channel::GLOBAL};
/// The rank on the arena's ladder.
inline constexpr Event<> PVP_UPDATE_RANK{"update.rank", channel::GLOBAL};

/// The leader's level or the list of pets has changed: functions may have been unlocked.
inline constexpr Event<> UNLOCKS_STALE{"unlocks.stale", channel::GLOBAL};
/// Something has changed that red points may tell of.
inline constexpr Event<> RED_POINTS_STALE{"red.points.stale", channel::GLOBAL};
/// Free draws have come or gone.
inline constexpr Event<> FREE_DRAWS_CHANGED{"free.draws.changed", channel::GLOBAL};

/// Something to tell the player in passing: a line on screen, and a common sound with it.
struct Notice {
    std::string text;
    int sound = 0;  ///< 0 for none
};
inline constexpr Event<Notice> PLAYER_NOTICE{"player.notice"};

/// Whoever shows red points asks `ixo.point` for them anew. At most once a frame.
inline constexpr Event<> UPDATE_POINT_DATA{"update.point.data", channel::GLOBAL};

}  // namespace game
