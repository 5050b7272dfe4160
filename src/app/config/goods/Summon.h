#pragma once

#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// What the eggs of a kind of summon can bring during a time, for their information screen; how
/// likely each thing is says tools/tables/goods/EggOdds.cpp.
struct SummonRow {
    static constexpr const char* TABLE = "Summon";

    int ID = 0;
    int Type = 0;            ///< kind of summon
    int64_t Start_Time = 0;  ///< yyyymmddhh
    int64_t End_Time = 0;    ///< yyyymmddhh, no longer in it
    int Pic = 0;
    int64_t Pic_Hero = 0;
    bool Recommand = false;
    std::vector<int64_t> SS_Pool;  ///< pets, by aptitude
    std::vector<int64_t> S_Pool;
    std::vector<int64_t> APlus_Pool;
    std::vector<int64_t> A_Pool;
    std::vector<int64_t> B_Pool;
    std::vector<int64_t> C_Pool;
    std::vector<int64_t> Item_Pool;
    std::vector<int64_t> Equip_Pool;
    std::vector<int64_t> Card_Pool;

    COLUMNS(SummonRow, ID, Type, Start_Time, End_Time, Pic, Pic_Hero, Recommand, SS_Pool, S_Pool,
            APlus_Pool, A_Pool, B_Pool, C_Pool, Item_Pool, Equip_Pool, Card_Pool)
};

}  // namespace game
