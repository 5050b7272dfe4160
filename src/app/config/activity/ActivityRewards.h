#pragma once

#include <string>
#include <vector>

#include "app/config/table/Values.h"

/// The activities that reward something. The server sends their rows; the screens show what it
/// sends.
namespace game {

/// A goal of the table Format and what it earns: combat power, levels and days logged in.
struct Activity_GoalRow {
    static constexpr const char* TABLE = "Activity_Goal";
    int Index = 0;
    int64_t Activity_ID = 0;
    int TaskType = 0;
    std::vector<int64_t> Para;
    std::vector<ItemCount> Reward;
    COLUMNS(Activity_GoalRow, Index, Activity_ID, TaskType, Para, Reward)
};

/// The same for diamonds spent.
struct Activity_XiaoRow : Activity_GoalRow {
    static constexpr const char* TABLE = "Activity_Xiao";
};

/// The same for recharges day after day; the first goal of an activity asks for all its days.
struct Activity_SerialChargeRow : Activity_GoalRow {
    static constexpr const char* TABLE = "Activity_SerialCharge";
};

/// The same for battles fought. Its key is the step times 1000 plus the activity's number.
struct Activity_EdenRow : Activity_GoalRow {
    static constexpr const char* TABLE = "Activity_Eden";
    std::string Dsr;  ///< for designers
    COLUMNS(Activity_EdenRow, Index, Activity_ID, TaskType, Para, Reward, Dsr)
};

/// One day of the monthly sign-in.
struct Activity_QianRow {
    static constexpr const char* TABLE = "Activity_Qian";
    int64_t Qian_ID = 0;
    int64_t Activity_ID = 0;
    int Month = 0;
    int Times = 0;    ///< the day
    int VIP_LV = -1;  ///< from this VIP level on it is given twice; -1: never
    ItemCount Reward;
    COLUMNS(Activity_QianRow, Qian_ID, Activity_ID, Month, Times, VIP_LV, Reward)
};

/// One day of a new player's first week.
struct Activity_NewQianRow {
    static constexpr const char* TABLE = "Activity_NewQian";
    int ID = 0;
    int Day = 0;
    int64_t Activity_ID = 0;
    std::vector<ItemCount> Reward;
    COLUMNS(Activity_NewQianRow, ID, Day, Activity_ID, Reward)
};

/// A reward for staying online.
struct Activity_LoginRow {
    static constexpr const char* TABLE = "Activity_Login";
    int INDEX = 0;
    int TIME = 0;  ///< seconds
    std::vector<ItemCount> REWARD;
    COLUMNS(Activity_LoginRow, INDEX, TIME, REWARD)
};

/// What the first recharge earns.
struct Activity_FPRow {
    static constexpr const char* TABLE = "Activity_FP";
    int64_t ID = 0;  ///< the activity
    std::vector<ItemCount> Reward;
    COLUMNS(Activity_FPRow, ID, Reward)
};

/// One payout of the fund.
struct Activity_CatHandRow {
    static constexpr const char* TABLE = "Activity_CatHand";
    int Index = 0;
    int64_t Activity_ID = 0;
    int Level = 0;  ///< of the leader
    int Diamond = 0;
    COLUMNS(Activity_CatHandRow, Index, Activity_ID, Level, Diamond)
};

/// The fund's earlier, smaller payouts.
struct Activty_CatHandRow : Activity_CatHandRow {
    static constexpr const char* TABLE = "Activty_CatHand";
};

/// What a sum of recharges earns, on one day or during the whole activity.
struct Con_ChongRow {
    static constexpr const char* TABLE = "Con_Chong";
    int ID = 0;
    int64_t ACTIVITY_ID = 0;
    int LIMIT = 0;
    std::vector<ItemCount> REWARD;
    int64_t TARGETDSR = 0;
    int Version = 1;
    COLUMNS(Con_ChongRow, ID, ACTIVITY_ID, LIMIT, REWARD, TARGETDSR, Version)
};

/// What one recharge of a certain amount earns.
struct Once_ChongRow {
    static constexpr const char* TABLE = "Once_Chong";
    int ID = 0;
    int64_t ACTIVITY_ID = 0;
    int MONEY = 0;
    int CHANCE = 0;  ///< times that it can be earned
    std::vector<ItemCount> REWARD;
    int Android = 0;  ///< the one StoreSystem that it holds for, or 0
    int64_t TARGETDSR = 0;
    int Version = 1;
    COLUMNS(Once_ChongRow, ID, ACTIVITY_ID, MONEY, CHANCE, REWARD, Android, TARGETDSR, Version)
};

/// What a damage dealt to the mascot earns.
struct Activity_BeatPumoRow {
    static constexpr const char* TABLE = "Activity_BeatPumo";
    int Index = 0;
    int64_t Activity_ID = 0;
    int64_t Damage_Region = 0;  ///< up to so much
    TextId Rule_Dsr;
    std::vector<int64_t> Show_Reward;
    std::vector<ItemCount> Main_Reward;
    COLUMNS(Activity_BeatPumoRow, Index, Activity_ID, Damage_Region, Rule_Dsr, Show_Reward,
            Main_Reward)
};

}  // namespace game
