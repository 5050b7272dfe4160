#pragma once

#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// The damage of one cat fight from which its reward counter shows the next value. Each cat has a
/// table of its own, which lists the steps of its gates in rising order.
struct CatRewardRow {
    int ID = 0;
    int64_t Eden_ID = 0;
    int64_t Damage = 0;
    int64_t Stage_ID = 0;  // that of the gate
};

struct CatOrunRewardRow : CatRewardRow {
    static constexpr const char* TABLE = "CatOrunReward";
    int Orun = 0;
    int al = 0;
    int godmetal = 0;
    COLUMNS(CatOrunRewardRow, ID, Eden_ID, Damage, Orun, Stage_ID, al, godmetal)
};

struct CatExpRewardRow : CatRewardRow {
    static constexpr const char* TABLE = "CatExpReward";
    int Exp = 0;
    int al = 0;
    int godmetal = 0;
    COLUMNS(CatExpRewardRow, ID, Eden_ID, Damage, Exp, Stage_ID, al, godmetal)
};

struct CatDiaRewardRow : CatRewardRow {
    static constexpr const char* TABLE = "CatDiaReward";
    int Diamond = 0;
    COLUMNS(CatDiaRewardRow, ID, Eden_ID, Damage, Diamond, Stage_ID)
};

struct CatRunRewardRow : CatRewardRow {
    static constexpr const char* TABLE = "CatRunReward";
    std::vector<ItemCount> Food;
    COLUMNS(CatRunRewardRow, ID, Eden_ID, Damage, Food, Stage_ID)
};

}  // namespace game
