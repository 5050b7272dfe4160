#pragma once

#include <vector>

#include "app/config/table/Values.h"

/// The summons that give a score, by which the players are ranked.
namespace game {

/// A pet on the poster of the activity.
struct ShownHero {
    int64_t id = 0;
    int zoom = 0;  ///< percent; 0 for one that stands alone
    PARTS(ShownHero, id, zoom)
};

/// What one such activity draws from and shows.
struct Activity_QiangRow {
    static constexpr const char* TABLE = "Activity_Qiang";
    int64_t Activity_ID = 0;
    int64_t Free_Pool = 0;     ///< Lottery
    int64_t TenPick_Pool = 0;  ///< Lottery
    int64_t Limit_Pool = 0;    ///< Lottery_Pool
    int Limit_Time = 0;        ///< unused
    int64_t HotPoint = 0;      ///< Lottery_Pool
    int64_t Play_Stage = 0;
    std::vector<ShownHero> Show_Hero;
    COLUMNS(Activity_QiangRow, Activity_ID, Free_Pool, TenPick_Pool, Limit_Pool, Limit_Time,
            HotPoint, Play_Stage, Show_Hero)
};

/// What a score earns.
struct Activity_Qiang_JifenRow {
    static constexpr const char* TABLE = "Activity_Qiang_Jifen";
    int Index = 0;
    int64_t Activity_ID = 0;
    int Score = 0;
    std::vector<ItemCount> Reward;
    COLUMNS(Activity_Qiang_JifenRow, Index, Activity_ID, Score, Reward)
};

/// What a band of places earns in the end.
struct Activity_Qiang_PaimingRow {
    static constexpr const char* TABLE = "Activity_Qiang_Paiming";
    int Index = 0;
    int64_t Activity_ID = 0;
    int Rank_Bottom = 0;  ///< the best place of the band
    int Rank_Top = 0;     ///< the last
    std::vector<ItemCount> Reward;
    COLUMNS(Activity_Qiang_PaimingRow, Index, Activity_ID, Rank_Bottom, Rank_Top, Reward)
};

// The same three for the ranking across servers.

struct Activity_KF_QiangRow : Activity_QiangRow {
    static constexpr const char* TABLE = "Activity_KF_Qiang";
};

struct Activity_KF_Qiang_JifenRow : Activity_Qiang_JifenRow {
    static constexpr const char* TABLE = "Activity_KF_Qiang_Jifen";
};

struct Activity_KF_Qiang_PaimingRow : Activity_Qiang_PaimingRow {
    static constexpr const char* TABLE = "Activity_KF_Qiang_Paiming";
};

}  // namespace game
